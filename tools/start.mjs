// npm start: the app with live reload, and the demo data service behind it
import { checkCompany, freePort, installMissing, start } from './lib.mjs';

installMissing();
const { COMPANY: company = 'showcase', PORT: wanted } = process.env;
checkCompany(company);

const servicePort = await freePort(3100);
// The app's port is free until the build ends, so a second `npm start` derives its port from the service's
const port = await freePort(Number(wanted ?? 4200 + servicePort - 3100));
if (wanted && port !== Number(wanted)) {
  console.error(`Something else uses port ${wanted}. Port ${port} is free.`);
  process.exit(1);
}
const children = [
  start('tsx', ['watch', '--clear-screen=false', '--include=companies/*/*.json', 'demo-service/main.ts'], {
    COMPANY: company,
    PORT: String(servicePort),
  }),
  start('ng', ['serve', '--port', String(port)], { SERVICE_PORT: String(servicePort) }),
];
console.log(`\nStarting the app of companies/${company}. Open http://localhost:${port}/ once it is built.\n`);

const stop = () => children.forEach((child) => child.kill());
children.forEach((child) => child.on('exit', stop));
process.on('SIGINT', stop);
process.on('SIGTERM', stop);

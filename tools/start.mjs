// npm start: the app with live reload, and the demo data service behind it
import { installMissing, start } from './lib.mjs';

installMissing();
const company = process.env.COMPANY ?? 'showcase';
const port = process.env.PORT ?? '4200';
const children = [
  start('tsx', ['watch', '--clear-screen=false', 'demo-service/main.ts'], { COMPANY: company, PORT: '3100' }),
  start('ng', ['serve', '--port', port]),
];
console.log(`\nStarting the app of companies/${company}. Open http://localhost:${port}/ once it is built.\n`);

const stop = () => children.forEach((child) => child.kill());
children.forEach((child) => child.on('exit', stop));
process.on('SIGINT', stop);
process.on('SIGTERM', stop);

import { existsSync } from 'node:fs';
import path from 'node:path';
import { createDemoServer } from './server';

/** PORT, COMPANY (a folder below companies/) and APP (folder of the built application, if it is served too) */
const { PORT = '3100', COMPANY = 'showcase', APP } = process.env;
if (!existsSync(path.join(import.meta.dirname, '..', 'companies', COMPANY, 'settings.json'))) {
  console.error(`There is no company folder companies/${COMPANY}.`);
  process.exit(1);
}
createDemoServer({ company: COMPANY, app: APP && path.resolve(APP) }).listen(Number(PORT), () => {
  if (APP) console.log(`The app of companies/${COMPANY}: http://localhost:${PORT}/`);
});

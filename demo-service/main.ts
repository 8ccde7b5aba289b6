import { existsSync } from 'node:fs';
import path from 'node:path';
import { instruments } from './instruments';
import { days } from './market';
import { createDemoServer } from './server';

/**
 * PORT, HOST (this machine alone, unless it names another address), COMPANY (a folder below companies/) and APP (folder
 * of the built application, if it is served too)
 */
const { PORT = '3100', HOST = '127.0.0.1', COMPANY = 'showcase', APP } = process.env;
if (!existsSync(path.join(import.meta.dirname, '..', 'companies', COMPANY, 'settings.json'))) {
  console.error(`There is no company folder companies/${COMPANY}.`);
  process.exit(1);
}

/** Years of prices take a while: they are ready before somebody asks, one instrument between two requests */
function prepare([next, ...others] = instruments): void {
  if (!next) return;
  days(next);
  setImmediate(prepare, others);
}

createDemoServer({ company: COMPANY, app: APP && path.resolve(APP) })
  .on('error', ({ message }) => {
    console.error(`The demo service can't start: ${message}`);
    process.exit(1);
  })
  .listen(Number(PORT), HOST, () => {
    if (APP) console.log(`The app of companies/${COMPANY}: http://localhost:${PORT}/`);
    setImmediate(prepare);
  });

import { existsSync } from 'node:fs';
import path from 'node:path';
import { instruments } from './instruments';
import { days } from './market';
import { createDemoServer } from './server';

/**
 * HOST: the address to listen on, by default this machine only. COMPANY: a folder below companies/. APP: the
 * folder of the built app, if the service is to serve it too.
 */
const { PORT = '3100', HOST = '127.0.0.1', COMPANY = 'showcase', APP } = process.env;
if (!existsSync(path.join(import.meta.dirname, '..', 'companies', COMPANY, 'settings.json'))) {
  console.error(`There is no company folder companies/${COMPANY}.`);
  process.exit(1);
}

/** Generates years of prices in advance, one instrument at a time, so that requests don't wait long */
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

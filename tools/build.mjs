// npm run build: the app of one company in www/, ready for a web server or a phone.
// COMPANY names its folder below companies/; SERVICE_URL is the data service's address, which a phone needs in full.
import { cpSync, existsSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { installMissing, root, run } from './lib.mjs';

const { COMPANY: company = 'showcase', SERVICE_URL: serviceUrl } = process.env;
const companyFolder = path.join(root, 'companies', company);
if (!existsSync(path.join(companyFolder, 'settings.json'))) {
  console.error(`There is no company folder companies/${company}.`);
  process.exit(1);
}

installMissing();
run('ng', ['build']);

const output = path.join(root, 'www');
cpSync(companyFolder, path.join(output, 'assets/company'), { recursive: true });

const page = path.join(output, 'index.html');
const stamped = readFileSync(page, 'utf8').replace(/(buildVersion\s*=\s*['"])\d{13}/, `$1${Date.now()}`);
writeFileSync(page, stamped);

if (serviceUrl) {
  const file = path.join(output, 'assets/data/default-settings.json');
  const defaults = JSON.parse(readFileSync(file, 'utf8'));
  defaults.common.serviceBaseUrl = serviceUrl.replace(/\/*$/, '/');
  writeFileSync(file, JSON.stringify(defaults, null, 2));
}

// npm run build: the app of one company in www/, ready for a web server or a phone.
// COMPANY names its folder below companies/. SERVICE_URL is the data service's address, in full for a phone.
import { cpSync, existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createHash } from 'node:crypto';
import path from 'node:path';
import { checkCompany, installMissing, readJson, root, run } from './lib.mjs';

const { COMPANY: company = 'showcase', SERVICE_URL: serviceUrl } = process.env;
const companyFolder = path.join(root, 'companies', company);

installMissing();
checkCompany(company);
const settings = readJson(path.join(companyFolder, 'settings.json'));
// Merges the many small files of lazy-loaded pages, which saves requests before the first price
run('ng', ['build', '--stats-json'], { NG_BUILD_OPTIMIZE_CHUNKS: 'true' });

const output = path.join(root, 'www');
cpSync(companyFolder, path.join(output, 'assets/company'), { recursive: true });
removeUnusedFlags();

const page = path.join(output, 'index.html');
const stamped = readFileSync(page, 'utf8').replace(/(buildVersion\s*=\s*['"])\d{13}/, `$1${Date.now()}`);
const [, stampScript] = /<script>([^]*?)<\/script>/.exec(stamped);
const preloads = homeFiles().map((file) => `<link rel="modulepreload" href="${file}" />`);
writeFileSync(
  page,
  stamped
    .replace('<base', `${scriptPolicy(stampScript)}<base`)
    .replace('</head>', `${preloads.join('')}</head>`),
);

const write = (file, record) =>
  writeFileSync(path.join(output, 'assets', file), JSON.stringify(record, null, 2));
const defaults = readJson(path.join(output, 'assets/data/default-settings.json'));
const phone = path.join(companyFolder, 'phone.json');
const { version } = existsSync(phone) ? readJson(phone) : {};
// The settings page shows the version
if (version)
  defaults.common.builds = [{ version, date: new Date().toISOString().slice(0, 10), description: '' }];

const address = settings.serviceBaseUrl || serviceUrl;
if (address) {
  const base = address.replace(/\/*$/, '/');
  defaults.common.serviceBaseUrl = base;

  // Documents of the demo companies lie on the same service, so their address changes too
  const { bloburl } = settings.common;
  if (/^\/service\//.test(bloburl)) {
    settings.common.bloburl = bloburl.replace('/service/', base);
    write('company/settings.json', settings);
  }
}
write('data/default-settings.json', defaults);

/** The app shows flags only beside currencies, whose codes begin with the country's: "AED" */
function removeUnusedFlags() {
  const countries = Intl.supportedValuesOf('currency').map((code) => code.slice(0, 2).toLowerCase());
  const folder = path.join(output, 'assets/flags');
  for (const name of readdirSync(folder))
    if (name.endsWith('.svg') && !countries.includes(name.slice(0, -4))) rmSync(path.join(folder, name));
}

/** Content security policy: only the build's own scripts may run, none that a text from outside contains */
function scriptPolicy(inline) {
  const hash = createHash('sha256').update(inline).digest('base64');
  // iPhones load the app from "capacitor:" addresses; the PDF viewer needs WebAssembly
  const policy = `script-src 'self' capacitor: 'wasm-unsafe-eval' 'sha256-${hash}'`;
  return `<meta http-equiv="Content-Security-Policy" content="${policy}" />`;
}

/** Script files of the company's home, which the browser preloads together with the first scripts */
function homeFiles() {
  const statistics = path.join(output, 'stats.json');
  const { outputs } = readJson(statistics);
  rmSync(statistics);
  const sourceOf = (name) =>
    `/${name.replace(/(?<=[a-z])(?=[A-Z])|(?<=[A-Z])(?=[A-Z][a-z])/g, '-').toLowerCase()}.ts`;
  const outputOf = (name) =>
    Object.keys(outputs).find((file) =>
      Object.keys(outputs[file].inputs).some((input) => input.endsWith(sourceOf(name))),
    );
  const file = outputOf(settings.home?.hometemplatename ?? 'HomePage') ?? outputOf('HomePage');
  // The loop also visits entries that are added to the set meanwhile, so it finds imports of imports
  const files = new Set([file]);
  for (const name of files)
    for (const { path, kind } of outputs[name].imports) if (kind === 'import-statement') files.add(path);
  return [...files].filter((name) => !name.startsWith('main'));
}

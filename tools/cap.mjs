// npm run cap: Capacitor's command line, which makes and updates the Android and iOS projects. Commands that
// pack the built app first check that it can run on a phone.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { readJson, root, run } from './lib.mjs';

const [command, ...options] = process.argv.slice(2);
// `copy` and `update` are halves of `sync`. One alone would leave a company's app in another's project.
const args = [/^(copy|update)$/.test(command) ? 'sync' : command, ...options].filter(Boolean);
const mistake = findMistake();
if (mistake) {
  console.error(mistake);
  process.exit(1);
}
const packages = ['node@24', '@capacitor/cli@8.6.2', '@capacitor/assets@4.0.0'];
run('npx', ['-y', ...packages.flatMap((name) => ['-p', name]), 'cap', ...args]);

function findMistake() {
  const built = (file) => readJson(path.join(root, 'www/assets', file));
  if (!existsSync(path.join(root, 'www/assets/company')))
    return 'There is no built app yet: COMPANY=<code> SERVICE_URL=<address> npm run build';
  if (!/^(add|sync|run)$/.test(args[0])) return undefined;

  const { companycode } = built('company/base.json');
  const { common, serviceBaseUrl: own } = built('company/settings.json');
  const address = own || built('data/default-settings.json').common.serviceBaseUrl;
  if (!/^https?:\/\//.test(address))
    return `The app was built for a data service at "${address}", an address that no phone has. Build it again with SERVICE_URL=https://…, or give settings.json a "serviceBaseUrl".`;
  // `cap run` offers live reload, which loads the whole app over http
  if (command !== 'run' && isRefused(address))
    return `Phones keep apps from addresses with http, like the data service's ${address}. Build it again with one with https.`;
  if (!common.appname?.['en-gb'])
    return 'settings.json needs the app\'s name: "common": { "appname": { "en-gb": "…" } }.';

  if (!existsSync(path.join(root, 'www/assets/company/icon.png')))
    return 'The company needs an icon.png, from which all icons are drawn.';

  return (
    phoneMistake() ??
    leftFromShowcase(companycode) ??
    sharedId(built('company/phone.json').appId, companycode)
  );
}

/** Android blocks http altogether; iPhones allow it for IP addresses and names in the local network */
function isRefused(address) {
  const { protocol, hostname } = new URL(address);
  const isForAndroid =
    args.includes('android') || (!args.includes('ios') && existsSync(path.join(root, 'android')));
  const isNearby = /^[\d.]+$|^[^.]+$|\.local$/.test(hostname);
  return protocol === 'http:' && (isForAndroid || !isNearby);
}

function phoneMistake() {
  const place = path.join(root, 'www/assets/company/phone.json');
  const { appId, version, build, calendarAccess } = existsSync(place) ? readJson(place) : {};
  // The id is also the scheme of links into the app. Browsers write schemes in small letters, and phones
  // compare them case-sensitively.
  if (!/^[a-z][a-z\d]*(\.[a-z][a-z\d]*)+$/.test(appId))
    return 'phone.json needs an "appId" of small letters, digits and dots, like "example.company.app".';
  if (!/^\d+(\.\d+){0,2}$/.test(version))
    return 'phone.json needs a "version", which users see in the stores, like "1.0.0".';
  if (!Number.isInteger(build) || build < 1)
    return 'phone.json needs a "build", a whole number that grows with each upload to the stores.';
  if (typeof calendarAccess !== 'string' && !calendarAccess?.['en-gb'])
    return 'phone.json needs "calendarAccess", the reason that iPhones give when the app asks for the calendar: { "en-gb": "…" }.';
  return undefined;
}

/** Lists texts, pictures, keys and links that a copy of the showcase still shares with it */
function leftFromShowcase(companycode) {
  const [own, showcase] = ['www/assets/company', 'companies/showcase'].map((name) => path.join(root, name));
  if (!existsSync(path.join(showcase, 'base.json'))) return undefined;
  const base = readJson(path.join(showcase, 'base.json'));
  if (base.companycode === companycode) return undefined;

  const read = (folder, name) =>
    existsSync(path.join(folder, name)) ? readFileSync(path.join(folder, name), 'utf8') : '';
  const files = readdirSync(own, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => path.relative(own, path.join(entry.parentPath, entry.name)));
  const isSame = (name) => existsSync(path.join(showcase, name)) && read(own, name) === read(showcase, name);
  const folderOf = (name) => name.split(path.sep)[0];
  /** The file, or its folder if all files there are still the showcase's */
  const shortest = (name) =>
    files.filter((file) => folderOf(file) === folderOf(name)).every(isSame) ? folderOf(name) : name;

  const [settings, known] = [own, showcase].map((folder) => readJson(path.join(folder, 'settings.json')));
  const names = [known.common.appname, known.common.companyname].flatMap((texts) => Object.values(texts));
  // Indices may be the same: they belong to the market
  const idsIn = ({ common, bondgraph }) =>
    [common.instruments, bondgraph?.instruments]
      .flatMap((list) => list ?? [])
      .map(({ instrumentid }) => `${instrumentid}`);
  const reasons = Object.values(readJson(path.join(showcase, 'phone.json')).calendarAccess);
  const leftovers = [
    ...['apikey', 'gcmsenderid']
      .filter((key) => read(own, 'base.json').includes(base[key]))
      .map((key) => `base.json: "${key}"`),
    ...[...new Set([base.companycode, ...names])]
      .filter((text) => read(own, 'settings.json').includes(text))
      .map((text) => `settings.json: "${text}"`),
    ...idsIn(settings)
      .filter((id) => idsIn(known).includes(id))
      .map((id) => `settings.json: "instrumentid" ${id}`),
    ...(reasons.some((reason) => read(own, 'phone.json').includes(reason))
      ? ['phone.json: "calendarAccess"']
      : []),
    ...new Set(files.filter(isSame).map(shortest)),
  ];
  return leftovers.length
    ? `This is still the showcase's. Give the company its own, or delete it; then build it again:\n  ${leftovers.join('\n  ')}`
    : undefined;
}

function sharedId(appId, companycode) {
  const other = readdirSync(path.join(root, 'companies')).find((name) => {
    const read = (file) => {
      const place = path.join(root, 'companies', name, file);
      return existsSync(place) ? readJson(place) : {};
    };
    return read('phone.json').appId === appId && read('base.json').companycode !== companycode;
  });
  return (
    other &&
    `companies/${other} has the "appId" ${appId} too. Each app needs its own in phone.json; then build it again.`
  );
}

// npm run cap: the tool that makes and refreshes the phones' projects. What packs the built app first sees whether it
// can live on a phone.
import { existsSync, readdirSync } from 'node:fs';
import path from 'node:path';
import { readJson, root, run } from './lib.mjs';

const [command, ...options] = process.argv.slice(2);
// Half a step would leave the app of one company in the project of another
const args = [/^(copy|update)$/.test(command) ? 'sync' : command, ...options].filter(Boolean);
const mistake = whatIsWrong();
if (mistake) {
  console.error(mistake);
  process.exit(1);
}
const packages = ['node@24', '@capacitor/cli@8.6.2', '@capacitor/assets@4.0.0'];
run('npx', ['-y', ...packages.flatMap((name) => ['-p', name]), 'cap', ...args]);

function whatIsWrong() {
  const built = (file) => readJson(path.join(root, 'www/assets', file));
  if (!existsSync(path.join(root, 'www/assets/company')))
    return 'There is no built app yet: COMPANY=<code> SERVICE_URL=<address> npm run build';
  if (!/^(add|sync|run)$/.test(args[0])) return undefined;

  const { companycode } = built('company/base.json');
  const { common, serviceBaseUrl: own } = built('company/settings.json');
  const address = own || built('data/default-settings.json').common.serviceBaseUrl;
  if (!/^https?:\/\//.test(address))
    return `The app was built for a data service at "${address}", an address that no phone has. Build it again with SERVICE_URL=https://…, or give settings.json a "serviceBaseUrl".`;
  const isForAndroid =
    args.includes('android') || (!args.includes('ios') && existsSync(path.join(root, 'android')));
  // With live reload, which `cap run` offers, the whole app comes over http
  if (address.startsWith('http:') && isForAndroid && command !== 'run')
    return `Android keeps apps from addresses with http, like the data service's ${address}. Build it again with one with https.`;
  if (!common.appname?.['en-gb'])
    return 'settings.json needs the app\'s name: "common": { "appname": { "en-gb": "…" } }.';

  if (!existsSync(path.join(root, 'www/assets/company/icon.png')))
    return 'The company needs an icon.png, from which all icons are drawn.';

  const { appId, calendarAccess } = existsSync(path.join(root, 'www/assets/company/phone.json'))
    ? built('company/phone.json')
    : {};
  // Phones compare the scheme of a link letter by letter, and browsers write it small
  if (!/^[a-z][a-z\d]*(\.[a-z][a-z\d]*)+$/.test(appId))
    return 'phone.json needs an "appId" of small letters, digits and dots, like "example.company.app".';
  if (!calendarAccess)
    return 'phone.json needs "calendarAccess", the reason that iPhones give when the app asks for the calendar.';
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

// npm run cap: Capacitor's command line, which makes and updates the Android and iOS projects. Commands that
// pack the built app first check that it can run on a phone.
import { existsSync } from 'node:fs';
import path from 'node:path';
import { phoneMistakes } from './check-for-phones.mjs';
import { builtServiceAddress, root, run } from './lib.mjs';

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
  if (!existsSync(path.join(root, 'www/assets/company')))
    return 'There is no built app yet: COMPANY=<code> SERVICE_URL=<address> npm run build';
  if (!/^(add|sync|run)$/.test(args[0])) return undefined;

  const address = builtServiceAddress();
  if (!/^https?:\/\//.test(address))
    return `The app was built for a data service at "${address}", an address that no phone has. Build it again with SERVICE_URL=https://…, or give settings.json a "serviceBaseUrl".`;
  // `cap run` offers live reload, which loads the whole app over http
  if (command !== 'run' && isRefused(address))
    return `Phones keep apps from addresses with http, like the data service's ${address}. Build it again with one with https.`;

  const mistakes = phoneMistakes(path.join(root, 'www/assets/company'));
  return mistakes.length
    ? `The app isn't ready for phones. Change these files of the company, or delete what it doesn't need. Then build it again:\n  ${mistakes.join('\n  ')}`
    : undefined;
}

/** Android blocks http altogether; iPhones allow it for IP addresses and names in the local network */
function isRefused(address) {
  const { protocol, hostname } = new URL(address);
  const isForAndroid =
    args.includes('android') || (!args.includes('ios') && existsSync(path.join(root, 'android')));
  const isNearby = /^[\d.]+$|^[^.]+$|\.local$/.test(hostname);
  return protocol === 'http:' && (isForAndroid || !isNearby);
}

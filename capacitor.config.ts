import { existsSync, readFileSync } from 'node:fs';

/** A phone's project belongs to the company whose app lies in www/ */
const company = 'www/assets/company';
if (!existsSync(`${company}/settings.json`)) {
  throw new Error('There is no built app yet: COMPANY=<code> SERVICE_URL=<address> npm run build');
}
const read = (file: string): unknown => JSON.parse(readFileSync(`${company}/${file}.json`, 'utf8'));
const { appId } = read('phone') as { appId: string };
const { common } = read('settings') as { common: { appname: Record<string, string> } };

export default {
  appId,
  appName: common.appname['en-gb'],
  webDir: 'www',
  plugins: { SplashScreen: { launchAutoHide: false } },
};

import { readFileSync } from 'node:fs';
import { lettersOn } from './src/device/letters';

/** A phone's project belongs to the company whose app lies in www/ */
const read = (file: string): unknown =>
  JSON.parse(readFileSync(`www/assets/company/${file}.json`, 'utf8').replace(/^\uFEFF/, ''));
const { appId } = read('phone') as { appId: string };
const { common } = read('settings') as { common: { appname: Record<string, string> } };
const { headercolor } = read('base') as { headercolor: string };

// Clock and battery stand on the header. The system's words name the ground: light letters are the dark style.
const style = lettersOn(headercolor) === 'light' ? 'DARK' : 'LIGHT';

export default {
  appId,
  appName: common.appname['en-gb'],
  webDir: 'www',
  plugins: {
    SplashScreen: { launchAutoHide: false },
    // Two plugins set the same bar, and each does so again when the phone is turned
    StatusBar: { style },
    SystemBars: { style, initialViewportFitValueHint: 'cover' },
  },
};

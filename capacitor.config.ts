import { readFileSync } from 'node:fs';
import { lettersOn } from './src/device/letters';

/** Settings of the built company, whose app lies in www/ and which the phone's project is made for */
const read = (file: string): unknown =>
  JSON.parse(readFileSync(`www/assets/company/${file}.json`, 'utf8').replace(/^\uFEFF/, ''));
const { appId } = read('phone') as { appId: string };
const { common } = read('settings') as { common: { appname: Record<string, string> } };
const { headercolor } = read('base') as { headercolor: string };

// The status bar lies on the header. Its styles are named after the background: "DARK" has light text.
const style = lettersOn(headercolor) === 'light' ? 'DARK' : 'LIGHT';

export default {
  appId,
  appName: common.appname['en-gb'],
  webDir: 'www',
  plugins: {
    SplashScreen: { launchAutoHide: false },
    // Both plugins style the status bar, again at each rotation, so they must agree
    StatusBar: { style },
    SystemBars: { style, initialViewportFitValueHint: 'cover' },
  },
};

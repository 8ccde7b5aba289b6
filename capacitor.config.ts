import { readFileSync } from 'node:fs';

/** A phone's project belongs to the company whose app lies in www/ */
const read = (file: string): unknown =>
  JSON.parse(readFileSync(`www/assets/company/${file}.json`, 'utf8').replace(/^\uFEFF/, ''));
const { appId } = read('phone') as { appId: string };
const { common } = read('settings') as { common: { appname: Record<string, string> } };
const { headercolor } = read('base') as { headercolor: string };

/** What has the better contrast on a colour, white or black */
function lettersOn(color: string): 'white' | 'black' {
  const [red = 0, green = 0, blue = 0] = (color.match(/[\da-f]{2}/gi) ?? []).map(
    (part) => (parseInt(part, 16) / 255) ** 2.2,
  );
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue > 0.18 ? 'black' : 'white';
}
// Clock and battery stand on the header. The system's words name the ground: light letters are the dark style.
const style = lettersOn(headercolor) === 'white' ? 'DARK' : 'LIGHT';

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

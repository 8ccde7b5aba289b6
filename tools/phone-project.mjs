// Turns the Android or iOS project into that of the built company. `npm run cap add` and `… sync` run it.
import { makeAndroid } from './android-project.mjs';
import { makeIos } from './ios-project.mjs';
import { company, companyFile, platform } from './native-project.mjs';
import { drawPictures } from './phone-pictures.mjs';

// `cap sync` without a platform also runs this for "web", which has no project
if (platform === 'android') makeAndroid();
if (platform === 'ios') makeIos();
if (platform !== 'web') await drawPictures(platform, company, companyFile('base').headercolor);

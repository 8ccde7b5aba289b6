// Turns the Android or iOS project into that of the built company. `npm run cap add` and `… sync` run it.
import { makeAndroid } from './android-project.mjs';
import { makeIos } from './ios-project.mjs';
import { builtServiceAddress } from './lib.mjs';
import { company, companyFile, edit, insert, platform } from './native-project.mjs';
import { drawPictures } from './phone-pictures.mjs';

// `cap sync` without a platform also runs this for "web", which has no project
if (platform === 'android') makeAndroid();
if (platform === 'ios') makeIos();
if (platform !== 'web') {
  loadByHttps();
  await drawPictures(platform, company, companyFile('base').headercolor);
}

/**
 * Phones refuse pictures and recordings that texts name by http, so the app asks for them by https. A service
 * for tests in the local network may have http only.
 */
function loadByHttps() {
  if (!builtServiceAddress().startsWith('https:')) return;
  const policy = '<meta http-equiv="Content-Security-Policy" content="upgrade-insecure-requests" />';
  const page = platform === 'ios' ? 'App/App/public/index.html' : 'app/src/main/assets/public/index.html';
  edit(page, (text) => insert(text, policy, '</head>'));
}

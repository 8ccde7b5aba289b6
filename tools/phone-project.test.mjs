// The projects for Android and iOS, made as for a release. Needs no SDK.
import assert from 'node:assert/strict';
import { spawnSync } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { after, before, test } from 'node:test';
import { root } from './lib.mjs';

const folder = mkdtempSync(path.join(tmpdir(), 'phone-project-'));
after(() => rmSync(folder, { recursive: true, force: true }));
for (const name of ['package.json', 'capacitor.config.ts', 'tools']) {
  cpSync(path.join(root, name), path.join(folder, name), { recursive: true });
}
symlinkSync(path.join(root, 'node_modules'), path.join(folder, 'node_modules'), 'junction');

const read = (file, encoding = 'utf8') => readFileSync(path.join(folder, file), encoding);
const count = (text, part) => text.split(part).length - 1;

/** What a build leaves in www/, as far as a phone's project cares */
function build(company, name) {
  const output = path.join(folder, 'www/assets/company');
  mkdirSync(output, { recursive: true });
  writeFileSync(path.join(folder, 'www/index.html'), '<html><head></head></html>');
  cpSync(path.join(root, 'companies', company), output, { recursive: true });
  if (!name) return;
  const settings = JSON.parse(read('www/assets/company/settings.json'));
  settings.common.appname['en-gb'] = name;
  writeFileSync(path.join(output, 'settings.json'), JSON.stringify(settings));
}

function cap(...args) {
  const options = { cwd: folder, encoding: 'utf8', shell: process.platform === 'win32' };
  const { status, stdout, stderr } = spawnSync('npm', ['run', 'cap', ...args], options);
  assert.equal(status, 0, stdout + stderr);
}

const resources = 'android/app/src/main/res';
const pictures = () =>
  ['mipmap-xxxhdpi/ic_launcher', 'mipmap-xxxhdpi/ic_launcher_foreground', 'drawable-port-xhdpi/splash'].map(
    (file) => read(`${resources}/${file}.png`, 'base64'),
  );
let firstPictures;

// One company's projects become another's
before(() => {
  build('ae-kvt');
  cap('add', 'android');
  assert.match(read('android/app/build.gradle'), /applicationId "example\.orbesk\.kvt"/);
  assert.match(read(`${resources}/values/strings.xml`), /"app_name">KVT Investor Relations</);
  firstPictures = pictures();
  cap('add', 'ios');
  build('kestrow', "Kestrow's R&D");
  cap('sync');
});

test('Android: each company has its own application', () => {
  assert.match(read('android/app/build.gradle'), /applicationId "example\.orbesk\.kestrow"/);
  const strings = read(`${resources}/values/strings.xml`);
  assert.match(strings, /"app_name">Kestrow\\'s R&#38;D</);
  assert.match(strings, /"custom_url_scheme">example\.orbesk\.kestrow</);
  pictures().forEach((picture, index) => assert.ok(picture !== firstPictures[index], `picture ${index}`));

  const manifest = read('android/app/src/main/AndroidManifest.xml');
  for (const part of [
    '<data android:scheme="@string/custom_url_scheme" />',
    'android.permission.READ_CALENDAR"',
    'android.permission.WRITE_CALENDAR"',
    'android.permission.POST_NOTIFICATIONS"',
    'android.permission.CAMERA" tools:node="remove"',
    'android:dataExtractionRules=',
  ]) {
    assert.equal(count(manifest, part), 1, `${part} in\n${manifest}`);
  }
});

test('iOS: name, links and explanations follow the company', () => {
  const plist = read('ios/App/App/Info.plist');
  assert.match(plist, /<key>CFBundleDisplayName<\/key>\s*<string>Kestrow's R&#38;D</);
  assert.match(plist, /<key>NSCalendarsFullAccessUsageDescription<\/key>\s*<string>[^<]*Kestrow/);
  for (const key of ['CFBundleDisplayName', 'CFBundleURLTypes', 'NSCalendarsUsageDescription']) {
    assert.equal(count(plist, `<key>${key}<`), 1, key);
  }
  const project = read('ios/App/App.xcodeproj/project.pbxproj');
  assert.deepEqual(
    [...new Set(project.match(/PRODUCT_BUNDLE_IDENTIFIER = [^;]*/g))],
    ['PRODUCT_BUNDLE_IDENTIFIER = example.orbesk.kestrow'],
  );
});

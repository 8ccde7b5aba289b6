// Makes the Android and iOS projects as for a release, and checks their files. Needs no SDK.
import assert from 'node:assert/strict';
import { spawnSync } from 'node:child_process';
import {
  cpSync,
  existsSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { after, before, test } from 'node:test';
import { readJson, root } from './lib.mjs';

const folder = mkdtempSync(path.join(tmpdir(), 'phone-project-'));
after(() => rmSync(folder, { recursive: true, force: true }));
for (const name of ['package.json', 'capacitor.config.ts', 'tools', 'companies', 'src/device']) {
  cpSync(path.join(root, name), path.join(folder, name), { recursive: true });
}
symlinkSync(path.join(root, 'node_modules'), path.join(folder, 'node_modules'), 'junction');

const read = (file, encoding = 'utf8') => readFileSync(path.join(folder, file), encoding);
const count = (text, part) => text.split(part).length - 1;

/** Writes the files of a build in www/ that phone projects are made from */
function build(company, change = () => undefined) {
  const output = path.join(folder, 'www/assets');
  rmSync(output, { recursive: true, force: true });
  cpSync(path.join(root, 'companies', company), path.join(output, 'company'), { recursive: true });
  cpSync(path.join(root, 'src/assets/data'), path.join(output, 'data'), { recursive: true });
  writeFileSync(path.join(folder, 'www/index.html'), '<html><head></head></html>');
  const [settings, phone] = ['settings', 'phone'].map((name) => path.join(output, `company/${name}.json`));
  const records = [{ serviceBaseUrl: 'https://data.example/', ...readJson(settings) }, readJson(phone)];
  change(...records);
  [settings, phone].forEach((file, index) => writeFileSync(file, JSON.stringify(records[index])));
}

function cap(...args) {
  const options = { cwd: folder, encoding: 'utf8', shell: process.platform === 'win32' };
  const { status, stdout, stderr } = spawnSync('npm', ['run', 'cap', ...args], options);
  return { status, output: stdout + stderr };
}

function succeed(...args) {
  const { status, output } = cap(...args);
  assert.equal(status, 0, output);
}

const resources = 'android/app/src/main/res';
const pictures = () =>
  [
    'mipmap-xxxhdpi/ic_launcher',
    'mipmap-xxxhdpi/ic_launcher_foreground',
    'drawable-xxhdpi/splash_icon',
    'drawable-mdpi/push_icon',
  ].map((file) => read(`${resources}/${file}.png`, 'base64'));
let firstPictures;

// Makes both projects for one company, then turns them into those of another
before(() => {
  build('ae-kvt');
  succeed('add', 'android');
  assert.match(read('android/app/build.gradle'), /applicationId "example\.orbesk\.kvt"/);
  assert.match(read(`${resources}/values/strings.xml`), /"app_name">KVT Investor Relations</);
  firstPictures = pictures();
  assert.match(read(`${resources}/values-ar/company.xml`), /"app_name">علاقات مستثمري كي في تي</);
  succeed('add', 'ios');
  assert.match(read('ios/App/App/ar.lproj/InfoPlist.strings'), /DisplayName = "علاقات مستثمري كي في تي";/);
  build('kestrow', ({ common }, phone) => {
    common.appname = { 'en-gb': "@Kestrow's R&D", 'zh-tw': '凱斯特羅 "IR"' };
    common.enabledlanguages = ['en-gb', 'nb-no,zh-tw'];
    Object.assign(phone, { version: '3.1', build: 42 });
    phone.calendarAccess['nb-no'] = 'Legger datoer i kalenderen.';
  });
  succeed('sync', 'ios');
  // `copy` must do all of `sync`: copying alone would put the app into the first company's project
  succeed('copy', 'android');
});

test('Android: each company has its own application', () => {
  assert.match(read('android/app/build.gradle'), /applicationId "example\.orbesk\.kestrow"/);
  // The Java package is the same for all companies, so it has no company's name
  const [, codePackage] = /namespace = "(.*)"/.exec(read('android/app/build.gradle'));
  const sources = 'android/app/src/main/java';
  assert.deepEqual(
    readdirSync(path.join(folder, sources), { recursive: true }).filter((file) => file.endsWith('.java')),
    [path.join(...codePackage.split('.'), 'MainActivity.java')],
  );
  assert.doesNotMatch(codePackage, /kvt|kestrow/);
  const activity = read(path.join(sources, ...codePackage.split('.'), 'MainActivity.java'));
  assert.ok(activity.startsWith(`package ${codePackage};`));
  assert.match(activity, /google_app_id/, 'the app would end where push messages are not set up');
  const strings = read(`${resources}/values/strings.xml`);
  assert.match(strings, /"app_name">\\@Kestrow\\'s R&#38;D</);
  assert.match(strings, /"custom_url_scheme">example\.orbesk\.kestrow</);
  assert.match(read(`${resources}/values-zh-rTW/company.xml`), /"app_name">凱斯特羅 \\"IR\\"</);
  assert.ok(!existsSync(path.join(folder, resources, 'values-ar')));
  assert.match(read('android/app/build.gradle'), /versionCode[ =]+42\s+versionName[ =]+"3\.1"/);
  pictures().forEach((picture, index) => assert.ok(picture !== firstPictures[index], `picture ${index}`));

  const manifest = read('android/app/src/main/AndroidManifest.xml');
  for (const part of [
    '<data android:scheme="@string/custom_url_scheme" />',
    'android.permission.READ_CALENDAR"',
    'android.permission.WRITE_CALENDAR"',
    'android.permission.POST_NOTIFICATIONS"',
    'android.permission.CAMERA" tools:node="remove"',
    'android:dataExtractionRules=',
    'android:resource="@drawable/push_icon"',
  ]) {
    assert.equal(count(manifest, part), 1, `${part} in\n${manifest}`);
  }

  assert.match(read('android/app/src/main/assets/public/index.html'), /upgrade-insecure-requests/);
  assert.match(read(`${resources}/values/company.xml`), /#00577D/);
  assert.equal(
    count(read(`${resources}/values/styles.xml`), '"windowSplashScreenBackground">@color/company<'),
    1,
  );
  // "DARK" has light text, for the dark header
  const { plugins } = JSON.parse(read('android/app/src/main/assets/capacitor.config.json'));
  assert.deepEqual([plugins.StatusBar.style, plugins.SystemBars.style], ['DARK', 'DARK']);
});

test('iOS: calendar entries without a title don’t end the app', () => {
  const plugin = 'node_modules/@ebarooni/capacitor-calendar/ios/Plugin/Utils/ImplementationHelper.swift';
  assert.match(read(plugin), /"title": event\.title \?\? "",/);
});

test('iOS: name, links and explanations follow the company', () => {
  const plist = read('ios/App/App/Info.plist');
  assert.match(plist, /<key>CFBundleDisplayName<\/key>\s*<string>@Kestrow's R&#38;D</);
  assert.match(plist, /<key>NSCalendarsFullAccessUsageDescription<\/key>\s*<string>[^<]*Kestrow/);
  assert.match(plist, /<key>NSRemindersUsageDescription<\/key>\s*<string>This app doesn't use/);
  const languages = ['en', 'nb', 'zh-Hant'].map((name) => `<string>${name}</string>`).join('');
  assert.ok(plist.includes(`<key>CFBundleLocalizations</key>\n	<array>${languages}</array>`), plist);
  const keys = [
    'CFBundleDisplayName',
    'CFBundleLocalizations',
    'CFBundleURLTypes',
    'NSCalendarsUsageDescription',
    'NSRemindersFullAccessUsageDescription',
  ];
  for (const key of keys) assert.equal(count(plist, `<key>${key}<`), 1, key);
  const project = read('ios/App/App.xcodeproj/project.pbxproj');
  assert.deepEqual(
    [...new Set(project.match(/PRODUCT_BUNDLE_IDENTIFIER = [^;]*/g))],
    ['PRODUCT_BUNDLE_IDENTIFIER = example.orbesk.kestrow'],
  );

  assert.deepEqual(
    new Set(project.match(/(MARKETING|CURRENT_PROJECT)_VERSION = [^;]*/g)),
    new Set(['CURRENT_PROJECT_VERSION = 42', 'MARKETING_VERSION = 3.1']),
  );

  // Each language has the company's own texts, and none is left of the company before
  const texts = (language) => read(`ios/App/App/${language}.lproj/InfoPlist.strings`);
  assert.match(texts('zh-Hant'), /^CFBundleDisplayName = "凱斯特羅 \\"IR\\"";\n$/);
  assert.match(texts('nb'), /^NSCalendarsFullAccessUsageDescription = "Legger datoer i kalenderen.";/);
  assert.deepEqual(project.match(/(?<=path = ")[^"]*(?=\/InfoPlist.strings)/g), [
    'en.lproj',
    'nb.lproj',
    'zh-Hant.lproj',
  ]);
  assert.ok(!existsSync(path.join(folder, 'ios/App/App/ar.lproj')));

  // The privacy manifest is listed as a file, in its group and as a resource of the app
  assert.match(read('ios/App/App/PrivacyInfo.xcprivacy'), /FileTimestamp[^]*C617\.1/);
  const [, file] = /(\w+) \/\* PrivacyInfo.xcprivacy \*\/ = {isa = PBXFileReference/.exec(project);
  const [, packed] = new RegExp(`(\\w+) .* = {isa = PBXBuildFile; fileRef = ${file} `).exec(project);
  assert.match(project, new RegExp(`isa = PBXGroup;\\s*children = \\([^)]*${file}`));
  assert.match(project, new RegExp(`isa = PBXResourcesBuildPhase;[^)]*${packed}`));
  assert.equal(count(project, '/* PrivacyInfo.xcprivacy */ = {'), 1);
});

test("an app that can't live on a phone gets no project", () => {
  rmSync(path.join(folder, 'ios'), { recursive: true });
  const refused = (expected, ...args) => {
    const { status, output } = cap(...(args.length ? args : ['add', 'ios']));
    assert.notEqual(status, 0);
    assert.match(output, expected);
    assert.ok(!existsSync(path.join(folder, 'ios')));
  };
  build('zuduz', (settings) => delete settings.serviceBaseUrl);
  refused(/"\/service\/", an address that no phone has.*SERVICE_URL/);

  build('zuduz', (settings) => (settings.serviceBaseUrl = 'http://data.example/'));
  refused(/Phones .* http, .*http:\/\/data\.example/);

  build('zuduz');
  rmSync(path.join(folder, 'www/assets/company/icon.png'));
  refused(/needs an icon\.png/);

  // A copy of the showcase with its own code, "appId" and English "about" text; the rest is the showcase's
  build('showcase', (_, phone) => (phone.appId = 'example.almora'));
  const own = path.join(folder, 'www/assets/company/base.json');
  writeFileSync(own, JSON.stringify({ ...readJson(own), companycode: 'sa-almora' }));
  rmSync(path.join(folder, 'www/assets/company/about/img'), { recursive: true });
  writeFileSync(path.join(folder, 'www/assets/company/about/en-gb.html'), '<h1>Almora</h1>');
  refused(
    /"apikey"[^]*"instrumentid" 40110\.[^]*phone\.json still has [^]*"Noorvane"[^]*about.ar-ae\.html is still[^]*dividend\/ is still/,
  );

  // A copy of another company, with its "appId"
  build('zuduz');
  const base = path.join(folder, 'www/assets/company/base.json');
  writeFileSync(base, JSON.stringify({ ...readJson(base), companycode: 'sa-almora' }));
  refused(/companies\/zuduz has the "appId" example\.orbesk\.zuduz too/);
});

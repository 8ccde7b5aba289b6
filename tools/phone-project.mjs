// Makes the Android or iOS project that of the built company. `npm run cap add` and `npm run cap sync` run it.
import { copyFileSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { root, run } from './lib.mjs';

const { CAPACITOR_PLATFORM_NAME: platform, CAPACITOR_CONFIG } = process.env;
// `cap sync` without a platform comes by for the web too, which has no project
if (platform === 'web') process.exit();

const { appId, appName } = JSON.parse(CAPACITOR_CONFIG);
const company = path.join(root, 'www/assets/company');
const readCompany = (file) => JSON.parse(readFileSync(path.join(company, file), 'utf8'));

// Phones compare the scheme of a link letter by letter, and browsers write it small
if (!/^[a-z][a-z\d]*(\.[a-z][a-z\d]*)+$/.test(appId)) {
  console.error(
    `"${appId}" in phone.json must be small letters, digits and dots, like "example.company.app".`,
  );
  process.exit(1);
}

const escapeXml = (text) => text.replace(/[&<>]/g, (sign) => `&#${sign.charCodeAt(0)};`);

function edit(file, change) {
  const place = path.join(root, platform, file);
  writeFileSync(place, change(readFileSync(place, 'utf8')));
}

/** Puts a part before the last mark in a text, unless an earlier run did */
function insert(text, part, mark) {
  if (text.includes(part)) return text;
  const at = text.lastIndexOf(mark);
  if (at < 0) throw new Error(`The ${platform} project has no "${mark}" to put this before:\n${part}`);
  return `${text.slice(0, at)}${part}\n${text.slice(at)}`;
}

function makeAndroid() {
  const resources = 'app/src/main/res';
  const write = (file, content) =>
    writeFileSync(
      path.join(root, platform, resources, file),
      `<?xml version="1.0" encoding="utf-8"?>\n${content}\n`,
    );
  const strings = {
    app_name: appName,
    title_activity_main: appName,
    package_name: appId,
    custom_url_scheme: appId,
  };
  const lines = Object.entries(strings).map(
    ([name, text]) => `    <string name="${name}">${escapeXml(text).replace(/['"\\]/g, '\\$&')}</string>`,
  );
  write('values/strings.xml', `<resources>\n${lines.join('\n')}\n</resources>`);

  // Documents can be fetched again
  const rule = '<exclude domain="external" path="." />';
  write('xml/backup_rules.xml', `<full-backup-content>${rule}</full-backup-content>`);
  write(
    'xml/data_extraction_rules.xml',
    `<data-extraction-rules><cloud-backup>${rule}</cloud-backup></data-extraction-rules>`,
  );

  edit('app/build.gradle', (text) => text.replace(/(?<=applicationId\s*=?\s*)"[^"]*"/, `"${appId}"`));
  edit('app/src/main/AndroidManifest.xml', (text) => {
    const attributes = `        android:fullBackupContent="@xml/backup_rules"
        android:dataExtractionRules="@xml/data_extraction_rules"`;
    const links = `            <intent-filter>
                <action android:name="android.intent.action.VIEW" />
                <category android:name="android.intent.category.DEFAULT" />
                <category android:name="android.intent.category.BROWSABLE" />
                <data android:scheme="@string/custom_url_scheme" />
            </intent-filter>`;
    const permissions = ['READ_CALENDAR', 'WRITE_CALENDAR', 'POST_NOTIFICATIONS'].map(
      (name) => `    <uses-permission android:name="android.permission.${name}" />`,
    );
    // The in-app browser brings it along, and nothing here takes pictures
    const noCamera = `    <uses-permission android:name="android.permission.CAMERA" tools:node="remove" />`;
    const tools = ' xmlns:tools="http://schemas.android.com/tools"';
    const withAttributes = insert(
      insert(text, tools, ' xmlns:android'),
      attributes,
      '        android:allowBackup',
    );
    const withLinks = insert(withAttributes, links, '        </activity>');
    return [...permissions, noCamera].reduce((all, line) => insert(all, line, '</manifest>'), withLinks);
  });
}

function makeIos() {
  const { calendarAccess } = readCompany('phone.json');
  const texts = {
    CFBundleDisplayName: appName,
    NSCalendarsFullAccessUsageDescription: calendarAccess,
    NSCalendarsUsageDescription: calendarAccess, // before iOS 17
  };
  const end = '</dict>\n</plist>';
  edit('App/App/Info.plist', (plist) => {
    const links = `	<key>CFBundleURLTypes</key>
	<array>
		<dict>
			<key>CFBundleURLName</key>
			<string>$(PRODUCT_BUNDLE_IDENTIFIER)</string>
			<key>CFBundleURLSchemes</key>
			<array>
				<string>$(PRODUCT_BUNDLE_IDENTIFIER)</string>
			</array>
		</dict>
	</array>`;
    return Object.entries(texts).reduce(
      (all, [key, text]) => {
        const others = all.replace(new RegExp(`\\s*<key>${key}</key>\\s*<string>[^<]*</string>`), '');
        return insert(others, `	<key>${key}</key>\n	<string>${escapeXml(text)}</string>`, end);
      },
      insert(plist, links, end),
    );
  });
  edit('App/App.xcodeproj/project.pbxproj', (text) =>
    text
      .replace(/(?<=PRODUCT_BUNDLE_IDENTIFIER = )[^;]*/g, appId)
      .replace(/(?<=IPHONEOS_DEPLOYMENT_TARGET = )[^;]*/g, '16.4'),
  );
  // Without them no push message ever arrives
  const answers = `
    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: deviceToken)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }`;
  edit('App/App/AppDelegate.swift', (text) => insert(text, answers, '}'));
}

/** The company's icon on its colour. The program comes with `npm run cap`. */
function drawPictures() {
  const { headercolor } = readCompany('base.json');
  // The program looks for pictures below the project only
  const pictures = `${platform}/company-icon`;
  mkdirSync(path.join(root, pictures), { recursive: true });
  copyFileSync(path.join(company, 'icon.png'), path.join(root, pictures, 'logo.png'));
  const colors = ['icon', 'splash'].flatMap((picture) =>
    ['', 'Dark'].flatMap((mode) => [`--${picture}BackgroundColor${mode}`, headercolor]),
  );
  run('capacitor-assets', [
    'generate',
    `--${platform}`,
    '--assetPath',
    pictures,
    '--logoSplashScale',
    '0.4',
    ...colors,
  ]);
  rmSync(path.join(root, pictures), { recursive: true });
}

if (platform === 'android') makeAndroid();
else makeIos();
drawPictures();

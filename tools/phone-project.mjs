// Makes the Android or iOS project that of the built company. `npm run cap add` and `npm run cap sync` run it.
import { mkdirSync, readdirSync, readFileSync, rmdirSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { readJson, root } from './lib.mjs';
import { drawPictures } from './phone-pictures.mjs';

const { CAPACITOR_PLATFORM_NAME: platform, CAPACITOR_CONFIG } = process.env;
// `cap sync` without a platform comes by for the web too, which has no project
if (platform === 'web') process.exit();

const { appId, appName } = JSON.parse(CAPACITOR_CONFIG);
const codePackage = 'example.orbesk.shell';
const company = path.join(root, 'www/assets/company');
const { headercolor } = readJson(path.join(company, 'base.json'));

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
    ([name, text]) =>
      `    <string name="${name}">${escapeXml(text).replace(/['"\\]|^[@?]/g, '\\$&')}</string>`,
  );
  write('values/strings.xml', `<resources>\n${lines.join('\n')}\n</resources>`);
  write('values/company.xml', `<resources><color name="company">${headercolor}</color></resources>`);
  edit('app/src/main/res/values/styles.xml', (text) => {
    // Older web views leave out what lies below the system's bars, and this shows there
    const ground = '        <item name="android:windowBackground">@color/company</item>';
    const splash = `        <item name="windowSplashScreenBackground">@color/company</item>
        <item name="windowSplashScreenAnimatedIcon">@drawable/splash_icon</item>`;
    return insert(
      insert(text, ground, '        <item name="android:background">@null'),
      splash,
      '    </style>',
    );
  });

  // Documents can be fetched again
  const rule = '<exclude domain="external" path="." />';
  write('xml/backup_rules.xml', `<full-backup-content>${rule}</full-backup-content>`);
  write(
    'xml/data_extraction_rules.xml',
    `<data-extraction-rules><cloud-backup>${rule}</cloud-backup></data-extraction-rules>`,
  );

  edit('app/build.gradle', (text) =>
    text
      .replace(/(?<=applicationId\s*=?\s*)"[^"]*"/, `"${appId}"`)
      .replace(/(?<=namespace\s*=?\s*)"[^"]*"/, `"${codePackage}"`),
  );
  placeActivity();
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
    // As the program that draws the icons lays the file out, or the next run would not find them
    const messages = Object.entries({ icon: '@drawable/push_icon', color: '@color/company' }).map(
      ([name, value]) => `        <meta-data
            android:name="com.google.firebase.messaging.default_notification_${name}"
            android:resource="${value}"
        />`,
    );
    return [...permissions, noCamera].reduce(
      (all, line) => insert(all, line, '</manifest>'),
      insert(withLinks, messages.join('\n'), '    </application>'),
    );
  });
}

/** The code's package is the same for all companies, since it shows in reports of crashes */
function placeActivity() {
  const sources = path.join(root, 'android/app/src/main/java');
  const place = path.join(sources, ...codePackage.split('.'), 'MainActivity.java');
  const found = readdirSync(sources, { recursive: true }).find((name) => name.endsWith('MainActivity.java'));
  const former = path.join(sources, found);
  const code = readFileSync(former, 'utf8');
  // Ours takes the place of the empty one that a new project has; what somebody has added stays
  const isEmpty = /BridgeActivity\s*\{\s*\}\s*$/.test(code);
  if (former === place && !isEmpty) return;

  rmSync(former);
  for (let folder = path.dirname(former); !readdirSync(folder).length; folder = path.dirname(folder))
    rmdirSync(folder);
  mkdirSync(path.dirname(place), { recursive: true });
  const content = isEmpty ? readFileSync(path.join(root, 'tools/MainActivity.java'), 'utf8') : code;
  writeFileSync(place, content.replace(/^package .*;/m, `package ${codePackage};`));
}

/** The languages that the company offers, as an iPhone names them */
function offeredLanguages() {
  const { enabledlanguages: enabled } = readJson(path.join(company, 'settings.json')).common;
  const { language } = readJson(path.join(root, 'www/assets/data/default-settings.json')).common;
  const names = { 'zh-cn': 'zh-Hans', 'zh-tw': 'zh-Hant', 'pt-pt': 'pt-PT' };
  return language
    .filter(({ value }) => !enabled?.length || enabled.includes(value))
    .map(({ value }) => names[value] ?? value.split('-')[0]);
}

function makeIos() {
  const { calendarAccess } = readJson(path.join(company, 'phone.json'));
  const string = (text) => `<string>${escapeXml(text)}</string>`;
  const entries = {
    CFBundleDisplayName: string(appName),
    CFBundleLocalizations: `<array>${offeredLanguages().map(string).join('')}</array>`,
    NSCalendarsFullAccessUsageDescription: string(calendarAccess),
    NSCalendarsUsageDescription: string(calendarAccess), // before iOS 17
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
    return Object.entries(entries).reduce(
      (all, [key, value]) => {
        const former = new RegExp(`\\s*<key>${key}</key>\\s*<(string|array)>[^]*?</\\1>`);
        return insert(all.replace(former, ''), `	<key>${key}</key>\n	${value}`, end);
      },
      insert(plist, links, end),
    );
  });
  addPrivacyManifest();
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

/** The App Store asks for the reason why an app looks at the age of files, which saved documents need */
function addPrivacyManifest() {
  writeFileSync(
    path.join(root, 'ios/App/App/PrivacyInfo.xcprivacy'),
    `<?xml version="1.0" encoding="UTF-8"?>
<!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
<plist version="1.0">
<dict>
	<key>NSPrivacyAccessedAPITypes</key>
	<array>
		<dict>
			<key>NSPrivacyAccessedAPIType</key>
			<string>NSPrivacyAccessedAPICategoryFileTimestamp</string>
			<key>NSPrivacyAccessedAPITypeReasons</key>
			<array>
				<string>C617.1</string>
			</array>
		</dict>
	</array>
</dict>
</plist>
`,
  );
  // Xcode packs only what the project lists, in four places
  const name = 'PrivacyInfo.xcprivacy';
  const [file, resource] = ['C0DE00000000000000000001', 'C0DE00000000000000000002'];
  const entries = [
    [
      `		${resource} /* ${name} in Resources */ = {isa = PBXBuildFile; fileRef = ${file} /* ${name} */; };`,
      '/* End PBXBuildFile section */',
    ],
    [
      `		${file} /* ${name} */ = {isa = PBXFileReference; lastKnownFileType = text.xml; path = ${name}; sourceTree = "<group>"; };`,
      '/* End PBXFileReference section */',
    ],
    [`				${file} /* ${name} */,`, '				50B271D01FEDC1A000F3C39B /* public */,'],
    [`				${resource} /* ${name} in Resources */,`, '				50B271D11FEDC1A000F3C39B /* public in Resources */,'],
  ];
  edit('App/App.xcodeproj/project.pbxproj', (text) =>
    entries.reduce((all, [entry, mark]) => insert(all, entry, mark), text),
  );
}

if (platform === 'android') makeAndroid();
else makeIos();
await drawPictures(platform, company, headercolor);

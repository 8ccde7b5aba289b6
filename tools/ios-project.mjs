// The iOS project of the built company
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { root } from './lib.mjs';
import {
  appId,
  companyFile,
  edit,
  escapeXml,
  inProject,
  insert,
  offeredLanguages,
  removeFromEach,
  systemTexts,
} from './native-project.mjs';

const NAMES = { 'zh-cn': 'zh-Hans', 'zh-tw': 'zh-Hant', 'pt-pt': 'pt-PT' };

/** A language code of iOS: "zh-Hans" for "zh-cn", "en" for "en-gb" */
const iosName = (language) => NAMES[language] ?? language.split('-')[0];

const NO_REMINDERS = "This app doesn't use your reminders.";

/** The reason for calendar access, which iPhones show with their question */
const calendarReasons = (reason) => ({
  NSCalendarsFullAccessUsageDescription: reason,
  NSCalendarsWriteOnlyAccessUsageDescription: reason,
  NSCalendarsUsageDescription: reason, // before iOS 17
});

/** Xcode compiles the plugin from here. It would crash at calendar entries without a title. */
function mendCalendarPlugin() {
  const place = 'node_modules/@ebarooni/capacitor-calendar/ios/Plugin/Utils/ImplementationHelper.swift';
  const file = path.join(root, place);
  const text = readFileSync(file, 'utf8');
  writeFileSync(file, text.replace(/(?<=": event\.(title|eventIdentifier)),/g, ' ?? "",'));
}

export function makeIos() {
  mendCalendarPlugin();
  const { version, build } = companyFile('phone');
  const texts = systemTexts();
  const { name, calendarAccess } = texts[0];
  const string = (text) => `<string>${escapeXml(text)}</string>`;
  const languages = offeredLanguages().map((language) => string(iosName(language)));
  const entries = {
    CFBundleDisplayName: string(name),
    CFBundleLocalizations: `<array>${languages.join('')}</array>`,
    // The App Store asks about encryption without this entry. Only https and the system's keychain encrypt.
    ITSAppUsesNonExemptEncryption: '<false/>',
    ...calendarReasons(string(calendarAccess)),
    // The App Store asks for reasons because the calendar plugin can open reminders. The app never does, so
    // nobody is asked and these texts need no translation.
    NSRemindersFullAccessUsageDescription: string(NO_REMINDERS),
    NSRemindersUsageDescription: string(NO_REMINDERS),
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
        const former = new RegExp(`\\s*<key>${key}</key>\\s*(<(string|array)>[^]*?</\\2>|<false/>)`);
        return insert(all.replace(former, ''), `	<key>${key}</key>\n	${value}`, end);
      },
      insert(plist, links, end),
    );
  });
  writePrivacyManifest();
  writeTranslations(texts);
  edit('App/App.xcodeproj/project.pbxproj', (text) =>
    withResources(
      text,
      texts.map(({ language }) => iosName(language)),
    )
      .replace(/(?<=PRODUCT_BUNDLE_IDENTIFIER = )[^;]*/g, appId)
      .replace(/(?<=MARKETING_VERSION = )[^;]*/g, version)
      .replace(/(?<=CURRENT_PROJECT_VERSION = )[^;]*/g, String(build))
      .replace(/(?<=IPHONEOS_DEPLOYMENT_TARGET = )[^;]*/g, '16.4'),
  );
  // Without these callbacks the app gets no push token, and so no push messages
  const answers = `
    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: deviceToken)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }`;
  edit('App/App/AppDelegate.swift', (text) => insert(text, answers, '}'));
}

/** The App Store requires a reason for reading the dates of files. The app does so for saved documents. */
function writePrivacyManifest() {
  writeFileSync(
    inProject('App/App/PrivacyInfo.xcprivacy'),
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
}

/** Writes the translations of Info.plist's texts, into one folder for each language */
function writeTranslations(texts) {
  removeFromEach(inProject('App/App'), /\.lproj$/, 'InfoPlist.strings');
  for (const { language, name, calendarAccess } of texts) {
    const entries = { CFBundleDisplayName: name, ...calendarReasons(calendarAccess) };
    const lines = Object.entries(entries)
      .filter(([, text]) => text)
      .map(([key, text]) => `${key} = ${JSON.stringify(text)};\n`);
    const folder = inProject('App/App', `${iosName(language)}.lproj`);
    mkdirSync(folder, { recursive: true });
    writeFileSync(`${folder}/InfoPlist.strings`, lines.join(''));
  }
}

/** Xcode packs a file only if the project lists it three times: as a file, in a group and as a resource */
function withResources(text, languages) {
  const entry = (number, name) => `C0DE${String(number).padStart(20, '0')} /* ${name} */`;
  const file = (id, type, name, place) => [
    `		${id} = {isa = PBXFileReference; lastKnownFileType = ${type}; name = "${name}"; path = "${place}"; sourceTree = "<group>"; };`,
    '/* End PBXFileReference',
  ];
  const resource = (listed, packed) => [
    [`		${packed} = {isa = PBXBuildFile; fileRef = ${listed}; };`, '/* End PBXBuildFile'],
    [`				${listed},`, '				50B271D01FEDC1A000F3C39B /* public */,'],
    [`				${packed},`, '				50B271D11FEDC1A000F3C39B /* public in Resources */,'],
  ];
  const [manifest, strings] = ['PrivacyInfo.xcprivacy', 'InfoPlist.strings'];
  const translations = languages.map((name, index) => [entry(10 + index, name), name]);
  const group = `		${entry(3, strings)} = {
			isa = PBXVariantGroup;
			children = (
${translations.map(([id]) => `				${id},`).join('\n')}
			);
			name = ${strings};
			sourceTree = "<group>";
		};`;
  const entries = [
    file(entry(1, manifest), 'text.xml', manifest, manifest),
    ...resource(entry(1, manifest), entry(2, `${manifest} in Resources`)),
    ...translations.map(([id, name]) => file(id, 'text.plist.strings', name, `${name}.lproj/${strings}`)),
    [group, '/* End PBXVariantGroup'],
    ...resource(entry(3, strings), entry(4, `${strings} in Resources`)),
  ];
  // Entries of an earlier run, maybe for another company
  const former = /^\t*C0DE\d{20} \/\*.*?\*\/(,| = \{[^}]*\};)\n/gm;
  const regions = ['Base', ...languages].map((name) => `				"${name}",\n`).join('');
  return entries
    .reduce((all, [part, mark]) => insert(all, part, mark), text.replace(former, ''))
    .replace(/(?<=knownRegions = \(\n)[^)]*/, `${regions}			`);
}

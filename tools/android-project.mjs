// The Android project of the built company
import { mkdirSync, readdirSync, readFileSync, rmdirSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { root } from './lib.mjs';
import {
  appId,
  appName,
  companyFile,
  edit,
  escapeXml,
  inProject,
  insert,
  removeFromEach,
  systemTexts,
} from './native-project.mjs';

const codePackage = 'example.orbesk.shell';
const resources = 'app/src/main/res';

function write(file, content) {
  const place = inProject(resources, file);
  mkdirSync(path.dirname(place), { recursive: true });
  writeFileSync(place, `<?xml version="1.0" encoding="utf-8"?>\n${content}\n`);
}

export function makeAndroid() {
  writeAppNames();
  write(
    'values/company.xml',
    `<resources><color name="company">${companyFile('base').headercolor}</color></resources>`,
  );
  edit('app/src/main/res/values/styles.xml', (text) => {
    // Older web views don't reach below the system bars, where the window's background shows
    const ground = '        <item name="android:windowBackground">@color/company</item>';
    const splash = `        <item name="windowSplashScreenBackground">@color/company</item>
        <item name="windowSplashScreenAnimatedIcon">@drawable/splash_icon</item>`;
    return insert(
      insert(text, ground, '        <item name="android:background">@null'),
      splash,
      '    </style>',
    );
  });

  // Backups leave out documents, which the app can download again
  const rule = '<exclude domain="external" path="." />';
  // Only for Androids before 12. Those before 11 have the documents in internal storage.
  const formerRules = `${rule}<exclude domain="file" path="." />`;
  write('xml/backup_rules.xml', `<full-backup-content>${formerRules}</full-backup-content>`);
  write(
    'xml/data_extraction_rules.xml',
    `<data-extraction-rules><cloud-backup>${rule}</cloud-backup></data-extraction-rules>`,
  );

  const { version, build } = companyFile('phone');
  edit('app/build.gradle', (text) =>
    text
      .replace(/(?<=applicationId\s*=?\s*)"[^"]*"/, `"${appId}"`)
      .replace(/(?<=namespace\s*=?\s*)"[^"]*"/, `"${codePackage}"`)
      .replace(/(?<=versionName\s*=?\s*)"[^"]*"/, `"${version}"`)
      .replace(/(?<=versionCode\s*=?\s*)\d+/, String(build)),
  );
  placeActivity();
  edit('app/src/main/AndroidManifest.xml', withManifestEntries);
}

/** The app's name below its icon, in each language that the company has it in */
function writeAppNames() {
  const list = (strings) => {
    const lines = Object.entries(strings).map(
      ([name, text]) =>
        `    <string name="${name}">${escapeXml(text).replace(/['"\\]|^[@?]/g, '\\$&')}</string>`,
    );
    return `<resources>\n${lines.join('\n')}\n</resources>`;
  };
  const names = (name) => ({ app_name: name, title_activity_main: name });
  write('values/strings.xml', list({ ...names(appName), package_name: appId, custom_url_scheme: appId }));

  removeFromEach(inProject(resources), /^values-/, 'company.xml');
  for (const { language, name } of systemTexts()) {
    if (!name || language === 'en-gb') continue;
    const [code, region] = language.split('-');
    // The region tells simplified from traditional Chinese
    const folder = code === 'zh' ? `values-zh-r${region.toUpperCase()}` : `values-${code}`;
    write(`${folder}/company.xml`, list(names(name)));
  }
}

function withManifestEntries(text) {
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
  // The in-app browser plugin requests camera access, which the app doesn't need
  const noCamera = `    <uses-permission android:name="android.permission.CAMERA" tools:node="remove" />`;
  const tools = ' xmlns:tools="http://schemas.android.com/tools"';
  const withAttributes = insert(
    insert(text, tools, ' xmlns:android'),
    attributes,
    '        android:allowBackup',
  );
  const withLinks = insert(withAttributes, links, '        </activity>');
  // Formatted as `capacitor-assets` rewrites the file, or the next run would insert them again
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
}

/** The Java package is the same for all companies, since crash reports show it */
function placeActivity() {
  const sources = inProject('app/src/main/java');
  const place = path.join(sources, ...codePackage.split('.'), 'MainActivity.java');
  const found = readdirSync(sources, { recursive: true }).find((name) => name.endsWith('MainActivity.java'));
  const former = path.join(sources, found);
  const code = readFileSync(former, 'utf8');
  // Replaces the empty activity of a new project by ours. An activity with code of its own stays.
  const isEmpty = /BridgeActivity\s*\{\s*\}\s*$/.test(code);
  if (former === place && !isEmpty) return;

  rmSync(former);
  for (let folder = path.dirname(former); !readdirSync(folder).length; folder = path.dirname(folder))
    rmdirSync(folder);
  mkdirSync(path.dirname(place), { recursive: true });
  const content = isEmpty ? readFileSync(path.join(root, 'tools/MainActivity.java'), 'utf8') : code;
  writeFileSync(place, content.replace(/^package .*;/m, `package ${codePackage};`));
}

// Helpers of the Android and iOS project scripts: settings of the built company, changes to project files
import { readdirSync, readFileSync, rmdirSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { readJson, root } from './lib.mjs';

export const { CAPACITOR_PLATFORM_NAME: platform, CAPACITOR_CONFIG = '{}' } = process.env;
export const { appId, appName } = JSON.parse(CAPACITOR_CONFIG);
export const company = path.join(root, 'www/assets/company');

/** A settings file of the built company, by its name without ".json": "settings" */
export const companyFile = (name) => readJson(path.join(company, `${name}.json`));

export const inProject = (...names) => path.join(root, platform, ...names);

export const escapeXml = (text) => text.replace(/[&<>]/g, (sign) => `&#${sign.charCodeAt(0)};`);

export function edit(file, change) {
  const place = inProject(file);
  writeFileSync(place, change(readFileSync(place, 'utf8')));
}

/** Removes `file` from the folders in `parent` that match `folders`, and the folders that become empty */
export function removeFromEach(parent, folders, file) {
  for (const name of readdirSync(parent).filter((entry) => folders.test(entry))) {
    const folder = path.join(parent, name);
    rmSync(path.join(folder, file), { force: true });
    if (!readdirSync(folder).length) rmdirSync(folder);
  }
}

/** Inserts `part` before the last `mark` in a text, unless an earlier run has inserted it */
export function insert(text, part, mark) {
  if (text.includes(part)) return text;
  const at = text.lastIndexOf(mark);
  if (at < 0) throw new Error(`The ${platform} project has no "${mark}" to put this before:\n${part}`);
  return `${text.slice(0, at)}${part}\n${text.slice(at)}`;
}

/** Codes of the languages that the company offers: "en-gb" */
export function offeredLanguages() {
  // A list, or a text with commas
  const enabled = String(companyFile('settings').common.enabledlanguages ?? '');
  const { language } = readJson(path.join(root, 'www/assets/data/default-settings.json')).common;
  return language.map(({ value }) => value).filter((value) => !enabled || enabled.includes(value));
}

/** The app's name and its reason for calendar access, which the system shows, by language */
export function systemTexts() {
  const { appname } = companyFile('settings').common;
  const { calendarAccess } = companyFile('phone');
  const reasons = typeof calendarAccess === 'string' ? { 'en-gb': calendarAccess } : calendarAccess;
  const languages = new Set(['en-gb', ...offeredLanguages()]);
  return [...languages]
    .map((language) => ({ language, name: appname[language], calendarAccess: reasons[language] }))
    .filter(({ name, calendarAccess: reason }) => name || reason);
}

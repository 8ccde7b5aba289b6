// Finds mistakes in a company's files with which the app would break, show something wrong or ignore a setting.
// `npm start` and the build run this check first. Optional settings may be missing.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { periodCodes } from '../src/common/helper/chart-period.ts';
import { getNamedPhrase } from '../src/common/helper/phrases.ts';
import { contentModule, moduleEntry } from '../src/common/modules.ts';
import { usable } from '../src/providers/company-settings.ts';
import { phoneMistakes } from './check-for-phones.mjs';
import {
  ADVICE,
  LANGUAGES,
  brokenRules,
  canOpen,
  codeFor,
  copied,
  hasEnglish,
  hasHome,
  ignoredKeys,
  isLeftover,
  isList,
  isOutside,
  isRecord,
  listOf,
  lostTexts,
  meantBy,
  misspeltKeys,
  nameOf,
  phrasesData,
  withoutLeftovers,
} from './check-settings.mjs';
import { textMistakes } from './check-texts.mjs';
import { readJson, root } from './lib.mjs';

/** What modules need in the settings, or they show or open nothing */
const NEEDED = {
  // The English name of a period is also the parameter of its request
  analystconsensus: [
    '"analystconsensus.supportperiods", each with an English "displayname"',
    ({ analystconsensus: { supportperiods = [], showPeriodDefault, specialperiod } = {} }) => {
      const periods = [...supportperiods, ...(showPeriodDefault && specialperiod ? [specialperiod] : [])];
      // The app leaves out those without any name
      const names = periods.map(({ displayname }) => displayname).filter(Boolean);
      return names.length > 0 && names.every(hasEnglish);
    },
  ],
  bondgraph: ['"bondgraph.instruments"', ({ bondgraph }) => bondgraph?.instruments],
  factsheet: [
    '"factsheet.moduleorder", with a list for English: { "en-gb": [ … ] }',
    ({ factsheet }) => isList(factsheet?.moduleorder?.['en-gb']),
  ],
  keyfinancials: [
    'a "name" for each tab of "keyfinancials", which has "annual" in it, in small letters, for annual figures',
    ({ keyfinancials }) =>
      (keyfinancials?.tabs ?? []).every(
        ({ name }) => name && /annual/i.test(name) === String(name).includes('annual'),
      ),
  ],
  report: ['"common.bloburl"', ({ common }) => common.bloburl],
};
/** Sections with an entry for each module of a kind, by the beginning of the module's key */
const SHARED = { contacts: 'contacts', dynamic: 'staticcontent', report: 'report' };
/** This tab is a page of its own */
const PRESENTATIONS = 'Report/Presentations';

/** Mistakes in a company's folder, a sentence each: the file, the key and the expected value */
export function mistakesIn(folder) {
  const broken = brokenFiles(folder);
  if (broken.length) return broken;
  const settings = usable(readJson(path.join(folder, 'settings.json')));
  const mistakes = settingsMistakes(settings).map((mistake) => `settings.json: ${mistake}`);
  return mistakes.length ? mistakes : textMistakes(folder, settings);
}

/** Mistakes with which no app can be built */
function brokenFiles(folder) {
  if (!existsSync(folder)) return ['There is no such company folder.'];
  const files = readdirSync(folder, { recursive: true })
    // Macs add hidden files, "._settings.json"
    .filter((name) => name.endsWith('.json') && !path.basename(name).startsWith('.'));
  const broken = files.flatMap((name) => unreadable(path.join(folder, name), name));
  const missing = ['base.json', 'settings.json'].filter((name) => !files.includes(name));
  if (broken.length || missing.length) return [...broken, ...missing.map((name) => `${name} is missing.`)];

  const [base, settings] = ['base.json', 'settings.json'].map((name) => readJson(path.join(folder, name)));
  return [
    ...baseMistakes(base).map((mistake) => `base.json: ${mistake}`),
    ...(isRecord(settings?.common) ? [] : ['settings.json: the section "common" must be there.']),
  ];
}

function unreadable(file, name) {
  try {
    readJson(file);
    return [];
  } catch ({ message }) {
    const [, position] = /position (\d+)/.exec(message) ?? [];
    const line = position && readFileSync(file, 'utf8').slice(0, position).split('\n').length;
    return [`${name}${line ? `, line ${line}` : ''}: ${message}`];
  }
}

function baseMistakes(base) {
  const mistakes = [];
  if (!base?.companycode || typeof base.companycode !== 'string')
    mistakes.push('"companycode" must be there, the company\'s code on the data service, like "ae-kvt".');
  if (!/^#[\da-f]{6}$/i.test(base?.headercolor))
    mistakes.push('"headercolor" must be a colour like "#0b3c49".');
  return mistakes;
}

function settingsMistakes(file) {
  const misplaced = ['instruments', 'modules'].filter((key) => file[key] && !file.common[key]);
  if (misplaced.length) return misplaced.map((key) => `"${key}" must stand in "common".`);
  const settings = withoutLeftovers(file);
  const misspelt = misspeltKeys(settings);
  const broken = misspelt.length ? misspelt : brokenRules(settings);
  // The other checks rely on the rules
  if (broken.length) return broken;
  return [...moduleMistakes(settings, true), ...translationMistakes(settings.translations ?? {})];
}

/** The app looks phrases up in small letters, so it would never find a key with capitals */
const translationMistakes = (translations) =>
  Object.entries(translations).flatMap(([language, sections]) => {
    const code = codeFor(language, translations);
    if (code) return [`"translations.${language}" must be written "${code}".`];
    if (!LANGUAGES.includes(language)) return [];
    return Object.entries(sections ?? {}).flatMap(([section, texts]) =>
      [section, ...Object.keys(texts ?? {}).map((key) => `${section}.${key}`)]
        .filter((place) => place !== place.toLowerCase())
        .map((place) => `"translations.${language}.${place}" must be in small letters.`),
    );
  });

/** Mistakes in the modules that are on or off. Those that are off may be unfinished, though menus have them too. */
const moduleMistakes = (settings, areOn) =>
  Object.entries(settings.common.modules ?? {})
    .filter(([, { phone, portrait, landscape }]) => areOn === !!(phone || portrait || landscape))
    .flatMap(([key]) => {
      if (!canOpen(settings, key)) return strangerMistakes(settings, key);
      return [
        ...(isOutside(settings, key) ? [] : emptyMistakes({ configData: settings }, key)),
        ...namelessMistakes({ configData: settings }, key),
      ];
    });

/** What is wrong with a module that the app leaves out, if anything */
function strangerMistakes(settings, key) {
  const { modules } = settings.common;
  const meant = meantBy(key, modules, copied.common?.modules ?? {});
  if (meant) return [`"common.modules.${key}" must be written "${meant}".`];
  const { mainmodule: group } = modules[key];
  const isInGroup = (other) => modules[other].mainmodule === group && canOpen(settings, other);
  const hasGroups = !hasHome(settings, 'KestrowHomePage', 'ZUDUZHomePage');
  return group && hasGroups && !Object.keys(modules).some(isInGroup)
    ? [`"common.modules.${key}" has neither a page nor an address, so its group "${group}" would be empty.`]
    : [];
}

/** The entry of a module in a section that it shares with others */
function sharedEntry(globals, key) {
  const [, place] = Object.entries(SHARED).find(([beginning]) => key.startsWith(beginning)) ?? [];
  return { place, tabs: (place && contentModule(globals, place, key)?.tabs) || [] };
}

function emptyMistakes(globals, key) {
  const { place, tabs } = sharedEntry(globals, key);
  if (place && !tabs.length)
    return [
      `"common.modules.${key}" needs an entry in "${place}": { "module": "${key}", "tabs": [ … ] }. Copy one from the showcase, or delete the module.`,
    ];
  const [needed, isThere] = NEEDED[key] ?? NEEDED[place] ?? [];
  return needed && !isThere(globals.configData)
    ? [`"common.modules.${key}" needs ${needed}. Copy it from the showcase, or delete the module.`]
    : [];
}

/** The phrase that names a tab. Tabs of key figures have a setting of their own for it. */
const phraseOf = (key, { displayname, phraseid }) =>
  key === 'keyfinancials' ? displayname && `KeyFinancials/${displayname}` : phraseid;

/** Menu entries, tabs and periods stay blank when their phrase has no text */
function namelessMistakes(globals, key) {
  const { configData } = globals;
  const { periods = '', tabs = sharedEntry(globals, key).tabs } = configData[key] ?? {};
  // A single tab isn't shown
  const tabNames = tabs.length > 1 ? tabs.map((tab) => phraseOf(key, tab)) : [];
  if (!tabNames.every(Boolean))
    return [
      `each tab of "${key}" needs a name as "${key === 'keyfinancials' ? 'displayname' : 'phraseid'}".`,
    ];
  const { mainmodule, submodule = [] } = configData.common.modules[key];
  // The other homes show the names of a group's entries as written, or no groups
  const hasPhrases = hasHome(configData, 'HomePage', 'SingleShareTemplate', 'MultipleShareTemplate');
  const names = [
    moduleEntry(globals, key)?.phraseid || `Common/${key}`,
    ...tabNames,
    ...periodCodes(periods).map((code) => `ShareGraph/${code}`),
    ...(mainmodule && hasPhrases ? submodule : [])
      .map(({ displayname }) => `${mainmodule}/${displayname}`)
      // A group like "News / Media" has more than one "/", which only names in the settings can't have
      .filter((name) => name.split('/').length === 2),
  ].map(String);
  const isBlank = (name) =>
    LANGUAGES.every((value) => {
      const reader = { configData, phrasesData, generalSettings: { language: { value } } };
      return getNamedPhrase(reader, name) === '';
    });
  return names
    .filter((name) => name !== PRESENTATIONS && isBlank(name))
    .map((name) => {
      const [section, phrase] = name.toLowerCase().split('/');
      return `"${key}" shows the phrase "${name}", which has no text. Write one: "translations": { "en-gb": { "${section}": { "${phrase}": "…" } } }.`;
    });
}

/** Keys that stand twice in one record. JSON ignores all but the last without a word. */
function doubleKeys(text) {
  const [records, found] = [[], []];
  for (const [part] of text.matchAll(/"(?:[^"\\]|\\.)*"\s*:?|[{}]/g)) {
    if (part === '{') records.push([]);
    else if (part === '}') records.pop();
    else if (part.endsWith(':')) (records.at(-1).includes(part) ? found : records.at(-1)).push(part);
  }
  return found.map((key) => key.slice(0, -1));
}

/** What stops nobody from trying the app, but is wrong on phones */
export function remindersIn(folder) {
  const text = readFileSync(path.join(folder, 'settings.json'), 'utf8').replace(/^\uFEFF/, '');
  const settings = withoutLeftovers(usable(JSON.parse(text)));
  const { pushmodules, modules } = settings.common;
  const ignored = [
    ...['common', 'home'].flatMap((section) =>
      Object.keys(settings[section] ?? {})
        .filter((key) => isLeftover(section, key))
        .map((key) => `"${section}.${key}"`),
    ),
    ...Object.keys(modules ?? {})
      .filter((key) => !canOpen(settings, key))
      .map((key) => `"common.modules.${key}"`),
  ];
  const found = [
    ...(ignored.length ? [`the app ignores ${ignored.join(', ')}.`] : []),
    ...ignoredKeys(settings),
    ...brokenRules(settings, ADVICE),
    ...moduleMistakes(settings, false),
    ...lostTexts(settings),
    ...listOf(settings.common.instruments)
      .map(({ currencycode }, at) => !currencycode && nameOf(`common.instruments.${at}`))
      .filter(Boolean)
      .map((share) => `${share} has no "currencycode", so its prices stand without a currency.`),
    ...doubleKeys(text).map((key) => `${key} stands twice in one record. Only the last one counts.`),
    ...(modules ? listOf(pushmodules) : [])
      .filter((module) => !modules[module])
      .map(
        (module) => `"common.pushmodules" offers messages of "${module}", which is none of "common.modules".`,
      ),
  ];
  return [
    ...found.map((reminder) => `settings.json: ${reminder}`),
    ...(existsSync(path.join(folder, 'phone.json')) ? phoneMistakes(folder) : []),
  ];
}

const [, script, company] = process.argv;
if (script === import.meta.filename) {
  const folder = path.join(root, 'companies', company);
  const mistakes = mistakesIn(folder);
  for (const mistake of mistakes) console.error(`companies/${company}: ${mistake}`);
  // 2 stops the build in any case
  process.exitCode = brokenFiles(folder).length ? 2 : mistakes.length ? 1 : 0;

  const reminders = mistakes.length ? [] : remindersIn(folder);
  if (reminders.length)
    console.warn(`Before the app of companies/${company} goes to phones:\n  ${reminders.join('\n  ')}\n`);
}

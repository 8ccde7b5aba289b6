// Finds mistakes in a company's files that the app would silently ignore. `npm start` and the build run this
// check first. Optional settings may be missing.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { periodCodes } from '../src/common/helper/chart-period.ts';
import { zoneOf } from '../src/common/helper/event-times.ts';
import { getNamedPhrase } from '../src/common/helper/phrases.ts';
import { contentModule, moduleEntry, pageName } from '../src/common/modules.ts';
import { usable } from '../src/providers/company-settings.ts';
import { appPages, homes } from '../src/shell/page-table.ts';
import { phoneMistakes } from './check-for-phones.mjs';
import { textMistakes } from './check-texts.mjs';
import { readJson, root } from './lib.mjs';

const LISTS = [
  ...['instruments', 'indices', 'homeextrainstruments', 'sharetypes', 'markets', 'currencies'],
  ...['pushmodules', 'enabledpushmodules', 'socialsharing'],
]
  .map((key) => `common.${key}`)
  .concat('shareinformation', 'staticcontent', 'report', 'contacts', 'pressreleases.modules')
  .concat('keyfinancials.tabs', 'sharegraph.instruments', 'bondgraph.instruments')
  .concat('historicalprice.instruments');

/** Lists of instruments with prices */
const PRICED = ['common.instruments', 'bondgraph.instruments'];
/** Lists whose entries refer to a share of "common.instruments" */
const OF_SHARES = ['common.sharetypes', 'shareinformation', 'historicalprice.instruments'];
/** Lists whose entries have a "name" by language */
const NAMED = [
  ...['instruments', 'sharetypes', 'indices', 'homeextrainstruments', 'markets'].map(
    (key) => `common.${key}`,
  ),
  ...['bondgraph.instruments', 'historicalprice.instruments'],
];

/** Modules that show or open nothing without this setting */
const NEEDED = {
  analystconsensus: 'analystconsensus',
  bondgraph: 'bondgraph.instruments',
  factsheet: 'factsheet.moduleorder',
  report: 'common.bloburl',
};
/** Sections with an entry for each module of a kind, by the beginning of the module's key */
const SHARED = { contacts: 'contacts', dynamic: 'staticcontent', report: 'report' };
/** This tab is a page of its own */
const PRESENTATIONS = 'Report/Presentations';

const { language: languages } = readJson(path.join(root, 'src/assets/data/default-settings.json')).common;
const LANGUAGES = languages.map(({ value }) => value);
const phrasesData = readJson(path.join(root, 'src/assets/data/lang/en.json'));

const isRecord = (value) => typeof value === 'object' && value !== null && !Array.isArray(value);
/** No entries for a value that isn't a list, which has a message of its own */
const asList = (value) => (Array.isArray(value) ? value : []);
const valueAt = (settings, place) => place.split('.').reduce((found, key) => found?.[key], settings);
/** The entries of a list, each with its place for messages: "common.markets", number 1 */
const entriesAt = (settings, place) =>
  asList(valueAt(settings, place)).map((entry, index) => ({
    entry: entry ?? {},
    at: `"${place}", number ${index + 1}`,
  }));

/** Mistakes in a company's folder, a sentence each: the file, the key and the expected value */
export function mistakesIn(folder) {
  const files = readdirSync(folder, { recursive: true }).filter((name) => name.endsWith('.json'));
  const broken = files.flatMap((name) => unreadable(path.join(folder, name), name));
  const missing = ['base.json', 'settings.json'].filter((name) => !files.includes(name));
  if (broken.length || missing.length) return [...broken, ...missing.map((name) => `${name} is missing.`)];

  const base = readJson(path.join(folder, 'base.json'));
  const settings = usable(readJson(path.join(folder, 'settings.json')));
  return [
    ...baseMistakes(base).map((mistake) => `base.json: ${mistake}`),
    ...settingsMistakes(settings, String(base?.companycode ?? '')).map(
      (mistake) => `settings.json: ${mistake}`,
    ),
    ...textMistakes(folder, settings ?? {}),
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

function settingsMistakes(settings, companyCode) {
  if (!isRecord(settings?.common)) return ['the section "common" must be there.'];
  const { home, common, serviceBaseUrl } = settings;
  const template = home?.hometemplatename;
  return [
    ...misspeltKeys(settings),
    ...(serviceBaseUrl && !String(serviceBaseUrl).endsWith('/')
      ? ['"serviceBaseUrl" must end in "/", like "https://data.example/".']
      : []),
    ...(template && !Object.hasOwn(homes, template)
      ? [`"home.hometemplatename" is "${template}", but must be one of ${Object.keys(homes).join(', ')}.`]
      : []),
    ...LISTS.filter((place) => !Array.isArray(valueAt(settings, place) ?? [])).map(
      (place) => `"${place}" must be a list: [ … ].`,
    ),
    ...Object.entries(common.modules ?? {}).flatMap(([key, module]) =>
      moduleMistakes({ configData: settings, companyCode }, key, module),
    ),
    ...PRICED.flatMap((place) => entriesAt(settings, place)).flatMap(({ entry, at }) =>
      instrumentMistakes(common, entry, at),
    ),
    ...unknownShares(settings),
    ...dividendMistakes(settings),
    ...zoneMistakes(settings),
    ...periodMistakes(settings),
    ...languageMistakes(settings),
  ];
}

/** Keys that differ from the showcase's in capitals or in an "s" at the end: the app would ignore them */
function misspeltKeys(settings) {
  const showcase = path.join(root, 'companies/showcase/settings.json');
  if (!existsSync(showcase)) return [];
  const plain = (key) => key.toLowerCase().replace(/s$/, '');
  const compare = (own, known, place) =>
    Object.keys(own)
      .filter((key) => !Object.hasOwn(known, key))
      .flatMap((key) => {
        const meant = Object.keys(known).find(
          (name) => plain(name) === plain(key) && !Object.hasOwn(own, name),
        );
        return meant ? [`"${place}${key}" must be written "${meant}".`] : [];
      });
  const known = readJson(showcase);
  return [
    ...compare(settings, known, ''),
    ...Object.keys(known)
      .filter((key) => key !== 'translations' && isRecord(known[key]) && isRecord(settings[key]))
      .flatMap((key) => compare(settings[key], known[key], `${key}.`)),
  ];
}

function unknownShares(settings) {
  const shares = entriesAt(settings, 'common.instruments').map(({ entry }) => String(entry.instrumentid));
  // `instrumentMistakes` reports invalid ids
  if (!shares.length || !shares.every((id) => /^\d+$/.test(id))) return [];
  return (
    OF_SHARES.flatMap((place) => entriesAt(settings, place))
      .filter(({ entry }) => !shares.includes(String(entry.instrumentid)))
      // Shares that are no longer traded have an "enddate" and needn't be among the company's instruments
      .filter(({ entry }) => !entry.enddate)
      .map(
        ({ entry, at }) =>
          `${at}: none of "common.instruments" has the "instrumentid" ${entry.instrumentid}.`,
      )
  );
}

/** The charts of dividends stay empty without these keys. Only the first share needs them: others may pay none. */
const dividendMistakes = ({ common }) =>
  (common.modules?.dividend ? entriesAt({ common }, 'common.instruments') : [])
    .filter(({ entry }, index) => entry.dividend || index === 0)
    .filter(({ entry: { dividend } }) => !dividend?.dividendtypes?.length || !dividend.dividendchartperiods)
    .map(
      ({ at }) =>
        `${at}: its charts of dividends need "dividendtypes" and "dividendchartperiods". Copy "dividend" from a share of the showcase.`,
    );

/** The hours of events go by them */
const zoneMistakes = (settings) =>
  entriesAt(settings, 'common.markets')
    .filter(({ entry }) => entry.timezoneid && !zoneOf(entry.timezoneid))
    .map(
      ({ entry, at }) =>
        `${at}: its "timezoneid" is "${entry.timezoneid}", but must be a name like "Arabian Standard Time".`,
    );

const periodMistakes = (settings) =>
  ['sharegraph.defaultperiod', 'bondgraph.defaultperiod', 'home.graphperiod']
    .map((place) => [place, valueAt(settings, place)])
    .filter(([, period]) => period && !/^\d+[dmy]$/.test(period))
    .map(([place, period]) => `"${place}" is "${period}", but must be like "5d", "3m" or "1y".`);

/** Unknown languages, and names without an English text, which phones in all other languages show */
function languageMistakes(settings) {
  const { enabledlanguages, appname, companyname, disclaimer, modules } = settings.common;
  const list = enabledlanguages ?? [];
  const enabled = Array.isArray(list) ? list.map(String) : String(list).split(',');
  const { showPeriodDefault, specialperiod, supportperiods } =
    (modules?.analystconsensus && settings.analystconsensus) || {};
  const names = [
    ...Object.entries({ appname, companyname, disclaimer }).map(([key, name]) => [`"common.${key}"`, name]),
    ...NAMED.flatMap((place) => entriesAt(settings, place)).map(({ entry, at }) => [
      `${at}: "name"`,
      entry.name,
    ]),
    ...entriesAt(settings, 'shareinformation').map(({ entry, at }) => [
      `${at}: "marketname"`,
      entry.marketname,
    ]),
    // The English name of a period is also the parameter of its request
    ...[showPeriodDefault && specialperiod, supportperiods]
      .flat()
      .map((period) => ['"analystconsensus": each "displayname" of a period', period?.displayname]),
  ].filter(([, name]) => name);
  return [
    ...enabled
      .map((value) => value.trim())
      .filter((value) => value && !LANGUAGES.includes(value))
      .map((value) => `"common.enabledlanguages" has "${value}", but knows only ${LANGUAGES.join(', ')}.`),
    ...new Set(
      names
        .filter(([, name]) => !name['en-gb'])
        .map(([at]) => `${at} needs an English text, for phones in other languages: { "en-gb": "…" }.`),
    ),
    ...translationMistakes(settings.translations ?? {}),
  ];
}

/** The app looks phrases up in small letters, so it would never find a key with capitals */
const translationMistakes = (translations) =>
  Object.entries(translations).flatMap(([language, sections]) =>
    LANGUAGES.includes(language)
      ? Object.entries(sections ?? {}).flatMap(([section, texts]) =>
          [section, ...Object.keys(texts ?? {}).map((key) => `${section}.${key}`)]
            .filter((place) => place !== place.toLowerCase())
            .map((place) => `"translations.${language}.${place}" must be in small letters.`),
        )
      : [`"translations.${language}" must be one of ${LANGUAGES.join(', ')}.`],
  );

function moduleMistakes(globals, key, module) {
  if (!isRecord(module)) return [`"common.modules.${key}" must be a record: { "phone": true, … }.`];
  const isOutside = Object.values(globals.configData[key]?.url ?? {}).some(Boolean);
  if (isOutside || Object.hasOwn(appPages, pageName(globals, key))) {
    // Modules that are off on all devices may be unfinished
    if (!module.phone && !module.portrait && !module.landscape) return [];
    return [...(isOutside ? [] : emptyMistakes(globals, key)), ...namelessMistakes(globals, key)];
  }
  // Page names with capitals are no module keys: only other pages open these pages
  const known = Object.keys(appPages).filter((name) => /^[a-z]+$/.test(name));
  return [
    `"common.modules.${key}" has neither a page nor an address. Pages: ${known.join(', ')}. ` +
      `An address stands in a section of its own: "${key}": { "url": { "en-gb": "https://…" } }.`,
  ];
}

/** The entry of a module in a section that it shares with others */
function sharedEntry(globals, key) {
  const [, place] = Object.entries(SHARED).find(([beginning]) => key.startsWith(beginning)) ?? [];
  return { place, tabs: asList(place && contentModule(globals, place, key)?.tabs) };
}

function emptyMistakes(globals, key) {
  const { configData } = globals;
  const { place, tabs } = sharedEntry(globals, key);
  if (place && !tabs.length)
    return [
      `"common.modules.${key}" needs an entry in "${place}": { "module": "${key}", "tabs": [ … ] }. Copy one from the showcase.`,
    ];
  if (key === 'keyfinancials' && entriesAt(configData, 'keyfinancials.tabs').some(({ entry }) => !entry.name))
    return ['each tab of "keyfinancials" needs a "name", which has "annual" in it for annual figures.'];
  const needed = NEEDED[key] ?? NEEDED[place];
  return needed && !valueAt(configData, needed)
    ? [`"common.modules.${key}" needs "${needed}". Copy it from the showcase.`]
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
  const tabNames = tabs.length > 1 ? asList(tabs).map((tab) => phraseOf(key, tab)) : [];
  if (!tabNames.every(Boolean))
    return [
      `each tab of "${key}" needs a name as "${key === 'keyfinancials' ? 'displayname' : 'phraseid'}".`,
    ];
  const names = [
    moduleEntry(globals, key)?.phraseid || `Common/${key}`,
    ...tabNames,
    ...periodCodes(periods).map((code) => `ShareGraph/${code}`),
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

function instrumentMistakes({ markets }, instrument, place) {
  if (!/^\d+$/.test(instrument?.instrumentid)) return [`${place}, must have a number as "instrumentid".`];
  const { marketid, marketname } = instrument;
  const ids = Array.isArray(markets) ? markets.map((market) => String(market?.id)) : [];
  // An instrument with a "marketname" brings the settings of its market along
  if (marketid === undefined || marketid === null || marketname || ids.includes(String(marketid))) return [];
  return [`${place}: its "marketid" ${marketid} must be the "id" of one of "common.markets".`];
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
  const settings = readFileSync(path.join(folder, 'settings.json'), 'utf8').replace(/^\uFEFF/, '');
  const { pushmodules, modules } = JSON.parse(settings).common;
  return [
    ...doubleKeys(settings).map(
      (key) => `settings.json: ${key} stands twice in one record. Only the last one counts.`,
    ),
    ...(modules && Array.isArray(pushmodules) ? pushmodules : [])
      .filter((module) => !modules[module])
      .map(
        (module) =>
          `settings.json: "common.pushmodules" offers messages of "${module}", which is none of "common.modules".`,
      ),
    ...(existsSync(path.join(folder, 'phone.json')) ? phoneMistakes(folder) : []),
  ];
}

const [, script, company] = process.argv;
if (script === import.meta.filename) {
  const folder = path.join(root, 'companies', company);
  const mistakes = existsSync(folder) ? mistakesIn(folder) : ['There is no such company folder.'];
  for (const mistake of mistakes) console.error(`companies/${company}: ${mistake}`);
  process.exitCode = mistakes.length ? 1 : 0;

  const reminders = mistakes.length ? [] : remindersIn(folder);
  if (reminders.length)
    console.warn(`Before the app of companies/${company} goes to phones:\n  ${reminders.join('\n  ')}\n`);
}

// What a company's settings must be, by their place. Old files are written by hand, so everything passes that the app
// shows well.
import { existsSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { zoneOf } from '../src/common/helper/event-times.ts';
import { utcOffset } from '../src/common/helper/market.ts';
import { pageName } from '../src/common/modules.ts';
import { offeredLanguages } from '../src/pages/settings/offered-languages.ts';
import { appPages, homes } from '../src/shell/page-table.ts';
import { readJson, root } from './lib.mjs';

const { language: languages } = readJson(path.join(root, 'src/assets/data/default-settings.json')).common;
export const LANGUAGES = languages.map(({ value }) => value);
export const phrasesData = readJson(path.join(root, 'src/assets/data/lang/en.json'));

/** Codes of currencies in small letters, which the app doesn't find */
const SMALL_CODES = Object.keys(phrasesData.CurrencyCode).map((code) => code.toLowerCase());

export const isList = Array.isArray;
export const isRecord = (value) => typeof value === 'object' && value !== null && !isList(value);
const isText = (value) => typeof value === 'string';
const isId = (value) => /^\d+$/.test(value);
export const hasEnglish = (texts) => texts?.['en-gb'];
export const listOf = (value) => (isList(value) ? value : []);
export const hasHome = ({ home }, ...names) => names.includes(home?.hometemplatename || 'HomePage');

const LIST = 'be a list: [ … ]';
const CAPITALS = 'be in capitals, like "AED"';
const ENGLISH = '{ "en-gb": "…" }';
/** Instruments with a name */
const NAMED =
  /^(common\.(instruments|indices|homeextrainstruments|sharetypes)|(bondgraph|historicalprice)\.instruments)\.\d+$/;

/** Places of settings with one of these names, whatever section they are in */
const anywhere = (...names) => new RegExp(`(^|\\.)(${names.join(' ').replaceAll(' ', '|')})$`);

const notFalse = (value) => !isText(value) || !/^false$/i.test(value);
const COUNTS_AS_TRUE = 'stand without quotes, or it counts as true';
const OWN_SHARE = 'be that of one of "common.instruments"';

/**
 * What the settings must be, by their place: "common.markets.0.timezoneid". A pattern stands for a text. An empty
 * text counts as missing, but not as a list. With anything else the app would break or show something wrong.
 */
const RULES = [
  // Those left out here count as true only without quotes
  [
    /^common\.(?!watchlistindicesdisabled|showwelcomemessage|showTicker)\w+$|^home\.notusemenuimage$/,
    notFalse,
    COUNTS_AS_TRUE,
  ],
  [/^common\.\w+\.\d+\.businessdaystot$/, (value) => !isText(value), 'be true or false, without quotes'],

  [/^common\.(instruments|indices|homeextrainstruments|sharetypes|markets|currencies)$/, isList, LIST],
  [/^common\.(enabled)?pushmodules$|^pressreleases\.modules$/, isList, LIST],
  [/^(shareinformation|report|contacts)$/, isList, LIST],
  [/^((share|bond)graph|historicalprice)\.instruments$|^sharegraph\.comparechartcolors$/, isList, LIST],
  [/^(keyfinancials|(staticcontent|report|contacts)\.\d+)\.tabs$|^report\..*\.groups$/, isList, LIST],
  [/^common\.(modules\.[^.]+\.submodule|instruments\.\d+\.dividend\.(chart|year)colors)$/, isList, LIST],
  [/^analystconsensus\.support(periods|tabsdata)$/, isList, LIST],
  [/^common\.modules\.[^.]+$/, isRecord, 'be a record: { "phone": true, … }'],
  [/^(staticcontent|report|contacts)\.\d+\.module$/, isText, 'be a text, like "report"'],

  [
    /^(common\.(instruments|indices|homeextrainstruments|sharetypes)|(sharegraph|bondgraph|historicalprice)\.instruments|shareinformation)\.\d+$/,
    ({ instrumentid }) => isId(instrumentid),
    'have a number as "instrumentid"',
  ],
  [
    /^common\.instruments\.\d+$/,
    (share, _, list) => list.find(({ instrumentid }) => instrumentid === share.instrumentid) === share,
    'have an "instrumentid" of its own, or it shows the price of another share',
  ],
  [/^(common\.sharetypes|historicalprice\.instruments)\.\d+\.instrumentid$/, isOwnShare, OWN_SHARE],
  [
    /^(common|bondgraph)\.instruments\.\d+\.marketid$/,
    // An instrument with a "marketname" brings the settings of its market along
    (market, { common }, { marketname }) =>
      marketname || listOf(common.markets).some(({ id }) => id === market),
    'be the "id" of one of "common.markets"',
  ],
  [
    NAMED,
    ({ name }) => !name || hasEnglish(name),
    `have an English "name", for phones in other languages: ${ENGLISH}`,
  ],
  [
    /^(common\.(instruments|sharetypes)|(bondgraph|historicalprice)\.instruments)\.\d+$/,
    // The only one may do without a name
    ({ name }, _, list) => name || list.length === 1,
    `have a "name", to tell it from the others: ${ENGLISH}`,
  ],
  [
    /^common\.(appname|companyname|disclaimer|markets\.\d+\.name)$|^shareinformation\.\d+\.marketname$/,
    // Empty texts show nothing to anybody
    (texts) => hasEnglish(texts) || !Object.values(texts).some(Boolean),
    `have an English text, for phones in other languages: ${ENGLISH}`,
  ],
  [
    /^common\.instruments\.\d+$/,
    // Other shares than the first may pay no dividends
    (share, { common }) =>
      !common.modules?.dividend ||
      (share !== common.instruments[0] && !share.dividend) ||
      (share.dividend?.dividendtypes?.length && share.dividend.dividendchartperiods),
    'have a "dividend" with "dividendtypes" and "dividendchartperiods". Copy it from a share of the showcase',
  ],

  [/^home$/, hasMenu, 'have "usedefaulttemplate": true, or the first page has no side menu'],
  [
    /^home\.hometemplatename$/,
    (name) => Object.hasOwn(homes, name),
    `be one of ${Object.keys(homes).join(', ')}`,
  ],
  [
    /^common\.enabledlanguages$/,
    // Languages that the app no longer has do no harm beside others
    (value) =>
      offeredLanguages(languages, value).length > 0 && !halfCodes(String(value).split(/[^\w-]+/)).length,
    `be made of these: ${LANGUAGES.join(', ')}`,
  ],
  [
    /^common\.customcurrency$/,
    ({ source, destination, rate }) => !source || (destination && Number(rate) > 0),
    'be like { "source": "GBP", "destination": "GBX", "rate": 100 }',
  ],
  [
    /^separator$/,
    ({ isDefault, decimal = ',', thousand = '.' }) => isDefault || decimal !== thousand,
    'be like { "isDefault": false, "decimal": ".", "thousand": "," }',
  ],
  [
    /^calendar\.format\.[^.]+$/,
    (format) => format.DayMonthYearFormat && format.AllDaySameDate && format.AllDayDiffDate,
    'have "DayMonthYearFormat", "AllDaySameDate" and "AllDayDiffDate"',
  ],

  [/^home\.graphperiod$/, /^\d+[dmy]$/i, 'be like "5d", "3m" or "1y"'],
  [/^(share|bond)graph\.defaultperiod$/, /^\d+[dmy]$/, 'be like "5d", "3m" or "1y"'],
  [/^common\.enabledcurrencies$/, inCapitals, CAPITALS],
  [
    /^dateFormatMask\..*(Date|Month|Day)Format$|^calendar\.fulldateformat$/,
    // A date may have its time behind it
    (mask) => !/M|DD|YY/.test(lettersOf(mask).replace(/h{1,2}[^a-z]*MM?/gi, '')),
    'be in small letters, like "dd.mm.yyyy": "MM" are minutes',
  ],
  [
    /^dateFormatMask\..*Format$|^calendar\.fulldateformat$/,
    (mask) => !(lettersOf(mask).match(/[a-zÀ-ɏ]+/gi) ?? []).some(isBrokenWord),
    `have its words in quotes, like "d 'de' mmmm"`,
  ],
  [
    /^dateFormatMask\..*timeFormat$/,
    (mask) => !lettersOf(mask).includes('m'),
    'be like "HH:MM": "mm" is the month',
  ],
  [/^historicalprice\.instruments\.\d+\.(start|end)date$/, /^\d{4}-\d\d-\d\d$/, 'be a day like "2021-06-30"'],
  [
    /^common\.\w+\.\d+\.(open|close)timelocal$/,
    // The app ignores the seconds. Databases write them as "00.0000000".
    /^\s*\d?\d\s*(:\s*\d?\d\s*(:[^p]*)?)?$/i,
    'be a time like "15:00:00"',
  ],
  [
    /^common\.\w+\.\d+\.closetimelocal$/,
    // A market that opens in the evening may close in the morning
    (close, _, { opentimelocal: open }) =>
      !(parseInt(close, 10) < parseInt(open, 10) && parseInt(open, 10) < 12),
    'be later than "opentimelocal": 3 pm is "15:00:00"',
  ],
  [
    /^common\.markets\.\d+\.timezoneid$/,
    // Only events need it, which have the clock of the first share's market
    (name, { common }, { id }) => zoneOf(name) || common.instruments?.[0]?.marketid !== id,
    'be a name like "Arabian Standard Time"',
  ],
  [
    anywhere(
      'chartcolor pricechartcolor volumechartcolor yieldchartcolor lineChartColor chartlabelcolor',
      '(chart|comparechart|year)colors\\.\\d+ \\w+(governance|management)\\.headercolor',
    ),
    /^\s*(#([\da-f]{3,4}){1,2}|[a-z]+(\(.*\))?)\s*$/i,
    'be a colour like "#0b3c49"',
  ],
  // "files.example/" would be a folder beside the app
  [/^(serviceBaseUrl|common\.bloburl)$/, /^[^.]*\//, 'begin like "https://"'],
  [/^serviceBaseUrl$/, /\/$/, 'end in "/", like "https://data.example/"'],
  [
    /^common\.bloburl$/,
    // Or else its folders begin with it
    (address, { common }) =>
      /\/$/.test(address) ||
      Object.keys(common).every((key) => !key.endsWith('blobcontainer') || /^(\/|$)/.test(common[key])),
    'end in "/", like "https://data.example/"',
  ],
];

/** The same for settings that the app can do without: the build names them and goes on */
export const ADVICE = [
  [/^shareinformation\.\d+\.instrumentid$/, isOwnShare, OWN_SHARE],
  [
    /^common\.instruments\.\d+$/,
    // A share that isn't on a configured market brings its hours and days of rest along
    ({ marketid, marketname, opentimelocal, businessdaystot }, { common }) =>
      !marketname ||
      !opentimelocal ||
      businessdaystot !== undefined ||
      listOf(common.markets).some(({ id }) => id === marketid),
    'have "businessdaystot", or its market is open every day: ' +
      'false to rest on Saturday and Sunday, true for Friday and Saturday',
  ],
  [/^common\.(indices|homeextrainstruments)\.\d+$/, ({ name }) => name, `have a "name": ${ENGLISH}`],
  [
    anywhere(
      'datagrouping displayassuffix groupbyyear isdelaytime isendofdayprice ispositivenumber openinbrowser',
      'show3Monthhighlow showannual showCorporateActions showNotes showPercent showPeriodDefault',
      'usebracketfornegative usedividendunadj phone portrait landscape',
    ),
    notFalse,
    COUNTS_AS_TRUE,
  ],
  [
    /^common\.(watchlistindicesdisabled|showwelcomemessage|showTickerValueTraded)$|^sharegraph\.useSymbolInArabic$/,
    (value) => !isText(value),
    'be true or false, without quotes',
  ],
  [/^common\.(currencies\.\d+\.code|\w+\.\d+\.currencycode)$/, inCapitals, CAPITALS],
  [
    /^common\.\w+\.\d+\.baseutcoffset$/,
    // The data service knows the offsets of most markets, and they win
    (offset) => utcOffset(offset) !== 0 || !/[1-9]/.test(offset),
    'be an offset like "GMT+04:00"',
  ],
  [
    /^HomepageURL$|^sustainability\.deeplink$|^[^.]+\.url\.[^.]+$/,
    /^[a-z][\w+.-]*:/i,
    'begin like "https://", or it opens nothing',
  ],
];

/** Only two homes have no menu of their own. Without any settings there is a side menu. */
function hasMenu(home) {
  const needsMenu = hasHome({ home }, 'HomePage', 'ZUDUZHomePage');
  const { usedefaulttemplate: choice } = home;
  return !needsMenu || choice === true || /^(false|0)$/i.test(choice) || Object.keys(home).length === 0;
}

/** Shares that are no longer traded have an "enddate" and needn't be among the company's. Indices have prices too. */
function isOwnShare(id, { common }, { enddate }) {
  const [ids, indices] = [common.instruments, common.indices].map((list) =>
    listOf(list).map(({ instrumentid }) => instrumentid),
  );
  // Invalid ids have a message of their own
  return enddate || !ids.length || !ids.every(isId) || [...ids, ...indices].includes(id);
}

/** Codes in small letters. A company may write a name of its own, like "fils". */
function inCapitals(value) {
  const codes = String(value).split(',');
  return !codes.some((code) => SMALL_CODES.includes(code.trim()));
}

/** A date's mask without plain text. Names of masks, like "isoDate", have no letters of their own. */
const lettersOf = (mask) => String(mask).replace(/"[^"]*"|'[^']*'|^UTC:|^\w+(Date|Time)$/g, ' ');
/** Whether some letters of a word, but not all, stand for parts of a date: "de" would become "5e" */
const isBrokenWord = (word) => /[dmyhHMstTlLoZS]/.test(word) && /[^dmyhHMstTlLoZS]/.test(word);

const types = readFileSync(path.join(root, 'src/common/records.ts'), 'utf8');
/** The keys of a type, as a record */
function keysOf(type) {
  const [, body] = new RegExp(`interface ${type} \\{([^]*?)\\n\\}`).exec(types);
  return Object.fromEntries([...body.matchAll(/^ {2}(\w+)\??:/gm)].map(([, key]) => [key, true]));
}
const showcase = path.join(root, 'companies/showcase/settings.json');
export const copied = existsSync(showcase) ? readJson(showcase) : {};
/** Known keys by section. `common` and `home` have no others; the other sections have at least the showcase's. */
const known = {
  ...keysOf('CompanySettings'),
  ...copied,
  common: keysOf('CommonSettings'),
  home: keysOf('HomeSettings'),
};

/** A sentence for each value that breaks one of the rules. `record` is the one that has the value. */
export function brokenRules(settings, rules = RULES, value = settings, place = '', record = {}) {
  const isRight = (rule) => {
    if (value === '') return rule !== isList;
    return typeof rule === 'function' ? rule(value, settings, record) : isText(value) && rule.test(value);
  };
  const [, , wanted] = rules.find(([places, rule]) => places.test(place) && !isRight(rule)) ?? [];
  if (wanted) return [`${nameOf(place)}${isRecord(value) ? '' : ` is "${value}", but`} must ${wanted}.`];
  return Object.entries((!isText(value) && value) || {})
    .filter(([key]) => key !== 'translations' && !isLeftover(place, key) && !isOtherLanguage(key))
    .flatMap(([key, entry]) => brokenRules(settings, rules, entry, place ? `${place}.${key}` : key, value));
}

const isOtherLanguage = (key) => /^[a-z]{2}-[a-z]+$/i.test(key) && !LANGUAGES.includes(key);

/** Whether the app ignores a key, since it is of an earlier version */
export const isLeftover = (place, key) =>
  ['common', 'home'].includes(place) && !Object.hasOwn(known[place], key);

const plain = (name) => name.toLowerCase().replace(/s$/, '');
/** The known key that a misspelt one means: they differ in capitals or in an "s" at the end */
export const meantBy = (key, own, all) =>
  Object.keys(all).find((name) => plain(name) === plain(key) && !Object.hasOwn(own, name));

/** Whether a module is an address outside the app */
export const isOutside = (settings, key) => Object.values(settings[key]?.url ?? {}).some(Boolean);

/** Whether the app shows a module. It leaves out those that it doesn't know, such as those of earlier versions. */
export const canOpen = (settings, key) =>
  isOutside(settings, key) ||
  Object.hasOwn(appPages, pageName({ configData: settings, companyCode: '' }, key));

/** Sections that are read without a module of their name */
const COMMON_SECTIONS = [
  ...Object.keys(keysOf('CompanySettings')),
  'firstdownload',
  'seniormanagement',
  'staticcontent',
  'sustainability',
];

/** The settings without the sections of modules that are gone */
export function withoutLeftovers(settings) {
  const modules = Object.keys(settings.common.modules ?? {}).filter((key) => canOpen(settings, key));
  // The module "contactoffices" reads the section "contacts"
  const isRead = ([section]) =>
    [...COMMON_SECTIONS, ...modules].some((key) => plain(key).startsWith(plain(section)));
  return Object.fromEntries(Object.entries(settings).filter(isRead));
}

/** A place for messages: "common.markets", number 1, "timezoneid" */
export const nameOf = (place) =>
  place
    .split(/\.(?=\d)|(?<=\.\d+)\./)
    .map((part) => (/^\d+$/.test(part) ? `number ${Number(part) + 1}` : `"${part}"`))
    .join(', ');

/** Misspelt keys, which the app ignores */
const misspelt = (own, all, place = '') =>
  Object.keys(own)
    .filter((key) => !Object.hasOwn(all, key))
    .flatMap((key) => {
      const meant = meantBy(key, own, all);
      return meant ? [`${nameOf(place + key)} must be written "${meant}".`] : [];
    });

/** Misspelt sections and keys of sections. By default they are compared with those that a new company copies. */
export const misspeltKeys = (settings, all = copied) => [
  ...misspelt(settings, all),
  ...Object.keys(all)
    .filter((key) => key !== 'translations' && isRecord(all[key]) && isRecord(settings[key]))
    .flatMap((key) => misspelt(settings[key], all[key], `${key}.`)),
];

/** Misspelt keys that old files may have: the app always did without them */
export const ignoredKeys = (settings) => [
  ...misspeltKeys(settings, known),
  ...Object.entries({ instruments: 'InstrumentConfig', markets: 'MarketConfig' }).flatMap(([list, type]) =>
    listOf(settings.common[list]).flatMap((entry, at) =>
      misspelt(entry, keysOf(type), `common.${list}.${at}.`),
    ),
  ),
];

/**
 * The code by which the app knows a language, "de-de" for "de". Undefined for other keys, for languages that it
 * doesn't have, and if the texts are there under that code too.
 */
export function codeFor(key, texts) {
  if (!/^[a-z]{2}(-\w+)?$/i.test(key) || LANGUAGES.includes(key)) return undefined;
  const codes = LANGUAGES.filter((value) => value.startsWith(key.slice(0, 2).toLowerCase()));
  if (codes.some((code) => texts[code])) return undefined;
  return /-(cht|hant|hk)/i.test(key) ? 'zh-tw' : codes[0];
}

/** The codes of a list that stand for no language, like "da", though the app has one for them */
export const halfCodes = (codes) =>
  codes.filter((code) => codeFor(code, Object.fromEntries(codes.map((other) => [other, true]))));

/** Texts that readers of a language never see */
export const lostTexts = (record, place = '') =>
  Object.entries((!isText(record) && record) || {})
    .filter(([key]) => key !== 'translations')
    .flatMap(([key, value]) => {
      const code = codeFor(key, record);
      return code
        ? [`${nameOf(place + key)} must be written "${code}".`]
        : lostTexts(value, `${place}${key}.`);
    });

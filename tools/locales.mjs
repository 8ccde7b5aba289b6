// Writes the locales file and the currency names of the texts from Unicode's locale data.
// To renew them, raise the version and run: node tools/locales.mjs
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { root, run } from './lib.mjs';

const version = '48.2.0';
const currencies =
  'AED SAR QAR KWD BHD OMR EGP USD EUR GBP CHF SEK NOK DKK ISK RUB PLN CZK HUF RON TRY ILS ZAR AUD NZD CAD MXN ' +
  'BRL ARS CLP COP PEN JPY CNY HKD TWD KRW SGD MYR THB IDR PHP VND INR PKR BDT LKR KZT UAH MAD TND JOD LBP NGN KES';

// The locale data is too large for the project's dependencies, and only this script needs it
const folder = mkdtempSync(path.join(tmpdir(), 'locales-'));
process.on('exit', () => rmSync(folder, { recursive: true, force: true }));
const packages = ['core', 'dates-full', 'localenames-full', 'numbers-full'];
const install = ['install', '--prefix', folder, '--no-audit', '--no-fund', '--loglevel=error'];
run('npm', [...install, ...packages.map((name) => `cldr-${name}@${version}`)]);

const readJson = (...names) => JSON.parse(readFileSync(path.join(...names), 'utf8'));
const unicode = (file) => readJson(folder, 'node_modules', `cldr-${file}.json`);
const unicodeOf = (id, name, file) => unicode(`${name}-full/main/${id}/${file}`).main[id];
const data = path.join(root, 'src/assets/data');

const englishNames = (file) => unicodeOf('en', 'localenames', file).localeDisplayNames[file];
const languages = englishNames('languages');
const scripts = englishNames('scripts');
const territories = englishNames('territories');

const letters = { y: 'yyyy', yy: 'yyyy', L: 'M', a: 'tt' };
const toPattern = (text) =>
  text
    .replace(/\s/g, ' ')
    .replace(/'([^'a-z]+)'/gi, '$1') // only Latin letters need quotes in a pattern
    .replace(/'[^']+'|yy?|L|a/g, (part) => letters[part] ?? part);

// East Asian times begin with the part of the day. The app has no words for it, so they use 24 hours.
const toTime = (text) => (/^[aB]/.test(text) ? toPattern(text).replace(/^(tt|B) ?h/, 'HH') : toPattern(text));

/** The app has one form of a month's name, used beside a year. These languages need another beside a day. */
const besideDay = {
  fi: { longdate: "d. MMMM'ta' yyyy", monthday: "d. MMMM'ta'" },
  ru: { longdate: 'dd.MM.yyyy', monthday: 'dd.MM' },
};

function readCulture(id, name) {
  const { gregorian } = unicodeOf(id, 'dates', 'ca-gregorian').dates.calendars;
  const { dateFormats, timeFormats, dateTimeFormats } = gregorian;
  const { decimal, group } = unicodeOf(id, 'numbers', 'numbers').numbers['symbols-numberSystem-latn'];
  return {
    name,
    delimiters: { decimal, thousands: group.replace(/\s/, '\u00a0').replace('’', "'"), decimaldigits: 2 },
    dateformat: {
      shortdate: toPattern(dateFormats.short),
      longdate: id === 'en-GB' ? 'dd MMMM yyyy' : toPattern(dateFormats.long), // two digits, like its short date
      shorttime: toTime(timeFormats.short),
      longtime: toTime(timeFormats.medium),
      yearmonth: toPattern(dateTimeFormats.availableFormats.yMMMM),
      monthday: toPattern(dateTimeFormats.availableFormats.MMMMd),
      ...besideDay[id.split('-')[0]],
    },
  };
}

const { common } = readJson(data, 'default-settings.json');
const offered = common.language.map(({ value }) => value.split('-')[0]);
const cultures = {};
for (const id of unicode('core/availableLocales').availableLocales.full) {
  const [language] = id.split('-');
  if (!offered.includes(language)) continue;
  const { script, region } = new Intl.Locale(id).maximize();
  const place = language === 'zh' ? `${scripts[script]}, ${territories[region]}` : territories[region];
  const culture = readCulture(id, `${languages[language]} (${place})`);
  // Devices send "zh-Hant-TW" or only "zh-TW". Without a script, the usual one of the region applies.
  if (id.startsWith('zh-Han')) cultures[`zh-${script}-${region}`] = culture;
  const usual = new Intl.Locale(`${language}-${region}`).maximize().script;
  if (script === usual) cultures[`${language}-${region}`] = culture;
}
// One line for each locale, so that the diff of an update shows what changed
const lines = Object.keys(cultures).map(
  (name) => `"${name.toLowerCase()}":${JSON.stringify(cultures[name])}`,
);
writeFileSync(path.join(data, 'locales.json'), `{\n${lines.sort().join(',\n')}\n}\n`);

for (const language of ['en', 'ja']) {
  const names = unicodeOf(language, 'numbers', 'currencies').numbers.currencies;
  const texts = readJson(data, 'lang', `${language}.json`);
  texts.CurrencyCode = Object.fromEntries(
    currencies.split(' ').map((code) => [code, names[code].displayName]),
  );
  writeFileSync(path.join(data, 'lang', `${language}.json`), JSON.stringify(texts, null, 2) + '\n');
}

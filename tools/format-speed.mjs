// node tools/format-speed.mjs: measures how long it takes to format a number and a date, compared with a
// reused Intl.NumberFormat. Lists and tickers format hundreds at a time. Fails when a limit is exceeded.
import { tsImport } from 'tsx/esm/api';

const load = (file) => tsImport(`../src/common/helper/${file}.ts`, import.meta.url);
const { formatNumber } = await load('numbers');
const { dateFormat } = await load('dates');
const { default: phrasesData } = await import('../src/assets/data/lang/en.json', { with: { type: 'json' } });

const style = { decimal: '.', thousand: ',', easternArabic: false };
const arabic = { ...style, easternArabic: true };
const globals = {
  generalSettings: { language: { value: 'en-gb' }, shortDateFormat: 'dd/mm/yyyy' },
  configData: {},
  phrasesData,
};
const kept = new Intl.NumberFormat('en-GB', { minimumFractionDigits: 2, maximumFractionDigits: 2 });
const numbers = Array.from({ length: 1000 }, (_, index) => (index - 500) * 1234.567);
const dates = numbers.map((_, index) => new Date(2026, 0, index, 10, index % 60));

const candidates = {
  'kept Intl.NumberFormat': () => numbers.forEach((number) => kept.format(number)),
  formatNumber: () => numbers.forEach((number) => formatNumber(number, style)),
  'formatNumber in Arabic': () => numbers.forEach((number) => formatNumber(number, arabic)),
  dateFormat: () => dates.forEach((date) => dateFormat(globals, date, 'dd/mm/yyyy')),
  'dateFormat with names': () => dates.forEach((date) => dateFormat(globals, date, 'dddd mmmm dd, yyyy')),
};

/**
 * Microseconds for one value. The candidates take turns and the best of many rounds counts, so that a busy
 * machine slows all of them alike.
 */
const best = Object.fromEntries(Object.keys(candidates).map((name) => [name, Infinity]));
for (let round = 0; round < 300; round++) {
  for (const [name, run] of Object.entries(candidates)) {
    const start = performance.now();
    run();
    best[name] = Math.min(best[name], performance.now() - start);
  }
}

const limits = {
  formatNumber: best['kept Intl.NumberFormat'],
  'formatNumber in Arabic': best['kept Intl.NumberFormat'],
  dateFormat: 5,
  'dateFormat with names': 5,
};
for (const [name, time] of Object.entries(best)) {
  const limit = limits[name];
  const judgement =
    limit === undefined ? '' : time <= limit ? 'met' : `too slow, at most ${limit.toFixed(2)}`;
  console.log(`${name.padEnd(24)}${time.toFixed(2)} µs  ${judgement}`);
  if (time > limit) process.exitCode = 1;
}

// Finds the mistakes in a company's files that the app would pass over in silence. `npm start` and the build ask
// first. What the app can do without may be missing.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { pageName } from '../src/common/modules.ts';
import { appPages, homes } from '../src/shell/page-table.ts';
import { readJson, root } from './lib.mjs';

const LISTS = [
  ...['instruments', 'indices', 'homeextrainstruments', 'sharetypes', 'markets', 'currencies'],
  ...['pushmodules', 'enabledpushmodules', 'socialsharing'],
]
  .map((key) => `common.${key}`)
  .concat('shareinformation', 'staticcontent', 'report', 'contacts', 'pressreleases.modules')
  .concat('keyfinancials.tabs', 'sharegraph.instruments', 'bondgraph.instruments')
  .concat('historicalprice.instruments');

const isRecord = (value) => typeof value === 'object' && value !== null && !Array.isArray(value);
const valueAt = (settings, place) => place.split('.').reduce((found, key) => found?.[key], settings);

/** What is wrong in a company's folder: a sentence each, with file, key and what is expected */
export function mistakesIn(folder) {
  const files = readdirSync(folder, { recursive: true }).filter((name) => name.endsWith('.json'));
  const broken = files.flatMap((name) => unreadable(path.join(folder, name), name));
  const missing = ['base.json', 'settings.json'].filter((name) => !files.includes(name));
  if (broken.length || missing.length) return [...broken, ...missing.map((name) => `${name} is missing.`)];

  const base = readJson(path.join(folder, 'base.json'));
  const settings = readJson(path.join(folder, 'settings.json'));
  return [
    ...baseMistakes(base).map((mistake) => `base.json: ${mistake}`),
    ...settingsMistakes(settings, String(base?.companycode ?? '')).map(
      (mistake) => `settings.json: ${mistake}`,
    ),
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
    ...(Array.isArray(common.instruments) ? common.instruments : []).flatMap((instrument, index) =>
      instrumentMistakes(common, instrument, `"common.instruments", number ${index + 1}`),
    ),
  ];
}

function moduleMistakes(globals, key, module) {
  if (!isRecord(module)) return [`"common.modules.${key}" must be a record: { "phone": true, … }.`];
  const addresses = Object.values(globals.configData[key]?.url ?? {});
  if (Object.hasOwn(appPages, pageName(globals, key)) || addresses.some(Boolean)) return [];
  // Pages with other names are opened by pages only
  const known = Object.keys(appPages).filter((name) => /^[a-z]+$/.test(name));
  return [
    `"common.modules.${key}" has neither a page nor an address. Pages: ${known.join(', ')}. ` +
      `An address stands in a section of its own: "${key}": { "url": { "en-gb": "https://…" } }.`,
  ];
}

function instrumentMistakes({ markets }, instrument, place) {
  if (!/^\d+$/.test(instrument?.instrumentid)) return [`${place}, must have a number as "instrumentid".`];
  const { marketid, marketname } = instrument;
  const ids = Array.isArray(markets) ? markets.map((market) => String(market?.id)) : [];
  // One that trades elsewhere may bring its market's name and hours along
  if (marketid === undefined || marketid === null || marketname || ids.includes(String(marketid))) return [];
  return [`${place}: its "marketid" ${marketid} must be the "id" of one of "common.markets".`];
}

const [, script, company] = process.argv;
if (script === import.meta.filename) {
  const folder = path.join(root, 'companies', company);
  const mistakes = existsSync(folder) ? mistakesIn(folder) : ['There is no such company folder.'];
  for (const mistake of mistakes) console.error(`companies/${company}: ${mistake}`);
  process.exitCode = mistakes.length ? 1 : 0;
}

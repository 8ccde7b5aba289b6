// What a company's app needs before it goes to phones. `npm run cap` refuses an app with these mistakes. `npm start`
// and the build only name them, since a new company gets its texts and pictures step by step.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { readJson, root } from './lib.mjs';

const showcase = path.join(root, 'companies/showcase');
/** Its headings suit other companies too */
const HEADINGS = path.join('corporategovernance', 'data.json');

const recordsOf = (folder) =>
  ['base', 'settings', 'phone'].map((name) => {
    const file = path.join(folder, `${name}.json`);
    return (existsSync(file) && readJson(file)) || {};
  });

/** Mistakes in a company's folder, a sentence each */
export function phoneMistakes(folder) {
  const [{ companycode }, { common }, phone] = recordsOf(folder);
  return [
    ...['appname', 'companyname']
      .filter((key) => !common?.[key]?.['en-gb'])
      .map((key) => `settings.json needs a name: "common": { "${key}": { "en-gb": "…" } }.`),
    ...(existsSync(path.join(folder, 'icon.png'))
      ? []
      : ['The company needs an icon.png, from which all icons are drawn.']),
    ...releaseMistakes(phone),
    ...sharedId(phone.appId, companycode),
    ...leftFromShowcase(folder),
  ];
}

function releaseMistakes({ appId, version, build, calendarAccess }) {
  const rules = [
    // The id is also the scheme of links into the app. Browsers write schemes in small letters, and phones
    // compare them case-sensitively.
    [
      /^[a-z][a-z\d]*(\.[a-z][a-z\d]*)+$/.test(appId),
      'an "appId" of small letters, digits and dots, like "example.company.app"',
    ],
    [/^\d+(\.\d+){0,2}$/.test(version), 'a "version", which users see in the stores, like "1.0.0"'],
    [
      Number.isInteger(build) && build > 0,
      'a "build", a whole number that grows with each upload to the stores',
    ],
    [
      typeof calendarAccess === 'string' || calendarAccess?.['en-gb'],
      '"calendarAccess", the reason that iPhones give when the app asks for the calendar: { "en-gb": "…" }',
    ],
  ];
  return rules.filter(([isRight]) => !isRight).map(([, needed]) => `phone.json needs ${needed}.`);
}

function sharedId(appId, companycode) {
  const other = readdirSync(path.join(root, 'companies')).find((name) => {
    const read = (file) => {
      const place = path.join(root, 'companies', name, file);
      return existsSync(place) ? readJson(place) : {};
    };
    return appId && read('phone.json').appId === appId && read('base.json').companycode !== companycode;
  });
  return other
    ? [`phone.json: companies/${other} has the "appId" ${appId} too. Each app needs its own.`]
    : [];
}

/** Whether a folder is the showcase or its build, which has the same code, name and id in the stores */
function isShowcase(folder) {
  if (path.dirname(folder) === path.dirname(showcase)) return folder === showcase;
  const [own, known] = [folder, showcase].map((place) => {
    const [{ companycode }, { common }, { appId }] = recordsOf(place);
    return [companycode, common?.companyname?.['en-gb'], appId].join();
  });
  return own === known;
}

/** Names, ids, texts and pictures that a copy of the showcase still shares with it */
function leftFromShowcase(folder) {
  if (!existsSync(path.join(showcase, 'base.json')) || isShowcase(folder)) return [];

  const files = readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile() && !entry.name.startsWith('.'))
    .map((entry) => path.relative(folder, path.join(entry.parentPath, entry.name)));
  const isSame = (name) =>
    existsSync(path.join(showcase, name)) && textOf(folder, name) === textOf(showcase, name);
  /** The file, or its folder if all files there are still the showcase's */
  const shortest = (name) => {
    const [top] = name.split(path.sep);
    const isWhole = top !== name && files.filter((file) => file.startsWith(top + path.sep)).every(isSame);
    return isWhole ? `${top}/` : name;
  };

  const { appname, companyname } = readJson(path.join(showcase, 'settings.json')).common;
  // "Noorvane" of "Noorvane Energy": texts, mail addresses and links have it too
  const texts = [appname, companyname].flatMap((name) => Object.values(name ?? {}));
  const names = new Set(texts.map((name) => name.split(' ')[0]));
  return [
    ...leftIds(folder),
    ...files
      .filter((name) => /\.(json|html)$/.test(name) && !isSame(name))
      .flatMap((file) =>
        [...names]
          .filter((name) => textOf(folder, file).toLowerCase().includes(name.toLowerCase()))
          .map((name) => `${file} still has the showcase's name, "${name}".`),
      ),
    ...[...new Set(files.filter((name) => isSame(name) && name !== HEADINGS).map(shortest))].map(
      (name) => `${name} is still the showcase's.`,
    ),
  ];
}

/** Keys and ids of the showcase, with which a company would show another one's prices and reports */
function leftIds(folder) {
  const idsIn = (place, file) =>
    [
      ...textOf(place, file).matchAll(/"(apikey|gcmsenderid|companycode|instrumentid|isin)":"?([^",}]+)/g),
    ].map(([, key, id]) => `"${key}" ${id}`);
  const [own, known] = [folder, showcase].map((place) => readJson(path.join(place, 'settings.json')).common);
  // Indices belong to a market, so companies of one market may have the same. In an unchecked build the markets may
  // be no list.
  const idsOf = ({ markets }) => [markets].flat().map((market) => String(market?.id));
  const isNeighbour = idsOf(own).some((id) => idsOf(known).includes(id));
  const shared = isNeighbour
    ? known.indices?.map(({ instrumentid }) => `"instrumentid" ${instrumentid}`)
    : undefined;
  return ['base.json', 'settings.json'].flatMap((file) =>
    [...new Set(idsIn(folder, file))]
      .filter((id) => idsIn(showcase, file).includes(id) && !shared?.includes(id))
      .map((id) => `${file} still has the showcase's ${id}.`),
  );
}

/** A file's text. JSON has no spaces, so that only its content counts. */
function textOf(folder, name) {
  const file = path.join(folder, name);
  return name.endsWith('.json') ? JSON.stringify(readJson(file)) : readFileSync(file, 'utf8');
}

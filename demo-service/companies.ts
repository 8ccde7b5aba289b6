import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

export type Language = 'en' | 'ar';

/** A text, or one for each language: { "en-gb": "Abu Dhabi" } */
type Name = string | Record<string, string | undefined>;

/** A share, index or bond as a company's settings have it */
export interface ListedInstrument {
  instrumentid: number;
  name?: Name;
  ticker?: string;
  marketid?: number;
  currencycode?: string;
  isin?: string;
}

export interface ListedMarket {
  id: number;
  name?: Name;
  opentimelocal?: string;
  closetimelocal?: string;
  baseutcoffset?: string;
  timezoneid?: string;
}

interface Settings {
  common?: {
    companyname?: Name;
    instruments?: ListedInstrument[];
    indices?: ListedInstrument[];
    homeextrainstruments?: ListedInstrument[];
    markets?: ListedMarket[];
  };
  bondgraph?: { instruments?: ListedInstrument[] };
}

/** A folder below `companies/`, as far as the service has to know it */
export interface Company {
  code: string;
  folder: string;
  names: Record<Language, string>;
  /** Of its headers, and of tables and charts in its releases */
  color: string;
  /** The scheme of links into its app */
  appId: string;
  /** Its addresses end in this */
  site: string;
  shares: ListedInstrument[];
  indices: ListedInstrument[];
  /** Bonds, and what else its pages show prices of */
  others: ListedInstrument[];
  markets: ListedMarket[];
}

export function nameIn(name: Name | undefined, language: Language): string {
  if (typeof name !== 'object') return name ?? '';
  const key = Object.keys(name).find((each) => each.startsWith(language)) ?? Object.keys(name)[0];
  return name[key ?? ''] ?? '';
}

const root = path.resolve(import.meta.dirname, '../companies');
const list = <T>(value: T[] | undefined): T[] => (Array.isArray(value) ? value : []);

function read(folder: string): Company[] {
  const parsed = (file: string): unknown => JSON.parse(readFileSync(path.join(root, folder, file), 'utf8'));
  const hasPhone = existsSync(path.join(root, folder, 'phone.json'));
  try {
    const { companycode, headercolor = '#0b3c49' } = parsed('base.json') as Partial<Record<string, string>>;
    const code = companycode?.toLowerCase();
    const { common = {}, bondgraph } = parsed('settings.json') as Settings;
    if (!code) return [];
    const [en, ar] = [nameIn(common.companyname, 'en'), nameIn(common.companyname, 'ar')];
    return [
      {
        code,
        folder: path.join(root, folder),
        names: { en: en || code, ar: ar || en || code },
        color: headercolor,
        appId: (hasPhone && (parsed('phone.json') as { appId?: string }).appId) || 'example.orbesk.app',
        site: `${code.replace(/^[a-z]+-/, '')}.example`,
        shares: list(common.instruments),
        indices: list(common.indices),
        others: [...list(bondgraph?.instruments), ...list(common.homeextrainstruments)],
        markets: list(common.markets),
      },
    ];
  } catch (error) {
    console.error(`companies/${folder} can't be read, the demo service goes on without it: ${String(error)}`);
    return [];
  }
}

/** Companies that the service has figures of their own for. Their order is that of the ids on devices. */
const KNOWN = ['ae-noorvane', 'ae-kvt', 'no-kestrow', 'nl-tqv', 'om-zuduz'];

/** Of two folders with one code, the one that is being served counts */
const folders = readdirSync(root)
  .filter((folder) => existsSync(path.join(root, folder, 'base.json')))
  .sort((a, b) => Number(a === process.env['COMPANY']) - Number(b === process.env['COMPANY']));

/** By their codes: "ae-noorvane" */
export const companies = new Map(folders.flatMap(read).map((company) => [company.code, company]));

/** Known ones first, also those whose folder is gone; the others follow by name */
const codes = [...KNOWN, ...[...companies.keys()].filter((code) => !KNOWN.includes(code)).sort()];

/** A number that a company keeps, for ids of its releases and events */
export const placeOf = (code: string): number => codes.indexOf(code);

/** One that only its folder tells of */
export const isNew = (code: string): boolean => companies.has(code) && !KNOWN.includes(code);

/** Whose results a company has: a new one those of the showcase */
export const modelOf = (code: string): string => (isNew(code) ? 'ae-noorvane' : code);

/** Whose pictures it has behind the side menu, on reports and recordings: dunes suit every new one */
export const painterOf = (code: string): string => (isNew(code) ? 'ae-kvt' : code);

/** A company, or the showcase for whoever has none */
export const companyOf = (code: string): Company =>
  companies.get(code) ?? companies.get('ae-noorvane') ?? companies.values().next().value!;

/** The share whose dividends and prices a company's papers tell of */
export const shareOf = (code: string): number => companyOf(code).shares[0]?.instrumentid ?? 0;

/** Whose share it is */
export const ownerOf = (instrument: number): Company | undefined =>
  codes
    .flatMap((code) => companies.get(code) ?? [])
    .find(({ shares }) => shares.some(({ instrumentid }) => instrumentid === instrument));

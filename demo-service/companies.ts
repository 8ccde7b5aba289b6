import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import type { CompanySettings } from '../src/common/records';
import { usable } from '../src/providers/company-settings';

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

/** Data of a folder below `companies/` that the service needs */
export interface Company {
  code: string;
  folder: string;
  names: Record<Language, string>;
  /** Colour of the app's headers, and of tables and charts in releases */
  color: string;
  /** Id of its app, which is also the scheme of links into the app */
  appId: string;
  /** Domain of its web and mail addresses: "noorvane.example" */
  site: string;
  shares: ListedInstrument[];
  indices: ListedInstrument[];
  /** Bonds and other instruments whose prices its pages show */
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
    const { common = {}, bondgraph } = usable(parsed('settings.json') as CompanySettings) as Settings;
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

/** Companies with sample figures of their own. Devices store ids that depend on this order: keep it. */
const KNOWN = ['ae-noorvane', 'ae-kvt', 'no-kestrow', 'nl-tqv', 'om-zuduz'];

/** The served company comes last, since the last of two folders with the same code is used */
const folders = readdirSync(root)
  .filter((folder) => existsSync(path.join(root, folder, 'base.json')))
  .sort((a, b) => Number(a === process.env['COMPANY']) - Number(b === process.env['COMPANY']));

/** Companies by code: "ae-noorvane" */
export const companies = new Map(folders.flatMap(read).map((company) => [company.code, company]));

/** Known companies come first, even without a folder, so that their ids stay. The others follow by name. */
const codes = [...KNOWN, ...[...companies.keys()].filter((code) => !KNOWN.includes(code)).sort()];

/** Index of a company, from which the ids of its releases are made */
export const companyIndex = (code: string): number => codes.indexOf(code);

/** Whether the service knows a company from its folder only, without sample data of its own */
export const isNew = (code: string): boolean => companies.has(code) && !KNOWN.includes(code);

/** The company whose sample figures a company uses: new ones use the showcase's */
export const figuresCompanyOf = (code: string): string => (isNew(code) ? 'ae-noorvane' : code);

/** The company whose pictures a company uses in side menu, reports and media: new ones use KVT's dunes */
export const picturesCompanyOf = (code: string): string => (isNew(code) ? 'ae-kvt' : code);

/** A company by its code. Unknown codes get the showcase. */
export const companyOf = (code: string): Company =>
  companies.get(code) ?? companies.get('ae-noorvane') ?? companies.values().next().value!;

/**
 * The company's first share, whose dividends and prices its documents contain. A company of bonds alone uses
 * the showcase's, as it does its figures.
 */
export const shareOf = (code: string): number =>
  (companyOf(code).shares[0] ?? companyOf('ae-noorvane').shares[0])?.instrumentid ?? 0;

/** The company that issued a share */
export const ownerOf = (instrument: number): Company | undefined =>
  codes
    .flatMap((code) => companies.get(code) ?? [])
    .find(({ shares }) => shares.some(({ instrumentid }) => instrumentid === instrument));

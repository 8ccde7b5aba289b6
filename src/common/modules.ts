import { companyWays } from './company-ways';
import type { GlobalVars } from './global-vars';
import { section } from './section';

type Settings = Pick<GlobalVars, 'companyCode' | 'configData'>;

/** Special behaviour of a group of module keys */
interface ModuleKind {
  /** The page that all keys of the group share. It receives the key to tell them apart. */
  page?: string | ((globals: Settings) => string);
  /** The group's section in the company settings, a list with an entry for each key */
  section?: string;
  /** Name of the list within the section, when the section isn't the list itself */
  listIn?: string;
  /** The page needs a connection: its content is covered while offline */
  needsConnection?: boolean;
  /** The page receives the key as its parameter `module` */
  getsKey?: boolean;
  drawsCharts?: boolean;
  /** Target of a push message about the module: a page by its name in the page table, or the item itself */
  message?: MessageTarget;
}

type MessageTarget = 'media item' | 'PushMessageComponent' | 'detail-pressreleases' | 'calendar detail';

/**
 * Module kinds by the beginning of the key. Other keys need no row: their page is in the page table under the
 * key itself.
 */
const KINDS: Record<string, ModuleKind> = {
  media: { message: 'media item' },
  report: { page: 'reports', section: 'report', message: 'PushMessageComponent' },
  pressreleases: {
    page: 'pressreleases',
    section: 'pressreleases',
    listIn: 'modules',
    message: 'detail-pressreleases',
  },
  calendar: { page: calendarPage, message: 'calendar detail' },
  disclosures: { page: 'disclosures', section: 'disclosures' },
  contact: { page: 'contacts', section: 'contacts' },
  dynamic: { getsKey: true },
  creditratings: { getsKey: true },
  sharegraph: { drawsCharts: true },
  bondgraph: { drawsCharts: true },
  factsheet: { drawsCharts: true },
  dividend: { drawsCharts: true },
  historicalprice: { needsConnection: true, drawsCharts: true },
  investmentcalculator: { needsConnection: true },
  watchlist: { needsConnection: true },
  indices: { needsConnection: true },
  profile: { needsConnection: true },
  notification: { needsConnection: true },
};

const kindOf = (key: string): ModuleKind =>
  Object.entries(KINDS).find(([beginning]) => key.startsWith(beginning))?.[1] ?? {};

function calendarPage(globals: Settings): string {
  const pages: Record<string, string | undefined> = { '2.5': 'calendar25', kestrow: 'calendarkestrow' };
  const { calendarPage: own } = companyWays(globals);
  return own ?? pages[section<{ version?: string }>(globals, 'calendar')?.version ?? ''] ?? 'calendar';
}

/** The name of a module's page in the page table */
export function pageName(globals: Settings, key: string): string {
  const { page = key } = kindOf(key);
  return typeof page === 'string' ? page : page(globals);
}

export const isDisabledOffline = ({ isOnline }: Pick<GlobalVars, 'isOnline'>, key: string): boolean =>
  !isOnline && kindOf(key).needsConnection === true;

export const drawsCharts = (key: string): boolean => kindOf(key).drawsCharts === true;

export const pageParams = (key: string): { module: string } | undefined =>
  kindOf(key).getsKey ? { module: key } : undefined;

export interface ModuleEntry {
  module: string;
  /** Title: section and key of a phrase, "Common/About" */
  phraseid?: string | null;
  /** Languages of the module's content: "en-gb,ar-ae" */
  languages?: string;
  /** External address of the module */
  url?: string;
}

/** A module's entry in the company settings, for groups that have a list of entries */
export function moduleEntry(globals: Pick<GlobalVars, 'configData'>, key: string): ModuleEntry | undefined {
  const { section: name = key, listIn } = kindOf(key);
  const found = section<Record<string, unknown>>(globals, name);
  const list = listIn ? found?.[listIn] : found;
  return Array.isArray(list) ? (list as ModuleEntry[]).find(({ module }) => module === key) : undefined;
}

/** The languages of a module's content, from its entry or its section in the company settings */
export const moduleLanguages = (globals: Pick<GlobalVars, 'configData'>, key: string): string | undefined =>
  moduleEntry(globals, key)?.languages ??
  section<{ languages?: string }>(globals, kindOf(key).section ?? key)?.languages;

/** A module whose content is the company's own texts, from the data service or packaged */
export interface ContentModuleConfig {
  module: string;
  /** Title: section and key of a phrase, "Common/About" */
  phraseid?: string | null;
  /** Languages of the texts: "en-gb,ar-ae" */
  languages?: string;
  tabs?: ContentTabConfig[];
}

export interface ContentTabConfig {
  tabid?: string;
  phraseid?: string | null;
  /** Beginning of the texts' file names */
  sourcename: string;
}

/**
 * The configuration of a module made of texts: its entry in the section `name` of the company settings,
 * ignoring case
 */
export function contentModule(
  globals: Pick<GlobalVars, 'configData'>,
  name: string,
  key: string,
): ContentModuleConfig | undefined {
  const modules = section<unknown>(globals, name);
  if (!Array.isArray(modules)) return undefined;
  return (modules as ContentModuleConfig[]).find(({ module }) => module?.toLowerCase() === key.toLowerCase());
}

/**
 * The target of a push message. Its module name only has to contain a known key, "ae-kvt_report" for example.
 */
export const messageTarget = (module: string): MessageTarget | undefined =>
  Object.entries(KINDS).find(([name, { message }]) => message && module.includes(name))?.[1].message;

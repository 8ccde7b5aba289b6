import type { InputSignalWithTransform } from '@angular/core';

/** Records that configuration files, the data service and the stored settings share across the application. */

/** Language value ("en-gb") to something in that language */
export type ByLanguage<T = string> = Record<string, T | undefined>;

export interface BaseData {
  companycode: string;
  /** Colour of the status bar, of browser bars and of push icons */
  headercolor: string;
  gcmsenderid?: string;
  apikey: string;
  baiduapikey?: string;
}

export interface InstrumentConfig {
  instrumentid: number;
  name: ByLanguage;
  sharetypecode?: number;
  ticker?: string;
  marketid?: number;
  isprimarymarket?: number;
  currencycode: string;
  isin?: string;
  /** Rows of the company's own below the share data: phrase key to value, which may hold markup */
  customdata?: ByLanguage<Record<string, string>>;
  /** Added to the label of a row of its own: "suffixlotsize" to that of "lotsize" */
  [suffix: `suffix${string}`]: ByLanguage | undefined;
  /** The market of an instrument that trades on none of the configured ones */
  marketname?: string;
  baseutcoffset?: string;
  opentimelocal?: string;
  closetimelocal?: string;
  /** Where a trading week doesn't begin on Monday: its first day, 0 for Sunday, and since when */
  sharegraph?: { firstdayofweek?: number; firstdayofweekdate?: string };
  dividend?: DividendConfig;
  /** Its name in the chart of the factsheet */
  factsheetlegend?: ByLanguage;
}

/** How an instrument's dividends are shown */
export interface DividendConfig {
  /**
   * Codes of the types in the chart; with several, columns are piled up. "FNL" is a final dividend, "INT" an interim
   * and "ANL" an annual one; the section "Dividend" of the language files names them all.
   */
  dividendtypes?: string[];
  /** The most years in a chart */
  dividendchartperiods?: number;
  /** Of the types, in order of their first dividend */
  chartcolors?: string[];
  chartlabelcolor?: string;
  /** Of the yields: one for all, or one for each year that the service sends */
  yieldchartcolor?: string;
  yearcolors?: string[];
  /** Language values that have a packaged dividend policy: "en-gb,ar-ae" */
  languages?: string;
  /** Names a split beside the dividend of its day */
  showCorporateActions?: boolean;
}

export interface MarketConfig {
  id: number;
  name?: ByLanguage;
  /** A short name: "ADX" */
  marketcode?: string;
  /** "10:00:00", exchange-local */
  opentimelocal?: string;
  closetimelocal?: string;
  /** "GMT+04:00" */
  baseutcoffset?: string;
  /** true: rests on Friday and Saturday; false: on Saturday and Sunday; absent: never */
  businessdaystot?: boolean | null;
  timezoneid?: string;
}

/** An entry of the data service's own list of market time zones */
export interface MarketRecord {
  id: number | string;
  baseutcoffset: string;
}

export interface SubModuleConfig {
  displayname: string;
  tabid: string;
  companycode?: string;
}

export interface ModuleDisplayConfig {
  phone?: boolean;
  portrait?: boolean;
  landscape?: boolean;
  mainmodule?: string;
  submodule?: SubModuleConfig[];
  imagePhone?: string;
}

export interface CustomCurrency {
  source: string;
  destination: string;
  rate: number;
}

export interface CommonSettings {
  appname?: ByLanguage;
  companyname?: ByLanguage;
  modules?: Record<string, ModuleDisplayConfig>;
  pushmodules?: string[];
  enabledpushmodules?: string[];
  instruments?: InstrumentConfig[];
  indices?: InstrumentConfig[];
  homeextrainstruments?: InstrumentConfig[];
  sharetypes?: ShareTypeConfig[];
  markets?: MarketConfig[];
  currencies?: { code: string; decimaldigits: number }[];
  customcurrency?: CustomCurrency;
  /** A list, or a text with commas */
  enabledcurrencies?: string[] | string;
  enabledlanguages?: string[] | string;
  preferedlanguages?: string;
  useeasternarabicnumbers?: boolean;
  watchlistindicesdisabled?: boolean | null;
  showwelcomemessage?: boolean;
  showconfirmdownload?: boolean | null;
  showdisclaimer?: boolean;
  disclaimer?: ByLanguage | null;
  hidequickmenusetting?: boolean;
  hidemenuimagesetting?: boolean;
  displayindiceshomepage?: boolean;
  showTickerValueTraded?: boolean;
  socialsharing?: string[];
  showDownloadLoadingText?: boolean;
  showDownloadLoadingPercent?: boolean;
  showReportMessage?: boolean;
  bloburl?: string;
  pdfreportsblobcontainer?: string;
  pdfthumbnailsblobcontainer?: string;
  pressreleasesattachmentsblobcontainer?: string;
}

export interface HomeSettings {
  hometemplatename?: string;
  usedefaulttemplate?: boolean;
  notusemenuimage?: boolean;
  graphperiod?: string;
}

export type MaskName =
  'shortDateFormat' | 'longDateFormat' | 'yearMonthFormat' | 'monthDayFormat' | 'timeFormat';

/** The company settings file. A module's own section is typed by the file that reads it: see common/section. */
export interface CompanySettings {
  common?: CommonSettings;
  home?: HomeSettings;
  /** The company's site */
  HomepageURL?: string;
  translations?: ByLanguage<Record<string, Record<string, string | undefined> | undefined>>;
  serviceBaseUrl?: string;
  separator?: Separator;
  dateFormatMask?: ByLanguage<Partial<Record<MaskName, string>>>;
  useEasternArabicNumbersOnModules?: string[];
  storeversion?: string;
  storelink?: { android?: string };
  shareviaemail?: { appurl?: string };
  /** Read by every page that draws a share */
  sharegraph?: ShareGraphSettings;
  [section: string]: unknown;
}

export type Unit = 'billions' | 'millions' | 'thousands';

/** The share graph, which shows bonds too */
export interface ShareGraphSettings {
  instruments?: InstrumentConfig[];
  /** "3m"; without it there is no chart until a period is chosen */
  defaultperiod?: string;
  /** "1d,3m,6m,1y,3y" */
  periods?: string;
  pricechartcolor?: string;
  /** Of the lines in the comparison, in the order in which they are chosen */
  comparechartcolors?: string[];
  volumechartcolor?: string;
  /** A percent sign behind the changes of the last months, in Arabic only */
  showPercent?: boolean | number;
  show3Monthhighlow?: boolean;
  /** A plus before them */
  ispositivenumber?: boolean;
  noofshares?: Unit;
  marketcap?: Unit;
  useSymbolInArabic?: boolean;
  /** Of the price on the factsheet */
  areaChartOpacity?: number;
  lineChartColor?: string;
}

export interface ShareTypeConfig {
  instrumentid: number;
  name: ByLanguage;
}

export type LanguageFile = Record<string, Record<string, string | string[] | undefined> | undefined>;

export interface LocaleRecord {
  name: string;
  delimiters: { decimal: string; thousands: string; decimaldigits: number };
  dateformat: {
    shortdate: string;
    longdate: string;
    shorttime: string;
    longtime: string;
    yearmonth: string;
    monthday: string;
  };
}

export interface Separator {
  isDefault: boolean;
  decimal: string;
  thousand: string;
  name: string;
}

export interface MenuImage {
  name: string;
  etag: string;
  fullname: string;
  title?: string;
}

export interface GeneralSettings extends Record<MaskName, string> {
  language: { isDefault: boolean; value: string; name: string };
  separator: Separator;
  decimalDigits: number;
  currency: { isDefault: boolean; value: string };
  quickMenu: { isDefault: boolean; customOrder: ModuleMenuEntry[]; defaultOrder: ModuleMenuEntry[] };
  menuImage: MenuImage;
  pushNotifications: Record<string, boolean>;
  disablenotifypermissionmodule: Record<string, boolean>;
  pushLanguage: string;
  showWelcomeScreen: boolean;
  firstRegisterNotification: boolean;
  /** False once the user was invited to push messages in general */
  isOpenAppFirstTime?: boolean;
  showReportMessageBox: boolean;
}

/** The two lists of a signed-in user: shares to follow, and indices to compare with */
export type ListType = 'watchlist' | 'indices';

export interface ProfileInstrument {
  Id: number;
  Ticker: string;
  Name: string | null;
  Market: string;
  Company: string;
}

export interface ProfileSettings {
  showWatchlistIntroduction?: boolean;
  showIndicesIntroduction?: boolean;
  enableWatchlist: boolean;
  watchlist: ProfileInstrument[];
  enableIndices: boolean;
  indices: ProfileInstrument[];
  emailAlert: number;
  pendingStartDownload?: unknown[];
}

/** The signed-in user's token record */
export interface UserRecord {
  access_token: string;
  token_type?: string;
  /** Seconds; a text where it came by a link */
  expires_in?: string | number;
  '.issued'?: string;
  '.expires'?: string;
  userName: string;
  firstName?: string;
  lastName?: string;
  /** Milliseconds since the epoch */
  expires_date?: number | null;
}

/** An entry of the side menu or the quick menu */
export interface ModuleMenuEntry {
  moduleName: string;
  displayName: string;
  /** The module's page, or the members of a group. Never read back from storage. */
  component?: PageLoader | SubModuleEntry[] | null;
  isStackModule?: boolean;
  orientation?: 'all' | 'portrait' | 'landscape';
  moduleIcon?: string;
}

export interface SubModuleEntry {
  submoduleName: string;
  module: string;
  subcomponent: PageLoader | null;
  tabId?: string;
  companycode?: string;
}

/** Fetches a page's class when the page is first opened */
export type PageLoader<P extends object = object> = () => Promise<new (...args: never[]) => P>;

/** What a page may be opened with: its inputs. The inputs of a page from the page table are unknown to the compiler. */
export type ParamsOf<P extends object> = object extends P
  ? Record<string, unknown>
  : { [K in keyof P as ParamOf<P[K]> extends never ? never : K]?: ParamOf<P[K]> };

type ParamOf<Member> = Member extends InputSignalWithTransform<infer _, infer T> ? T : never;

/** One row of the price answers. Numbers may arrive as text. */
export interface TickerRow {
  InstrumentId: number | string;
  Last: number | string;
  PrevClose: number | string;
  Change?: number | string;
  ChangePercentage?: number | string;
  Open?: number | string;
  High?: number | string;
  Low?: number | string;
  Volume?: number | string;
  ValueTraded?: number | string;
  /** Exchange-local, "2026-03-05T14:07:00" */
  Date: string;
  /** The service names some indices */
  Name?: string;
}

/** What a service answers in place of data: a code that `getAuthMessage` turns into a text */
export interface ServiceMessage {
  Message: string;
  Duration?: number;
}

export const CERTIFICATE_REFUSED: Readonly<ServiceMessage> = { Message: 'SSLCERTIFICATE_NOT_SECURE' };

export const isServiceMessage = (answer: unknown): answer is ServiceMessage =>
  typeof answer === 'object' && answer !== null && 'Message' in answer;

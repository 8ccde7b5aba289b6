import type { InputSignalWithTransform } from '@angular/core';

/** Types of the records in configuration files, answers of the data service and stored settings. */

/** Values by language code, such as "en-gb" */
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
  /** Not in use */
  sharetypecode?: number;
  ticker?: string;
  marketid?: number;
  /** 1 puts this share first below press releases */
  isprimarymarket?: number;
  currencycode: string;
  isin?: string;
  /**
   * The company's additional rows below the share data, only for shares with an `isin`: values by phrase key.
   * The labels stand in `translations`, in the section "sharegraph". A value may contain HTML.
   */
  customdata?: ByLanguage<Record<string, string>>;
  /** Text after the label of an additional row: "suffixlotsize" belongs to the row "lotsize" */
  [suffix: `suffix${string}`]: ByLanguage | undefined;
  /**
   * Name of the market, and its settings as in `MarketConfig`, for an instrument that isn't on a configured
   * market
   */
  marketname?: string;
  baseutcoffset?: string;
  opentimelocal?: string;
  closetimelocal?: string;
  businessdaystot?: boolean | null;
  timezoneid?: string;
  /**
   * For trading weeks that don't begin on Monday: the first day, 0 for Sunday, and the date since when it
   * applies
   */
  sharegraph?: { firstdayofweek?: number; firstdayofweekdate?: string };
  dividend?: DividendConfig;
  /** Name in the factsheet's chart */
  factsheetlegend?: ByLanguage;
}

/** Display settings for an instrument's dividends */
export interface DividendConfig {
  /**
   * Codes of the dividend types in the chart, which stacks them in one column. "FNL" is a final dividend,
   * "INT" an interim and "ANL" an annual one; the section "Dividend" of the language files names them all.
   */
  dividendtypes?: string[];
  /** Maximum number of years in a chart */
  dividendchartperiods?: number;
  /** Colours of the dividend types, in the order of their first dividend */
  chartcolors?: string[];
  chartlabelcolor?: string;
  /** Colours of the yields: one for all, or `yearcolors` with one for each year from the service */
  yieldchartcolor?: string;
  yearcolors?: string[];
  /** Languages with a packaged dividend policy: "en-gb,ar-ae" */
  languages?: string;
  /** Shows a stock split beside the dividend of the same day */
  showCorporateActions?: boolean;
}

export interface MarketConfig {
  id: number;
  name?: ByLanguage;
  /** Short name: "ADX" */
  marketcode?: string;
  /** In the exchange's time zone: "10:00:00" */
  opentimelocal?: string;
  closetimelocal?: string;
  /** UTC offset: "GMT+04:00" */
  baseutcoffset?: string;
  /** Days without trading: true for Friday and Saturday, false for Saturday and Sunday, undefined for none */
  businessdaystot?: boolean | null;
  /** Time zone of the company's events: "Arabian Standard Time" */
  timezoneid?: string;
}

/** An entry of the data service's list of market time zones */
export interface MarketRecord {
  id: number | string;
  baseutcoffset: string;
}

/** A page of a group in the side menu */
export interface SubModuleConfig {
  /**
   * Phrase key of its name, in the section named like the group. `HomePageNew` and `HomeSingleShareTemplate` show
   * it as written.
   */
  displayname: string;
  /** Tab with which the page opens: for reports its id, for a calendar of version "2.5" its place, from "0" on */
  tabid: string;
  /** Not in use */
  companycode?: string;
}

export interface ModuleDisplayConfig {
  /**
   * Whether phones have the module on the home; on `KestrowHomePage` and `ZUDUZHomePage` tablets too. The side menu
   * and the homes with a logo above their modules have all of them.
   */
  phone?: boolean;
  /** The same for tablets on `HomePage`, held upright and sideways */
  portrait?: boolean;
  landscape?: boolean;
  /** Group of the menu in which the module stands: the key of its phrase, or else its name */
  mainmodule?: string;
  /**
   * The module's entries in its group; without them, it has one with its own name. On `HomePage` they replace the
   * group's entries before them.
   */
  submodule?: SubModuleConfig[];
  /** Not in use */
  imagePhone?: string;
}

/**
 * Shows amounts in `source` as `destination`, multiplied by `rate`: "GBP", "GBX", 100. Not for dividends, the
 * factsheet and the analyst consensus, nor on homes with a logo.
 */
export interface CustomCurrency {
  source: string;
  destination: string;
  rate: number;
}

export interface CommonSettings {
  /** Name below the app's icon and in shared messages */
  appname?: ByLanguage;
  /** Name on the home and in mails */
  companyname?: ByLanguage;
  /** The company's pages by module key, in the order of the menus */
  modules?: Record<string, ModuleDisplayConfig>;
  /** Modules about which users can get push messages */
  pushmodules?: string[];
  /** Those that are on until the user chooses. `HomePage` only. */
  enabledpushmodules?: string[];
  /** The company's shares */
  instruments?: InstrumentConfig[];
  /** Market indices, which `HomePage` has below its shares */
  indices?: InstrumentConfig[];
  /** Further shares on `ZUDUZHomePage`, in their own currencies */
  homeextrainstruments?: InstrumentConfig[];
  /** The shares to choose from on pages about a single share; without it, all `instruments` */
  sharetypes?: ShareTypeConfig[];
  /** Where the shares and indices are traded */
  markets?: MarketConfig[];
  /** Currencies that haven't two decimals */
  currencies?: { code: string; decimaldigits: number }[];
  customcurrency?: CustomCurrency;
  /** Currencies to choose from in the settings; without it, all. A list, or a string with commas. */
  enabledcurrencies?: string[] | string;
  /** The same for languages */
  enabledlanguages?: string[] | string;
  /** Languages that come first, by their beginning: "en,ar". Only the first one of each beginning moves up. */
  preferedlanguages?: string[] | string;
  /** False: numbers in Arabic have the digits 0 to 9 */
  useeasternarabicnumbers?: boolean;
  /**
   * Hides the account, and the comparison with the watchlist and the user's indices. The menu of
   * `KestrowHomePage` keeps "Log In".
   */
  watchlistindicesdisabled?: boolean | null;
  /** Greets users at the start with the company's message, until they hide it */
  showwelcomemessage?: boolean;
  /** Button on `HomePage` and `MultipleShareTemplate` that opens the same message */
  showdisclaimer?: boolean;
  /** Offers to download the latest reports at the first start. Null does too, false or nothing doesn't. */
  showconfirmdownload?: boolean | null;
  /** Text below the settings. May contain HTML. */
  disclaimer?: ByLanguage | null;
  /** Entries that the settings page leaves out */
  hidequickmenusetting?: boolean;
  hidemenuimagesetting?: boolean;
  /** The home shows `indices` instead of shares. Not for homes with a single share, which would show no price. */
  displayindiceshomepage?: boolean;
  /** `HomePage` shows the value of the day's trades */
  showTickerValueTraded?: boolean;
  /** Ways to share reports and attachments: "email", "tweeter", "whatsapp", "facebook". Empty for all. */
  socialsharing?: string[];
  /** What the dialog of a download shows beside the bar: "Loading", and the percentage */
  showDownloadLoadingText?: boolean;
  showDownloadLoadingPercent?: boolean;
  /** Explains on the page of reports how to open them, until the user closes the hint */
  showReportMessage?: boolean;
  /** Address of the file storage, with "/" at its end, and its folders */
  bloburl?: string;
  pdfreportsblobcontainer?: string;
  pdfthumbnailsblobcontainer?: string;
  pressreleasesattachmentsblobcontainer?: string;
}

export interface HomeSettings {
  /** The home's name in the page table; `HomePage` without it */
  hometemplatename?: string;
  /** True for `HomePage` and `ZUDUZHomePage`: the side menu and the swipe back. Other homes have their own menu. */
  usedefaulttemplate?: boolean;
  /** A plain colour behind menus and modules, not the picture that users choose */
  notusemenuimage?: boolean;
  /** Period of the chart that tablets have on `HomePage`; "1d" without it */
  graphperiod?: string;
}

export type MaskName =
  'shortDateFormat' | 'longDateFormat' | 'yearMonthFormat' | 'monthDayFormat' | 'timeFormat';

/**
 * The company settings file. The type of a module's own section is in the file that reads it, see
 * common/section.
 */
export interface CompanySettings {
  common?: CommonSettings;
  home?: HomeSettings;
  /** The company's web site, which the logo of `MultipleShareTemplate` opens: "https://www.company.example/" */
  HomepageURL?: string;
  translations?: ByLanguage<Record<string, Record<string, string | undefined> | undefined>>;
  /** Address of the data service, with "/" at its end */
  serviceBaseUrl?: string;
  /** For numbers, until the user chooses others: { "isDefault": false, "decimal": ",", "thousand": "." } */
  separator?: Separator;
  /**
   * Dates and times in place of the language's own: { "en-gb": { "shortDateFormat": "dd.mm.yyyy", "timeFormat":
   * "HH:MM" } }. Short dates in lists, which leave out the year, stay as they are.
   */
  dateFormatMask?: ByLanguage<Partial<Record<MaskName, string>>>;
  /** Modules with Eastern Arabic digits in dates although `useeasternarabicnumbers` is false */
  useEasternArabicNumbersOnModules?: string[];
  /** The version in the app stores. `HomePageNew` offers an update when they have another one. */
  storeversion?: string | number;
  /** The app's id in the store, "example.company.app", for that offer */
  storelink?: { android?: string };
  /** Address from which others get the app, for mails and messages that users share */
  shareviaemail?: { appurl?: string };
  /** Also used by other pages that show a share price chart */
  sharegraph?: ShareGraphSettings;
  [section: string]: unknown;
}

export type Unit = 'billions' | 'millions' | 'thousands';

/** Settings of the share graph, which also shows bonds */
export interface ShareGraphSettings {
  instruments?: InstrumentConfig[];
  /** Period that is selected at first: "3m". Without it the chart appears after the user selects a period. */
  defaultperiod?: string;
  /** Periods to choose from: "1d,3m,6m,1y,3y", or a list of them */
  periods?: string | string[];
  pricechartcolor?: string;
  /** Line colours in the comparison, in the order in which the user adds shares */
  comparechartcolors?: string[];
  volumechartcolor?: string;
  /** Shows "%" after the changes of the last year and of this year, in Arabic only */
  showPercent?: boolean | number;
  show3Monthhighlow?: boolean;
  /** Shows "+" before positive changes of the last year and of this year */
  ispositivenumber?: boolean;
  noofshares?: Unit;
  marketcap?: Unit;
  useSymbolInArabic?: boolean;
  /** Opacity of the area below the factsheet's price chart */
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
  /** False after the user has seen the general offer of push messages */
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
  /** Seconds; a string when it comes from a link */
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
  /** The module's page, or the members of a group. Set at every start, never read from storage. */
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

/** Loads a page's class when the page is first opened */
export type PageLoader<P extends object = object> = () => Promise<new (...args: never[]) => P>;

/**
 * The parameters of a page: its inputs with their types. A page from the page table has no known type, so the
 * compiler can't check its parameters.
 */
export type ParamsOf<P extends object> = object extends P
  ? Record<string, unknown>
  : { [K in keyof P as ParamOf<P[K]> extends never ? never : K]?: ParamOf<P[K]> };

type ParamOf<Member> = Member extends InputSignalWithTransform<infer _, infer T> ? T : never;

/** A row of the price answers. Numbers may arrive as strings. */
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
  /** In the exchange's time zone: "2026-03-05T14:07:00" */
  Date: string;
  /** Only set for some indices */
  Name?: string;
}

/** The answer of a service that has no data: a code that `getAuthMessage` turns into a text */
export interface ServiceMessage {
  Message: string;
  Duration?: number;
}

export const CERTIFICATE_REFUSED: Readonly<ServiceMessage> = { Message: 'SSLCERTIFICATE_NOT_SECURE' };

export const isServiceMessage = (answer: unknown): answer is ServiceMessage =>
  typeof answer === 'object' && answer !== null && 'Message' in answer;

import type { ListType } from '../common/records';

/** Storage keys of the user's own data, which survive an update of the application */
export const userKeys = {
  generalSettings: 'generalsettings',
  /** Version of the build that ran last */
  buildVersion: 'buildversion',
  /** `user` and `profile` are in secure storage where the device has one */
  user: 'user',
  profile: 'profilesettings',
  introduced: (list: ListType) => `__introduction_${list}`,
  welcomeHidden: '__wellcomescreendonotshow',
  inbox: (language: string) => `listPush_${language}`,
  /** Day of the last successful fetch */
  inboxFetched: (language: string) => `listPushFetched_${language}`,
  /** Remaining documents of the first download */
  downloadQueue: (language: string) => `_downloadqueue_${language}`,
  /** Download queue of earlier versions, shared by all languages */
  oldDownloadQueue: '_downloadqueue',
  reportsOnTheirWay: 'report_downloading',
  /** What the app has written into the phone's calendar, by the events' ids */
  calendarEntries: 'calendarentries',
};

/**
 * Storage keys of cached data, which can be fetched again. An update of the application deletes them, since
 * their format may have changed; `isKeptByUpdates` has the exception. `module` and `language` are written in keys as in the settings.
 */
export const cacheKeys = {
  locales: 'locales',
  startedSignIn: 'startedSignIn',
  pushHandle: 'pns_handle',
  pushRegistration: 'pns_registrationId',

  tickers: (currency: string) => `ticker_${currency}`,
  ticker: (currency: string, id: number | string) => `ticker_${currency}_${id}`,
  indices: 'ticker_indices',
  markets: 'markettimezone',
  currencies: (language: string) => `currencies_${language}`,
  firstTrades: 'firsttradedate',
  chart: (span: string, currency: string) => `chartdata_${span}_${currency}`,
  pastPrices: (index: number | string, currency: string) => `historicalprice_${index}_${currency}`,
  performance: (language: string, currency: string) => `performancedata_${language}_${currency}`,
  performanceOfAll: (language: string) => `performancedata_${language}`,

  releases: (module: string, company: string, language: string, before: number) =>
    `${module}_${company}_${language}_${before}`,
  disclosures: (module: string, language: string, before: string) => `${module}_${language}_${before}`,
  reports: (module: string, tab: string, language: string) => `${module}_${tab}_${language}`,
  staticPage: (module: string, name: string) => `${module}_${name}`,
  mediaCategories: 'mediaCategoryIDList',
  media: (category: number | string) => `media${category}List`,
  menuImages: (language: string) => `menuimage_${language}`,
  eventTypes: (language: string) => `fincalendar_eventtype_${language}`,
  firstEvents: (language: string) => `fincalendar_firsteventid_${language}`,

  annualFigures: 'keyFinancialAnnualData',
  quarterlyFigures: 'keyFinancialQuarterData',
  factsheetFigures: (language: string) => `keyFiguresData_${language}`,
  dividendChart: (instrument: number, language: string) => `Chart_DPS_ADY_${instrument}_${language}`,
  dividends: (instrument: number, language: string) => `DividendHistory_${instrument}_${language}`,
  consensus: (language: string, period: string) => `Analyst_Consensus_Overview_${language}_${period}`,
  analysts: (language: string, period: string) => `Analyst_Consensus_AnalystCompany_${language}_${period}`,
  consensusDate: (language: string) => `Analyst_Consensus_LastUpdate_${language}`,
  foreignOwnership: (company: string) => `foreignownership_${company}`,
};

const kinds = Object.values(userKeys).map((kind) =>
  typeof kind === 'string' ? { key: kind } : { beginning: kind('' as ListType) },
);

/**
 * Whether a value survives an update of the application. Lists of reports do, although they are cached data:
 * offline, a downloaded report opens only through its list. The keys of all report modules begin with "report".
 */
export const isKeptByUpdates = (key: string): boolean =>
  key.startsWith('report') ||
  kinds.some((kind) => ('key' in kind ? key === kind.key : key.startsWith(kind.beginning)));

/**
 * Whether a pushed report makes this cached value stale: the module's lists, the lists of modules named after
 * it, and the names of its downloads
 */
export const isReportKey = (key: string, module: string): boolean => key.includes(module);

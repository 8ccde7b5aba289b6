import { common } from '../assets/data/default-settings.json';
import { Injectable } from '@angular/core';
import type { KeyValues } from '../device/device';
import type { ActivePage, Closable, HomeView, RootView, SignInScreen } from './live-references';
import type {
  BaseData,
  CompanySettings,
  GeneralSettings,
  LanguageFile,
  MarketRecord,
  ProfileSettings,
  UserRecord,
} from './records';

/**
 * The global state of the application: configuration, device flags, the user's settings, and the live
 * references through which pages reach each other. All fields are public and mutable.
 */
@Injectable({ providedIn: 'root' })
export class GlobalVars {
  // Service address and requests; the defaults file replaces these
  serviceBaseUrl = '/service/';
  apiPath = 'api';
  apiVersion = 'v1';
  servicesUrl = '';
  /** Address for accounts, provider sign-in and push registrations: `servicesUrl` without its first "ksa" */
  externalServiceUrl = '';
  retry: number | string = 2;
  requestTimeout = 10000;
  requestRegisterTimeout?: number;
  tickerTimeInterval = 60000;
  currencyStorageTTL = 3600000;
  sslCertificateCheck = false;
  sslFingerprint: string[] = [];
  /** Credentials of the build for the data service's protected paths, "user:password" in Base64 */
  serviceCredential = '';
  contentCredential = '';
  androidStoreUrl = '';
  makerSiteUrl = '';
  makerSiteName = '';
  /** Suffix of the page addresses on this site */
  makerSitePageSuffix = '';
  legalTermsUrl = '';
  /** Host whose file addresses begin with "http://" although it also serves them over HTTPS */
  newsFeedHost = '';

  // Module sections; the defaults file replaces each whole
  sharegraph = {
    timeInterval: 60000,
    historyStorageTTL: 900000,
    intradayStorageTTL: 300000,
    performanceDataStorageTTL: 900000,
  };
  calendar = { storageTTL: 300000 };
  historicalprice = { storageTTL: 900000 };
  pressreleases = { storageTTL: 300000 };
  report = { storageTTL: 300000 };
  menuimage = { storageTTL: 150000 };
  keyfinancials: { storageTTL: number; showNotes?: boolean } = { storageTTL: 300000, showNotes: false };
  staticcontent = { storageTTL: 300000 };
  home = { miniChartInterval: 30000 };
  factsheet = { chartLatestDate: '', chartAnsweredAt: 0 };

  /** The languages in the settings, in this order */
  language: { name: string; value: string }[] = common.language;
  decimalSeparator = common.decimalSeparator;

  // Company data
  companyCode = '';
  baseData?: BaseData;
  apiKey = '';
  configData?: CompanySettings;
  phrasesData?: LanguageFile | null;
  marketsTimezone?: MarketRecord[];
  enabledProfile = true;
  useEasternArabicNumbers = false;
  isUseMoreSecurityData = false;
  showWalkthrough = false;
  enableAppleSignIn = false;

  // Device and mode
  isNativeMode = false;
  isIOS = true;
  isIpad = false;
  isTablet = false;
  isOnline = true;
  appPath?: string;
  deviceLocale = 'en-gb';
  isArabic = false;

  // Ways into the application
  goToAccFromHome = false;
  isOnDeepLinks = false;

  // Live references
  root?: RootView;
  homepage?: HomeView;
  activePage?: ActivePage;
  activeComponent?: SignInScreen;
  docView?: Closable;
  topActionSheet?: Closable;
  topPopoverModal?: Closable;
  prDetail?: unknown;
  secureStorage?: KeyValues;

  // Navigation
  currentModule = '';
  /** Last day shown by the historical prices, such as "2026-03-05", for the page below in the stack */
  hpSelectedDate?: string;
  isAnnual = false;

  // The user
  generalSettings: GeneralSettings = {
    language: { isDefault: true, value: 'en-gb', name: 'English' },
    separator: { isDefault: true, decimal: '.', thousand: ',', name: '' },
    decimalDigits: 2,
    currency: { isDefault: true, value: '' },
    quickMenu: { isDefault: true, customOrder: [], defaultOrder: [] },
    menuImage: { name: '', etag: '', fullname: '' },
    pushNotifications: {},
    disablenotifypermissionmodule: {},
    pushLanguage: 'en-gb',
    shortDateFormat: 'dd/mm/yyyy',
    longDateFormat: 'dddd mmmm dd, yyyy',
    yearMonthFormat: 'mmmm yyyy',
    monthDayFormat: 'dd mmmm',
    timeFormat: 'hh:MM',
    showWelcomeScreen: true,
    firstRegisterNotification: false,
    showReportMessageBox: true,
  };
  profileSettings: ProfileSettings = {
    showWatchlistIntroduction: false,
    showIndicesIntroduction: false,
    enableWatchlist: false,
    watchlist: [],
    enableIndices: false,
    indices: [],
    emailAlert: 0,
    pendingStartDownload: [],
  };
  user?: UserRecord;

  // Push
  registrationId = '';
  pushCounter = 0;
  pushManager = false;

  // Downloads
  readonly storageKey = { reportDownloading: 'report_downloading' };

  // Side-menu image
  menuImagesFolder = 'menu-images';

  /** Phrase keys of the section "Settings", by error code of the data service */
  readonly authErrorMessage: Record<string, string | undefined> = {
    EMAIL_INVALID: 'InvalidEmail',
    EMAIL_ALREADY_TAKEN: 'EmailRegistered',
    EMAIL_NOT_FOUND: 'EmailNotFound',
    EMAIL_PASSWORD_NOT_MATCH: 'LoginFailed',
    PASSWORD_CONFIRM_PASSWORD_NOT_MATCH: '',
    INVALID_ACCESS_TOKEN: 'InvalidAccessToken',
    EMAIL_ALREADY_TAKEN_WITH_GOOGLE: 'EmailAlreadyTakenWithGG',
    EMAIL_ALREADY_TAKEN_WITH_FACEBOOK: 'EmailAlreadyTakenWithFB',
    INVALID_PROVIDER_OR_EXTERNAL_ACCESS_TOKEN: 'InvalidAccessToken',
    BLOCK_REGISTRATION: 'BlockRegistration',
    SSLCERTIFICATE_NOT_SECURE: 'sslCertificateNotSecure',
  };

  /** Version history, newest first */
  readonly builds = [{ version: '2.0.0', date: '2019-07-17', description: 'Starting version management' }];

  constructor() {
    this.updateServiceAddresses();
  }

  setGlobalVar(name: string, value: unknown): void {
    (this as unknown as Record<string, unknown>)[name] = value;
  }

  /** Call this after a change to any part of the address, so that no service keeps the old one */
  updateServiceAddresses(): void {
    this.servicesUrl = `${this.serviceBaseUrl}${this.apiPath}/${this.apiVersion}/`;
    this.externalServiceUrl = this.servicesUrl.replace('ksa', '');
  }
}

/** The two password rules of the account forms. A password is valid when the pattern matches. */
export const PASSWORD_RULES = {
  PASSWORD_REGEX: /^(?=.{6})(?=.*[A-Za-z])(?=.*[0-9])/s,
  PASSWORD_REGEX_MORE_SECURE: /^(?=.*[a-z])(?=.*[A-Z])(?=.*[0-9])(?=.*[@$!%*?&])[A-Za-z0-9@$!%*?&]{6,}$/,
};

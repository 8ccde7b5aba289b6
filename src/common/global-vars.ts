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
 * The one application-wide state: configuration, device flags, the user's settings and the live references
 * through which pages reach each other. Plain fields that everyone reads and writes.
 */
@Injectable({ providedIn: 'root' })
export class GlobalVars {
  // Service address and requests; the defaults file replaces these
  serviceBaseUrl = '/service/';
  apiPath = 'api';
  apiVersion = 'v1';
  servicesUrl = '';
  /** Where accounts, provider sign-in and push registrations live: the services address without its first "ksa" */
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
  /** How the addresses of its pages end */
  makerSitePageSuffix = '';
  legalTermsUrl = '';
  /** Names its files with "http://" but serves them safely */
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
  factsheet = { chartLatestDate: '' };

  /** The languages that a user may choose, in this order */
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
  /** The past day that was last looked at, for the page below: "2026-03-05" */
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

  /** Service error code to phrase key of the section "Settings" */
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

  /** To be called whenever a part of the address has changed, so that no service keeps an old one */
  updateServiceAddresses(): void {
    this.servicesUrl = `${this.serviceBaseUrl}${this.apiPath}/${this.apiVersion}/`;
    this.externalServiceUrl = this.servicesUrl.replace('ksa', '');
  }
}

/** The two password rules of the account forms; a value is valid when the pattern is found in it */
export const PASSWORD_RULES = {
  PASSWORD_REGEX: /^(?=.{6})(?=.*[A-Za-z])(?=.*[0-9])/s,
  PASSWORD_REGEX_MORE_SECURE: /^(?=.*[a-z])(?=.*[A-Z])(?=.*[0-9])(?=.*[@$!%*?&])[A-Za-z0-9@$!%*?&]{6,}$/,
};

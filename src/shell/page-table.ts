import type { PageLoader } from '../common/records';

const staticContent = () =>
  import('../pages/static-content/static-content-page').then((file) => file.StaticContentPage);

/** Pages by their page-table name. A page's code is loaded when the page is first opened. */
export const appPages: Record<string, PageLoader | undefined> = {
  bondgraph: () => import('../pages/bond-graph/bond-graph-page').then((file) => file.BondGraphPage),
  sharegraph: () => import('../pages/share-graph/share-graph-page').then((file) => file.ShareGraphPage),
  shareinformation: () =>
    import('../pages/share-information/share-information-page').then((file) => file.ShareInformationPage),
  dividend: () => import('../pages/dividend/dividend-page').then((file) => file.DividendPage),
  historicalprice: () =>
    import('../pages/historical-price/historical-price-page').then((file) => file.HistoricalPricePage),
  investmentcalculator: () =>
    import('../pages/investment-calculator/investment-calculator-page').then(
      (file) => file.InvestmentCalculatorPage,
    ),
  keyfinancials: () =>
    import('../pages/key-financials/key-financials-page').then((file) => file.KeyFinancialsPage),
  analystconsensus: () =>
    import('../pages/analyst-consensus/analyst-consensus-page').then((file) => file.AnalystConsensus),
  factsheet: () => import('../pages/factsheet/factsheet-page').then((file) => file.FactSheetPage),
  foreignownership: () =>
    import('../pages/foreign-ownership/foreign-ownership-page').then((file) => file.ForeignOwnershipPage),
  directors: staticContent,
  creditratings: staticContent,
  dynamicabout: staticContent,
  dynamiccontact: staticContent,
  dynamiccontent: staticContent,
  pressreleases: () =>
    import('../pages/press-releases/press-releases-page').then((file) => file.PressReleasesPage),
  'detail-pressreleases': () =>
    import('../pages/press-releases/press-releases-detail-page').then((file) => file.PressReleasesDetailPage),
  media: () => import('../pages/media/media-page').then((file) => file.MediaPage),
  reports: () => import('../pages/reports/reports-page').then((file) => file.ReportsPage),
  presentationReports: () =>
    import('../pages/reports/presentation-reports-page').then((file) => file.PresentationReportsPage),
  settings: () => import('../pages/settings/settings-page').then((file) => file.SettingsPage),
  disclosures: () => import('../pages/disclosures/disclosures-page').then((file) => file.DisclosuresPage),
  about: () => import('../pages/about/about-page').then((file) => file.AboutPage),
  contacts: () => import('../pages/contacts/contact-page').then((file) => file.ContactPage),
  corporategovernance: () =>
    import('../pages/corporate-governance/corporategovernance-page').then(
      (file) => file.CorporategovernancePage,
    ),
  corporategovernancedetail: () =>
    import('../pages/corporate-governance/corporategovernancedetail-page').then(
      (file) => file.CorporategovernancedetailPage,
    ),
  executivemanagement: () =>
    import('../pages/management/executive-management-page').then((file) => file.ExecutiveManagementPage),
  seniormanagement: () =>
    import('../pages/management/senior-management-page').then((file) => file.SeniorManagementPage),
  pushmanager: () => import('../pages/push-manager/push-manager-page').then((file) => file.PushManagerPage),
  signin: () => import('../pages/account/sign-in-page').then((file) => file.SignInPage),
  forgotpassword: () =>
    import('../pages/account/forgot-password-page').then((file) => file.ForgotPasswordPage),
  calendar: () => import('../pages/calendar/calendar-page').then((file) => file.CalendarPage),
  calendar25: () => import('../pages/calendar/calendar25-page').then((file) => file.Calendar25Page),
  calendartqv: () => import('../pages/calendar/calendar-tqv-page').then((file) => file.CalendarTQVPage),
  calendarkestrow: () =>
    import('../pages/calendar/kestrow-calendar-page').then((file) => file.KestrowCalendarPage),
  'detail-calendar': () => import('../pages/calendar/event-pages').then((file) => file.CalendarDetailPage),
  'detail-calendar25': () =>
    import('../pages/calendar/event-pages').then((file) => file.Calendar25DetailPage),

  // Opened by name from other pages, not as modules
  AccountInfoPage: () => import('../pages/account/account-info-page').then((file) => file.AccountInfoPage),
  AccountPage: () => import('../pages/account/account-page').then((file) => file.AccountPage),
  AddEmailToAccountPage: () =>
    import('../pages/account/add-email-to-account-page').then((file) => file.AddEmailToAccountPage),
  ChangePasswordPage: () =>
    import('../pages/account/change-password-page').then((file) => file.ChangePasswordPage),
  CompareTab: () => import('../pages/comparison/compare-tab').then((file) => file.CompareTab),
  ConfirmDownloadPage: () =>
    import('../pages/reports/confirm-download-page').then((file) => file.ConfirmDownloadPage),
  CreateAccountPage: () =>
    import('../pages/account/create-account-page').then((file) => file.CreateAccountPage),
  MediaDetailPage: () => import('../pages/media/media-detail-page').then((file) => file.MediaDetailPage),
  DisclaimerPage: () => import('../pages/disclaimer/disclaimer-page').then((file) => file.DisclaimerPage),
  DownloadConfirm: () => import('../pages/calendar/download-confirm').then((file) => file.DownloadConfirm),
  NewHomeOverlayMenu: () =>
    import('../pages/overlay-menus/new-home-overlay-menu').then((file) => file.NewHomeOverlayMenu),
  NotificationsPermissionModal: () =>
    import('../pages/push-manager/notifications-permission-modal').then(
      (file) => file.NotificationsPermissionModal,
    ),
  OptionsMenuComponent: () =>
    import('../widgets/options-menu/options-menu-component').then((file) => file.OptionsMenuComponent),
  OverlayMenu: () => import('../pages/overlay-menus/overlay-menu').then((file) => file.OverlayMenu),
  PermissionPage: () => import('../pages/push-manager/permission-page').then((file) => file.PermissionPage),
  PushMessageComponent: () =>
    import('../pages/push-manager/push-message-component').then((file) => file.PushMessageComponent),
  StartDownloadPage: () =>
    import('../pages/reports/start-download-page').then((file) => file.StartDownloadPage),
  TermConditionPage: () =>
    import('../pages/term-condition/term-condition-page').then((file) => file.TermConditionPage),
  UpdatePopupPage: () =>
    import('../pages/update-popup/update-popup-page').then((file) => file.UpdatePopupPage),
  WalkthroughPage: () => import('../pages/walkthrough/walkthrough-page').then((file) => file.WalkthroughPage),
  WatchlistIndicesPage: () =>
    import('../pages/watchlist/watchlist-indices-page').then((file) => file.WatchlistIndicesPage),
  WatchlistWelcomePage: () =>
    import('../pages/watchlist/welcome/watchlist-welcome-page').then((file) => file.WatchlistWelcomePage),
  WellcomePage: () => import('../pages/wellcome/wellcome-page').then((file) => file.WellcomePage),
};

/** Homes by their name in the company settings; any other name opens `HomePage` */
export const homes: Record<string, PageLoader | undefined> = {
  HomePage: () => import('../pages/home/home-page').then((file) => file.HomePage),
  HomePageNew: () => import('../pages/home/template/home-page-new').then((file) => file.HomePageNew),
  HomeSingleShareTemplate: () =>
    import('../pages/home/template/home-single-share-template').then((file) => file.HomeSingleShareTemplate),
  KestrowHomePage: () =>
    import('../pages/home/kestrow/kestrow-home-page').then((file) => file.KestrowHomePage),
  MultipleShareTemplate: () =>
    import('../pages/home/template/multiple-share-template').then((file) => file.MultipleShareTemplate),
  SingleShareTemplate: () =>
    import('../pages/home/template/single-share-template').then((file) => file.SingleShareTemplate),
  ZUDUZHomePage: () => import('../pages/home/zuduz/zuduz-home-page').then((file) => file.ZUDUZHomePage),
};

/** Whether a home shows prices; without them, the start doesn't load any */
export const showsPrices = (home: string | undefined): boolean => home !== 'KestrowHomePage';

export const homeOf = (name: string | undefined): PageLoader => homes[name ?? ''] ?? homes['HomePage']!;

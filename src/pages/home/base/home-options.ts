/** Differences between the homes. The rest of a start is the same for all of them. */
export interface HomeOptions {
  /** Page-table name of the page that shows a calendar event from a push message */
  calendarDetail: 'detail-calendar' | 'detail-calendar25';
  /**
   * Push registration at the start. "offered" switches the company's push modules on and asks for permission,
   * "wanted" registers only when the company has push modules.
   */
  push: 'offered' | 'wanted' | 'always' | 'never';
  /** Registers for push messages again each time the home is shown, if permission was given */
  renewsPush?: boolean;
  /** Offers or continues the first download after a change of language */
  offersDownloadByLanguage?: boolean;
  /** Offers an update once per start when the app store has another version */
  offersUpdate?: boolean;
  /** On devices with a notch the page extends below the status bar */
  isUnderStatusBar?: boolean;
  /** On the home, the back key asks whether to leave the app and doesn't close overlays */
  keepsOverlays?: boolean;
  /** Mails about a film from a push message end with the application's icon on Android too */
  mailsIcon?: boolean;
  prices?: HomePrices;
  menu?: HomeMenu;
}

/** How a home loads and shows its prices */
export interface HomePrices {
  /** The home has no prices */
  areMissing?: boolean;
  /** Prices are loaded but not shown, so a new language or currency needs no reload */
  areUnseen?: boolean;
  /**
   * Refreshes every 30 seconds, also while all markets are closed. Shares missing from an answer keep their
   * last price.
   */
  refreshesAlways?: boolean;
  /** Shows only the company's shares, even when its settings put indices on the home */
  areShares?: boolean;
  /** Shows amounts as the service sends them, without the conversion into the company's custom currency */
  areUnconverted?: boolean;
  /** Calculates the previous close from the change when it is 0, as when it is missing */
  derivesZeroClose?: boolean;
  /** Adds the additional instruments from the company's settings */
  hasExtras?: boolean;
}

/** How a home builds its list of modules */
export interface HomeMenu {
  /** Lists every module on its own, without groups */
  isFlat?: boolean;
  /** Each module of a group adds its items; otherwise a module with items replaces the items before it */
  addsMembers?: boolean;
  /** Shows the names of group items as written in the settings; otherwise they are phrase keys */
  hasWrittenNames?: boolean;
  /** Tablets also show the modules that the settings choose for phones */
  isForPhones?: boolean;
}

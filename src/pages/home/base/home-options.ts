/** What tells the homes apart; the rest of a start is the same for all of them */
export interface HomeOptions {
  /** Page-table name of the page that shows a calendar event from a push message */
  calendarDetail: 'detail-calendar' | 'detail-calendar25';
  /**
   * When the home registers for messages at its start: "offered" also switches the company's push modules on and asks
   * whether messages may come; "wanted" means only where the company has such modules
   */
  push: 'offered' | 'wanted' | 'always' | 'never';
  /** Registers again whenever the home comes into sight, if messages may come */
  renewsPush?: boolean;
  /** Offers the first download again, or goes on with it, when the user has changed the language */
  offersDownloadByLanguage?: boolean;
  /** Asks for the update once per start when the shop has another version */
  offersUpdate?: boolean;
  /** Beside a notch the status bar lies over the page */
  isUnderStatusBar?: boolean;
  /** At home the back key asks whether to leave, whatever lies above the page */
  keepsOverlays?: boolean;
  prices?: HomePrices;
  menu?: HomeMenu;
}

/** How a home's prices come and read */
export interface HomePrices {
  /** The home has none */
  areMissing?: boolean;
  /** They are fetched, but the home doesn't show them: a new language or currency needs no others */
  areUnseen?: boolean;
  /** Renewed every half minute, whatever the markets do. What an answer leaves out keeps its price. */
  areSteady?: boolean;
  /** Those of the company's shares alone, also where it has its indices on the home: none of them passes for a share */
  areShares?: boolean;
  /** As the service sends them, without the company's own currency */
  arePlain?: boolean;
  /** A previous close of 0 is worked out from the change, like a missing one */
  derivesZeroClose?: boolean;
  /** Further instruments of the company's choice, below its own */
  hasExtras?: boolean;
}

/** How a home's list of modules is built */
export interface HomeMenu {
  /** Without groups every module stands for itself */
  isFlat?: boolean;
  /** A later module of a group adds its own items; otherwise it takes the group over */
  addsMembers?: boolean;
  /** Items are called as the company has written them; otherwise by the phrase of that name */
  hasWrittenNames?: boolean;
  /** Tiles go by the flag for phones on tablets too */
  isForPhones?: boolean;
}

import { Injectable, Injector, inject } from '@angular/core';
import type { DeviceDocument } from '../data/documents';
import { Device, type ShareChannel } from '../device/device';
import { PageStack } from '../providers/page-stack';
import { PushManagerService } from '../providers/push-manager-service';
import type { OpenOptions } from '../widgets/document-viewer/document-opener';
import { GlobalVars } from '../common/global-vars';
import type { OperationOf } from '../common/helper/call-page';
import type { SignInScreen } from '../common/live-references';
import {
  isServiceMessage,
  type ByLanguage,
  type InstrumentConfig,
  type ModuleMenuEntry,
  type PageLoader,
  type ServiceMessage,
} from '../common/records';
import { section } from '../common/section';
import * as changes from '../common/helper/changes';
import { getDefaultChartPeriod } from '../common/helper/chart-period';
import * as dates from '../common/helper/dates';
import * as dialogs from '../common/helper/dialogs';
import { getEventDisplayDate, shortDateWithoutYear, type EventDates } from '../common/helper/event-dates';
import { isMarketOpen, type MarketHours } from '../common/helper/market';
import * as navigation from '../common/helper/navigation';
import { offerPushMessages } from '../common/helper/push-offer';
import * as numbers from '../common/helper/numbers';
import { pageLeft } from '../common/helper/page-left';
import * as phrases from '../common/helper/phrases';
import { labelBefore, leadingTo, sentenceEnd } from '../common/helper/punctuation';
import type { ShareMail } from '../common/helper/share-mail';
import { findMarket } from '../common/helper/trading';
import * as currencies from '../common/helper/shown-currency';
import * as sharing from '../common/helper/sharing';
import * as signIn from '../common/helper/sign-in';

/** Loads the code for share sheets and menus when the first one opens */
async function menus() {
  const [file] = await Promise.all([
    import('../common/helper/sharing-menus'),
    import('../widgets/icons/share-icons'),
  ]);
  return file;
}

/**
 * The common functions for pages: texts, configuration, numbers, dates, dialogs, navigation. Each one only
 * calls its implementation in `common/helper/`.
 */
@Injectable({ providedIn: 'root' })
export class Helper {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly pages = inject(PageStack);
  private readonly pushManager = inject(PushManagerService);
  private readonly injector = inject(Injector);

  // Configuration
  getConfigData(name: string, key: string): unknown;
  getConfigData(name: string, key: string, byLanguage: true): string;
  getConfigData(name: string, key: string, byLanguage = false): unknown {
    const value = section<Record<string, unknown>>(this.globals, name)?.[key] ?? '';
    return byLanguage ? (phrases.byLanguage(this.globals, value as ByLanguage) ?? '') : value;
  }
  getCompanyName = (): string => phrases.companyName(this.globals);
  getAppUrl = (): string => String(this.getConfigData('shareviaemail', 'appurl'));

  // Texts
  getPhrase = (key: string, section?: string): string => phrases.getPhrase(this.globals, key, section);
  getConfigValueByLang = <T = string>(record: ByLanguage<T>): T | '' =>
    phrases.byLanguage(this.globals, record) ?? '';
  /** The phrase for a name like "Common/About"; "" when the configuration names no phrase */
  getNamedPhrase = (name?: string | null): string => phrases.getNamedPhrase(this.globals, name) ?? '';
  getLanguageName = (): string => phrases.getLanguageName(phrases.currentLanguage(this.globals));
  getDisplayModuleName = (module: string): string => phrases.getDisplayModuleName(this.globals, module);
  /** A label with its colon in the user's language: "Last update: " */
  labelBefore = (label: string): string => labelBefore(this.globals, label);
  leadingTo = leadingTo;
  sentenceEnd = (word: string): string => sentenceEnd(this.globals, word);
  getAuthMessage = (code: string): string => phrases.getAuthMessage(this.globals, code);

  // Numbers and currencies
  formatNumber = (value: unknown, digits?: unknown, parentheses?: boolean): string =>
    numbers.numberText(this.globals, value, digits, parentheses);
  formatChange = (value: unknown, form?: changes.ChangeForm): string =>
    changes.formatChange(value, numbers.numberStyle(this.globals), form);
  toneOf = changes.toneOf;
  getDecimalDigits = (code: string): number => currencies.decimalDigits(this.globals, code);
  getCurrencyName = (code: string): string => currencies.currencyName(this.globals, code);
  getShownCurrency = (instrument?: InstrumentConfig, isConverted?: boolean): currencies.ShownCurrency =>
    currencies.shownCurrency(this.globals, instrument, isConverted);
  getCurrencyDisplay = (code = ''): string => currencies.shownCode(this.globals, code);
  getCurrencyDisplayValue = (value: unknown, code: string): number =>
    currencies.shownAmount(this.globals, value, code);
  convertToArabic = (value: string | number): string => numbers.convertToArabic(this.globals, value);

  // Dates and markets
  dateFormat = (date: dates.DateValue, mask?: string, arabic?: boolean): string =>
    dates.dateFormat(this.globals, date, mask, arabic);
  dateText = (date: dates.DateValue, mask?: string): string => dates.dateText(this.globals, date, mask);
  pathDate = dates.pathDate;
  getDateFormatWithoutYear = (mask?: string): string => shortDateWithoutYear(this.globals, mask);
  getDatePickerFormat = (): string => dates.datePickerFormat(this.globals.generalSettings.shortDateFormat);
  getPickerNames = () => dates.pickerNames(this.globals);
  getEventDisplayDate = (event: EventDates, mask: string, longRange?: boolean): string =>
    getEventDisplayDate(this.globals, event, mask, longRange);
  getDefaultChartPeriod = (code: string): number | string => getDefaultChartPeriod(code);
  getMarketStatus(market: number | string | MarketHours | null | undefined): boolean {
    return isMarketOpen(typeof market === 'object' ? market : findMarket(this.globals, market));
  }

  // Dialogs and connection
  showLoading = (page: dialogs.LoadingPage, cssClass?: string): void =>
    dialogs.showLoading(this.globals, page, cssClass);
  hideLoading = (page: dialogs.LoadingPage): void => dialogs.hideLoading(page);
  createAlert = (page: dialogs.AlertPage | null, title: string, text: string): void =>
    void dialogs.createAlert(this.globals, page, title, text);
  createConfirm = (
    page: dialogs.ConfirmPage,
    title: string,
    text: string,
    cancel: string,
    ok: string,
  ): void => void dialogs.createConfirm(this.globals, page, { title, text, cancel, ok });
  /** Asks a question; true when the user agrees, false when the dialog closes in any other way */
  confirm = (
    title: string,
    text: string,
    cancel = this.getPhrase('Cancel'),
    ok = this.getPhrase('OK'),
  ): Promise<boolean> => dialogs.confirm(this.globals, { title, text, cancel, ok });
  /**
   * Shows the message that a service returned in place of data, such as a refused certificate. False when the
   * answer is data.
   */
  announceMessage(answer: unknown): answer is ServiceMessage {
    if (!isServiceMessage(answer)) return false;
    const text = this.getAuthMessage(answer.Message);
    if (text) this.createAlert(null, '', text);
    return true;
  }
  choose = (title: string, labels: string[]): Promise<number | undefined> =>
    dialogs.choose(this.globals, title, labels);
  /** Fetches new push messages. False after a failure; the next fetch gets them then. */
  fetchPushMessages = (): Promise<boolean> =>
    this.pushManager.getPushData().then(
      () => true,
      (error: unknown) => {
        console.warn(error);
        return false;
      },
    );

  // Screen
  lockScreenOrientation = (orientation: 'portrait' | 'landscape' = 'portrait'): void =>
    this.device.screen.lockOrientation(orientation);
  unlockScreenOrientation = (): void => this.device.screen.unlockOrientation();

  // Navigation
  getPage = (key: string): PageLoader | null => navigation.getPage(this.globals, key);
  canOpen = (entry: ModuleMenuEntry): boolean => navigation.canOpen(this.globals, entry);
  getModuleAddress = (module: string): string => navigation.getModuleAddress(this.globals, module);
  goToModule = (entry: ModuleMenuEntry): void => void navigation.goToModule(this.globals, this.device, entry);
  goToSettings = (): void => void navigation.goToSettings(this.globals);
  openExternalLink = (address: string): void => navigation.openExternalLink(this.device, address);

  // Documents
  /**
   * Opens a document of the data service or an address. A document is downloaded first if needed, with its
   * progress on screen.
   */
  async openDocument<P>(
    page: P,
    document: DeviceDocument | string,
    options: OpenOptions<OperationOf<P>>,
  ): Promise<void> {
    const signal = pageLeft();
    const { DocumentOpener } = await import('../widgets/document-viewer/document-opener');
    await this.injector.get(DocumentOpener).open(page, document, { pageLeft: signal, ...options });
  }

  // Sharing: sheets and menus call methods of the page by name
  showSharePopup = (page: sharing.SharingPage, anchor?: Event, title = ''): void =>
    void menus().then((file) => file.showSharePopup(this.globals, this.pages, page, anchor, title));
  /**
   * Shows the four usual ways to share if no buttons are given. The sheet opens from below, so `_anchor` has
   * no effect.
   */
  showDynamicSharePopup = <P>(
    page: P,
    _anchor?: Event,
    title = '',
    buttons: sharing.ShareButton<OperationOf<P>>[] = [],
    cancel?: string,
  ): void =>
    void menus().then((file) => file.showDynamicSharePopup(this.globals, page, title, buttons, cancel));
  closeDynamicSharePopup = (): void => void this.globals.topActionSheet?.close();
  getDefaultShareButton = () => sharing.getDefaultShareButton(this.globals);
  getDocumentShareButtons = (allowed?: string[]) => sharing.getDocumentShareButtons(this.globals, allowed);
  getShareTitle = (name?: string): string => sharing.getShareTitle(this.globals, name);
  openOptionsMenu = <P>(
    page: P,
    anchor: Event,
    buttons: sharing.MenuOption<OperationOf<P>>[],
    cssClass?: string,
  ): void =>
    void menus().then((file) =>
      file.openOptionsMenu(this.globals, this.pages, page, anchor, buttons, cssClass),
    );
  sendMail = (mail: ShareMail): void =>
    void import('../common/helper/share-mail').then(({ sendMail }) =>
      sendMail(this.globals, this.device, mail),
    );
  shareMessage = (channel: ShareChannel, text: string, link: string): void =>
    this.device.share.message(channel, text, link);

  // Sign-in
  /** Opens a provider's sign-in in a browser tab, or `address` if given */
  openBrowserTab = (address = '', provider = '', page?: SignInScreen): void =>
    void import('../providers/browser-sign-in').then(({ BrowserSignIn }) =>
      this.injector.get(BrowserSignIn).openBrowserTab(address, provider, page),
    );
  getExpiresDate = signIn.getExpiresDate;
  userTokenHasExpired = (): boolean => signIn.userTokenHasExpired(this.globals);
  showConfirmLogin = (): void => signIn.showConfirmLogin(this.globals);

  // Push messages: the registration code loads after the first price is on screen
  callregisterPushNotificationsFunction = (): void =>
    void this.push().then((push) => push.callregisterPushNotificationsFunction());
  checkPushPermission = (onlyIfEnabled?: boolean): void =>
    void this.push().then((push) => push.checkPushPermission(onlyIfEnabled));
  registerPluginPush = (): void => void this.push().then((push) => push.registerPluginPush());
  registerBaiduPush = (): void => void this.push().then((push) => push.registerBaiduPush());
  offerPushMessages = (module: string): void => void offerPushMessages(this.globals, module);
  getPushTags = (): Promise<string[]> => this.push().then((push) => push.getPushTags());
  private async push() {
    const { PushRegistration } = await import('../providers/push-registration');
    return this.injector.get(PushRegistration);
  }
}

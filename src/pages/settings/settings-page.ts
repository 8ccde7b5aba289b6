import { Component, ElementRef, inject, input, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { accountPage } from '../../common/helper/navigation';
import type { PageLoader } from '../../common/records';
import { Helper } from '../../helper/helper';
import { AuthService } from '../../providers/auth-service';
import { ModuleKeys } from '../../providers/module-keys';
import { PageStack } from '../../providers/page-stack';
import { ProfileService } from '../../providers/profile-service';
import {
  iosVeltAccount,
  veltIndices,
  veltSettingCurrency,
  veltSettingDecimal,
  veltSettingLanguage,
  veltSettingMenuimage,
  veltSettingNotification,
  veltSettingQuickmenu,
  veltWatchlist,
} from '../../widgets/icons/icons';
import { PageHeader } from '../../widgets/page-header/page-header';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { SettingRows, type SettingRow } from '../../widgets/setting-rows/setting-rows';
import { SettingsFooter } from './settings-footer';

const SUB_PAGES: Record<string, PageLoader | undefined> = {
  currency: () => import('./currency-page').then((file) => file.CurrencyPage),
  decimal: () => import('./decimal-separator-page').then((file) => file.DecimalSeparatorPage),
  language: () => import('./language-page').then((file) => file.LanguagePage),
  quickmenu: () => import('./quick-menu-page').then((file) => file.QuickMenuPage),
  notifications: () => import('./notifications-page').then((file) => file.NotificationsPage),
  menuimage: () => import('./menu-image-page').then((file) => file.MenuImagePage),
  // These pages have no row in the settings
  about: () => import('./setting-about-page').then((file) => file.SettingAboutPage),
  help: () => import('./setting-help-page').then((file) => file.SettingHelpPage),
  stream: () => import('./stream-page').then((file) => file.StreamPage),
};

interface Tab {
  id: 'general' | 'profile';
  name: string;
}

/** The user's settings, each row with its current value, and the links to account and lists */
@Component({
  selector: 'page-settings',
  imports: [IonContent, PageHeader, ScrollTabComponent, SettingRows, SettingsFooter],
  templateUrl: './settings-page.html',
  styleUrl: '../../widgets/setting-rows/settings.scss',
})
export class SettingsPage {
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly auth = inject(AuthService);
  private readonly profile = inject(ProfileService);
  private readonly moduleKeys = inject(ModuleKeys);
  private readonly pages = inject(PageStack);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly content = viewChild.required(IonContent);

  /** Set, with any value, by a sign-in page that is to be removed after the sign-in */
  readonly removePrevPage = input<unknown>();
  private hasEntered = false;
  protected isGeneral = true;

  protected readonly tabs: Tab[] = [
    { id: 'general', name: 'Settings/General' },
    { id: 'profile', name: 'Settings/Profile' },
  ];
  protected readonly text = (key: string): string => this.helper.getPhrase(key, 'Settings');
  protected readonly isOffForNow = ({ id }: Tab): boolean => id === 'profile' && !this.globals.isOnline;

  async ionViewDidEnter(): Promise<void> {
    if (this.hasEntered) return;
    this.hasEntered = true;
    const isSignIn = this.globals.goToAccFromHome;
    this.globals.goToAccFromHome = false;
    if (!isSignIn && (this.removePrevPage() ?? null) === null) return;

    // After a sign-in, the account shows and the sign-in form is removed from the stack
    this.showProfile();
    await this.pages.removePages((_, place, { length }) =>
      isSignIn ? place < length - 1 : place === length - 2,
    );
  }

  protected changeTab(tab: Tab['id']): void {
    if (tab === 'general') {
      this.isGeneral = true;
      this.moduleKeys.change(this.element, 'general');
    } else {
      this.showProfile();
      if (this.auth.hasLoggedIn()) void this.profile.getSetingsProfileData();
    }
    void this.content().scrollToTop(0);
  }

  private showProfile(): void {
    this.isGeneral = !this.hasProfile;
    if (this.hasProfile) this.moduleKeys.change(this.element, 'profile');
  }

  protected get general(): SettingRow[] {
    const { configData, isOnline } = this.globals;
    const { currency, separator, language, quickMenu } = this.globals.generalSettings;
    const { pushmodules = [], hidequickmenusetting, hidemenuimagesetting } = configData?.common ?? {};
    const orDefault = ({ isDefault }: { isDefault: boolean }, chosen: string) =>
      isDefault ? this.text('Default') : chosen;
    const row = (key: string, icon: string, phrase: string, value?: string, isDisabled = false) => [
      { icon, label: this.text(phrase), value, isDisabled, open: () => this.goToSubSettings(key) },
    ];
    const currencyName = orDefault(currency, this.helper.getCurrencyDisplay(currency.value));
    const decimal = this.text(separator.decimal === ',' ? 'Comma' : 'Dot');
    const hasImage = !configData?.home?.notusemenuimage && !hidemenuimagesetting;
    return [
      row('currency', veltSettingCurrency, 'Currency', currencyName, !isOnline),
      row('decimal', veltSettingDecimal, 'DecimalSeparator', orDefault(separator, decimal)),
      row('language', veltSettingLanguage, 'Language', orDefault(language, language.name), !isOnline),
      hidequickmenusetting
        ? []
        : row('quickmenu', veltSettingQuickmenu, 'QuickMenu', orDefault(quickMenu, this.text('Custom'))),
      pushmodules.length > 0
        ? row('notifications', veltSettingNotification, 'PushNotifications', undefined, !isOnline)
        : [],
      hasImage ? row('menuimage', veltSettingMenuimage, 'MenuImage') : [],
    ].flat();
  }

  protected get account(): SettingRow | undefined {
    const page = accountPage(this.globals);
    const label = this.auth.hasLoggedIn() ? this.auth.getUserName() : this.text('Account');
    return page ? { icon: iosVeltAccount, label, open: () => void this.pages.push(page) } : undefined;
  }

  protected get lists(): SettingRow[] {
    const page = this.globals.root?.findPage('WatchlistIndicesPage');
    if (!page) return [];
    const row = (module: string, icon: string, phrase: string): SettingRow => ({
      icon,
      label: this.text(phrase),
      open: () => void this.pages.push(page, { module }),
    });
    return [row('watchlist', veltWatchlist, 'Watchlist'), row('indices', veltIndices, 'Indices')];
  }

  protected get hasProfile(): boolean {
    return this.account !== undefined || this.lists.length > 0;
  }

  goToSubSettings(key: string): void {
    const page = SUB_PAGES[key];
    if (page) void this.pages.push(page);
    else console.warn(`There are no settings for "${key}"`);
  }
}

import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { PageStack } from '../../providers/page-stack';
import { iosVeltAccount } from '../../widgets/icons/icons';
import { PageHeader } from '../../widgets/page-header/page-header';
import { SettingRows, type SettingRow } from '../../widgets/setting-rows/setting-rows';
import { SwitchList, type Switch } from '../../widgets/setting-rows/switch-list';
import type { Introduced, WIIntroductionPage } from './introduction/wi-introduction-page';
import { ListEditor } from './list-editor';

const introduction = () =>
  import('./introduction/wi-introduction-page').then((file) => file.WIIntroductionPage);
const editor = () => import('./editor/stocks-list-component').then((file) => file.StocksListComponent);

/** Switch of a list and link to its entries. Without a signed-in user, links to sign-in and registration. */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- companies' style sheets know it by this name
  selector: 'watchlist-indices-page',
  imports: [IonContent, IonSpinner, PageHeader, SettingRows, SwitchList],
  templateUrl: './watchlist-indices-page.html',
  styleUrls: ['../../widgets/setting-rows/settings.scss', './renewing.scss'],
})
export class WatchlistIndicesPage extends ListEditor {
  private readonly pages = inject(PageStack);
  private isOnScreen = false;
  private isIntroducing = false;

  async ionViewDidEnter(): Promise<void> {
    this.isOnScreen = true;
    if (this.auth.hasLoggedIn() || (await this.profile.wasIntroduced(this.type()))) return;
    // If the user has left the page meanwhile, the introduction opens at the next visit
    await introduction();
    if (!this.isOnScreen) return;
    void this.profile.saveIntroductionStatus(this.type());
    this.isIntroducing = true;
    const closed = await this.pages.openModal<WIIntroductionPage, Introduced>(
      introduction,
      { module: this.type() },
      { label: this.listName },
    );
    this.isIntroducing = false;
    // A sign-in may have been answered meanwhile, and the form would end it
    if (this.auth.hasLoggedIn()) return;
    const choice = closed?.data?.moduleName;
    if (choice === 'signin') this.open('signin', { module: 'introduction' });
    if (choice === 'signup') this.open('CreateAccountPage', { module: 'introduction' });
  }

  ionViewWillLeave(): void {
    this.isOnScreen = false;
    // On slow phones the introduction may still be opening when the user goes back
    if (this.isIntroducing) void this.pages.clearWay();
  }

  protected get account(): SettingRow {
    return { icon: iosVeltAccount, label: this.text('Account'), open: () => this.open('AccountPage') };
  }

  protected get switch(): Switch {
    return {
      key: this.type(),
      label: this.ownText('EnableWatchlist', 'EnableIndices'),
      isOn: this.profile.isEnabled(this.type()),
      isDisabled: !this.profile.canEdit,
      isLoading: this.obstacle === 'reading' && !this.profile.hasLists,
    };
  }

  protected get entries(): SettingRow {
    const { hasLists } = this.profile;
    const count = this.globals.profileSettings[this.type()].length;
    return {
      label: this.entriesName,
      value: hasLists ? this.helper.formatNumber(count, 0) : undefined,
      isDisabled: !hasLists || !this.profile.isEnabled(this.type()),
      open: () => void this.pages.push(editor, { module: this.type() }),
    };
  }

  protected enableStockChange(isOn: boolean): void {
    this.profile.saveWatchlistSetting(this.type(), isOn);
  }

  private open(name: string, params?: Record<string, unknown>): void {
    const page = this.globals.root?.findPage(name);
    if (page) void this.pages.push(page, params);
  }
}

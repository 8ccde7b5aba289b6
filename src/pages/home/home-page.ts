import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { refresh } from 'ionicons/icons';
import type { ShareChannel } from '../../device/device';
import { Icon } from '../../widgets/icons/icon';
import { veltMenu, veltShare } from '../../widgets/icons/icons';
import { Markup } from '../../widgets/markup/markup';
import { OfflineNote } from '../../widgets/page-header/offline-note';
import { QuickMenu } from '../../widgets/quick-menu/quick-menu';
import { HOME_SERVICES, HomeBase } from './base/home-base';
import type { HomeOptions } from './base/home-options';
import { HomeFooter } from './home-footer';
import { IndicesCard } from './indices-card';
import { TickerCard } from './ticker-card';

/** The default home: prices, indices and the menu of modules */
@Component({
  selector: 'page-home',
  imports: [
    HomeFooter,
    Icon,
    IndicesCard,
    IonContent,
    IonHeader,
    IonRefresher,
    IonRefresherContent,
    IonTitle,
    IonToolbar,
    Markup,
    OfflineNote,
    QuickMenu,
    TickerCard,
  ],
  providers: HOME_SERVICES,
  templateUrl: './home-page.html',
  styleUrl: './home-page.scss',
})
export class HomePage extends HomeBase {
  override readonly options: HomeOptions = {
    calendarDetail: 'detail-calendar',
    push: 'offered',
    offersDownloadByLanguage: true,
  };

  protected readonly icons = { refresh, veltMenu, veltShare };

  protected get unread(): number {
    return this.globals.pushManager ? this.globals.pushCounter : 0;
  }

  /** Adds the number of unread messages to the menu button's name, since screen readers can't see the dot */
  protected get menuName(): string {
    const { helper, unread } = this;
    const news = `${helper.labelBefore(helper.getPhrase('PushManager'))}${helper.formatNumber(unread, 0)}`;
    return unread > 0 ? `${helper.getPhrase('Menu')}, ${news}` : helper.getPhrase('Menu');
  }

  /** Hides the indicator at once, without waiting for the answers */
  protected refresh(refresher: { complete(): Promise<void> }): void {
    if (this.globals.isOnline) this.getTickerData();
    void refresher.complete();
  }

  protected share(tap: Event): void {
    const { helper } = this;
    if (this.globals.isIOS) helper.showSharePopup(this, tap);
    else helper.showDynamicSharePopup(this, tap, helper.getShareTitle(this.companyName));
  }

  // The share sheet calls these by name
  sendViaEmail(): void {
    const lines = [this.appName, '', { link: this.helper.getAppUrl() }];
    this.helper.sendMail({ subject: this.companyName, lines, offersApp: false });
  }
  tweetThis = (): void => this.recommend('twitter');
  sendViaWhatsApp = (): void => this.recommend('whatsapp');
  sendViaFB = (): void => this.recommend('facebook');

  private recommend(channel: ShareChannel): void {
    this.helper.shareMessage(channel, this.appName, this.helper.getAppUrl());
  }

  private get appName(): string {
    return this.helper.getConfigData('common', 'appname', true);
  }
}

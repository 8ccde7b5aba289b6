import { Component, inject, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { addIcons } from 'ionicons';
import { refresh } from 'ionicons/icons';
import { GlobalVars } from '../../common/global-vars';
import { shareTypes } from '../../common/own-shares';
import { Helper } from '../../helper/helper';
import { SettingsWatch } from '../../common/settings-watch';
import type { ShareTypeConfig } from '../../common/records';
import { LatestLoad } from '../../data/latest-load';
import { withoutCache } from '../../data/staleness';
import { answerTime, askAgain, renewWhenOld } from '../../providers/recovery';
import { PerformanceService, type PerformanceRecord } from '../../services/performance-service';
import { FigureList, type Figure } from '../../widgets/figure-list/figure-list';
import { Markup } from '../../widgets/markup/markup';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { shareFigures } from './share-figures';
import { PageHeader } from '../../widgets/page-header/page-header';

/** Facts about the company's shares, with a tab for each type */
@Component({
  selector: 'page-shareinformation',
  imports: [
    PageHeader,
    FigureList,
    IonContent,
    IonRefresher,
    IonRefresherContent,
    Markup,
    ScrollTabComponent,
  ],
  providers: [PerformanceService],
  templateUrl: './share-information-page.html',
  styleUrl: './share-information-page.scss',
})
export class ShareInformationPage implements OnInit {
  private readonly globals = inject(GlobalVars);
  private readonly service = inject(PerformanceService);
  protected readonly helper = inject(Helper);
  private readonly latest = new LatestLoad();
  private readonly userSettings = new SettingsWatch(this.globals);
  private refresher?: HTMLIonRefresherElement;
  protected isLoading = false;

  protected shareTypes: ShareTypeConfig[] = [];
  protected currentShareType?: ShareTypeConfig;
  private performance: PerformanceRecord = {};
  private performanceOf = '';
  /** Time of the answer on screen. Undefined if there is none. */
  private answeredAt?: number;
  protected marketInfo: Figure[] = [];
  protected performanceInfo: Figure[] = [];

  constructor() {
    addIcons({ refresh });
    const ask = () => this.currentShareType && this.load(this.currentShareType);
    askAgain(() => !this.isLoading && Object.keys(this.performance).length === 0, ask);
    renewWhenOld(() => this.answeredAt, ask);
  }

  /** Starts the request while the page is still opening */
  ngOnInit(): void {
    this.ionViewWillEnter();
  }

  /** Settings may have changed while another page was open */
  ionViewWillEnter(): void {
    const { currency, language } = this.userSettings.changes();
    // A new array makes the tabs update their captions
    this.shareTypes = [...shareTypes(this.globals)];
    const shown = this.currentShareType;
    const first = shown ?? this.shareTypes[0];
    if (first && (!shown || currency || language)) this.selectedTab(first, true);
    else this.show();
  }

  protected selectedTab(shareType: ShareTypeConfig, force = false): void {
    if (!force && shareType === this.currentShareType) return;
    // Clears the figures if the share or the currency has changed
    const choice = `${shareType.instrumentid} ${this.helper.getShownCurrency().code}`;
    if (choice !== this.performanceOf) {
      this.performance = {};
      this.answeredAt = undefined;
    }
    this.performanceOf = choice;
    this.currentShareType = shareType;
    this.show();
    this.isLoading = true;
    void this.load(shareType);
  }

  protected doRefresh(refresher: HTMLIonRefresherElement): void {
    if (this.refresher || !this.currentShareType) return;
    this.refresher = refresher;
    void withoutCache(() => this.load(this.currentShareType!));
  }

  private async load({ instrumentid }: ShareTypeConfig): Promise<void> {
    const isCurrent = this.latest.start();
    const answer = await this.service.getPerformanceData(instrumentid);
    if (!isCurrent()) return;
    this.isLoading = false;
    if (!this.helper.announceMessage(answer) && answer && Object.keys(answer).length > 0) {
      this.performance = answer;
      this.answeredAt = answerTime(this.globals);
    }
    this.show();
    void this.refresher?.complete();
    this.refresher = undefined;
  }

  private show(): void {
    if (!this.currentShareType) return;
    Object.assign(this, shareFigures(this.currentShareType, this.performance, this.globals));
  }
}

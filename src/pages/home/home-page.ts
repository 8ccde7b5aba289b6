import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../common/helper/helper';
import type { HomeView } from '../../common/live-references';
import type { ModuleMenuEntry } from '../../common/records';
import { AppConfigService } from '../../providers/app-config-service';
import { PageStack } from '../../providers/page-stack';
import { TickerService } from '../../services/ticker-service';
import { FormatNumberPipe } from '../../widgets/format-number-pipe';
import { Slides } from '../../widgets/slides/slides';
import { HomeStart } from './home-start';
import { HomeTicker } from './home-ticker';

/** The default home: the company's prices */
@Component({
  selector: 'page-home',
  imports: [FormatNumberPipe, IonContent, IonHeader, IonTitle, IonToolbar, Slides],
  providers: [HomeTicker, TickerService],
  templateUrl: './home-page.html',
  styleUrl: './home-page.scss',
})
export class HomePage implements HomeView {
  private readonly globals = inject(GlobalVars);
  private readonly start = inject(HomeStart);
  private readonly config = inject(AppConfigService);
  private readonly tickerService = inject(TickerService);
  protected readonly helper = inject(Helper);
  protected readonly ticker = inject(HomeTicker);
  readonly navCtrl = inject(PageStack);

  modules: ModuleMenuEntry[] = [];
  protected title = '';

  constructor() {
    this.globals.homepage = this;
    void this.run();
  }

  private async run(): Promise<void> {
    await this.start.chooseLanguage();
    await this.start.loadPhrases();
    this.title = this.helper.getConfigData('common', 'companyname', true);
    this.ticker.start();
    void this.ticker.load(true);
    // The markets' offsets stand beside the prices' times
    void this.tickerService.getMarketsTimezone().then(() => this.ticker.redraw());
    void this.config.checkAppVersion(buildVersion);
    this.helper.checkAppStatus();
  }

  ionViewDidEnter(): void {
    this.globals.currentModule = 'home';
    if (this.globals.phrasesData === undefined) return;
    this.ticker.start();
    this.helper.checkAppStatus();
    if (this.ticker.slides.length === 0) void this.ticker.load();
  }

  ionViewWillLeave(): void {
    this.ticker.stop();
  }

  getTickerData(isFirstLoad = false): void {
    void this.ticker.load(isFirstLoad);
  }
}

import { Component, inject, input, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { getServiceLanguage } from '../../common/helper/phrases';
import { Helper } from '../../helper/helper';
import type { KeyFinancialSeries } from '../../services/key-financial-service';
import { Icon } from '../../widgets/icons/icon';
import { veltBack, veltForward } from '../../widgets/icons/icons';
import { Markup } from '../../widgets/markup/markup';
import { PageHeader } from '../../widgets/page-header/page-header';
import { KeyFigureChart } from './key-figure-chart';
import { KeyFigureName } from './key-figure-name';
import { KeyFigureTabs } from './key-figure-tabs';
import { figuresOf, keyFigureTabs, type KeyFigures, type KeyFinancialTab } from './key-figures';
import { LatestValue } from './latest-value';

/** History of a key figure on phones, with buttons for the previous and next figure and the tabs */
@Component({
  selector: 'page-detail-keyfinancials',
  imports: [Icon, IonContent, KeyFigureChart, KeyFigureName, KeyFigureTabs, LatestValue, Markup, PageHeader],
  templateUrl: './key-financials-phone-detail-page.html',
  styleUrl: './key-financials-phone-detail-page.scss',
})
export class KeyFinancialsPhoneDetailPage implements OnInit {
  /** Index of the figure in its tab */
  readonly index = input.required<number>();
  readonly currentTabId = input.required<number>();
  readonly AnnualData = input.required<KeyFinancialSeries[]>();
  readonly QuarterData = input.required<KeyFinancialSeries[]>();

  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly language = getServiceLanguage(this.globals, 'keyfinancials');
  protected readonly tabs = keyFigureTabs(this.globals);
  protected tab = this.tabs[0]!;
  protected figures!: KeyFigures;
  protected shown: KeyFinancialSeries[] = [];
  protected position = 0;

  ngOnInit(): void {
    this.tab = this.tabs.find(({ id }) => id === this.currentTabId()) ?? this.tab;
    this.figures = { annual: this.AnnualData(), quarterly: this.QuarterData() };
    this.shown = figuresOf(this.tab, this.figures);
    this.position = this.index();
  }

  protected choose(tab: KeyFinancialTab): void {
    this.tab = tab;
    this.globals.isAnnual = tab.isAnnual;
    this.shown = figuresOf(tab, this.figures);
    this.position = 0;
  }

  protected step(by: 1 | -1): void {
    if (this.position + by in this.shown) this.position += by;
  }

  protected arrow = (isBack: boolean): string => (isBack === this.globals.isArabic ? veltForward : veltBack);
}

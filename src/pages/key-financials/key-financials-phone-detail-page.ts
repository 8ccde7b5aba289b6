import { Component, inject, input, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import type { KeyFinancialSeries } from '../../services/key-financial-service';
import { Icon } from '../../widgets/icons/icon';
import { veltBack, veltForward } from '../../widgets/icons/icons';
import { Markup } from '../../widgets/markup/markup';
import { PageHeader } from '../../widgets/page-header/page-header';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { KeyFigureChart } from './key-figure-chart';
import { KeyFigureName } from './key-figure-name';
import { figuresOf, keyFigureTabs, latestOf, type KeyFinancialTab } from './key-figures';

/** One key figure on a phone, with the way to its neighbours and to the other tabs */
@Component({
  selector: 'page-detail-keyfinancials',
  imports: [Icon, IonContent, KeyFigureChart, KeyFigureName, Markup, PageHeader, ScrollTabComponent],
  templateUrl: './key-financials-phone-detail-page.html',
  styleUrl: './key-financials-phone-detail-page.scss',
})
export class KeyFinancialsPhoneDetailPage implements OnInit {
  /** Place of the figure in its tab */
  readonly index = input.required<number>();
  readonly currentTabId = input.required<number>();
  readonly AnnualData = input.required<KeyFinancialSeries[]>();
  readonly QuarterData = input.required<KeyFinancialSeries[]>();

  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly tabs = keyFigureTabs(this.globals);
  protected tab = this.tabs[0]!;
  protected shown: KeyFinancialSeries[] = [];
  protected position = 0;

  ngOnInit(): void {
    this.tab = this.tabs.find(({ id }) => id === this.currentTabId()) ?? this.tab;
    this.shown = this.figures(this.tab);
    this.position = this.index();
  }

  protected readonly isDisabled = (tab: KeyFinancialTab): boolean => this.figures(tab).length === 0;

  protected choose(tab: KeyFinancialTab): void {
    if (tab === this.tab) return;
    this.tab = tab;
    this.globals.isAnnual = tab.isAnnual;
    this.shown = this.figures(tab);
    this.position = 0;
  }

  protected step(by: 1 | -1): void {
    if (this.position + by in this.shown) this.position += by;
  }

  protected latest = (figure: KeyFinancialSeries) => latestOf(this.globals, figure);
  protected arrow = (isBack: boolean): string => (isBack === this.globals.isArabic ? veltForward : veltBack);

  private figures(tab: KeyFinancialTab): KeyFinancialSeries[] {
    return figuresOf(tab, { annual: this.AnnualData(), quarterly: this.QuarterData() });
  }
}

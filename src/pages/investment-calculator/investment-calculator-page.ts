import { Component, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { daysAfter } from '../../common/days';
import { GlobalVars } from '../../common/global-vars';
import { latestPastDay } from '../../common/latest-past-day';
import { ownShare, shareTypes } from '../../common/own-shares';
import type { ShareTypeConfig } from '../../common/records';
import { Helper } from '../../helper/helper';
import { Connection } from '../../providers/connection';
import { PageStack } from '../../providers/page-stack';
import { FirstTradeService, firstTradeDay, type FirstTradeRecord } from '../../services/first-trade-service';
import type { ICalInput } from '../../services/ical-service';
import { DateField } from '../../widgets/date-wheel/date-field';
import { veltAmount, veltShares } from '../../widgets/icons/icons';
import { NumberField } from '../../widgets/number-field/number-field';
import { PageHeader } from '../../widgets/page-header/page-header';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { SplitView } from '../../widgets/split-view/split-view';
import { ICalDetailComponent } from './ical-detail-component';
import { tradedDays, usualPeriod } from './investment-days';

const resultPage = () => import('./ical-detail-page').then((file) => file.ICalDetailPage);

/** Investment calculator. iPads show the result beside the form, other devices on a page of its own. */
@Component({
  selector: 'page-investmentcalculator',
  imports: [
    DateField,
    ICalDetailComponent,
    IonContent,
    IonToggle,
    NumberField,
    PageHeader,
    ScrollTabComponent,
    SplitView,
  ],
  providers: [FirstTradeService],
  templateUrl: './investment-calculator-page.html',
  styleUrl: './investment-calculator-page.scss',
})
export class InvestmentCalculatorPage {
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  private readonly service = inject(FirstTradeService);
  private readonly connection = inject(Connection);
  private readonly pages = inject(PageStack);
  protected readonly icons = { veltAmount, veltShares };

  protected readonly instruments = shareTypes(this.globals);
  protected instrument = this.instruments[0];
  private firstTrades?: FirstTradeRecord[];

  protected period = usualPeriod(this.lastDay);
  protected readonly daysAfter = daysAfter;
  protected noOfShares = '';
  protected amount = '';
  protected dividends = false;
  /** The field that had the focus last is used: amount or number of shares */
  protected isAmount = false;
  protected isMissing = false;
  /** Input of the result beside the form, on iPads */
  protected input?: ICalInput;

  private readonly detail = viewChild(ICalDetailComponent);

  /** Tries again on each visit. Without the first trading days the user could choose earlier ones. */
  ionViewWillEnter(): void {
    if (!this.firstTrades) void this.loadFirstTrades();
  }

  ionViewDidEnter(): void {
    this.detail()?.pageEntered();
  }

  protected phrase = (key: string): string => this.helper.getPhrase(key, 'InvestmentCalculator');

  protected get firstDay(): string | undefined {
    return this.instrument && firstTradeDay(this.firstTrades, this.instrument.instrumentid);
  }

  protected get lastDay(): string {
    return latestPastDay(this.globals, this.instrument?.instrumentid);
  }

  /** Whether the share was listed today or yesterday, so that there are no two closing prices yet */
  protected get isNew(): boolean {
    return !!this.firstDay && this.firstDay >= this.lastDay;
  }

  protected get currency(): string {
    return this.helper.getShownCurrency(ownShare(this.globals, this.instrument?.instrumentid)).name;
  }

  protected select(instrument: ShareTypeConfig): void {
    if (instrument === this.instrument) return;
    this.instrument = instrument;
    this.period = tradedDays(this.period, this.firstDay, this.lastDay);
    if (this.input) this.calculate();
  }

  protected turnTo(isAmount: boolean): void {
    this.isAmount = isAmount;
    this.isMissing = false;
  }

  protected submit(event: Event): void {
    event.preventDefault();
    this.calculate();
  }

  private calculate(): void {
    const { instrument, isAmount: getByAmount, amount, noOfShares, dividends, period } = this;
    this.isMissing = !(getByAmount ? amount : noOfShares);
    if (this.isMissing || this.isNew || !instrument) return;
    const { instrumentid } = instrument;
    const days = { startDate: period.start, endDate: period.end };
    const input: ICalInput = { instrumentid, getByAmount, amount, noOfShares, dividends, ...days };
    if (this.globals.isIpad) this.input = input;
    else void this.pages.push(resultPage, { inputData: input });
  }

  private async loadFirstTrades(): Promise<void> {
    const ids = this.instruments.map(({ instrumentid }) => instrumentid).join(',');
    if (!ids) return;
    await this.connection.ready();
    const answer = await this.service.getFirstTradeData(ids);
    if (this.helper.announceMessage(answer) || !answer) return;
    this.firstTrades = answer;
    const { start } = this.period;
    this.period = tradedDays(this.period, this.firstDay, this.lastDay);
    // The period has changed, so the result on screen is outdated
    if (this.input && this.period.start !== start) this.calculate();
  }
}

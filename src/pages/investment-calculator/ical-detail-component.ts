import { Component, effect, inject, input, untracked } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import type { LoadingPage } from '../../common/helper/dialogs';
import { currencyRate } from '../../common/helper/numbers';
import type { ShownCurrency } from '../../common/helper/shown-currency';
import { ownShare } from '../../common/own-shares';
import { isServiceMessage, type ListType } from '../../common/records';
import { SettingsWatch } from '../../common/settings-watch';
import { LatestLoad } from '../../data/latest-load';
import { Helper } from '../../helper/helper';
import { CompareFlow } from '../../providers/compare-flow';
import { PageStack } from '../../providers/page-stack';
import { askAgain } from '../../providers/recovery';
import { ICalService, type ICalInput, type ICalResult } from '../../services/ical-service';
import { CompareCard } from '../../widgets/compare-card/compare-card';
import { Icon } from '../../widgets/icons/icon';
import { veltChangepercent, veltPricechange } from '../../widgets/icons/icons';
import { NoData } from '../../widgets/no-data/no-data';
import { gainOf, type Gain } from './gain';
import type { Period } from './investment-days';

const comparePage = () => import('./ical-compare-page').then((file) => file.ICalComparePage);

/** A result with the instrument and currency that it was calculated for */
interface Outcome extends ICalResult, Gain {
  instrumentid: number;
  currency: ShownCurrency;
}

/** Result of the investment calculator */
@Component({
  selector: 'app-ical-detail',
  imports: [CompareCard, Icon, NoData],
  providers: [CompareFlow, ICalService],
  templateUrl: './ical-detail-component.html',
  styleUrl: './ical-detail-component.scss',
})
export class ICalDetailComponent implements LoadingPage {
  readonly input = input<ICalInput>();

  protected readonly globals = inject(GlobalVars);
  private readonly flow = inject(CompareFlow);
  private readonly pages = inject(PageStack);
  private readonly settings = new SettingsWatch(this.globals);
  protected readonly helper = inject(Helper);
  private readonly service = inject(ICalService);
  private readonly latest = new LatestLoad();
  loading?: LoadingPage['loading'];
  protected readonly icons = { veltChangepercent, veltPricechange };

  protected outcome?: Outcome;
  protected hasFailed = false;

  constructor() {
    effect(() => {
      const wanted = this.input();
      if (wanted) untracked(() => void this.calculate(wanted));
    });
    askAgain(
      () => this.hasFailed,
      () => this.calculate(this.input()!),
    );
  }

  protected phrase = (key: string): string => this.helper.getPhrase(key, 'InvestmentCalculator');
  protected day = (day: string): string =>
    this.helper.dateText(day, this.globals.generalSettings.shortDateFormat);

  protected get instrumentName(): string {
    const name = ownShare(this.globals, this.outcome!.instrumentid)?.name;
    return name ? this.helper.getConfigValueByLang(name) : '';
  }

  /** Converted if the company shows the currency under another name */
  protected money(amount: number): string {
    const { code, decimalDigits } = this.outcome!.currency;
    return this.helper.formatNumber(this.helper.getCurrencyDisplayValue(amount, code), decimalDigits);
  }

  protected get unit(): string {
    return this.helper.getCurrencyName(this.helper.getCurrencyDisplay(this.outcome!.currency.code));
  }

  protected get percent(): string {
    const digits = Math.max(2, this.outcome!.currency.decimalDigits);
    return this.helper.formatChange(this.outcome!.percent, { digits, plus: true });
  }

  protected compare(type: ListType): void {
    const { StartDate: start, EndDate: end } = this.outcome!;
    const open = () => this.openComparison({ type, period: { start, end } });
    void this.flow.compare({ list: type, returns: true, open });
  }

  /** Call this each time the page is entered. Reopens the comparison if it was open before. */
  pageEntered(): void {
    this.followSettings();
    this.flow.openWanted();
  }

  private async openComparison(params: { type: ListType; period: Period }): Promise<void> {
    await this.pages.openModal(comparePage, params);
    this.followSettings();
  }

  private followSettings(): void {
    const wanted = this.input();
    if (this.settings.changes().currency && wanted) void this.calculate(wanted);
  }

  private async calculate(wanted: ICalInput): Promise<void> {
    const isCurrent = this.latest.start();
    const { instrumentid } = wanted;
    const currency = this.helper.getShownCurrency(ownShare(this.globals, instrumentid));
    const rate = currencyRate(this.globals.configData?.common?.customcurrency, currency.code) || 1;
    const amount = rate === 1 ? wanted.amount : String(Number(wanted.amount) / rate);

    this.helper.showLoading(this);
    const answer = await this.service.getICalData({ ...wanted, amount });
    if (!isCurrent()) return;
    this.helper.hideLoading(this);
    this.hasFailed = !answer || isServiceMessage(answer);
    if (!answer || isServiceMessage(answer)) return;
    this.outcome = { ...answer, ...gainOf(answer), instrumentid, currency };
  }
}

import { Component, inject, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import type { LoadingPage } from '../../common/helper/dialogs';
import { currentLanguage, getServiceLanguage } from '../../common/helper/phrases';
import { isServiceMessage } from '../../common/records';
import { section } from '../../common/section';
import { NO_ANSWER, whyMissing, type Missing } from '../../data/list-of';
import { Helper } from '../../helper/helper';
import { PageStack } from '../../providers/page-stack';
import { answerTime, askAgain, renewWhenOld } from '../../providers/recovery';
import {
  KeyFinancialService,
  type KeyFinancialNotes,
  type KeyFinancialSeries,
} from '../../services/key-financial-service';
import { Icon } from '../../widgets/icons/icon';
import { veltBack, veltForward } from '../../widgets/icons/icons';
import { Markup } from '../../widgets/markup/markup';
import { NoData } from '../../widgets/no-data/no-data';
import { PageHeader } from '../../widgets/page-header/page-header';
import { SplitView } from '../../widgets/split-view/split-view';
import { withBreaks } from '../../widgets/word-breaks';
import { KeyFigureChart } from './key-figure-chart';
import { KeyFigureName } from './key-figure-name';
import { KeyFigureTabs } from './key-figure-tabs';
import { figuresOf, keyFigureTabs, latestOf, type KeyFigures, type KeyFinancialTab } from './key-figures';
import { LatestValue } from './latest-value';

const detailPage = () =>
  import('./key-financials-phone-detail-page').then((file) => file.KeyFinancialsPhoneDetailPage);

/**
 * List of the key figures with their latest values. Tablets show the history beside it, phones on a page of
 * its own.
 */
@Component({
  selector: 'page-keyfinancials',
  imports: [
    Icon,
    IonContent,
    KeyFigureChart,
    KeyFigureName,
    KeyFigureTabs,
    LatestValue,
    Markup,
    NoData,
    PageHeader,
    SplitView,
  ],
  providers: [KeyFinancialService],
  templateUrl: './key-financials-page.html',
  styleUrl: './key-financials-page.scss',
})
export class KeyFinancialsPage implements LoadingPage, OnInit {
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  private readonly service = inject(KeyFinancialService);
  private readonly pages = inject(PageStack);
  loading?: LoadingPage['loading'];

  protected readonly language = getServiceLanguage(this.globals, 'keyfinancials');
  protected readonly withBreaks = withBreaks;
  protected readonly tabs = keyFigureTabs(this.globals);
  protected tab = this.focusTab();
  /** Undefined while loading */
  protected figures?: KeyFigures;
  protected shown: KeyFinancialSeries[] = [];
  /** The figure whose history is shown beside the list, on tablets */
  protected chosen?: KeyFinancialSeries;
  private notes: KeyFinancialNotes = {};
  private lacksNotes = false;
  private answeredAt?: number;

  constructor() {
    askAgain(
      () => this.isIncomplete,
      () => this.load(),
    );
    renewWhenOld(
      () => (this.isIncomplete ? undefined : this.answeredAt),
      () => this.load(),
    );
    askAgain(
      () => this.lacksNotes,
      () => this.loadNotes(),
    );
  }

  ngOnInit(): void {
    void this.load();
  }

  /** Opens the tab that was used last, which the user may have changed on the page of a figure */
  ionViewWillEnter(): void {
    if (!this.figures || this.globals.isTablet || this.tab.index !== undefined) return;
    this.showFirst(this.focusTab());
  }

  ionViewDidLeave(): void {
    this.helper.hideLoading(this);
  }

  protected latest = (figure: KeyFinancialSeries) => latestOf(this.globals, figure);

  protected get arrow(): string {
    return this.globals.isArabic ? veltBack : veltForward;
  }

  /** The company's note on all figures of the tab */
  protected get note(): string {
    const notes = this.notes[currentLanguage(this.globals)];
    return (this.tab.isAnnual ? notes?.Annual : notes?.Quarterly) ?? '';
  }

  protected open(figure: KeyFinancialSeries, index: number): void {
    this.chosen = figure;
    if (this.globals.isTablet) return;
    const { annual: AnnualData, quarterly: QuarterData } = this.figures!;
    void this.pages.push(detailPage, { index, AnnualData, QuarterData, currentTabId: this.tab.id });
  }

  protected get missing(): Missing {
    return whyMissing(this.figures?.[this.tab.isAnnual ? 'annual' : 'quarterly'], this.globals.isOnline);
  }

  /**
   * Whether a request failed or there are no figures at all. One empty list is fine: some companies report
   * years only.
   */
  private get isIncomplete(): boolean {
    const lists = this.figures ? [this.figures.annual, this.figures.quarterly] : [];
    return lists.includes(NO_ANSWER) || (lists.length > 0 && lists.every(({ length }) => length === 0));
  }

  private focusTab(): KeyFinancialTab {
    const { firstfocustab: focus } =
      section<{ firstfocustab?: string | null }>(this.globals, 'keyfinancials') ?? {};
    const [first] = this.tabs;
    const isDefault = first!.index === undefined;
    const wanted = isDefault && this.globals.isAnnual ? 'annual' : focus;
    return this.tabs.find(({ name }) => name === wanted) ?? first!;
  }

  protected show(tab: KeyFinancialTab): void {
    this.tab = tab;
    this.globals.isAnnual = tab.isAnnual;
    this.shown = this.figures ? figuresOf(tab, this.figures) : [];
    this.chosen = this.shown[0];
  }

  private async load(): Promise<void> {
    if (this.globals.isOnline) {
      this.helper.showLoading(this);
      void this.loadNotes();
      this.showAnswers(await Promise.all([this.fetch(false), this.fetch(true)]));
      this.helper.hideLoading(this);
    } else {
      this.lacksNotes = !!this.globals.keyfinancials.showNotes;
      this.showAnswers(await Promise.all([this.service.stored(false), this.service.stored(true)]));
    }
  }

  /** Shows the answers, and keeps the chosen figure if it is still in the list */
  private showAnswers([quarterly, annual]: [KeyFinancialSeries[], KeyFinancialSeries[]]): void {
    const { figures, chosen } = this;
    const place = this.shown.indexOf(chosen!);
    if (quarterly !== NO_ANSWER && annual !== NO_ANSWER) this.answeredAt = answerTime(this.globals);
    this.figures = {
      quarterly: newerOf(figures?.quarterly, quarterly),
      annual: newerOf(figures?.annual, annual),
    };
    this.showFirst(this.tab);
    const isChosen = ({ SerieName, WorkSheetName }: KeyFinancialSeries) =>
      SerieName === chosen?.SerieName && WorkSheetName === chosen.WorkSheetName;
    // Several figures may have the same name, such as "Total"
    const [first, ...others] = this.shown.filter(isChosen);
    this.chosen = others.find((figure) => figure === this.shown[place]) ?? first ?? this.shown[0];
  }

  /** Shows the wanted tab, or the first that has figures if the wanted one is empty */
  private showFirst(wanted: KeyFinancialTab): void {
    const hasFigures = (tab: KeyFinancialTab) => figuresOf(tab, this.figures!).length > 0;
    this.show([wanted, ...this.tabs].find(hasFigures) ?? wanted);
  }

  private async fetch(isAnnual: boolean): Promise<KeyFinancialSeries[]> {
    const { companyCode, generalSettings } = this.globals;
    const answer = await this.service.load(companyCode, generalSettings.language.value, isAnnual);
    if (isServiceMessage(answer)) {
      this.helper.announceMessage(answer);
      return NO_ANSWER;
    }
    this.service.keep(answer, isAnnual);
    return answer;
  }

  private async loadNotes(): Promise<void> {
    if (!this.globals.keyfinancials.showNotes) return;
    const { companyCode, generalSettings } = this.globals;
    const notes = await this.service.loadNote(companyCode, generalSettings.language.value, false);
    this.lacksNotes = Array.isArray(notes);
    if (!Array.isArray(notes)) this.notes = notes;
  }
}

/** Keeps the former list if the answer is empty or equal, so that the page isn't drawn anew */
const newerOf = (former: KeyFinancialSeries[] = [], answer: KeyFinancialSeries[]): KeyFinancialSeries[] =>
  former.length > 0 && (answer.length === 0 || JSON.stringify(answer) === JSON.stringify(former))
    ? former
    : answer;

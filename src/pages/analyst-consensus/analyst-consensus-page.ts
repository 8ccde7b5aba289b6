import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { MISSING } from '../../common/helper/changes';
import type { LoadingPage } from '../../common/helper/dialogs';
import { byLanguage } from '../../common/helper/phrases';
import type { ByLanguage } from '../../common/records';
import { section } from '../../common/section';
import { LatestLoad } from '../../data/latest-load';
import { NO_ANSWER, whyMissing, type Missing } from '../../data/list-of';
import { Helper } from '../../helper/helper';
import { PageStack } from '../../providers/page-stack';
import { answerTime, askAgain, renewWhenOld } from '../../providers/recovery';
import {
  AnalystConsensusService,
  type AnalystCompanyReply,
  type AnalystOverviewReply,
} from '../../services/analyst-consensus-service';
import { NoData } from '../../widgets/no-data/no-data';
import { PageHeader } from '../../widgets/page-header/page-header';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { AnalystList, type ListedFirm } from './analyst-list';
import { ConsensusOverview } from './consensus-overview';

interface Period {
  /** Caption of the button. The English one is also the parameter of the request. */
  displayname?: ByLanguage;
  /** Name of the period in the note below */
  translation?: ByLanguage;
}

interface Settings {
  supportperiods?: Period[];
  /** First period. Its note shows the date from which ratings count. */
  specialperiod?: Period;
  showPeriodDefault?: boolean;
  supportdatacolumn?: { tabletColumn?: string[]; phoneColumn?: string[] };
  supporttabsdata?: string[];
}

interface Tab {
  tabname: string;
  tabDisplay: string;
}

const COLUMNS = ['Company', 'Analyst', 'Rating'];

const codeOf = (period?: Period): string => period?.displayname?.['en-gb']?.toLowerCase().trim() ?? '';

/** Analysts' ratings of the company's share: a summary, and a list of the firms */
@Component({
  selector: 'page-analystconsensus',
  imports: [AnalystList, ConsensusOverview, IonContent, NoData, PageHeader, ScrollTabComponent],
  providers: [AnalystConsensusService],
  templateUrl: './analyst-consensus-page.html',
  styleUrl: './analyst-consensus-page.scss',
})
export class AnalystConsensus implements LoadingPage {
  private readonly globals = inject(GlobalVars);
  private readonly service = inject(AnalystConsensusService);
  private readonly pages = inject(PageStack);
  protected readonly helper = inject(Helper);
  private readonly latest = new LatestLoad();
  loading?: LoadingPage['loading'];

  private readonly settings = section<Settings>(this.globals, 'analystconsensus') ?? {};
  private readonly special = this.settings.showPeriodDefault ? this.settings.specialperiod : undefined;
  protected readonly periods = [this.special, ...(this.settings.supportperiods ?? [])].filter(codeOf);
  protected period = this.periods[0];
  protected readonly tabs = this.tabsOf(this.settings.supporttabsdata);
  protected activeTab = this.tabs[0]!.tabname;
  protected readonly columns = this.columnsOf(this.settings.supportdatacolumn);

  protected notePeriod = MISSING;
  /** Undefined while loading and after a failed request */
  protected overview?: AnalystOverviewReply;
  /** Reason why the overview is missing */
  protected overviewMissing?: Missing;
  /** True while the overview still shows the former period */
  protected isOutdated = false;
  /** Undefined until the first answer */
  protected firms?: ListedFirm[];
  /** Reason for an empty list */
  protected firmsMissing: Missing = 'empty';
  /** Whether the firms of the chosen period have loaded. Their list may be empty. */
  private hasFirms = false;
  private answeredAt?: number;
  private lastInput: AnalystCompanyReply['LastDataInput'];
  private lastUpdate: AnalystCompanyReply['LastDataInput'];

  constructor() {
    if (!this.period) return;
    void this.load();
    this.loadLastUpdate();
    const isMissing = () => !this.overview || !this.hasFirms || this.lacksLastUpdate;
    askAgain(
      () => !this.loading && isMissing(),
      () => {
        this.loadLastUpdate();
        return this.load();
      },
    );
    renewWhenOld(
      () => (isMissing() ? undefined : this.answeredAt),
      () => {
        this.loadLastUpdate(true);
        return this.load();
      },
    );
  }

  protected changeTab({ tabname }: Tab): void {
    this.activeTab = tabname;
    if (this.hasPlaceholders) this.helper.hideLoading(this);
    this.loadLastUpdate();
  }

  protected changePeriod(period: Period): void {
    if (period === this.period) return;
    this.period = period;
    this.isOutdated = true;
    this.overviewMissing = undefined;
    this.hasFirms = false;
    if (!this.isFirst) this.setNote();
    void this.load();
  }

  protected showDisclaimer(): void {
    const disclaimer = this.globals.root?.findPage('DisclaimerPage');
    if (disclaimer) void this.pages.push(disclaimer);
  }

  protected textOf(texts: ByLanguage | undefined): string {
    return byLanguage(this.globals, texts) ?? '';
  }

  protected get hasLastUpdate(): boolean {
    return this.activeTab !== 'overview' || !!this.overview?.overview.AvgRating;
  }

  protected get lastUpdateDate(): string {
    return this.dateOf(this.activeTab === 'overview' ? this.lastUpdate : this.lastInput);
  }

  private get isFirst(): boolean {
    return this.period === this.periods[0];
  }

  /** The list of firms shows placeholders during its first load, so it needs no spinner */
  private get hasPlaceholders(): boolean {
    return this.activeTab === 'analyst' && !this.firms;
  }

  /** Hides the spinner after the first answer, or when both requests have failed */
  private async load(): Promise<void> {
    const isCurrent = this.latest.start();
    const { companyCode } = this.globals;
    const code = codeOf(this.period);
    if (!this.hasPlaceholders) this.helper.showLoading(this);
    const arrived = <T>(reply: T | null, show: (reply: T | null) => void) => {
      if (!isCurrent()) return;
      if (reply) this.answeredAt = answerTime(this.globals);
      show(reply);
      this.setNote();
      if (reply) this.helper.hideLoading(this);
    };
    await Promise.all([
      this.service
        .getAnalystConsensusOverview(companyCode, code)
        .then((reply) => arrived(reply, (overview) => this.showOverview(overview))),
      this.service
        .getAnalystConsensusAnalystCompany(companyCode, code)
        .then((reply) => arrived(reply, (firms) => this.showFirms(firms))),
    ]);
    if (isCurrent()) this.helper.hideLoading(this);
  }

  private showOverview(reply: AnalystOverviewReply | null): void {
    if (reply || this.isOutdated) this.overview = reply ?? undefined;
    this.isOutdated = false;
    this.overviewMissing = this.overview ? undefined : this.missing(reply);
  }

  /** Keeps the former list if the request failed, and keeps firms expanded that the user has expanded */
  private showFirms(reply: AnalystCompanyReply | null): void {
    if (this.hasFirms && !reply) return;
    const open = this.hasFirms ? this.firms?.filter(({ isExpand }) => isExpand) : [];
    this.hasFirms = !!reply;
    this.firmsMissing = this.missing(reply);
    this.firms = (reply?.Company ?? []).filter(Boolean).map((firm) => ({
      ...firm,
      Participants: Array.isArray(firm.Participants) ? firm.Participants.filter(Boolean) : [],
      isExpand: !!open?.some(({ Company }) => Company === firm.Company),
    }));
    this.lastInput = reply?.LastDataInput;
  }

  private missing(reply: unknown): Missing {
    return whyMissing(reply ?? NO_ANSWER, this.globals.isOnline);
  }

  private setNote(): void {
    const isSpecial = !!this.special && this.period === this.special;
    const { translation, displayname } = this.period ?? {};
    if (!isSpecial) this.notePeriod = this.textOf(translation) || this.textOf(displayname);
    else if (!this.isOutdated) this.notePeriod = this.dateOf(this.overview?.defaultdatafrom);
  }

  /** Only the overview shows the date of the last update */
  private get lacksLastUpdate(): boolean {
    return this.activeTab === 'overview' && !this.lastUpdate;
  }

  private loadLastUpdate(isRenewal = false): void {
    if (!isRenewal && !this.lacksLastUpdate) return;
    void this.service
      .getAnalystConsensusLastUpdate(this.globals.companyCode)
      .then((date) => (this.lastUpdate = date ?? this.lastUpdate));
  }

  private dateOf(date: AnalystCompanyReply['LastDataInput']): string {
    return this.helper.dateText(date, this.globals.generalSettings.shortDateFormat) || MISSING;
  }

  private tabsOf(names: string[] = []): Tab[] {
    const phrase = (key: string) => this.helper.getPhrase(key, 'AnalystConsensus');
    if (names.length > 0) return names.map((tabname) => ({ tabname, tabDisplay: phrase(tabname) }));
    return [
      { tabname: 'overview', tabDisplay: phrase('overview') },
      { tabname: 'analyst', tabDisplay: phrase('analystheader') },
    ];
  }

  private columnsOf(columns: Settings['supportdatacolumn']): string[] {
    return (this.globals.isTablet ? columns?.tabletColumn : columns?.phoneColumn) ?? COLUMNS;
  }
}

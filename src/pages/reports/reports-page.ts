import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ANDROID_WITH_PRIVATE_FILES } from '../../common/helper/documents';
import { currentLanguage, textLanguage } from '../../common/helper/phrases';
import type { PushPayload } from '../../common/live-references';
import { whyMissing } from '../../data/list-of';
import { Device } from '../../device/device';
import { answerTime } from '../../providers/recovery';
import { isDynamic, type ReportTabConfig } from '../../services/reports-service';
import { StaticContentService } from '../../services/static-content-service';
import { Icon } from '../../widgets/icons/icon';
import { Markup } from '../../widgets/markup/markup';
import { NoData } from '../../widgets/no-data/no-data';
import { PageHeader } from '../../widgets/page-header/page-header';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { ReportCard } from './report-card';
import { ReportLibrary } from './report-library';

/** Imports and providers for the template that both report pages use */
export const REPORT_PAGE = {
  imports: [Icon, IonContent, IonFooter, Markup, NoData, PageHeader, ReportCard, ScrollTabComponent],
  providers: [StaticContentService],
};

const isPresentation = ({ phraseid = '' }: ReportTabConfig): boolean =>
  phraseid.slice(phraseid.indexOf('/') + 1) === 'Presentations';

/** The report library: a tab for each kind of report. Some tabs show a text of the data service instead. */
@Component({
  selector: 'page-reports',
  imports: REPORT_PAGE.imports,
  providers: REPORT_PAGE.providers,
  templateUrl: './reports-page.html',
  styleUrl: './reports-page.scss',
  host: { '[class.tablet]': 'globals.isTablet' },
})
export class ReportsPage extends ReportLibrary {
  private readonly device = inject(Device);
  private readonly content = inject(StaticContentService);
  /** Whether reports open from the device. Newer Androids and desktop browsers open them from the service. */
  private readonly keepsReports =
    this.device.info.native && (this.device.info.androidLevel ?? 0) < ANDROID_WITH_PRIVATE_FILES;

  protected override readonly tabs = (this.settings?.tabs ?? []).filter((tab) => !isPresentation(tab));
  /** Presentations have no tab on this page, but count here: a single tab beside them is still shown */
  protected override readonly hideTab = (this.settings?.tabs ?? []).length <= 1;

  protected override firstTab(): ReportTabConfig | undefined {
    return this.tabs.find(({ tabid }) => tabid === this.tabId()) ?? this.tabs[0];
  }

  /** A tab with a text loads it again at every tap, also in delete mode, which ends then */
  protected override selectTab(tab: ReportTabConfig): void {
    if (isDynamic(tab)) void this.show(tab);
    else super.selectTab(tab);
  }

  protected override async show(tab: ReportTabConfig, push?: Partial<PushPayload>): Promise<void> {
    if (!isDynamic(tab)) return super.show(tab, push);
    const isCurrent = this.open(tab);
    const { page, language } = await this.pageOf(tab);
    if (!isCurrent()) return;
    this.helper.hideLoading(this);
    this.page = typeof page === 'string' ? page : '';
    this.pageLanguage = language;
    this.missing = this.page ? undefined : whyMissing(page, this.globals.isOnline);
    this.answeredAt = this.page ? answerTime(this.globals) : undefined;
  }

  protected override async renew(tab: ReportTabConfig): Promise<void> {
    if (!isDynamic(tab)) return super.renew(tab);
    const isCurrent = this.latest.start();
    const { page, language } = await this.pageOf(tab);
    if (!isCurrent() || typeof page !== 'string' || !page) return;
    this.page = page;
    this.pageLanguage = language;
    this.answeredAt = answerTime(this.globals);
  }

  /** The settings name the languages of reports. The text may exist in the user's language all the same. */
  private pageOf({ sourcename = '', languages }: ReportTabConfig) {
    const otherwise = textLanguage(languages || this.settings?.languages, 'en-gb');
    return this.content.getTranslatedData(sourcename, 'Reports', currentLanguage(this.globals), otherwise);
  }

  private get showsText(): boolean {
    return this.tab !== undefined && isDynamic(this.tab);
  }

  /** The hint says that opened reports are available offline, which is only true if they are stored */
  protected override get showMessageBox(): boolean {
    return this.keepsReports && !this.showsText && super.showMessageBox;
  }

  protected override get description(): string {
    return this.showsText ? '' : super.description;
  }

  override checkReportStatus(): void {
    if (!this.currentReport) return;
    if (this.keepsReports || !this.globals.isOnline) return this.openDocument(this.currentReport);
    const title = this.currentReport.DisplayName;
    void this.helper.openDocument(this, this.addressOf(this.currentReport), { title });
  }

  override onShareAndroid(): void {
    this.share(this.helper.getDocumentShareButtons());
  }
}

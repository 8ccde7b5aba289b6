import { DestroyRef, Directive, ElementRef, Injector, inject, input, type OnInit } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import type { OperationOf } from '../../common/helper/call-page';
import type { LoadingPage } from '../../common/helper/dialogs';
import type { ShareButton } from '../../common/helper/sharing';
import { currentLanguage, getTextLanguage } from '../../common/helper/phrases';
import type { PushPayload } from '../../common/live-references';
import { painted } from '../../common/painted';
import { isServiceMessage } from '../../common/records';
import { section } from '../../common/section';
import { Documents, fileNameOf, type DeviceDocument, type Download } from '../../data/documents';
import { LatestLoad } from '../../data/latest-load';
import { whyMissing, type Missing } from '../../data/list-of';
import { DocumentHost, type SharedDocument } from '../../panels/document-host';
import { AppConfigService } from '../../providers/app-config-service';
import { answerTime, askAgain, renewWhenOld } from '../../providers/recovery';
import { reportPlaces, reportsAddress, type ReportName } from '../../services/report-files';
import {
  ReportsService,
  type ReportModuleConfig,
  type ReportTabConfig,
} from '../../services/reports-service';
import { veltCheck, veltClose } from '../../widgets/icons/icons';
import { keepInPlace } from '../../widgets/paged-list/keep-in-place';
import { coverOf, type ShownReport } from './report-card';
import { baseName, getDisplayName, getThreeLetterLanguage, getYearInFileName } from './report-names';

export interface ReportGroup {
  /** Caption of the group; "" for none */
  divider: string;
  data: ShownReport[];
}

/** Number of cards that fill the largest screen */
const IN_SIGHT = 36;

/** The first screen of cards. The rest of a long list is rendered later, since it would delay them. */
function beginningOf(groups: ReportGroup[]): ReportGroup[] {
  let room = IN_SIGHT;
  return groups.map(({ divider, data }) => {
    const first = data.slice(0, room);
    room -= first.length;
    return { divider, data: first };
  });
}

/**
 * Base of the report pages: loads the reports of a tab and follows which are stored or being downloaded.
 * Subclasses say which tabs there are, and how a report is opened and shared.
 */
@Directive()
export abstract class ReportLibrary extends DocumentHost implements OnInit, LoadingPage {
  readonly tabId = input<string>();
  /** A push message, whose report opens at once in its tab */
  readonly pushData = input<Partial<PushPayload>>();

  protected readonly globals = inject(GlobalVars);
  private readonly documents = inject(Documents);
  private readonly config = inject(AppConfigService);
  private readonly service = inject(ReportsService);
  protected readonly latest = new LatestLoad();
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  loading?: LoadingPage['loading'];

  protected readonly icons = { veltCheck, veltClose };
  protected readonly module = this.globals.currentModule;
  protected readonly settings = section<ReportModuleConfig[]>(this.globals, 'report')?.find(
    ({ module }) => module === this.module,
  );
  protected readonly title = this.titleOf(this.settings);

  protected abstract readonly tabs: ReportTabConfig[];
  protected abstract readonly hideTab: boolean;
  protected tab?: ReportTabConfig;
  protected groups: ReportGroup[] = [];
  /** All reports of the tab, also those that belong to no group */
  private reports: ShownReport[] = [];
  protected missing?: Missing;
  /** When the content on screen was loaded, in milliseconds since the epoch */
  protected answeredAt?: number;
  /** HTML of a tab that shows a text of the data service instead of reports */
  protected page = '';
  protected pageLanguage = '';
  protected currentReport?: ShownReport;
  /** Reports selected for deletion. Delete mode is on while there is one. */
  protected readonly chosen = new Set<ShownReport>();

  constructor() {
    super();
    askAgain(
      () => this.missing !== undefined,
      () => this.tab && this.show(this.tab),
    );
    renewWhenOld(
      () => this.answeredAt,
      () => this.tab && this.renew(this.tab),
    );
    const leave = this.documents.follow((download) => this.follow(download));
    inject(DestroyRef).onDestroy(() => {
      leave();
      this.latest.start();
    });
  }

  /** The tab that the page opens with */
  protected abstract firstTab(): ReportTabConfig | undefined;
  abstract checkReportStatus(): void;
  abstract onShareAndroid(): void;

  ngOnInit(): void {
    this.helper.offerPushMessages(this.module);
    const push = this.pushData();
    const pushed = push && this.tabs.find(({ tabid }) => tabid === push.TabId);
    const tab = pushed ?? this.firstTab();
    if (tab) void this.show(tab, pushed && push);
  }

  protected selectTab(tab: ReportTabConfig): void {
    const isShown = tab === this.tab && !this.missing;
    if (this.chosen.size === 0 && !isShown) void this.show(tab);
  }

  protected async show(tab: ReportTabConfig, push?: Partial<PushPayload>): Promise<void> {
    const isCurrent = this.open(tab);
    if (push) await this.service.clearReportsStorage(this.module);
    const answer = await this.service.getReportData(tab.tabid, this.module);
    if (!isCurrent()) return;
    this.helper.hideLoading(this);
    if (isServiceMessage(answer)) this.refused();
    if (isServiceMessage(answer) || answer.length === 0) {
      this.missing = whyMissing(answer, this.globals.isOnline);
      return;
    }
    this.missing = undefined;
    this.answeredAt = answerTime(this.globals);
    this.reports = answer.map((report) => this.shown(report, tab));
    const groups = this.grouped(tab);
    this.groups = beginningOf(groups);
    if (push?.FileName && push.ETag) {
      const { FileName, ETag } = push;
      this.currentReport =
        this.reports.find((report) => report.FileName === FileName && report.ETag === ETag) ??
        this.shown({ FileName, ETag }, tab);
      this.checkReportStatus();
    }
    await painted();
    if (!isCurrent()) return;
    this.groups = groups;
    await this.findStored(this.reports);
  }

  /**
   * Replaces the list only once the new one has loaded. Reports in both lists keep their elements on screen.
   */
  protected async renew(tab: ReportTabConfig): Promise<void> {
    const isCurrent = this.latest.start();
    const answer = await this.service.getReportData(tab.tabid, this.module);
    if (!isCurrent() || isServiceMessage(answer) || answer.length === 0) return;
    const keyOf = ({ FileName, ETag }: ReportName) => `${ETag} ${FileName}`;
    const former = new Map(this.reports.map((report) => [keyOf(report), report]));
    this.answeredAt = answerTime(this.globals);
    this.reports = answer.map((report) => former.get(keyOf(report)) ?? this.shown(report, tab));
    keepInPlace(this.host, this.injector);
    this.groups = this.grouped(tab);
    await this.findStored(this.reports);
  }

  /** For a page that shows a message when the certificate was refused */
  protected refused(): void {}

  /** Clears the page for a tab's content. Returns whether its answer is still wanted. */
  protected open(tab: ReportTabConfig): () => boolean {
    // During a retry the reason for the missing content stays on screen
    if (tab !== this.tab) this.missing = undefined;
    this.tab = tab;
    this.answeredAt = undefined;
    this.groups = [];
    this.reports = [];
    this.page = '';
    this.hideFooter();
    this.helper.showLoading(this);
    return this.latest.start();
  }

  protected captionOf({ phraseid = '' }: Pick<ReportTabConfig, 'phraseid'>): string {
    return phraseid.indexOf('/') > 0 ? this.helper.getNamedPhrase(phraseid) : phraseid;
  }

  protected get description(): string {
    return this.helper.getNamedPhrase(this.tab?.tabdesc);
  }

  /** Phrase of the title when the settings name none */
  protected defaultTitle(): string {
    return 'Report';
  }

  private titleOf(settings?: ReportModuleConfig): string {
    const { tabs = [], phraseid } = settings ?? {};
    const name = (tabs.length === 1 && tabs[0]?.phraseid) || phraseid;
    return (name && this.captionOf({ phraseid: name })) || this.helper.getPhrase(this.defaultTitle());
  }

  private shown({ FileName, ETag }: ReportName, tab: ReportTabConfig): ShownReport {
    const places = reportPlaces(this.globals, { FileName, ETag }, tab.companycode);
    const offered = tab.languages || this.settings?.languages;
    const code = getThreeLetterLanguage(currentLanguage(this.globals), offered);
    return {
      FileName,
      ETag,
      // Captions are years only if the tab has no groups; otherwise names keep their year
      DisplayName: getDisplayName(
        baseName(FileName),
        { ...tab, groupbyyear: tab.groupbyyear && !tab.groups },
        code,
      ),
      language: offered ? getTextLanguage(this.globals, offered) : undefined,
      places,
      cover: places[0] && coverOf(this.globals, { FileName, ETag }, tab, places[0].folder),
      download: places.map((place) => this.documents.runningDownload(place)).find(Boolean),
    };
  }

  private grouped({ groups, groupbyyear }: ReportTabConfig): ReportGroup[] {
    if (groups)
      return groups.map(({ phraseid, nameprefix }) => ({
        divider: this.captionOf({ phraseid }),
        data: this.reports.filter(({ FileName }) => FileName.includes(nameprefix)),
      }));
    if (!groupbyyear) return [{ divider: '', data: this.reports }];
    const years: ReportGroup[] = [];
    for (const report of this.reports) {
      const year = this.helper.convertToArabic(getYearInFileName(baseName(report.FileName)));
      if (years.at(-1)?.divider !== year) years.push({ divider: year, data: [] });
      years.at(-1)!.data.push(report);
    }
    return years;
  }

  /** Finds the stored reports with one directory listing for each folder */
  private async findStored(reports: ShownReport[]): Promise<void> {
    const folders = [...new Set(reports.flatMap(({ places }) => places.map(({ folder }) => folder)))];
    for (const folder of folders) {
      const names = new Set(await this.documents.namesIn(folder));
      for (const report of reports)
        report.stored ??= report.places.find((place) => place.folder === folder && names.has(place.name));
    }
  }

  /** Shows the progress of any report's download, also one that another page or a push message has started */
  private follow(download: Download): void {
    const { document, loaded, state } = download;
    if (!document.address.startsWith(reportsAddress(this.globals))) return;
    for (const report of this.reports) {
      if (!report.places.some((place) => download.isOf(place))) continue;
      report.download = state === 'running' ? download : undefined;
      if (state === 'here') report.stored = document;
    }
    if (state !== 'running' || loaded === 0) this.saveListDownloading();
  }

  private saveListDownloading(): void {
    const downloads = this.documents.downloads.map(({ document }) => document.address);
    const reports = downloads.filter((address) => address.startsWith(reportsAddress(this.globals)));
    void this.service.saveListDownloadingData(reports.map(fileNameOf));
  }

  // The hint that explains how to open reports
  protected get showMessageBox(): boolean {
    const { configData, generalSettings } = this.globals;
    return !!configData?.common?.showReportMessage && generalSettings.showReportMessageBox;
  }

  protected closeMessageBox(): void {
    this.globals.generalSettings.showReportMessageBox = false;
    this.config.setGeneralSettingsData();
  }

  // Opening and sharing
  protected openReport(tap: Event, report: ShownReport): void {
    if (this.chosen.size > 0 || report.places.length === 0) return;
    this.currentReport = report;
    if (this.globals.isIOS) return this.checkReportStatus();
    this.helper.openOptionsMenu<ReportLibrary>(this, tap, [
      { label: this.helper.getPhrase('Open', 'Report'), event: 'checkReportStatus' },
      { label: this.helper.getPhrase('Share', 'Report'), event: 'onShareAndroid' },
    ]);
  }

  /** Opens the stored report, after a download if necessary */
  protected openDocument({ DisplayName, places, stored, download }: ShownReport): void {
    const document: DeviceDocument | undefined = stored ?? download?.document ?? places[0];
    if (document) void this.helper.openDocument(this, document, { title: DisplayName, showFooter: true });
  }

  /** The viewer deletes a stored report that it couldn't show: the check mark goes too */
  async onBackFromDocView(): Promise<void> {
    const report = this.currentReport;
    if (report?.stored && !(await this.documents.isHere(report.stored))) report.stored = undefined;
  }

  protected share(buttons: ShareButton<OperationOf<ReportLibrary>>[]): void {
    const title = this.helper.getShareTitle(this.currentReport?.DisplayName);
    this.helper.showDynamicSharePopup<ReportLibrary>(this, undefined, title, buttons);
  }

  protected addressOf = ({ places }: ShownReport): string =>
    places[0] ? new URL(places[0].address, document.baseURI).href : '';

  protected override get sharedDocument(): SharedDocument | undefined {
    if (!this.currentReport) return undefined;
    const text = `${this.tab ? this.captionOf(this.tab) : ''} ${this.currentReport.DisplayName}`.trim();
    const address = this.addressOf(this.currentReport);
    const line = this.globals.isIOS
      ? { link: address, text }
      : { before: this.helper.labelBefore(text), link: address };
    return { text, textFor: { email: '' }, address, mail: { lines: ['', line, ''], hasIcon: true } };
  }

  // Delete mode
  protected openPopupRemoveFile(report: ShownReport): void {
    if (!this.chosen.delete(report)) this.chosen.add(report);
  }

  protected hideFooter(): void {
    this.chosen.clear();
  }

  protected async deleteFiles(): Promise<void> {
    this.helper.showLoading(this);
    for (const report of [...this.chosen]) await this.removeFileFromDevice(report);
    this.hideFooter();
    this.helper.hideLoading(this);
  }

  /** If the deletion fails, the report stays marked as stored */
  private async removeFileFromDevice(report: ShownReport): Promise<void> {
    try {
      for (const place of report.places)
        if (await this.documents.isHere(place)) await this.documents.remove(place);
      report.stored = undefined;
    } catch (error) {
      console.error('Report:', error);
    }
  }
}

import { Component, inject, input, signal } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import type { PushPayload } from '../../common/live-references';
import { section } from '../../common/section';
import { Documents, type DeviceDocument, type Download } from '../../data/documents';
import { Device } from '../../device/device';
import { DocumentHost, type SharedDocument } from '../../panels/document-host';
import { modalCloser } from '../../providers/modal-closer';
import { reportPlaces } from '../../services/report-files';
import type { ReportModuleConfig, ReportTabConfig } from '../../services/reports-service';
import { DownloadBar } from '../../widgets/progress-bar/download-bar';
import { watchForFailure } from '../../widgets/progress-bar/failed-download';

/** The popup that opens the document when its download ends: the latest one */
const openers = new WeakMap<Download, PushMessageComponent>();

/** Addresses of open reports, so that two messages about one report don't open it twice */
const opened = new Set<string>();

/**
 * Popup for a report that a push message announces: downloads it with a progress bar, then opens it. Only the
 * close button cancels the download. If the popup closes otherwise, the document still opens.
 */
@Component({
  selector: 'app-push-message-popup',
  imports: [DownloadBar],
  template: `
    <h2 dir="auto">{{ displayName }}</h2>
    @if (download(); as running) {
      <app-download-bar [download]="running" [label]="displayName" />
    }
    <footer>
      <button type="button" class="button soft" (click)="closeModal()">{{ closeText }}</button>
    </footer>
  `,
  host: { class: 'download-sheet' },
})
export class PushMessageComponent extends DocumentHost {
  static readonly modalLook = (globals: GlobalVars) => ({
    cssClass: 'sheet',
    label: getPhrase(globals, 'Loading', 'Report'),
  });

  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly documents = inject(Documents);
  private readonly close = modalCloser();

  readonly pushData = input.required<PushPayload>();
  protected readonly download = signal<Download | undefined>(undefined);
  protected readonly closeText = this.helper.getPhrase('Cancel');

  /** Starts when the popup shows, since it can't be closed earlier */
  ionViewWillEnter(): void {
    void this.check();
  }

  private async check(): Promise<void> {
    const [report] = this.places;
    if (!report) return void this.close();
    // In a desktop browser, documents aren't stored
    if (!this.device.info.native) return this.open(report);
    for (const place of this.places) if (await this.documents.isHere(place)) return this.open(place);
    if (!this.globals.isOnline && !this.documents.runningDownload(report)) return;

    const download = this.documents.download(report);
    openers.set(download, this);
    watchForFailure(this.globals, download);
    this.download.set(download);
    const isHere = await download.done;
    if (isHere && openers.get(download) === this) await this.open(report);
    else await this.close();
  }

  private async open(report: DeviceDocument): Promise<void> {
    await this.close();
    if (opened.has(report.address)) return;
    opened.add(report.address);
    await this.helper
      .openDocument(this, report, { title: this.displayName })
      .finally(() => opened.delete(report.address));
  }

  protected closeModal(): void {
    this.download()?.stop();
    void this.close();
  }

  /**
   * Possible places of the report, as its tab has them. Empty when the message names no file, or one outside
   * the folder of reports.
   */
  private get places(): DeviceDocument[] {
    const { FileName, ETag } = this.pushData();
    if (typeof FileName !== 'string' || typeof ETag !== 'string') return [];
    return reportPlaces(this.globals, { FileName, ETag }, this.tab?.companycode);
  }

  /** File name as a title: "AR_2025.pdf" becomes "AR 2025" */
  protected get displayName(): string {
    return (this.pushData().FileName ?? '').replace(/\.[^.]*$/, '').replaceAll('_', ' ');
  }

  /**
   * The report's tab in the document library. It may show another company's reports. The module's key may follow
   * a company's code: "ae-kvt_report".
   */
  private get tab(): ReportTabConfig | undefined {
    const { module, TabId } = this.pushData();
    const key = module.slice(module.indexOf('report'));
    const reports = section<ReportModuleConfig[]>(this.globals, 'report');
    const tabs = reports?.find((entry) => entry.module === key)?.tabs;
    return tabs?.find(({ tabid }) => tabid === TabId);
  }

  protected override get sharedDocument(): SharedDocument {
    const { displayName } = this;
    const reportTypeName = this.helper.getNamedPhrase(this.tab?.phraseid);
    const { FileName = '' } = this.pushData();
    const address = new URL(this.places[0]?.address ?? '', document.baseURI).href;
    return {
      text: `${reportTypeName} ${displayName}`,
      textFor: { email: '' },
      address,
      mail: { lines: ['', { link: address, text: `${reportTypeName} ${FileName}` }, ''] },
    };
  }
}

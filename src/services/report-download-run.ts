import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { toNumber } from '../common/helper/numbers';
import { Documents, type DeviceDocument, type Download } from '../data/documents';
import { Connection } from '../providers/connection';
import { DownloadService, type DownloadQueueItem } from './download-service';
import { queuedReportPlaces, reportFile } from './report-files';
import { ReportsService } from './reports-service';

/** Milliseconds between two files, so that the user's own requests get the bandwidth */
const PAUSE = 1000;
const MEGABYTE = 1_000_000;

/**
 * "given up": the remaining files keep failing, or the storage is full. "cut off": the line carries nothing. What is
 * missing stays in the queue for another run.
 */
export type RunOutcome = 'all here' | 'given up' | 'cut off' | 'stopped';

/** Progress of the whole run, in megabytes and milliseconds */
export interface RunProgress {
  total: number;
  loaded: number;
  /** Estimated time left; undefined until the first data have arrived */
  remaining?: number;
}

/**
 * Downloads the queued reports one by one. Only one run is active at a time. The queue is stored after each
 * file, so that an interrupted run continues later. The library's lists come too, to open the reports offline.
 */
@Injectable({ providedIn: 'root' })
export class ReportDownloadRun {
  private readonly globals = inject(GlobalVars);
  private readonly connection = inject(Connection);
  private readonly documents = inject(Documents);
  private readonly service = inject(DownloadService);
  private readonly library = inject(ReportsService);

  /** Set during a run */
  progress?: RunProgress;
  private last: Promise<RunOutcome> = Promise.resolve('all here');
  private isStopped = false;
  /** Failed files since the last success. A run that was cut off leaves them to the next one. */
  private failures = 0;

  /** The active run */
  get current(): Promise<RunOutcome> | undefined {
    return this.progress && this.last;
  }

  /**
   * Starts after the previous run, which first finishes its current file. `isWanted` is called before each
   * file. `isNew`: the queue has just come from the service.
   */
  start(queueName: string, isNew: boolean, isWanted = () => true): Promise<RunOutcome> {
    this.last = this.last
      .then((before) => {
        if (before !== 'cut off') this.failures = 0;
        return this.run(queueName, isNew, isWanted);
      })
      .catch((error: unknown) => {
        console.error('First download:', error);
        return 'given up' as const;
      })
      .finally(() => (this.progress = undefined));
    return this.last;
  }

  /** The current file stays in the queue, so the next run downloads it again */
  stop(): void {
    this.isStopped = true;
    this.fetching?.stop();
  }
  private fetching?: { stop(): void };

  /** A failed file goes to the end of the queue. The run gives up after two rounds without a success. */
  private async run(queueName: string, isNew: boolean, isWanted: () => boolean): Promise<RunOutcome> {
    let queue = (await this.service.getDownloadQueue(queueName)) ?? [];
    /** Reports that a page is downloading. That may fail, so they stay stored, and the next run looks for them. */
    const elsewhere: DownloadQueueItem[] = [];
    // Offline a report opens only if its list names the version on the device. Stored lists may be older than a
    // new queue, and the service's lists newer than an interrupted one.
    if (queue.length > 0) void this.library.storeLists(isNew ? undefined : Infinity);
    this.isStopped = false;
    this.progress = { total: queue.reduce((sum, { FileSize }) => sum + toNumber(FileSize), 0), loaded: 0 };
    const started = Date.now();
    while (queue.length > 0) {
      await this.connection.ready();
      if (this.isStopped || !isWanted()) return 'stopped';

      const [item, ...rest] = queue as [DownloadQueueItem, ...DownloadQueueItem[]];
      if (this.isOnItsWay(item)) {
        elsewhere.push(item);
        queue = rest;
        continue;
      }
      const file = await this.missingFile(item);
      const download = file && (await this.fetch(file, started));
      if (this.isStopped) return 'stopped';
      const hasFailed = !!download && download.state !== 'here';
      queue = hasFailed && !rest.some(isSameAs(item)) ? [...rest, item] : rest;
      await this.service.setDownloadQueue([...queue, ...elsewhere], queueName);
      // Each further file would be transferred for nothing. The next run begins with another one, which may fit.
      if (download?.isStorageFull) return 'given up';
      if (download && !hasFailed) this.failures = 0;
      if (hasFailed && this.connection.isThere) {
        const works = await this.connection.works();
        // A line that breaks in each file would otherwise transfer data for ever
        if ((works || download.loaded > 0) && ++this.failures >= 2 * queue.length) return 'given up';
        if (!works) return 'cut off';
      }
      if (file) await new Promise((resolve) => setTimeout(resolve, PAUSE));
    }
    void this.completeLists();
    return 'all here';
  }

  /**
   * Loads the lists that the library lacks: a request has failed, the language is new, or an earlier version
   * has deleted them. They are needed only where a report was downloaded; covers come without one.
   */
  async completeLists(): Promise<void> {
    const names = await this.documents.namesIn('Reports');
    if (names.some((name) => !name.endsWith('.jpg'))) await this.library.storeLists(Infinity);
  }

  /** Returns the download when it has ended */
  private async fetch(file: DeviceDocument, started: number): Promise<Download> {
    const progress = this.progress!;
    const before = progress.loaded;
    const download = this.documents.download(file);
    this.fetching = download;
    const leave = download.follow(({ loaded }) => {
      progress.loaded = before + Math.round((loaded / MEGABYTE) * 100) / 100;
      if (progress.loaded > 0)
        progress.remaining = Math.round(
          (Math.max(0, progress.total - progress.loaded) * (Date.now() - started)) / progress.loaded,
        );
    });
    const isFetched = await download.done;
    leave();
    this.fetching = undefined;
    if (!isFetched) progress.loaded = before;
    return download;
  }

  /** Whether a page is downloading the report */
  private isOnItsWay = (item: DownloadQueueItem): boolean =>
    queuedReportPlaces(this.globals, item).some((place) => this.documents.runningDownload(place));

  /** The file to download; null when it is on the device, or has an unsafe name */
  private async missingFile(item: DownloadQueueItem): Promise<DeviceDocument | null> {
    for (const place of queuedReportPlaces(this.globals, item))
      if (await this.documents.isHere(place)) return null;
    return reportFile(this.globals, item);
  }
}

const isSameAs = (item: DownloadQueueItem) => (other: DownloadQueueItem) =>
  other.FileName === item.FileName && other.ETag === item.ETag;

import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Documents, type DeviceDocument } from '../../../data/documents';
import { Device } from '../../../device/device';
import { PageStack } from '../../../providers/page-stack';
import { DownloadService, type DownloadQueueItem } from '../../../services/download-service';
import { reportFile } from '../../../services/report-files';

/** Milliseconds between two files, which leave the line to whatever the user is waiting for */
const PAUSE = 1000;

/**
 * Brings the company's reports to the device after the installation, if the user wants them: one by one, while the
 * application is used. What is left is stored at every step, and the next start goes on with it without asking.
 */
@Injectable({ providedIn: 'root' })
export class FirstDownload {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly documents = inject(Documents);
  private readonly pages = inject(PageStack);
  private readonly service = inject(DownloadService);
  private lastRun = Promise.resolve();
  private connected?: () => void;

  constructor() {
    this.device.network.onChange((online) => online && this.connected?.());
  }

  /** For every start, and for the first look at the home after a change of language */
  async offer(): Promise<void> {
    // A company that wrote null wants it, one that wrote nothing doesn't
    const { showconfirmdownload: isOffered = false } = this.globals.configData?.common ?? {};
    if (isOffered === false || !this.globals.isOnline || !this.device.files.dataFolder) return;

    const [language, queueName] = [this.language, this.service.getLangDownload()];
    if (!(await this.service.getDownloadQueue(queueName)) && !(await this.ask(queueName))) return;
    // One run at a time: the one before still brings its current file
    this.lastRun = this.lastRun
      .then(() => this.run(language, queueName))
      .catch((error: unknown) => console.error('First download:', error));
  }

  private get language(): string {
    return this.globals.generalSettings.language.value;
  }

  /** Whether there is something to fetch now */
  private async ask(queueName: string): Promise<boolean> {
    const dialog = this.globals.root?.findPage('ConfirmDownloadPage');
    if (!dialog) return false;
    const answer = await this.pages.openModal<{ download?: boolean }>(dialog);
    if (!answer?.data?.download) return false;
    const queue = await this.service.getDownloadData();
    if (queue.length > 0) await this.service.setDownloadQueue(queue, queueName);
    return queue.length > 0;
  }

  /**
   * Until the queue is empty or the user changes the language. A file that fails is tried again after the others;
   * when two rounds have brought nothing, the next start tries again.
   */
  private async run(language: string, queueName: string): Promise<void> {
    let queue = (await this.service.getDownloadQueue(queueName)) ?? [];
    let failures = 0;
    while (queue.length > 0 && failures < 2 * queue.length) {
      await this.connection();
      if (this.language !== language) return;

      const [item, ...rest] = queue as [DownloadQueueItem, ...DownloadQueueItem[]];
      const file = reportFile(this.globals, item);
      const isMissing = await this.isMissing(file);
      const isFetched = isMissing && (await this.documents.download(file!).done);
      if (isFetched) failures = 0;
      else if (isMissing && this.device.network.isOnline()) failures++;
      queue = isMissing && !isFetched && !rest.some(isSameAs(item)) ? [...rest, item] : rest;
      await this.service.setDownloadQueue(queue, queueName);
      if (isMissing) await new Promise((resolve) => setTimeout(resolve, PAUSE));
    }
  }

  private async connection(): Promise<void> {
    if (this.device.network.isOnline()) return;
    await new Promise<void>((resolve) => (this.connected = resolve));
  }

  /** Not a report that a page is fetching for itself, nor one whose name would lead out of its folder */
  private async isMissing(file: DeviceDocument | null): Promise<boolean> {
    return !!file && !this.documents.runningDownload(file) && !(await this.documents.isHere(file));
  }
}

const isSameAs = (item: DownloadQueueItem) => (other: DownloadQueueItem) =>
  other.FileName === item.FileName && other.ETag === item.ETag;

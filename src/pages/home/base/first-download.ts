import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Device } from '../../../device/device';
import { PageStack } from '../../../providers/page-stack';
import { askAgain } from '../../../providers/recovery';
import { DownloadService } from '../../../services/download-service';
import { ReportDownloadRun } from '../../../services/report-download-run';

/**
 * After the installation, offers to download the company's reports in the background. An interrupted download
 * continues without asking: at the next start, or when a line that carried nothing works again.
 */
@Injectable({ providedIn: 'root' })
export class FirstDownload {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly pages = inject(PageStack);
  private readonly service = inject(DownloadService);
  private readonly run = inject(ReportDownloadRun);

  /** Queues whose download the user has accepted. They are stored as soon as the list of their reports comes. */
  private readonly accepted = new Set<string>();
  /** The line carried nothing, so that the list or some reports are missing */
  private isCutOff = false;

  constructor() {
    askAgain(
      () => this.isCutOff,
      () => this.offer(false),
    );
  }

  /**
   * Called at each start and after a change of language. `mayAsk` is for the dialog only: an accepted
   * download always continues.
   */
  async offer(mayAsk = true): Promise<void> {
    if (!this.globals.isOnline || !this.device.files.dataFolder) return;
    // The setting `null` switches the download on; a missing setting switches it off
    const { showconfirmdownload = false } = this.globals.configData?.common ?? {};
    const isOffered = showconfirmdownload !== false;

    this.isCutOff = false;
    const [language, queueName] = [this.language, this.service.getLangDownload()];
    const isAnswered = isOffered && (await this.service.getDownloadQueue(queueName)) !== null;
    const isWanted = () => this.language === language;
    if (
      isAnswered ||
      (isOffered && (await this.isAccepted(queueName, mayAsk)) && (await this.fill(queueName)))
    )
      void this.run.start(queueName, !isAnswered, isWanted).then((outcome) => {
        // After a change of language another run has begun
        if (isWanted()) this.isCutOff = outcome === 'cut off';
      });
    // Users also download single reports in the library
    else void this.run.completeLists();
  }

  private get language(): string {
    return this.globals.generalSettings.language.value;
  }

  /** Asks the user, once for each queue */
  private async isAccepted(queueName: string, mayAsk: boolean): Promise<boolean> {
    if (!this.accepted.has(queueName) && mayAsk && (await this.ask())) this.accepted.add(queueName);
    return this.accepted.has(queueName);
  }

  /** Whether the user wants the reports to come in the background */
  private async ask(): Promise<boolean> {
    const dialog = this.globals.root?.findPage('ConfirmDownloadPage');
    if (!dialog) return false;
    const answer = await this.pages.openModal<object, { download?: boolean; isStarting?: boolean }>(dialog);
    const { download, isStarting } = answer?.data ?? {};
    const screen = !download && isStarting && this.globals.root?.findPage('StartDownloadPage');
    if (screen) await this.pages.openModal(screen);
    return !!download;
  }

  /** Stores the list of reports as the queue. False when it didn't come: it is asked for again. */
  private async fill(queueName: string): Promise<boolean> {
    const queue = await this.service.getDownloadData();
    this.isCutOff = queue.length === 0;
    if (!this.isCutOff) await this.service.setDownloadQueue(queue, queueName);
    return !this.isCutOff;
  }
}

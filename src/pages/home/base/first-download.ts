import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Device } from '../../../device/device';
import { PageStack } from '../../../providers/page-stack';
import { DownloadService } from '../../../services/download-service';
import { ReportDownloadRun } from '../../../services/report-download-run';

/**
 * After the installation, offers to download the company's reports in the background. An interrupted download
 * continues at the next start without asking.
 */
@Injectable({ providedIn: 'root' })
export class FirstDownload {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly pages = inject(PageStack);
  private readonly service = inject(DownloadService);
  private readonly run = inject(ReportDownloadRun);

  /**
   * Called at each start and after a change of language. `mayAsk` is for the dialog only: an accepted
   * download always continues.
   */
  async offer(mayAsk = true): Promise<void> {
    if (!this.globals.isOnline || !this.device.files.dataFolder) return;
    // The setting `null` switches the download on; a missing setting switches it off
    const { showconfirmdownload = false } = this.globals.configData?.common ?? {};
    const isOffered = showconfirmdownload !== false;

    const [language, queueName] = [this.language, this.service.getLangDownload()];
    const isAnswered = isOffered && (await this.service.getDownloadQueue(queueName)) !== null;
    if (isAnswered || (isOffered && mayAsk && (await this.ask(queueName))))
      void this.run.start(queueName, !isAnswered, () => this.language === language);
    // Users also download single reports in the library
    else void this.run.completeLists();
  }

  private get language(): string {
    return this.globals.generalSettings.language.value;
  }

  /** Asks the user. True when there are reports to download in the background. */
  private async ask(queueName: string): Promise<boolean> {
    const dialog = this.globals.root?.findPage('ConfirmDownloadPage');
    if (!dialog) return false;
    const answer = await this.pages.openModal<object, { download?: boolean; isStarting?: boolean }>(dialog);
    const { download, isStarting } = answer?.data ?? {};
    if (!download) {
      const screen = isStarting && this.globals.root?.findPage('StartDownloadPage');
      if (screen) await this.pages.openModal(screen);
      return false;
    }
    const queue = await this.service.getDownloadData();
    if (queue.length > 0) await this.service.setDownloadQueue(queue, queueName);
    return queue.length > 0;
  }
}

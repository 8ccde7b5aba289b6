import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Device } from '../../../device/device';
import { PageStack } from '../../../providers/page-stack';
import { DownloadService } from '../../../services/download-service';
import { ReportDownloadRun } from '../../../services/report-download-run';

/**
 * Brings the company's reports to the device after the installation, if the user wants them: one by one, while the
 * application is used. The next start goes on with what is left without asking.
 */
@Injectable({ providedIn: 'root' })
export class FirstDownload {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly pages = inject(PageStack);
  private readonly service = inject(DownloadService);
  private readonly run = inject(ReportDownloadRun);

  /** For every start, and for the first look at the home after a change of language. What is left goes on in any case. */
  async offer(mayAsk = true): Promise<void> {
    // A company that wrote null wants it, one that wrote nothing doesn't
    const { showconfirmdownload: isOffered = false } = this.globals.configData?.common ?? {};
    if (isOffered === false || !this.globals.isOnline || !this.device.files.dataFolder) return;

    const [language, queueName] = [this.language, this.service.getLangDownload()];
    const isAnswered = (await this.service.getDownloadQueue(queueName)) !== null;
    if (!isAnswered && !(mayAsk && (await this.ask(queueName)))) return;
    void this.run.start(queueName, () => this.language === language);
  }

  private get language(): string {
    return this.globals.generalSettings.language.value;
  }

  /** Whether there is something to fetch now, out of sight */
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

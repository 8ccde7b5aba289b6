import { Component, inject, type OnInit } from '@angular/core';
import { MINUTE } from '../../common/durations';
import { GlobalVars } from '../../common/global-vars';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';
import { DownloadService } from '../../services/download-service';
import { ReportDownloadRun } from '../../services/report-download-run';

/** "About 3 minutes remaining", "About 29 seconds remaining" */
function remainingText(remaining = 0): string {
  const minutes = Math.round(remaining / MINUTE);
  const seconds = Math.round(remaining / 1000);
  return minutes > 0 || seconds === 0
    ? `About ${minutes} minutes remaining`
    : `About ${seconds} seconds remaining`;
}

/** Progress of the first download. Its texts are English in every language. */
@Component({
  selector: 'app-start-download-page',
  templateUrl: './start-download-page.html',
  styleUrl: './start-download-page.scss',
  host: { lang: 'en', dir: 'ltr' },
})
export class StartDownloadPage implements OnInit {
  static readonly modalLook = () => ({ cssClass: 'full-screen', label: 'Download' });

  protected readonly globals = inject(GlobalVars);
  private readonly run = inject(ReportDownloadRun);
  private readonly service = inject(DownloadService);
  private readonly close: CloseModal = modalCloser();

  protected hasFailed = false;
  private isCancelled = false;

  ngOnInit(): void {
    void this.getDownloadFiles();
  }

  /** Joins the running download, or starts one with the remaining reports, or with all of them */
  private async getDownloadFiles(): Promise<void> {
    const outcome = await (this.run.current ?? this.start());
    if (outcome === 'given up' || outcome === 'cut off') this.hasFailed = true;
    else void this.close();
  }

  private async start() {
    const queueName = this.service.getLangDownload();
    const stored = await this.service.getDownloadQueue(queueName);
    const isNew = !stored?.length;
    if (isNew) {
      const queue = await this.service.getDownloadData();
      if (queue.length === 0) return 'given up';
      await this.service.setDownloadQueue(queue, queueName);
    }
    return this.isCancelled ? 'stopped' : this.run.start(queueName, isNew);
  }

  /** The download continues in the background */
  protected onDismiss(): void {
    void this.close();
  }

  protected cancelDownload(): void {
    this.isCancelled = true;
    this.run.stop();
    void this.close();
  }

  protected get percent(): number {
    const { loaded = 0, total = 0 } = this.run.progress ?? {};
    return total > 0 ? Math.min(100, Math.round((loaded / total) * 10_000) / 100) : 0;
  }

  /** "0 %" until the first data has arrived; "" if the total size is unknown */
  protected get percentText(): string {
    const { loaded = 0, total = 0 } = this.run.progress ?? {};
    if (loaded === 0) return '0 %';
    return total > 0 ? `${this.percent.toFixed(2)}%` : '';
  }

  protected get amount(): string {
    const { loaded = 0, total = 0 } = this.run.progress ?? {};
    return `${loaded > 0 ? loaded.toFixed(2) : '0'}MB/${total.toFixed(2)}MB`;
  }

  protected get estimate(): string {
    return remainingText(this.run.progress?.remaining);
  }

  protected readonly round = Math.round;
}

import { Component, ElementRef, inject, type OnInit } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import type { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { toNumber } from '../../common/helper/numbers';
import { getPhrase } from '../../common/helper/phrases';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';
import { DownloadService } from '../../services/download-service';
import { FormatNumberPipe } from '../../widgets/format-number-pipe';
import { Icon } from '../../widgets/icons/icon';
import { veltClose, veltDownload } from '../../widgets/icons/icons';

/** Asks whether to download the reports at the first start, with their size. The home starts the download. */
@Component({
  selector: 'app-start-download-confirm',
  imports: [FormatNumberPipe, Icon, IonSpinner],
  templateUrl: './confirm-download-page.html',
  styleUrl: './confirm-download-page.scss',
})
export class ConfirmDownloadPage implements OnInit {
  static readonly modalLook = (globals: GlobalVars) => ({
    cssClass: 'dialog',
    label: getPhrase(globals, 'Download'),
  });

  protected readonly helper = inject(Helper);
  protected readonly icons = { veltClose, veltDownload };
  private readonly service = inject(DownloadService);
  private readonly close: CloseModal<{ download: boolean }> = modalCloser();
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** Megabytes; undefined while the size is loading */
  protected size?: number;

  ngOnInit(): void {
    void this.showSize();
  }

  private async showSize(): Promise<void> {
    const queue = await this.service.getDownloadQueue();
    if (!queue) await this.askSize();
    else if (queue.length === 0) void this.close();
    else this.size = queue.reduce((sum, { FileSize }) => sum + toNumber(FileSize), 0);
  }

  /** Without any report the dialog closes for good. After a failed request the next start asks again. */
  private async askSize(): Promise<void> {
    const size = await this.service.getStartDownloadLength();
    if (!this.host.isConnected) return;
    if (size === 0) this.decline();
    else if (size === null) void this.close();
    else this.size = size;
  }

  protected decline(): void {
    void this.service.setDownloadQueue([]);
    void this.close();
  }

  protected accept(): void {
    void this.close({ download: true });
  }
}

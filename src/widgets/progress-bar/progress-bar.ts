import { Component, inject, input, type OnInit } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import type { Download } from '../../data/documents';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';
import { veltClose } from '../icons/icons';
import { DownloadBar } from './download-bar';

addIcons({ veltClose });

/** How the modal ended. Unless it is `complete`, the user no longer waits for the document. */
export interface ProgressOutcome {
  complete?: boolean;
  status?: 'moveToBG' | 'abort';
}

/** The progress of a running download above the page; closes when the download ends */
@Component({
  selector: 'app-progress-tab',
  imports: [DownloadBar, IonIcon],
  templateUrl: './progress-bar.html',
  styleUrl: './progress-bar.scss',
})
export class ProgressBar implements OnInit {
  private readonly globals = inject(GlobalVars);
  protected readonly close: CloseModal<ProgressOutcome> = modalCloser();

  readonly download = input.required<Download>();
  readonly filename = input('');
  /** Offers "Move to background" and "Cancel" in place of the close button */
  readonly showFooter = input(false);

  protected readonly settings = this.globals.configData?.common ?? {};
  protected readonly text = (key: string) => getPhrase(this.globals, key, 'Report');

  ngOnInit(): void {
    void this.download().done.then((complete) => this.close({ complete }));
  }

  protected cancel(): void {
    void this.close({ status: 'abort' });
    this.download().stop();
  }
}

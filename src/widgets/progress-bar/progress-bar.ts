import { Component, inject, input, type OnInit } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import type { Download } from '../../data/documents';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';
import { DownloadBar } from './download-bar';

/** How the modal ended. Unless it is `complete`, the user no longer waits for the document. */
export interface ProgressOutcome {
  complete?: boolean;
  status?: 'moveToBG' | 'abort';
}

/** The progress of a running download in a sheet; closes when the download ends */
@Component({
  selector: 'app-progress-tab',
  imports: [DownloadBar],
  templateUrl: './progress-bar.html',
  host: { class: 'download-sheet' },
})
export class ProgressBar implements OnInit {
  private readonly globals = inject(GlobalVars);
  protected readonly close: CloseModal<ProgressOutcome> = modalCloser();

  readonly download = input.required<Download>();
  /** What the document is called */
  readonly title = input('');
  /** Offers "Move to background" beside "Cancel" */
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

import { Component, inject, input, type OnInit } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import type { Download } from '../../data/documents';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';
import { DownloadBar } from './download-bar';

/** Dismiss data of the modal. `status` is set if the user has stopped waiting for the document. */
export interface ProgressOutcome {
  complete?: boolean;
  status?: 'moveToBG' | 'abort';
}

/** Modal with the progress of a download; closes when it ends */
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
  /** Display name of the document */
  readonly title = input('');
  /** Shows "Move to background" beside "Cancel" */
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

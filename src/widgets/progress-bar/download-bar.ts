import { Component, DestroyRef, inject, input, signal, type OnInit } from '@angular/core';
import type { Download } from '../../data/documents';

/** Progress bar of a download: `<app-download-bar [download]="download" [label]="filename" />` */
@Component({
  selector: 'app-download-bar',
  template: `
    <div
      class="bar"
      role="progressbar"
      aria-valuemin="0"
      aria-valuemax="100"
      [attr.aria-valuenow]="percent()"
      [attr.aria-label]="label()"
    >
      <div class="fill" [class.unknown]="percent() === null" [style.width.%]="percent()"></div>
    </div>
  `,
  styleUrl: './download-bar.scss',
})
export class DownloadBar implements OnInit {
  private readonly destroyed = inject(DestroyRef);

  readonly download = input.required<Download>();
  readonly label = input('');
  /** Null while the total size is unknown */
  readonly percent = signal<number | null>(null);

  ngOnInit(): void {
    const leave = this.download().follow(({ loaded, total }) =>
      this.percent.set(total > 0 ? Math.floor((loaded / total) * 100) : null),
    );
    this.destroyed.onDestroy(leave);
  }
}

import { Component, inject, input } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import type { Missing } from '../../data/list-of';
import { Icon } from '../icons/icon';
import { veltDocument, veltOffline } from '../icons/icons';

/**
 * The one line for a place without content: `<app-no-data />`, with the page's own phrase `[text]="phrase"`. Where a
 * page has none, `[reason]` tells a failure from a place that is empty.
 */
@Component({
  selector: 'app-no-data',
  imports: [Icon],
  template: `
    <app-icon [svg]="reason() === 'empty' ? (icon() ?? icons.veltDocument) : icons.veltOffline" />
    <p>{{ text() || sentence }}</p>
  `,
  styleUrl: './no-data.scss',
})
export class NoData {
  private readonly globals = inject(GlobalVars);
  readonly text = input('');
  readonly reason = input<Missing>('empty');
  /** In place of a document, where nothing is there */
  readonly icon = input<string>();
  protected readonly icons = { veltDocument, veltOffline };

  protected get sentence(): string {
    const hasFailed = this.reason() === 'failed' || this.reason() === 'refused';
    if (hasFailed) return getPhrase(this.globals, 'sslCertificateNotSecure', 'Settings');
    // The first screen may need it before its texts are there
    return getPhrase(this.globals, 'MsgNoData') || 'No data available.';
  }
}

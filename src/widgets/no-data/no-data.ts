import { Component, inject, input } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import type { Missing } from '../../data/list-of';
import { Icon } from '../icons/icon';
import { veltDocument, veltOffline } from '../icons/icons';

/**
 * The message for missing content: `<app-no-data />`. `[text]` is the page's own phrase. Without it, the
 * message depends on `[reason]`: a failed request differs from an empty list.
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
  /** Replaces the default icon, a document */
  readonly icon = input<string>();
  protected readonly icons = { veltDocument, veltOffline };

  protected get sentence(): string {
    const hasFailed = this.reason() === 'failed' || this.reason() === 'refused';
    if (hasFailed) return getPhrase(this.globals, 'sslCertificateNotSecure', 'Settings');
    // The first screen may need the message before the phrases have loaded
    return getPhrase(this.globals, 'MsgNoData') || 'No data available.';
  }
}

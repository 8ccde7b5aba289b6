import { Component, ViewEncapsulation, booleanAttribute, input } from '@angular/core';
import type { Missing } from '../../data/list-of';
import { Markup } from '../markup/markup';
import { NoData } from '../no-data/no-data';

/**
 * A company's text as a page: `<app-company-text packaged [html]="text" />`. It is undefined while it is on its way,
 * and "" when there is none; `[reason]` tells why.
 */
@Component({
  selector: 'app-company-text',
  imports: [Markup, NoData],
  template: `
    @if (html(); as text) {
      <app-markup class="static-page" [packaged]="packaged()" [html]="text" />
    } @else if (html() === '') {
      <div class="column">
        <div class="card"><app-no-data [reason]="reason()" /></div>
      </div>
    }
  `,
  styleUrl: './company-text.scss',
  // The elements of a text are in no template
  encapsulation: ViewEncapsulation.None,
})
export class CompanyText {
  readonly html = input.required<string | undefined>();
  readonly reason = input<Missing>('empty');
  readonly packaged = input(false, { transform: booleanAttribute });
}

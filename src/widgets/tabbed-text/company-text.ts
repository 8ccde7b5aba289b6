import { Component, ViewEncapsulation, booleanAttribute, input } from '@angular/core';
import { Markup } from '../markup/markup';
import { NoData } from '../no-data/no-data';

/**
 * A company's text as a page: `<app-company-text packaged [html]="text" />`. It is undefined while it is on its way,
 * and "" when there is none.
 */
@Component({
  selector: 'app-company-text',
  imports: [Markup, NoData],
  template: `
    @if (html(); as text) {
      <app-markup class="static-page" [packaged]="packaged()" [html]="text" />
    } @else if (html() === '') {
      <app-no-data />
    }
  `,
  styleUrl: './company-text.scss',
  // The elements of a text are in no template
  encapsulation: ViewEncapsulation.None,
})
export class CompanyText {
  readonly html = input.required<string | undefined>();
  readonly packaged = input(false, { transform: booleanAttribute });
}

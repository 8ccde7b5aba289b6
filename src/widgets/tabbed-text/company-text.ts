import { Component, ViewEncapsulation, booleanAttribute, input } from '@angular/core';
import type { Missing } from '../../data/list-of';
import { Markup } from '../markup/markup';
import { NoData } from '../no-data/no-data';

/**
 * Shows a company's text as a page: `<app-company-text packaged [html]="text" [language]="language" />`. The
 * text is undefined while it is loading, and "" if there is none; `[reason]` says why.
 */
@Component({
  selector: 'app-company-text',
  imports: [Markup, NoData],
  template: `
    @if (html(); as text) {
      <app-markup
        class="static-page"
        [attr.lang]="language()"
        [attr.tabindex]="hasLinks(text) ? null : 0"
        [packaged]="packaged()"
        [html]="text"
      />
    } @else if (html() === '') {
      <div class="column">
        <div class="card"><app-no-data [reason]="reason()" /></div>
      </div>
    }
  `,
  styleUrl: './company-text.scss',
  // No encapsulation, since the text's elements aren't part of a template
  encapsulation: ViewEncapsulation.None,
})
export class CompanyText {
  readonly html = input.required<string | undefined>();
  /** The text's language, which may differ from the app's. Screen readers choose their voice by it. */
  readonly language = input.required<string | undefined>();
  readonly reason = input<Missing>('empty');
  readonly packaged = input(false, { transform: booleanAttribute });
  /** Keyboards scroll from one link to the next. A text without any takes the focus itself. */
  protected readonly hasLinks = (text: string): boolean => /<a\b/i.test(text);
}

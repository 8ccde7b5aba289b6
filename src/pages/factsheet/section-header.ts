import { Component, input } from '@angular/core';

/** The band above a section. Company style sheets colour it by its class. */
@Component({
  selector: 'app-section-header',
  template: `
    <div class="title-band factsheet-header-wrap">
      <h2 class="factsheet-header-default-title" dir="auto">{{ caption() }}</h2>
      @if (date()) {
        <bdi class="date">{{ date() }}</bdi>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      margin: calc(-1 * var(--space-4)) calc(-1 * var(--space-4)) var(--space-3);
    }

    /* Without room beside the title, the date stands below it */
    .title-band {
      flex-wrap: wrap;
      row-gap: 0;
    }

    h2 {
      margin: 0;
      font: inherit;
    }

    .date {
      font-size: var(--text-sm);
      font-weight: 400;
    }
  `,
})
export class SectionHeader {
  readonly caption = input.required<string>();
  readonly date = input('');
}

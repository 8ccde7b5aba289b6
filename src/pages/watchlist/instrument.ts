import { Component, input } from '@angular/core';
import type { ListType, ProfileInstrument } from '../../common/records';

/** A share with its market and company, or an index with its name and market */
@Component({
  selector: 'app-instrument',
  template: `
    <span class="name">
      <b>{{ item().Ticker }}</b>
      @if (type() === 'watchlist' && item().Market) {
        &ngsp;<bdi>({{ item().Market }})</bdi>
      } @else if (type() === 'indices' && item().Name) {
        &ngsp;- <bdi>{{ item().Name }}</bdi>
      }
    </span>
    <bdi class="more">{{ type() === 'watchlist' ? item().Company : item().Market }}</bdi>
  `,
  styles: `
    :host {
      display: block;
      flex: 1;
      min-width: 0;
      overflow-wrap: anywhere;
      line-height: 1.4;
    }

    .name,
    .more {
      display: block;
    }

    .name {
      color: var(--color-muted);
    }

    b {
      color: var(--color-text);
      font-weight: 500;
    }

    .more {
      color: var(--color-muted);
      font-size: var(--text-sm);

      /* Keeps its own text direction, but is aligned with the page */
      text-align: -webkit-match-parent;
      text-align: match-parent;
    }
  `,
})
export class Instrument {
  readonly item = input.required<ProfileInstrument>();
  readonly type = input.required<ListType>();
}

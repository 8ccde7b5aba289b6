import { Component, inject, input } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { getPhrase } from '../common/helper/phrases';

/** Shows whether a market is open, before the time of a price: a disc for open, a ring for closed */
@Component({
  selector: 'app-market-dot',
  template: '',
  host: {
    role: 'img',
    '[class.open]': 'isOpen()',
    '[attr.aria-label]': 'name',
  },
  styles: `
    :host {
      display: inline-block;
      box-sizing: border-box;
      flex: none;
      width: 0.6em;
      height: 0.6em;
      margin-inline-end: var(--space-2);
      border: 0.14em solid var(--color-loss);
      border-radius: 50%;
    }

    :host(.open) {
      border-color: var(--color-gain);
      background: var(--color-gain);
    }
  `,
})
export class MarketDot {
  readonly isOpen = input.required<boolean>();
  private readonly globals = inject(GlobalVars);

  protected get name(): string {
    return getPhrase(this.globals, this.isOpen() ? 'MarketOpen' : 'MarketClosed');
  }
}

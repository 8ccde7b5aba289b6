import { Component, inject, input } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import type { KeyFinancialSeries } from '../../services/key-financial-service';
import { getServiceLanguage } from '../../common/helper/phrases';
import { latestOf } from './key-figures';

/** Latest value of a key figure in large digits, with unit and period */
@Component({
  selector: 'app-latest-value',
  template: `
    <strong
      ><bdi dir="ltr">{{ latest?.value }}</bdi></strong
    >&ngsp;<span
      ><bdi [attr.lang]="language">{{ figure().Unit }}</bdi></span
    >
    <small>{{ latest?.period }}</small>
  `,
  styles: `
    :host {
      display: block;
      font-size: var(--text-sm);
    }

    strong {
      color: var(--value-color, inherit);
      font-weight: 650;
      font-size: var(--text-xl);
    }

    small {
      display: block;
      font-size: var(--text-sm);
    }
  `,
})
export class LatestValue {
  readonly figure = input.required<KeyFinancialSeries>();
  private readonly globals = inject(GlobalVars);
  protected readonly language = getServiceLanguage(this.globals, 'keyfinancials');

  protected get latest() {
    return latestOf(this.globals, this.figure());
  }
}

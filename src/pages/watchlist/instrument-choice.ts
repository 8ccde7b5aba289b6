import { Component, input, output } from '@angular/core';
import type { ListType, ProfileInstrument } from '../../common/records';
import { Instrument } from './instrument';

/** An instrument with a checkbox at its end, or at its start with the class `tick-first` */
@Component({
  selector: 'app-instrument-choice',
  imports: [Instrument],
  template: `
    <label>
      <app-instrument [item]="item()" [type]="type()" />
      <input
        type="checkbox"
        [class.checkbox-selected]="isTicked()"
        [checked]="isTicked()"
        (change)="tick.emit()"
      />
    </label>
  `,
  styles: `
    :host {
      display: block;
      flex: 1;
      min-width: 0;
    }

    label {
      display: flex;
      gap: var(--space-3);
      align-items: center;
      min-height: 64px;
      padding: var(--space-2) var(--space-4);
    }

    :host(.tick-first) input {
      order: -1;
    }

    /* The white tick is always drawn. Empty rings show it if the page gives them a colour. */
    input {
      flex: none;
      width: 24px;
      height: 24px;
      margin: 0;
      border: 2px solid var(--tick-off, var(--color-edge));
      border-radius: 50%;
      background: var(--tick-off, var(--color-surface))
        url("data:image/svg+xml;utf8,<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 20 20' fill='none' stroke='white' stroke-width='2' stroke-linecap='round' stroke-linejoin='round'><path d='m5 10.5 3.5 3.5L15 7'/></svg>")
        center / 20px;
      appearance: none;
    }

    .checkbox-selected {
      border-color: var(--tick-on, var(--color-accent));
      background-color: var(--tick-on, var(--color-accent));
    }

    input:focus-visible {
      outline: 2px solid var(--color-accent);
      outline-offset: 2px;
    }
  `,
})
export class InstrumentChoice {
  readonly item = input.required<ProfileInstrument>();
  readonly type = input.required<ListType>();
  readonly isTicked = input.required<boolean>();
  readonly tick = output();
}

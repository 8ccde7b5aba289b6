import { Component, Injector, afterNextRender, inject, input, output } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import { Icon } from '../icons/icon';
import { veltHandle } from '../icons/icons';

/** A row's old and new index. After a drag, `complete(false)` cancels the framework's own reordering. */
export interface Move {
  from: number;
  to: number;
  complete?(list: false): void;
}

/**
 * What a sortable row is held by, within its `ion-reorder`. Touches go through to that, which drags the row. An
 * invisible slider moves the row by arrow keys or screen reader. Its value rises towards the top, so that "up" moves
 * the row up. Without `step`, screen readers would move it by a part of the list's length. Without `tabindex`, iPads'
 * Tab key skips it.
 */
@Component({
  selector: 'app-row-handle',
  imports: [Icon],
  template: `
    <app-icon [svg]="veltHandle" />
    <input
      type="range"
      tabindex="0"
      min="1"
      step="1"
      [attr.aria-label]="label + ': ' + name()"
      [attr.aria-valuetext]="index() + 1"
      [max]="count()"
      [value]="count() - index()"
      (input)="move($any($event.target))"
    />
  `,
  styles: `
    :host {
      position: absolute;
      inset: 0;
      display: grid;
      place-items: center;
      pointer-events: none;
    }

    input {
      position: absolute;
      width: 100%;
      height: 100%;
      margin: 0;
      background: none;
      appearance: none;
    }

    input::-webkit-slider-thumb {
      appearance: none;
    }

    input:focus-visible {
      outline: 2px solid var(--color-accent);
      outline-offset: -2px;
    }
  `,
})
export class RowHandle {
  private readonly injector = inject(Injector);
  protected readonly label = getPhrase(inject(GlobalVars), 'SortOrder', 'Settings');
  protected readonly veltHandle = veltHandle;
  /** The row's, for screen readers */
  readonly name = input.required<string>();
  readonly index = input.required<number>();
  readonly count = input.required<number>();
  readonly moved = output<Move>();

  protected move(field: HTMLInputElement): void {
    this.moved.emit({ from: this.index(), to: this.count() - field.valueAsNumber });
    const follow = () => {
      // Some rows are taken out of the page for a moment, and lose the focus
      field.focus();
      field.scrollIntoView({ block: 'nearest' });
    };
    afterNextRender(follow, { injector: this.injector });
  }
}

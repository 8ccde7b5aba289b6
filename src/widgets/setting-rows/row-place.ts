import { Component, Injector, afterNextRender, inject, input, output } from '@angular/core';

/** A row's old and new index. After a drag, `complete(false)` cancels the framework's own reordering. */
export interface Move {
  from: number;
  to: number;
  complete?(list: false): void;
}

/**
 * Moves a sortable row by arrow keys or screen reader, for users who can't drag it. Lies invisibly on the row's
 * handle and lets all touches through to it. The value rises towards the top, so that "up" moves the row up. Without
 * `step`, screen readers would move it by a part of the list's length. Without `tabindex`, iPads' Tab key skips it.
 */
@Component({
  selector: 'app-row-place',
  template: `
    <input
      type="range"
      tabindex="0"
      min="1"
      step="1"
      [attr.aria-label]="label()"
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
      pointer-events: none;
    }

    input {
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
export class RowPlace {
  private readonly injector = inject(Injector);
  readonly label = input.required<string>();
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

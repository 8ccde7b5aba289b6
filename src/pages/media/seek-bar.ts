import { Component, computed, input, output } from '@angular/core';

/**
 * Where an item is: what was played and what is loaded are colours of its track. Speaks only when the user moves it.
 * Until the length is known it ends at the place: the browser would forget one that lies beyond the end.
 */
@Component({
  selector: 'app-seek-bar',
  template: `
    <input
      type="range"
      min="0"
      step="any"
      [attr.aria-label]="label()"
      [attr.aria-valuetext]="text()"
      [max]="max() || value() || 1"
      [value]="value()"
      [style.--played.%]="part(value())"
      [style.--loaded.%]="part(loaded())"
      (input)="moved.emit($any($event.target).valueAsNumber)"
    />
  `,
  styleUrl: './seek-bar.scss',
})
export class SeekBar {
  readonly value = input.required<number>();
  readonly max = input.required<number>();
  readonly loaded = input(0);
  readonly label = input('');
  /** The place as a reader is told of it */
  readonly text = input('');
  readonly moved = output<number>();

  protected readonly part = (seconds: number): number =>
    this.length() > 0 ? Math.min(100, (seconds / this.length()) * 100) : 0;
  private readonly length = computed(() => this.max());
}

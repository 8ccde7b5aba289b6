import { Component, computed, input, output } from '@angular/core';

/**
 * The seek bar of the player. Colours of its track show the played and the buffered part. `moved` fires only
 * when the user moves it. Until the length is known, the bar ends at the current position, since browsers cut
 * a value above the maximum.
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
  /** The position as screen readers announce it */
  readonly text = input('');
  readonly moved = output<number>();

  protected readonly part = (seconds: number): number =>
    this.length() > 0 ? Math.min(100, (seconds / this.length()) * 100) : 0;
  private readonly length = computed(() => this.max());
}

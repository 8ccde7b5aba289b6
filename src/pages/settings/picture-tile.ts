import { Component, input, output } from '@angular/core';

/** Thumbnail of a menu picture, with its title. Projected content lies above the picture. */
@Component({
  selector: 'app-picture-tile',
  template: `
    <span class="picture">
      @if (address()) {
        <img alt="" [src]="address()" (error)="failed.emit()" />
      }
      <ng-content />
    </span>
    @if (title()) {
      <span class="title" dir="auto">{{ title() }}</span>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
      justify-items: center;
      width: 140px;
    }

    .picture {
      position: relative;
      display: block;
      width: 140px;
      height: 187px;
      overflow: hidden;
      border-radius: var(--radius-sm);
      background: var(--color-chart);
    }

    img {
      display: block;
      width: 100%;
      height: 100%;
      object-fit: cover;
    }

    .title {
      max-width: 100%;
      font-size: var(--text-sm);
      line-height: 1.35;
      overflow-wrap: anywhere;
      text-align: center;
    }
  `,
})
export class PictureTile {
  readonly address = input<string>();
  readonly title = input<string>('');
  /** Emits when the file is broken */
  readonly failed = output();
}

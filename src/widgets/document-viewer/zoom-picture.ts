import { Component, ElementRef, inject, input, output, viewChild } from '@angular/core';

const LARGEST = 5;

/** A picture with pinch to zoom, since web views in applications have no zoom of their own */
@Component({
  selector: 'app-zoom-picture',
  template: '<img #picture [src]="address()" [alt]="name()" (error)="failed.emit()" />',
  styles: `
    :host {
      display: block;
      overflow: auto;

      /* Scroll positions below count from the left */
      direction: ltr;
      touch-action: pan-x pan-y;
    }

    img {
      display: block;
      width: 100%;
      max-width: none;
      height: 100%;
      object-fit: contain;
    }
  `,
  host: {
    '(touchstart)': 'begin($event)',
    '(touchmove)': 'pinch($event)',
  },
})
export class ZoomPicture {
  readonly address = input.required<string>();
  readonly name = input('');
  readonly failed = output();
  private readonly picture = viewChild.required<ElementRef<HTMLImageElement>>('picture');
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private scale = 1;
  /** State at the beginning of the pinch */
  private before = { distance: 1, scale: 1 };

  protected begin({ touches }: TouchEvent): void {
    if (touches.length === 2) this.before = { distance: distanceOf(touches), scale: this.scale };
  }

  /** Zooms, and scrolls so that the point between the fingers stays there */
  protected pinch(event: TouchEvent): void {
    const { touches } = event;
    if (touches.length !== 2) return;
    event.preventDefault();
    const { left, top } = this.host.getBoundingClientRect();
    const x = (touches[0]!.clientX + touches[1]!.clientX) / 2 - left;
    const y = (touches[0]!.clientY + touches[1]!.clientY) / 2 - top;
    const { scrollLeft, scrollTop } = this.host;

    const wanted = (this.before.scale * distanceOf(touches)) / this.before.distance;
    const scale = Math.min(LARGEST, Math.max(1, wanted));
    const growth = scale / this.scale;
    this.scale = scale;
    const { style } = this.picture().nativeElement;
    style.width = style.height = `${100 * scale}%`;
    this.host.scrollTo((scrollLeft + x) * growth - x, (scrollTop + y) * growth - y);
  }
}

const distanceOf = ([first, second]: TouchList): number =>
  Math.hypot(first!.clientX - second!.clientX, first!.clientY - second!.clientY);

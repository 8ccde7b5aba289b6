import { Component, ElementRef, inject, signal } from '@angular/core';
import { whenInSight } from '../in-sight';

/**
 * A grey placeholder (a picture with text below it) for content that is loading:
 * `@if (content) { … } @else { <app-loading-content-animation /> }`
 */
@Component({
  selector: 'app-loading-content-animation',
  template: `
    <div class="animationLoading" aria-hidden="true">
      @if (isInSight()) {
        <div class="image-loader animation-card"></div>
        @for (line of lines; track line) {
          <div class="text-loader animation-card"></div>
        }
      }
    </div>
  `,
  styleUrl: './loading-content-animation.scss',
})
export class LoadingContentAnimation {
  protected readonly lines = Array.from({ length: 22 }, (_, index) => index);
  protected readonly isInSight = signal(false);

  constructor() {
    whenInSight(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement, () => this.isInSight.set(true));
  }
}

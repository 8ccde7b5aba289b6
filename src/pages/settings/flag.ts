import { Component, DestroyRef, ElementRef, computed, inject, input, signal } from '@angular/core';

/**
 * Flag of a currency's country, loaded when it scrolls into view. Its space is reserved, also for currencies
 * without a flag.
 */
@Component({
  selector: 'app-flag',
  template: `
    @if (address()) {
      <img alt="" [src]="address()" (error)="hasFailed.set(true)" />
    }
  `,
  styles: `
    :host {
      flex: none;
      width: 28px;
      height: 21px;
      overflow: hidden;
      border-radius: 4px;
      background: var(--color-chart);
      box-shadow: 0 0 0 1px var(--color-line);
    }

    :host(.none) {
      visibility: hidden;
    }

    img {
      display: block;
      width: 100%;
      height: 100%;
      object-fit: cover;
    }
  `,
  host: { '[class.none]': 'hasFailed()' },
})
export class Flag {
  /** Currency code: "EUR". Its first two letters name the country. */
  readonly code = input.required<string>();
  private readonly isSeen = signal(false);
  protected readonly hasFailed = signal(false);
  protected readonly address = computed(() => {
    const country = encodeURIComponent(this.code().slice(0, 2).toLowerCase());
    return this.isSeen() && !this.hasFailed() && `assets/flags/${country}.svg`;
  });

  constructor() {
    const watch = new IntersectionObserver((changes) => {
      if (!changes.some(({ isIntersecting }) => isIntersecting)) return;
      this.isSeen.set(true);
      watch.disconnect();
    });
    watch.observe(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement);
    inject(DestroyRef).onDestroy(() => watch.disconnect());
  }
}

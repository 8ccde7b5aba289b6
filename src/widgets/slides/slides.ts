import {
  Component,
  DestroyRef,
  ElementRef,
  NgZone,
  afterNextRender,
  computed,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';

/**
 * A carousel: one visible slide, moved by swiping, with dots below if there are several. It uses the
 * browser's scroll snapping, which supports momentum and right-to-left text.
 */
@Component({
  selector: 'app-slides',
  template: `
    <div #track class="track" tabindex="0" [attr.role]="name() && 'region'" [attr.aria-label]="name()">
      <ng-content />
    </div>
    @if (hasPager() && count() > 1) {
      <div class="dots" aria-hidden="true">
        @for (dot of dots(); track dot) {
          <i [class.active]="dot === active()"></i>
        }
      </div>
    }
  `,
  styleUrl: './slides.scss',
})
export class Slides {
  readonly count = input.required<number>();
  /** Label for screen readers; not needed inside a dialog with a label */
  readonly name = input<string>();
  /** Off if the page shows its own dots */
  readonly hasPager = input(true);
  readonly slideChange = output<number>();
  protected readonly dots = computed(() => Array.from({ length: this.count() }, (_, index) => index));
  protected readonly active = signal(0);
  private readonly track = viewChild.required<ElementRef<HTMLElement>>('track');
  private readonly host: HTMLElement = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  private readonly zone = inject(NgZone);
  /** Target of a scroll started by the page. Slides on the way aren't reported. A swipe clears it. */
  private goal?: number;
  private width = 0;

  constructor() {
    const destroyed = inject(DestroyRef);
    // Outside the zone: change detection runs when the slide changes, not at every scroll event
    afterNextRender(() =>
      this.zone.runOutsideAngular(() => {
        const track = this.track().nativeElement;
        track.addEventListener('scroll', () => this.scrolled(), { passive: true });
        track.addEventListener('scrollend', () => this.stopped());
        track.addEventListener('touchstart', () => (this.goal = undefined), { passive: true });
        const resizing = new ResizeObserver(() => this.resized());
        resizing.observe(this.host);
        destroyed.onDestroy(() => resizing.disconnect());
      }),
    );
  }

  /** Counts from the target of a running scroll, so that two quick taps move two slides */
  next(): void {
    this.slideTo(Math.min((this.goal ?? this.active()) + 1, this.count() - 1));
  }

  slideTo(index: number, isAtOnce = false): void {
    this.goal = index === this.active() ? undefined : index;
    const track = this.track().nativeElement;
    const offset = index * this.host.clientWidth;
    const isRtl = getComputedStyle(track).direction === 'rtl';
    track.scrollTo({ left: isRtl ? -offset : offset, behavior: isAtOnce ? 'instant' : 'smooth' });
  }

  /**
   * Shows a slide after others were added or removed: iPhones lose the place in right-to-left pages. Doesn't
   * stop a finger that has just begun to swipe.
   */
  stayAt(index: number): void {
    if (index !== this.active() || index !== this.place()) this.slideTo(index, true);
  }

  /**
   * Keeps the slide when the width changes. Browsers do so themselves, but not on hidden pages, whose width is
   * 0, nor when the text direction has changed meanwhile.
   */
  private resized(): void {
    const { clientWidth } = this.host;
    if (clientWidth === this.width) return;
    this.width = clientWidth;
    if (clientWidth) this.slideTo(this.goal ?? this.active(), true);
  }

  /** After the scroll has ended, the visible slide is the active one */
  private stopped(): void {
    this.goal = undefined;
    this.scrolled();
  }

  /** Index of the slide at the scroll position */
  private place(): number {
    // Negative in right-to-left pages
    const offset = Math.abs(this.track().nativeElement.scrollLeft);
    return Math.round(offset / (this.host.clientWidth || 1));
  }

  private scrolled(): void {
    const index = this.place();
    const from = this.active();
    const isOnTheWay = this.goal !== undefined && (index - this.goal) * (from - this.goal) > 0;
    if (index === from || isOnTheWay) return;
    this.goal = undefined;
    this.zone.run(() => {
      this.active.set(index);
      this.slideChange.emit(index);
    });
  }
}

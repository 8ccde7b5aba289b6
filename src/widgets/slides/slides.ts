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
 * Slides side by side, one in sight, moved by finger, with dots below when there are several. The browser's own
 * scrolling does the moving, so both text directions and momentum come for free.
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
  /** What a screen reader calls them, where no dialog around them has a name */
  readonly name = input<string>();
  /** Off for a page that has dots of its own */
  readonly hasPager = input(true);
  readonly slideChange = output<number>();
  protected readonly dots = computed(() => Array.from({ length: this.count() }, (_, index) => index));
  protected readonly active = signal(0);
  private readonly track = viewChild.required<ElementRef<HTMLElement>>('track');
  private readonly host: HTMLElement = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  private readonly zone = inject(NgZone);
  /** The slide that the page has asked for: those on the way there don't count. A finger may change its course. */
  private goal?: number;
  private width = 0;

  constructor() {
    const destroyed = inject(DestroyRef);
    // Outside the zone: the page is looked through when the slide changes, not for each step of a finger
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

  /** A second tap, while the first one's slide is still on its way, asks for the one behind it */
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

  /** The browser keeps the slide in sight when the screen is turned, but not while another page covers this one */
  private resized(): void {
    const { clientWidth } = this.host;
    if (!clientWidth || clientWidth === this.width) return;
    this.width = clientWidth;
    this.slideTo(this.goal ?? this.active(), true);
  }

  /** Wherever it has come to rest counts */
  private stopped(): void {
    this.goal = undefined;
    this.scrolled();
  }

  private scrolled(): void {
    // In a right-to-left page the offset runs below zero
    const offset = Math.abs(this.track().nativeElement.scrollLeft);
    const index = Math.round(offset / (this.host.clientWidth || 1));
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

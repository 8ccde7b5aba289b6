import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  DestroyRef,
  ElementRef,
  NgZone,
  afterNextRender,
  afterRenderEffect,
  booleanAttribute,
  computed,
  inject,
  input,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import type { EChartsType } from 'echarts/core';
import { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import { painted } from '../../common/painted';
import { whenInSight } from '../in-sight';
import type { Missing } from '../../data/list-of';
import { NoData } from '../no-data/no-data';
import type { ChartBubble, ChartSeries, ChartSettings } from './chart-model';
import { chartOption } from './chart-option';
import { chartText } from './chart-text';
import { columnsOf } from './columns';

/**
 * The app's chart for prices, volumes, percentages and yearly figures. Pages pass the data and their format.
 * The component loads the chart library, resizes the drawing, groups dense points, shows the values under the
 * finger or for the arrow keys, and describes the chart to screen readers.
 *
 *     <app-chart [series]="series" [settings]="settings" [isLoading]="isLoading" />
 */
@Component({
  selector: 'app-chart',
  imports: [NgTemplateOutlet, NoData],
  templateUrl: './chart.html',
  styleUrl: './chart.scss',
})
export class Chart {
  readonly series = input.required<readonly ChartSeries[]>();
  readonly settings = input<ChartSettings>({});
  readonly isLoading = input(false);
  /** Reason for an empty chart */
  readonly missing = input<Missing>('empty');
  /** Draws the chart after the next frame, so that texts which arrived with it show first */
  readonly textsFirst = input(false, { transform: booleanAttribute });

  protected readonly globals = inject(GlobalVars);
  private readonly zone = inject(NgZone);
  private readonly plot = viewChild.required<ElementRef<HTMLElement>>('plot');
  private readonly finger = viewChild.required<ElementRef<HTMLElement>>('finger');
  private readonly library = signal<typeof import('./echarts') | undefined>(undefined);
  protected readonly size = signal(
    { width: 0, height: 0 },
    { equal: (one, other) => one.width === other.width && one.height === other.height },
  );
  private chart?: EChartsType;
  /** Canvas for measuring texts */
  private pen?: CanvasRenderingContext2D;
  /** Position of the first column and distance between columns, in pixels */
  private readonly place = signal({ first: 0, step: 1 });

  protected readonly blades = Array.from({ length: 12 }, (_, index) => index);
  protected readonly isEmpty = computed(() => this.series().every(({ points }) => points.length === 0));
  protected readonly columns = computed(() => columnsOf(this.series(), this.settings(), this.size().width));
  /** `x` under the finger. An index would move when new prices arrive. */
  private readonly touchedX = signal<number | undefined>(undefined);

  /** Content and position of the bubble */
  protected readonly bubble = computed(() => {
    const x = this.touchedX();
    if (x === undefined || this.isLoading()) return undefined;
    const [place, at] = [this.place(), this.columns().xs.indexOf(x)];
    const content = this.contentAt(at);
    const left = place.first + at * place.step;
    return content && { ...content, left, isBefore: left > this.size().width / 2 };
  });

  /** Index of the column under the finger, or of the latest one */
  protected readonly position = computed(() => {
    const [{ xs }, x] = [this.columns(), this.touchedX()];
    return x === undefined || !xs.includes(x) ? xs.length - 1 : xs.indexOf(x);
  });
  /** Values of that column for screen readers, which ask for them before the bubble shows */
  protected readonly reading = computed(() => {
    const at = this.position();
    const content = this.contentAt(at);
    if (!content) return '';
    const { title, rows } = content;
    // A bubble without a title leaves the date to the label below the column
    const date = title || this.settings().xLabel?.(this.columns().xs[at]!, undefined, undefined);
    return [date, ...rows.map(({ name, value }) => `${name} ${value}`.trim())].filter(Boolean).join(', ');
  });
  protected readonly names = computed(() =>
    this.series()
      .map(({ name }) => name)
      .join(', '),
  );

  constructor() {
    const ended = new AbortController();
    afterNextRender(() => this.zone.runOutsideAngular(() => this.start(ended.signal)));
    // After rendering, when the legend has its size. Otherwise the chart would be drawn twice.
    afterRenderEffect((onCleanup) =>
      this.zone.runOutsideAngular(() => {
        if (!this.textsFirst()) return this.draw();
        // The effect only tracks signals that are read before the wait
        for (const part of [this.library, this.series, this.settings, this.size]) part();
        let isLatest = true;
        onCleanup(() => (isLatest = false));
        void painted().then(() => isLatest && this.draw());
      }),
    );
    inject(DestroyRef).onDestroy(() => {
      ended.abort();
      this.chart?.dispose();
    });
  }

  /** Description of the chart for screen readers */
  private readonly text = computed(() => chartText(this.series(), this.globals));
  protected label = (): string =>
    this.isLoading() ? getPhrase(this.globals, 'Loading', 'Report') : this.text() || this.noData();
  protected noData = (): string => getPhrase(this.globals, 'MsgNoData');

  private start(signal: AbortSignal): void {
    const finger = this.finger().nativeElement;
    const resizing = new ResizeObserver(() => this.measure());
    // Charts are drawn when they scroll into view, which makes long pages open faster
    whenInSight(this.plot().nativeElement, () => resizing.observe(this.plot().nativeElement));
    signal.addEventListener('abort', () => resizing.disconnect());

    finger.addEventListener('pointerdown', (event) => this.read(event), { signal });
    finger.addEventListener('pointermove', (event) => this.read(event), { signal });
    // The bubble stays after a touch until the next tap, but follows the mouse
    finger.addEventListener(
      'pointerleave',
      ({ pointerType }) => pointerType === 'mouse' && this.closeBubble(),
      {
        signal,
      },
    );
    const isOutside = ({ target }: Event) => !finger.contains(target as Node);
    document.addEventListener('pointerdown', (event) => isOutside(event) && this.closeBubble(), { signal });

    void import('./echarts').then((library) => signal.aborted || this.library.set(library));
  }

  private read({ offsetX }: PointerEvent): void {
    if (!this.settings().bubble) return;
    const { first, step } = this.place();
    this.readAt(Math.round((offsetX - first) / step));
  }

  private contentAt(column: number): ChartBubble | undefined {
    const { xs, groupSizes, values } = this.columns();
    const [x, groupSize] = [xs[column], groupSizes[column]];
    if (x === undefined || groupSize === undefined) return undefined;
    return this.settings().bubble?.({ x, groupSize, values: values.map((one) => one[column]) });
  }

  protected readAt(position: number): void {
    const { xs } = this.columns();
    this.touchedX.set(xs[Math.max(0, Math.min(position, xs.length - 1))]);
  }

  /** Moves the bubble by a number of columns, from the latest one at first */
  protected move(by: number): void {
    this.readAt(this.position() + by);
  }

  protected keyPressed(event: KeyboardEvent): void {
    // The step is negative if time runs from right to left
    const right = Math.sign(this.place().step);
    const steps = new Map([
      ['ArrowRight', right],
      ['ArrowLeft', -right],
      ['ArrowUp', 1],
      ['ArrowDown', -1],
      ['Home', -Infinity],
      ['End', Infinity],
    ]);
    const by = steps.get(event.key);
    if (by === undefined) return;
    // Keeps the page from scrolling
    event.preventDefault();
    this.move(by);
  }

  /** Closes the bubble, but not if the whole app has lost the focus */
  protected focusLost(): void {
    if (document.hasFocus()) this.closeBubble();
  }

  private closeBubble = (): void => this.touchedX.set(undefined);

  private measure(): void {
    const { clientWidth: width, clientHeight: height } = this.plot().nativeElement;
    this.size.set({ width, height });
  }

  private draw(): void {
    const library = this.library();
    if (!library || this.isEmpty()) return this.chart?.clear();
    // Not scrolled into view yet
    if (!this.size().width) return;
    // The page may have resized the chart for new data. Without measuring here, the observer would draw it a
    // second time.
    untracked(() => this.measure());
    const { width, height } = this.size();
    // A page below another one has no size
    if (!width || !height) return;
    const [series, settings, columns] = [this.series(), this.settings(), this.columns()];
    const plot = this.plot().nativeElement;
    this.chart ??= library.init(plot);
    if (this.chart.getWidth() !== width || this.chart.getHeight() !== height) this.chart.resize();

    const style = getComputedStyle(plot);
    const pen = (this.pen ??= document.createElement('canvas').getContext('2d')!);
    const look = {
      color: style.getPropertyValue('--color-muted'),
      strong: style.getPropertyValue('--color-text'),
      line: style.getPropertyValue('--color-line'),
      ground: style.getPropertyValue('--color-surface'),
      fontFamily: style.fontFamily,
      fontSize: parseFloat(style.fontSize),
      widthOf: (text: string) => pen.measureText(text).width,
    };
    pen.font = `${look.fontSize}px ${look.fontFamily}`;
    this.chart.setOption(chartOption(series, settings, columns, { width, height }, look), { notMerge: true });
    // Draws in this frame. By default the library waits for the next one.
    this.chart.getZr().flush();

    const [first = 0, second = first + 1] = [0, 1].map((at) =>
      this.chart!.convertToPixel({ xAxisIndex: 0 }, at),
    );
    this.place.set({ first, step: second - first || 1 });
  }
}

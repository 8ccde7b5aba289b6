import type { PercentSeries } from '../../services/chart-series';

/** An instrument that the chart offers */
export interface Offered {
  id: string;
  ticker: string;
  name: string;
  /** Whether it is one of the company's own shares */
  isOwn: boolean;
}

export interface ChosenLine extends Offered {
  color: string;
  /** Empty before the answer, and for instruments without prices in the period */
  points: PercentSeries;
  /** Latest request for this line; answers to earlier ones are ignored */
  request?: symbol;
}

const MOST = 5;
const COLORS = ['#FFFFFF', '#4A90E2', '#7ED321', '#FF7F0E', '#FF6275'];

/**
 * The instruments in the chart, five at most. At least one is the company's own. The first of these is the
 * base line.
 */
export class ChosenLines {
  /** Ordered like the buttons */
  all: readonly ChosenLine[] = [];
  private readonly colors: readonly string[];

  constructor(
    private readonly offered: readonly Offered[],
    colors: readonly string[] = [],
  ) {
    this.colors = [...new Set([...colors.map((color) => color.toUpperCase()), ...COLORS])];
    if (offered[0]) this.toggle(offered[0]);
  }

  get base(): ChosenLine | undefined {
    return this.all[0];
  }

  get isFull(): boolean {
    return this.all.length >= MOST;
  }

  lineOf = ({ id }: Offered): ChosenLine | undefined => this.all.find((line) => line.id === id);

  /** Adds or removes an instrument. The last own share can't be removed, and a sixth line isn't added. */
  toggle(instrument: Offered): void {
    const line = this.lineOf(instrument);
    if (line) {
      if (line.isOwn && this.all.filter(({ isOwn }) => isOwn).length === 1) return;
      this.all = this.all.filter((one) => one !== line);
    } else if (!this.isFull) {
      const color = this.colors.find((free) => this.all.every((one) => one.color !== free))!;
      const place = ({ id }: Offered) => this.offered.findIndex((one) => one.id === id);
      this.all = [...this.all, { ...instrument, color, points: [] }].sort((a, b) => place(a) - place(b));
    }
  }
}

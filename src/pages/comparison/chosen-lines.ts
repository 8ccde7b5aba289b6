import type { PercentSeries } from '../../services/chart-series';

/** An instrument that can be drawn */
export interface Offered {
  id: string;
  ticker: string;
  name: string;
  /** One of the company's own shares */
  isOwn: boolean;
}

export interface ChosenLine extends Offered {
  color: string;
  /** None before the answer, and for an instrument without prices in the period */
  points: PercentSeries;
  /** The request whose answer the line waits for */
  request?: symbol;
}

const MOST = 5;
const COLORS = ['#FFFFFF', '#4A90E2', '#7ED321', '#FF7F0E', '#FF6275'];

/** The instruments in the chart: five at most, and always one of the company's own, the first of which is the base */
export class ChosenLines {
  /** In the order in which the instruments are offered */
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

  /** Adds an instrument, or takes it out again; the last own share stays, and a sixth line isn't added */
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

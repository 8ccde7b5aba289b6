import { ownerOf } from './companies';
import { workday } from './company-news';
import { decimalsOf } from './currencies';
import { payoutOf } from './figures';
import { findInstrument } from './instruments';
import { days, priceIn } from './market';

/** What a share pays out: the one source for dividends, calendars, releases and calculations */
export interface Dividend {
  type: 'FNL' | 'INT' | 'SPL' | 'ANL';
  /** The first day of trading without the right to it, to be read through the UTC getters */
  exDay: Date;
  payDay: Date;
  /** For a share as it was then, in the instrument's currency */
  paid: number;
  /** For a share of today */
  adjusted: number;
  /** What became of the shares on the same day */
  action?: 'split';
}

const FIRST_YEAR = 2015;
/** From this day on there are two shares for each old one */
const SPLIT_DAY = Date.UTC(2019, 4, 1);

const rounded = (value: number, digits: number): number => Number(value.toFixed(digits));

/** `value` is for a share of today */
function dividend(type: Dividend['type'], exDay: Date, payDay: Date, value: number, digits = 2): Dividend {
  const shares = exDay.getTime() <= SPLIT_DAY ? 2 : 1;
  const adjusted = rounded(value, digits);
  const action = exDay.getTime() === SPLIT_DAY ? 'split' : undefined;
  return { type, exDay, payDay, paid: adjusted * shares, adjusted, action };
}

/** What an instrument pays within a year, in order of the dates; for years to come too */
export function dividendsIn(year: number, instrument: number): Dividend[] {
  const may = [workday(year, [5, 1]), workday(year, [5, 12])] as const;
  const october = [workday(year, [10, 1]), workday(year, [10, 13])] as const;
  const of = findInstrument(instrument);
  const company = ownerOf(instrument)?.code;
  if (!of || !company) return [];
  if (of.standsFor) {
    const { id, shares } = of.standsFor;
    const [final, interim] = [dividendsIn(year, id)[0]!, dividendsIn(year - 1, id).at(-1)!];
    const sum = (final.adjusted + interim.adjusted) * shares;
    return [dividend('ANL', ...may, priceIn(sum, findInstrument(id)!, of.currency))];
  }
  const digits = decimalsOf(of.currency);
  // Both together are half of the profit, as exactly as the currency allows
  const interimOf = (each: number) => rounded(payoutOf(company, each) * 0.38, digits);
  return [
    dividend('FNL', ...may, payoutOf(company, year - 1) - interimOf(year - 1), digits),
    ...(year === 2022 ? [dividend('SPL', ...may, 0.0125, 4)] : []),
    dividend('INT', ...october, interimOf(year), digits),
  ];
}

/** All that an instrument has paid so far, oldest first */
export function dividendsOf(instrument: number, now = new Date()): Dividend[] {
  const years = Array.from({ length: now.getUTCFullYear() - FIRST_YEAR + 1 }, (_, at) => FIRST_YEAR + at);
  const first = findInstrument(instrument)?.listed ?? 0;
  return years
    .flatMap((year) => dividendsIn(year, instrument))
    .filter(({ exDay }) => exDay.getTime() >= first && exDay <= now);
}

/** A year's dividends in percent of its last price; 0 while it isn't over */
export function yieldOf(instrument: number, year: number): number {
  if (year >= new Date().getUTCFullYear()) return 0;
  const end = Date.UTC(year + 1, 0);
  const price = days(findInstrument(instrument)!)
    .filter(({ day }) => day < end)
    .at(-1)?.close;
  const sum = dividendsIn(year, instrument).reduce((total, { adjusted }) => total + adjusted, 0);
  return price ? rounded((sum / price) * 100, 2) : 0;
}

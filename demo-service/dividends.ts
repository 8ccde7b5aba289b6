import { currentTime } from './clock';
import { ownerOf } from './companies';
import { workday } from './company-news';
import { decimalsOf } from './currencies';
import { payoutOf } from './figures';
import { findInstrument } from './instruments';
import { days, priceIn } from './market';

/** A dividend of a share. Dividend pages, calendars, releases and the calculator all use this source. */
export interface Dividend {
  type: 'FNL' | 'INT' | 'SPL' | 'ANL';
  /** Ex-dividend date: the first trading day without the right to it. Read it with the UTC getters. */
  exDay: Date;
  payDay: Date;
  /** Amount per share at that time, in the instrument's currency */
  paid: number;
  /** Amount per share of today, adjusted for the split */
  adjusted: number;
  /** Corporate action on the ex-dividend date */
  action?: 'split';
}

const FIRST_YEAR = 2015;
/** Day of the share split, which made two shares of one */
const SPLIT_DAY = Date.UTC(2019, 4, 1);

const rounded = (value: number, digits: number): number => Number(value.toFixed(digits));

/** `value`: the amount per share of today */
function dividend(type: Dividend['type'], exDay: Date, payDay: Date, value: number, digits = 2): Dividend {
  const shares = exDay.getTime() <= SPLIT_DAY ? 2 : 1;
  const adjusted = rounded(value, digits);
  const action = exDay.getTime() === SPLIT_DAY ? 'split' : undefined;
  return { type, exDay, payDay, paid: adjusted * shares, adjusted, action };
}

/** An instrument's dividends in a year, in order of their dates. Works for future years too. */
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
  // Interim and final dividend add up to half of the profit, rounded to the currency's decimals
  const interimOf = (each: number) => rounded(payoutOf(company, each) * 0.38, digits);
  return [
    dividend('FNL', ...may, payoutOf(company, year - 1) - interimOf(year - 1), digits),
    ...(year === 2022 ? [dividend('SPL', ...may, 0.0125, 4)] : []),
    dividend('INT', ...october, interimOf(year), digits),
  ];
}

/** An instrument's dividends so far, oldest first */
export function dividendsOf(instrument: number, now = new Date(currentTime())): Dividend[] {
  const years = Array.from({ length: now.getUTCFullYear() - FIRST_YEAR + 1 }, (_, at) => FIRST_YEAR + at);
  const first = findInstrument(instrument)?.listed ?? 0;
  return years
    .flatMap((year) => dividendsIn(year, instrument))
    .filter(({ exDay }) => exDay.getTime() >= first && exDay <= now);
}

/** Dividend yield: a year's dividends in percent of its last price. 0 until the year is over. */
export function yieldOf(instrument: number, year: number): number {
  if (year >= new Date(currentTime()).getUTCFullYear()) return 0;
  const end = Date.UTC(year + 1, 0);
  const price = days(findInstrument(instrument)!)
    .filter(({ day }) => day < end)
    .at(-1)?.close;
  const sum = dividendsIn(year, instrument).reduce((total, { adjusted }) => total + adjusted, 0);
  return price ? rounded((sum / price) * 100, 2) : 0;
}

import { figuresCompanyOf, shareOf } from './companies';
import { rate } from './currencies';
import { findInstrument } from './instruments';
import { factsOf } from './texts/instrument-facts';

export type Period = 'q1' | 'h1' | 'q3' | 'fy';

/** Base values of a company's results: 2022, in millions of its currency */
interface Business {
  revenue: number;
  /** Part of the revenue that is left as net profit */
  margin: number;
  /** Yearly growth of the revenue */
  growth: number;
  assets: number;
}

const noorvane: Business = { revenue: 3900, margin: 0.172, growth: 0.085, assets: 22_311 };
const BUSINESSES: Record<string, Business | undefined> = {
  'ae-noorvane': noorvane,
  'ae-kvt': { revenue: 1840, margin: 0.128, growth: 0.052, assets: 3120 },
  'no-kestrow': { revenue: 2760, margin: 0.081, growth: 0.041, assets: 5480 },
  'nl-tqv': { revenue: 452, margin: 0.124, growth: 0.056, assets: 610 },
  'om-zuduz': { revenue: 386, margin: 0.042, growth: 0.034, assets: 271 },
};

export interface Figures {
  currency: string;
  /** Millions of the currency */
  revenue: number;
  profit: number;
  assets: number;
  /** Gigawatt hours, for companies that sell electricity */
  electricity?: number;
}

const QUARTERS = [0.22, 0.26, 0.29, 0.23];
const COUNTED: Record<Period, number> = { q1: 1, h1: 2, q3: 3, fy: 4 };

/** Megawatts of the plants that run at the end of a year */
export const capacityIn = (year: number): number =>
  ({ 2018: 450, 2019: 600, 2020: 1150, 2021: 1450 })[year] ?? (year < 2018 ? 300 : 1950);

/** Small amounts keep a decimal, or they would look the same every year */
const rounded = (amount: number): number => Number(amount.toFixed(amount < 100 ? 1 : 0));

/** A company's results from January up to the end of a period */
export function figuresOf(company: string, year: number, period: Period): Figures {
  const { margin, growth, ...amounts } = BUSINESSES[figuresCompanyOf(company)] ?? noorvane;
  // New companies use the showcase's figures, converted into their own currency
  const factor = figuresCompanyOf(company) === company ? 1 : rate('AED', currencyOf(company));
  const [base, assets] = [amounts.revenue * factor, amounts.assets * factor];
  const quarters = QUARTERS.slice(0, COUNTED[period]);
  const share = quarters.reduce((sum, quarter) => sum + quarter, 0);
  const revenue = base * (1 + growth) ** (year - 2022) * share * (1 + (year % 3) / 100);
  return {
    currency: currencyOf(company),
    revenue: Math.round(revenue),
    profit: rounded(revenue * margin * (1 + (year % 4) / 69)),
    assets: Math.round(assets * (1 + growth * 1.5 * (year - 2023 + quarters.length / 4))),
    ...(company === 'ae-noorvane' && { electricity: Math.round(electricityIn(year) * share) }),
  };
}

/** Gigawatt hours of a year: in proportion to the capacity until 2022, growing slowly after that */
const electricityIn = (year: number): number =>
  year < 2023 ? capacityIn(year) * 2.25 : 4980 + 80 * (year - 2023);

/** A year's dividend per share: half of the net profit, divided among listed and unlisted shares */
export function payoutOf(company: string, year: number): number {
  const { shares, unlisted = 0 } = factsOf(shareOf(company));
  return (figuresOf(company, year, 'fy').profit * 1_000_000) / 2 / (shares + unlisted);
}

export const currencyOf = (company: string): string => findInstrument(shareOf(company))?.currency ?? 'AED';

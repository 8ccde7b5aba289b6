/** Units of a currency for one US dollar */
const RATES: Record<string, number> = {
  USD: 1, AED: 3.6725, EUR: 0.92, GBP: 0.79, JPY: 151, SAR: 3.75, OMR: 0.3845, KRW: 1370, CHF: 0.88, SEK: 10.6,
  NOK: 10.8, DKK: 6.87, ISK: 138, RUB: 92, CNY: 7.2, TWD: 32, VND: 25300, INR: 83.5, QAR: 3.64, KWD: 0.307,
}; // prettier-ignore

export const currencies = Object.keys(RATES);

export const rate = (from: string, to: string): number => (to ? (RATES[to] ?? 1) / (RATES[from] ?? 1) : 1);

const DECIMALS: Record<string, number | undefined> = { JPY: 0, KRW: 0, VND: 0, OMR: 3, KWD: 3 };

/** Number of decimals in an amount of the currency */
export const decimalsOf = (currency: string): number => DECIMALS[currency] ?? 2;

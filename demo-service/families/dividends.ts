import { dividendsOf, yieldOf, type Dividend } from '../dividends';
import { rate } from '../currencies';
import { findInstrument } from '../instruments';
import { localText } from '../market';
import { isTrusted, noCredential, type Route } from '../router';

/** Amounts as the service knows them: exact in the instrument's own currency */
function row({ type, exDay, paid, adjusted }: Dividend, factor: number) {
  const amount = (value: number) => Number((value * factor).toFixed(factor === 1 ? 4 : 6));
  return {
    DividendType: type,
    DateObj: { y: exDay.getUTCFullYear() },
    Dividend: amount(adjusted),
    DividendUnAdj: amount(paid),
  };
}

const day = (date: Date) => localText(date.getTime());

/** One type after the other, each from its first year on */
function charts(instrument: number, currency: string) {
  const factor = rate(findInstrument(instrument)?.currency ?? '', currency);
  const dividends = dividendsOf(instrument);
  const years = [...new Set(dividends.map(({ exDay }) => exDay.getUTCFullYear()))];
  return {
    GroupedAnnualDividends: dividends
      .map((dividend) => row(dividend, factor))
      .sort((one, other) => one.DividendType.localeCompare(other.DividendType)),
    AnnualYield: years.map((y) => ({ DateObj: { y }, YieldPer: yieldOf(instrument, y) })),
  };
}

/** In no order that a reader could use; of the first one nobody remembers when it was paid */
function history(instrument: number, currency: string) {
  const factor = rate(findInstrument(instrument)?.currency ?? '', currency);
  return dividendsOf(instrument).map((dividend, at) => ({
    ...row(dividend, factor),
    ExDate: day(dividend.exDay),
    PayDate: at ? day(dividend.payDay) : null,
    corporateActions: dividend.action ?? '',
  }));
}

export const dividendRoutes: Route[] = [
  [/^api\/v1\/dividend\/history\/(\d+)\/(\w+)$/, (request, id = '', currency = '') =>
    isTrusted(request) ? history(Number(id), currency) : noCredential()],
  [/^api\/v1\/dividend\/(\d+)\/[^/]+\/(\w+)$/, (request, id = '', currency = '') =>
    isTrusted(request) ? charts(Number(id), currency) : noCredential()],
]; // prettier-ignore

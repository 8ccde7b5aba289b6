import { dividendsOf, yieldOf, type Dividend } from '../dividends';
import { rate } from '../currencies';
import { findInstrument } from '../instruments';
import { localText } from '../market';
import { isTrusted, noCredential, type Route } from '../router';

/** A dividend as the service sends it. Converted amounts have more decimals than the original ones. */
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

/** Data of the dividend charts: dividends by type and then by year, and the yield of each year */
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

/** All dividends, oldest first. The first one has no payment date, which the app has to cope with. */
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

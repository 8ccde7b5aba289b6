/**
 * Converts a configured chart period for the chart service: days stay the same ("1d", "5d"), months and years
 * become a number of months ("3m" gives 3, "1y" gives 12)
 */
export function getDefaultChartPeriod(code: string): number | string {
  const [, count, unit] = /^(\d+)([my])$/.exec(code) ?? [];
  return unit ? Number(count) * (unit === 'y' ? 12 : 1) : code;
}

/** Whether a period is given in days. Its prices are minute by minute, those of months day by day. */
export const isDailyPeriod = (period: number | string): boolean => String(period).indexOf('d') > 0;

/** The codes in a setting like "1d, 3M," or a list of them, which people write by hand */
export const periodCodes = (setting: string | string[]): string[] =>
  String(setting).toLowerCase().replace(/\s/g, '').split(',').filter(Boolean);

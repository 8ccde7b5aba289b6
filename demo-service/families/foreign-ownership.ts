import { figuresCompanyOf } from '../companies';
import { findInstrument, sharesIn } from '../instruments';
import { days, marketNow } from '../market';
import { notFound, type Route } from '../router';

/** Foreign ownership in percent of the shares */
export type ForeignShares = [limit: number, actual: number, strategic: number];

/** Companies with a limit on foreign ownership */
const LIMITS: Record<string, ForeignShares | undefined> = {
  'ae-noorvane': [49, 17.86, 8.5],
  'ae-kvt': [40, 11.2, 0],
};

/** Foreign ownership for documents. Companies without a limit may have all their shares held abroad. */
export const foreignShares = (company: string): ForeignShares =>
  LIMITS[figuresCompanyOf(company)] ?? [100, 34.6, 0];

/** 15:30 as milliseconds of the day: the figures of a day are published then */
const COUNTED = 15.5 * 3_600_000;

function ownership(company: string) {
  const [share] = sharesIn(company);
  const [limit, actual, strategic] = LIMITS[figuresCompanyOf(company)] ?? [];
  const of = share && findInstrument(share);
  const last =
    of &&
    days(of)
      .filter(({ day }) => day + COUNTED <= marketNow(of.market).getTime())
      .at(-1);
  if (!last || limit === undefined) return notFound();
  const [year, month, day] = new Date(last.day).toISOString().slice(0, 10).split('-');
  return {
    maximum_limit_percentage: limit,
    actual_percentage: actual,
    foreign_stratetic_ownership_actual_percentage: strategic,
    datetime_standard: `${day}/${month}/${year} 15:30`,
  };
}

export const foreignOwnershipRoutes: Route[] = [
  [
    /^api\/v1\/shareholder\/foreignownership\/([^/]+)$/,
    (_, company = '') => ownership(company.toLowerCase()),
  ],
];

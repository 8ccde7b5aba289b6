import { currencies } from '../currencies';
import type { Route } from '../router';

/** Currencies that prices can be converted into, with their names in the user's language */
export const currencyRoutes: Route[] = [
  [
    /^api\/v1\/currencies\/([\w-]+)$/,
    (_, language) => {
      const names = new Intl.DisplayNames([language], { type: 'currency' });
      return currencies.map((code) => ({ Code: code, Name: names.of(code) }));
    },
  ],
];

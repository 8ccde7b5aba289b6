import { days, findInstrument, localText } from '../market';
import type { Route } from '../router';

export const historicalPriceRoutes: Route[] = [
  [/^api\/v1\/historicalprice\/firsttradedate\/([\d,]+)$/, (_, ids = '') =>
    ids.split(',').flatMap((id) => {
      const found = findInstrument(id);
      return found ? { InstrumentId: found.id, FirstTradeDate: localText(days(found)[0]!.day) } : [];
    })],
]; // prettier-ignore

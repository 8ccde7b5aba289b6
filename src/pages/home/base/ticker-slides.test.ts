import { GlobalVars } from '../../../common/global-vars';
import type { InstrumentConfig, TickerRow } from '../../../common/records';
import type { HomePrices } from './home-options';
import { tickerSlides } from './ticker-slides';

const globals = new GlobalVars();
globals.configData = { common: { currencies: [{ code: 'OMR', decimaldigits: 3 }] } };

const instrument = (instrumentid: number, currencycode = 'AED') =>
  ({ instrumentid, currencycode, name: {} }) as InstrumentConfig;

const slideOf = (row: Partial<TickerRow>, prices?: HomePrices) =>
  tickerSlides(
    [{ row: { InstrumentId: '7', Last: 12.3, ...row } as TickerRow, currency: '' }],
    [instrument(7)],
    globals,
    prices,
  )[0]!;

describe('the previous close of a price', () => {
  it.each([
    ['as the service has it', { PrevClose: 12 }, {}, 12, 0.3],
    ['from the change where it is missing', { Change: 0.78 }, {}, 11.52, 0.78],
    ['0 for a share that was just listed', { PrevClose: 0, Change: 0.3 }, {}, 0, 0],
    [
      'from the change where the home takes no 0',
      { PrevClose: 0, Change: 0.3 },
      { derivesZeroClose: true },
      12,
      0.3,
    ],
    ['0 there too without a change', { PrevClose: 0, Change: 0 }, { derivesZeroClose: true }, 0, 0],
    ['unknown without a change', {}, {}, NaN, NaN],
  ])('%s', (_, row, prices, previous, change) => {
    const slide = slideOf(row, prices);
    expect(slide.PrevClose).toBe(previous);
    if (Number.isNaN(change)) expect([slide.Change, slide.changePercent]).toEqual([NaN, NaN]);
    else expect(slide.Change).toBeCloseTo(change, 9);
  });
});

it('pairs prices by instrument, in the configured order, each with the currency that it came in', () => {
  const row = (InstrumentId: number, currency = '') => ({
    row: { InstrumentId, Last: InstrumentId } as TickerRow,
    currency,
  });
  const slides = tickerSlides(
    [row(3, 'USD'), row(1)],
    [instrument(1, 'OMR'), instrument(2), instrument(3)],
    globals,
  );
  expect(slides.map(({ Last, currencyCode, decimalDigits }) => [Last, currencyCode, decimalDigits])).toEqual([
    [1, 'OMR', 3],
    [3, 'USD', 2],
  ]);
});

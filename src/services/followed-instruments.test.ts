import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import type { ProfileInstrument } from '../common/records';
import { FollowedInstruments } from './followed-instruments';

const listed = (Id: number, Name: string | null) => ({ Id, Name }) as ProfileInstrument;
const own = (instrumentid: number, ticker?: string) => ({
  instrumentid,
  ticker,
  name: { 'en-gb': `Own ${instrumentid}` },
  currencycode: 'AED',
});

it('asks for own shares and the list together, and calls each as the company or the user does', () => {
  const globals = TestBed.inject(GlobalVars);
  globals.configData = { common: { instruments: [own(1, 'ONE'), own(2)] } };
  const followed = TestBed.inject(FollowedInstruments);
  const list = [listed(2, 'On the list'), listed(3, null)];

  expect(followed.ids(list)).toBe('1,2,2,3');
  expect(followed.ids(list, [{ instrumentid: 9 }])).toBe('9,2,3');

  const rows = [
    { InstrumentId: '1', Ticker: 'X', Name: 'From the service' },
    { InstrumentId: 2, Ticker: ' TWO ' },
    { InstrumentId: 3, Ticker: null, Name: 'From the service' },
    { InstrumentId: 4, Ticker: 4080 },
  ];
  expect(followed.named(rows, list).map(({ Ticker, Name }) => [Ticker, Name])).toEqual([
    ['ONE', 'Own 1'],
    ['TWO', 'On the list'],
    ['', 'From the service'],
    ['4080', undefined],
  ]);
});

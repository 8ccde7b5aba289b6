import { isMarketOpen, lastClose } from './market';

const market = {
  baseutcoffset: 'GMT+04:00',
  opentimelocal: '10:00:00',
  closetimelocal: '15:00:00',
  businessdaystot: false,
};

// 2 March 2020 is a Monday
it.each([
  ['Monday before the opening', '2020-03-02T05:59Z', {}, false],
  ['Monday at the opening', '2020-03-02T06:00Z', {}, true],
  ['Monday in the closing minute', '2020-03-02T11:00:59Z', {}, true],
  ['Monday after the close', '2020-03-02T11:01Z', {}, false],
  ['Friday', '2020-03-06T07:00Z', {}, true],
  ['Saturday', '2020-03-07T07:00Z', {}, false],
  [
    'Friday where Friday and Saturday are days of rest',
    '2020-03-06T07:00Z',
    { businessdaystot: true },
    false,
  ],
  ['Sunday there', '2020-03-08T07:00Z', { businessdaystot: true }, true],
  ['Saturday where there are no days of rest', '2020-03-07T07:00Z', { businessdaystot: undefined }, true],
  ["Sunday in UTC, Monday by the market's clock", '2020-03-08T22:00Z', { opentimelocal: '01:00:00' }, true],
  [
    'half an hour in the offset',
    '2020-03-02T03:45Z',
    { baseutcoffset: 'GMT+05:30', opentimelocal: '09:15:00' },
    true,
  ],
  ['west of Greenwich', '2020-03-02T13:30Z', { baseutcoffset: 'GMT-03:30' }, true],
  ['without hours', '2020-03-02T22:00Z', { opentimelocal: undefined }, true],
])('knows whether a market trades: %s', (_, now, changes, open) => {
  expect(isMarketOpen({ ...market, ...changes }, new Date(now))).toBe(open);
});

it.each([
  ['in the evening', '2020-03-02T16:00Z', '2020-03-02T11:01Z'],
  ['while it trades', '2020-03-03T08:00Z', '2020-03-02T11:01Z'],
  ['on a Sunday', '2020-03-08T16:00Z', '2020-03-06T11:01Z'],
])('knows when a market last closed: %s', (_, now, close) => {
  expect(lastClose(market, Date.parse(now))).toBe(Date.parse(close));
});

it('takes an unknown market for open', () => {
  expect(isMarketOpen(undefined)).toBe(true);
});

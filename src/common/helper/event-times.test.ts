import type { GlobalVars } from '../global-vars';
import type { EventDates } from './event-dates';
import { companyOffset, eventTimes } from './event-times';

const company = (timezoneid?: string, marketid = 1): GlobalVars =>
  ({
    configData: {
      common: {
        instruments: [{ marketid }, { marketid: 2 }],
        markets: [
          { id: 2, timezoneid: 'Tokyo Standard Time' },
          { id: 1, timezoneid, baseutcoffset: 'GMT+01:00' },
        ],
      },
    },
  }) as never;

/** A company whose share isn't on a configured market, while Amsterdam has daylight saving time */
const withOwnMarket = (timezoneid?: string): GlobalVars =>
  ({
    configData: {
      common: {
        instruments: [{ marketid: 14, marketname: 'Amsterdam', baseutcoffset: 'GMT+01:00', timezoneid }],
      },
    },
    marketsTimezone: [{ id: 14, baseutcoffset: 'GMT+02:00' }],
  }) as never;

const abuDhabi = company('Arabian Standard Time');
const oslo = company('W. Europe Standard Time');

it.each<[string, GlobalVars, string, string | undefined]>([
  ['in Abu Dhabi', abuDhabi, '2027-04-21T16:00:00', 'GMT+04:00'],
  ['in Oslo in winter', oslo, '2027-03-27T16:00:00', 'GMT+01:00'],
  ['in Oslo in summer', oslo, '2027-04-21T16:00:00.5', 'GMT+02:00'],
  ['in the last hour before a change of clocks', oslo, '2027-03-28T01:30:00', 'GMT+01:00'],
  ['in the first hour after it', oslo, '2027-03-28T03:00:00', 'GMT+02:00'],
  ['in London in winter', company('GMT Standard Time'), '2027-01-21T16:00:00', 'GMT+00:00'],
  ['with an offset alone', company(), '2027-04-21T16:00:00', 'GMT+01:00'],
  ['with a zone that nobody knows', company('Atlantis'), '2027-04-21T16:00:00', 'GMT+01:00'],
  ['on no market', company('', 9), '2027-04-21T16:00:00', undefined],
  ["with its share's zone", withOwnMarket('W. Europe Standard Time'), '2027-01-21T16:00:00', 'GMT+01:00'],
  ["with the service's offset of its share", withOwnMarket(), '2027-07-21T16:00:00', 'GMT+02:00'],
  ['for a time with a zone of its own', abuDhabi, '2027-04-21T16:00:00Z', undefined],
  ['for a time that nobody can read', abuDhabi, '2027-04-21T25:00:00', undefined],
])("knows the offset of a company's clock %s", (_, globals, time, offset) => {
  expect(companyOffset(globals, time)).toBe(offset);
});

const hours = { DateType: 1, IsAllDayEvent: false };

it.each<[string, GlobalVars, Partial<EventDates>, start: string, end: string]>([
  ['by its clock', abuDhabi, hours, '2027-03-27T06:00Z', '2027-03-28T14:00Z'],
  ['across a change of clocks', oslo, hours, '2027-03-27T09:00Z', '2027-03-28T16:00Z'],
  ['without an end', abuDhabi, { ...hours, EventEndDate: null }, '2027-03-27T06:00Z', '2027-03-27T07:00Z'],
  ['of whole days', abuDhabi, { DateType: 1, IsAllDayEvent: true }, '2027-03-27T00:00', '2027-03-29T00:00'],
  ['in a period', oslo, { DateType: 2 }, '2027-03-27T00:00', '2027-03-29T00:00'],
  ['on no market', company('', 9), hours, '2027-03-27T10:00', '2027-03-28T18:00'],
])('knows when an event %s takes place', (_, globals, change, start, end) => {
  const event = { EventDate: '2027-03-27T10:00:00', EventEndDate: '2027-03-28T18:00:00', DateType: 1 };
  expect(eventTimes(globals, { ...event, ...change })).toMatchObject({
    start: new Date(start),
    end: new Date(end),
  });
});

it('knows no time of an event without a date that can be read', () => {
  for (const EventDate of ['', 'soon', '2027-04-21T25:00:00'])
    expect(eventTimes(abuDhabi, { EventDate, DateType: 1 })).toBeNull();
});

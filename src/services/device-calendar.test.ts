import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { Device, type KeptCalendarEntry, type NewCalendarEntry } from '../device/device';
import type { CalendarEvent } from './calendar-service';
import { DeviceCalendar } from './device-calendar';

const event = (change: Partial<CalendarEvent> = {}): CalendarEvent => ({
  Id: 1,
  Title: 'Results',
  EventDate: '2027-05-03T10:00:00',
  EventEndDate: '2027-05-03T11:30:00',
  DateType: 1,
  IsAllDayEvent: false,
  ...change,
});
const at = (day: number, hour = 0, minute = 0) => new Date(2027, 4, day, hour, minute);

let kept: (KeptCalendarEntry & NewCalendarEntry)[];
const list = vi.fn((from: Date, to: Date) =>
  Promise.resolve(kept.filter(({ start, end }) => start < to && end > from)),
);
const create = vi.fn(async (entry: NewCalendarEntry) => {
  await Promise.resolve();
  kept.push({ ...entry, id: String(kept.length) });
});
const remove = vi.fn((id: string) => Promise.resolve(void (kept = kept.filter((entry) => entry.id !== id))));
let calendar: DeviceCalendar;

beforeEach(() => {
  kept = [];
  vi.clearAllMocks();
  const device = { calendar: { list, create, remove } };
  TestBed.configureTestingModule({ providers: [{ provide: Device, useValue: device }] });
  const configData = { common: { companyname: { 'en-gb': 'Noorvane' } } };
  Object.assign(TestBed.inject(GlobalVars), { configData });
  calendar = TestBed.inject(DeviceCalendar);
});

it.each<[string, Partial<CalendarEvent>, Partial<NewCalendarEntry>]>([
  ['with a time', {}, { start: at(3, 10), end: at(3, 11, 30), isAllDay: false }],
  ['without an end', { EventEndDate: '2027-05-03T10:00:00' }, { end: at(3, 11) }],
  ['that ends too early', { EventEndDate: '2027-05-02T10:00:00' }, { end: at(3, 11) }],
  ['of one day', { IsAllDayEvent: true }, { start: at(3), end: at(4), isAllDay: true, reminder: 900 }],
  ['of three days', { DateType: 2, EventEndDate: '2027-05-05T00:00:00' }, { start: at(3), end: at(6) }],
  ['of days in the wrong order', { DateType: 2, EventEndDate: '2027-05-01T00:00:00' }, { end: at(4) }],
  [
    'with markup',
    { Title: '"A" <b>day</b>\nout\r', Text: '<p>Come\nearly</p>', LinkDescription: 'Link' },
    { title: "Noorvane - 'A' dayout\r", notes: 'Comeearly' },
  ],
  ['with a link alone', { Text: '', LinkDescription: '<i>Register</i>' }, { notes: 'Register' }],
])('adds an event %s, finds it again and adds it once', async (_, change, expected) => {
  expect(await calendar.holds(event(change))).toBe(false);
  await calendar.add([event(change), event(change)]);
  await calendar.add([event(change)]);
  expect(kept).toEqual([expect.objectContaining(expected)]);
  expect(await calendar.holds(event(change))).toBe(true);
});

it('looks into the calendar once for a whole run, however the events are ordered', async () => {
  await calendar.add([event({ EventDate: '2027-05-01T10:00:00' })]);
  list.mockClear();
  const days = ['2027-09-30', '2027-05-01', '2026-02-03', 'no date'];
  await calendar.add(days.map((day) => event({ EventDate: `${day}T10:00:00` })));
  expect(list).toHaveBeenCalledTimes(1);
  expect(kept).toHaveLength(3);
});

it('lets runs follow each other, also after one was refused', async () => {
  create.mockRejectedValueOnce(new Error('No account'));
  const refused = calendar.add([event()]);
  const next = Promise.all([calendar.add([event()]), calendar.add([event()])]);
  await expect(refused).rejects.toThrow('No account');
  await next;
  expect(kept).toHaveLength(1);
});

it('marks what is there by title and days, and removes just that', async () => {
  await calendar.add([event(), event({ Title: 'Meeting' })]);
  const moved = event({ EventDate: '2027-05-03T09:00:00', Location: 'Online' });
  const others = [event({ Id: 2, Title: 'Other' }), event({ Id: 3, EventDate: '2027-05-04T10:00:00' })];
  expect(await calendar.holding([moved, ...others])).toEqual(new Set([1]));
  await calendar.remove(moved);
  await calendar.remove(moved);
  expect(kept.map(({ title }) => title)).toEqual(['Noorvane - Meeting']);
  list.mockRejectedValueOnce(new Error('No access'));
  expect(await calendar.holding([event({ Title: 'Meeting' })])).toEqual(new Set());
});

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
/** Midnight in the phone's time zone, and an hour in the company's */
const day = (date: number) => new Date(2027, 4, date);
const at = (date: number, hour: number, minute = 0) => new Date(Date.UTC(2027, 4, date, hour - 4, minute));

let kept: (KeptCalendarEntry & NewCalendarEntry)[];
const list = vi.fn((from: Date, to: Date) =>
  Promise.resolve(kept.filter(({ start, end }) => start < to && end > from)),
);
const create = vi.fn(async (entry: NewCalendarEntry) => {
  await Promise.resolve();
  kept.push({ ...entry, id: String(create.mock.calls.length) });
});
const remove = vi.fn((id: string) => Promise.resolve(void (kept = kept.filter((entry) => entry.id !== id))));
let calendar: DeviceCalendar;

beforeEach(() => {
  kept = [];
  vi.clearAllMocks();
  const device = { calendar: { list, create, remove } };
  TestBed.configureTestingModule({ providers: [{ provide: Device, useValue: device }] });
  const markets = [{ id: 24, timezoneid: 'Arabian Standard Time' }];
  const common = { companyname: { 'en-gb': 'Noorvane' }, instruments: [{ marketid: 24 }], markets };
  const configData = { common };
  Object.assign(TestBed.inject(GlobalVars), { configData });
  calendar = TestBed.inject(DeviceCalendar);
});

it.each<[string, Partial<CalendarEvent>, Partial<NewCalendarEntry>]>([
  ['with a time', {}, { start: at(3, 10), end: at(3, 11, 30), isAllDay: false }],
  ['without an end', { EventEndDate: '2027-05-03T10:00:00' }, { end: at(3, 11) }],
  ['that ends too early', { EventEndDate: '2027-05-02T10:00:00' }, { end: at(3, 11) }],
  ['of one day', { IsAllDayEvent: true }, { start: day(3), end: day(4), isAllDay: true, reminder: 900 }],
  ['of three days', { DateType: 2, EventEndDate: '2027-05-05T00:00:00' }, { start: day(3), end: day(6) }],
  ['of days in the wrong order', { DateType: 2, EventEndDate: '2027-05-01T00:00:00' }, { end: day(4) }],
  [
    'with markup',
    {
      Title: '"A" <b>day</b>\nout\r',
      Text: '<p>Come\nearly.</p><p>Lunch &amp; talks</p>',
      LinkDescription: 'Link',
    },
    { title: "Noorvane - 'A' dayout\r", notes: 'Come early.\nLunch & talks' },
  ],
  ['with a link alone', { Text: '', LinkDescription: '<i>Register</i>' }, { notes: 'Register' }],
])('adds an event %s, finds it again and adds it once', async (_, change, expected) => {
  expect(await calendar.hasCurrentEntry(event(change))).toBe(false);
  await calendar.add([event(change), event(change)]);
  await calendar.add([event(change)]);
  expect(kept).toEqual([expect.objectContaining(expected)]);
  expect(await calendar.hasCurrentEntry(event(change))).toBe(true);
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

it('finds an added event by its time, also after a change of venue, and removes only its entry', async () => {
  await calendar.add([event(), event({ Title: 'Meeting' })]);
  const online = event({ Location: 'Online' });
  const others = [event({ Id: 2, Title: 'Other' }), event({ Id: 3, EventDate: '2027-05-03T09:00:00' })];
  expect(await calendar.addedEventIds([online, ...others])).toEqual(new Set([1]));
  await calendar.remove(online);
  await calendar.remove(online);
  expect(kept.map(({ title }) => title)).toEqual(['Noorvane - Meeting']);
  list.mockRejectedValueOnce(new Error('No access'));
  expect(await calendar.addedEventIds([event({ Title: 'Meeting' })])).toEqual(new Set());
});

it.each<[string, Partial<CalendarEvent>]>([
  ['an hour', { EventDate: '2027-05-03T09:00:00' }],
  ['a place', { Location: 'Online' }],
  ['a text', { Text: 'Dial-in: 123' }],
  ['no hour any more', { IsAllDayEvent: true }],
  ['an hour of the same day that is another one on the phone', { EventDate: '2027-05-03T03:00:00' }],
])('replaces the entry of an event that got %s, and no other one', async (_, change) => {
  const others = [event({ Title: 'Meeting' }), event({ EventDate: '2027-05-04T10:00:00' })];
  await calendar.add([event(), ...others]);
  expect(await calendar.hasCurrentEntry(event(change))).toBe(false);
  await calendar.add([event(change)]);
  expect(await calendar.hasCurrentEntry(event(change))).toBe(true);
  expect(await calendar.hasCurrentEntry(event())).toBe(false);
  expect(kept).toHaveLength(3);
});

it.each<[string, Partial<CalendarEvent>]>([
  ['nothing new', {}],
  ['an hour', { EventDate: '2027-05-03T09:00:00' }],
  ['a place', { Location: 'Online' }],
  ['a text', { Text: 'Dial-in: 123' }],
])('keeps what the user has written into an entry when its event gets %s', async (_, change) => {
  const former = event({ Text: 'Dial-in<br>follows.' });
  await calendar.add([former]);
  // Some calendars store notes as HTML once the user has changed them
  const notes = 'Dial-in<br>follows.<br>Take <omar@mail.example> along';
  Object.assign(kept[0]!, { location: 'Room 5', notes });
  const changed = { ...former, ...change };
  await calendar.add([changed]);
  await calendar.add([changed]);
  expect(kept).toHaveLength(1);
  const now = kept[0]!;
  expect(`${now.location} ${now.notes}`).toContain('Room 5');
  expect(now.notes).toContain(changed.Text);
  expect(now.notes.split('follows.')).toHaveLength(2);
  expect(now.notes).toContain('Take <omar@mail.example> along');
  expect(await calendar.hasCurrentEntry(changed)).toBe(true);
});

it('adds the other events when a former entry can’t be deleted', async () => {
  await calendar.add([event()]);
  remove.mockRejectedValueOnce(new Error('Shared with others'));
  vi.spyOn(console, 'warn').mockReturnValueOnce();
  await calendar.add([event({ Location: 'Online' }), event({ Id: 2, Title: 'Meeting' })]);
  expect(kept.map(({ title }) => title)).toContain('Noorvane - Meeting');
});

it('keeps two events of one name on one day apart', async () => {
  const second = (hour: number) =>
    event({ Id: 2, EventDate: `2027-05-03T${hour}:00:00`, EventEndDate: null });
  const starts = () => kept.map(({ start }) => start);
  const both = [event(), second(14)];
  await calendar.add(both);
  await calendar.add(both);
  expect(starts()).toEqual([at(3, 10), at(3, 14)]);
  expect(remove).not.toHaveBeenCalled();

  // The same when they are added one by one, and after one of them has moved
  kept = [];
  calendar.listed = both;
  for (const one of both) await calendar.add([one]);
  expect(starts()).toEqual([at(3, 10), at(3, 14)]);
  calendar.listed = [event(), second(16)];
  await calendar.add([event({ Text: 'Dial-in: 123' })]);
  await calendar.add([second(16)]);
  expect(starts()).toEqual([at(3, 10), at(3, 16)]);
  await calendar.remove(event({ EventDate: '2027-05-03T09:00:00' }));
  await calendar.remove(event());
  expect(starts()).toEqual([at(3, 16)]);
});

it('keeps events of one name on two days apart where the phone’s date is another than the company’s', async () => {
  for (const [Id, day] of [4, 3].entries())
    await calendar.add([event({ Id, EventDate: `2027-05-0${day}T03:00:00`, EventEndDate: null })]);
  expect(kept.map(({ start }) => start)).toEqual([at(4, 3), at(3, 3)]);
});

describe('an entry of an earlier version', () => {
  const Text = '<p>At noon.</p>\n<p>R&amp;D&nbsp;day</p>';
  const keepOld = (start: Date, end: Date) =>
    kept.push({
      ...{
        id: 'old',
        title: 'Noorvane - Results',
        location: '',
        notes: 'At noon.R&amp;D&nbsp;day',
        link: '',
      },
      ...{ start, end, isAllDay: false },
    });

  it('counts as added although its notes are formatted differently', async () => {
    keepOld(at(3, 10), at(3, 11, 30));
    expect(await calendar.hasCurrentEntry(event({ Text }))).toBe(true);
    await calendar.add([event({ Text })]);
    expect(kept.map(({ id }) => id)).toEqual(['old']);
  });

  it('leaves nothing of a former place in the notes', async () => {
    keepOld(at(3, 10), at(3, 11, 30));
    kept[0]!.location = 'To be announced';
    await calendar.add([event({ Text, Location: 'Hall B' })]);
    expect(kept).toEqual([expect.objectContaining({ location: 'Hall B', notes: 'At noon.\nR&D\u00a0day' })]);
  });

  // The phone may be in another time zone, where the event falls on another day
  it.each([1, 10, 23])("moves from %i o'clock by the phone's clock to its moment", async (hour) => {
    const digits = `2027-05-03T${String(hour).padStart(2, '0')}:00:00`;
    const moved = event({ Text, EventDate: digits, EventEndDate: null });
    keepOld(new Date(2027, 4, 3, hour), new Date(2027, 4, 3, hour + 1));
    await calendar.add([moved]);
    expect(kept.map(({ start }) => start)).toEqual([at(3, hour)]);
  });
});

import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { KeyValueStore } from '../data/key-value-store';
import { Device, type CalendarEntry, type KeptCalendarEntry, type NewCalendarEntry } from '../device/device';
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
  // Copies, as from a phone
  Promise.resolve(structuredClone(kept.filter(({ start, end }) => start < to && end > from))),
);
const create = vi.fn(async (entry: NewCalendarEntry) => {
  await Promise.resolve();
  const id = String(create.mock.calls.length);
  kept.push({ ...entry, id });
  return id;
});
const update = vi.fn((id: string, change: Partial<CalendarEntry>) => {
  Object.assign(
    kept.find((entry) => entry.id === id)!,
    change,
  );
  return Promise.resolve();
});
const remove = vi.fn((id: string) => Promise.resolve(void (kept = kept.filter((entry) => entry.id !== id))));
const mayDelete = vi.fn(() => Promise.resolve(false));
const removeEvent = (event: CalendarEvent) => calendar.remove(event, mayDelete);
let calendar: DeviceCalendar;

beforeEach(() => {
  // The app forgets entries of events that are long over
  vi.useFakeTimers({ toFake: ['Date'], now: day(1) });
  kept = [];
  vi.clearAllMocks();
  const device = { calendar: { list, create, update, remove } };
  TestBed.configureTestingModule({ providers: [{ provide: Device, useValue: device }] });
  const markets = [{ id: 24, timezoneid: 'Arabian Standard Time' }];
  const common = { companyname: { 'en-gb': 'Noorvane' }, instruments: [{ marketid: 24 }], markets };
  const configData = { common };
  Object.assign(TestBed.inject(GlobalVars), { configData });
  calendar = TestBed.inject(DeviceCalendar);
});
afterEach(() => vi.useRealTimers());

it.each<[string, Partial<CalendarEvent>, Partial<NewCalendarEntry>]>([
  ['with a time', {}, { start: at(3, 10), end: at(3, 11, 30), isAllDay: false }],
  ['without an end', { EventEndDate: '2027-05-03T10:00:00' }, { end: at(3, 11) }],
  ['that ends too early', { EventEndDate: '2027-05-02T10:00:00' }, { end: at(3, 11) }],
  ['of one day', { IsAllDayEvent: true }, { start: day(3), end: day(4), isAllDay: true, reminders: [900] }],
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

it('reads only the days around the events, unless the user has moved an entry away from them', async () => {
  const days = ['2027-09-30', '2027-05-01', '2027-05-04', 'no date'];
  // Without an hour, which would last until the next day in some time zones
  const events = days.map((day, Id) => event({ Id, EventDate: day, EventEndDate: '', IsAllDayEvent: true }));
  const daysRead = () => list.mock.calls.map(([from, to]) => Math.round((+to - +from) / 86_400_000));
  await calendar.add(events);
  expect(kept).toHaveLength(3);
  expect(daysRead()).toEqual([24, 21]);

  Object.assign(
    kept.find(({ start }) => start.getMonth() === 8)!,
    { start: at(90, 10), end: at(90, 11) },
  );
  await calendar.add(events);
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
  const meeting = event({ Id: 4, Title: 'Meeting' });
  await calendar.add([event(), meeting]);
  const online = event({ Location: 'Online' });
  const others = [event({ Id: 2, Title: 'Other' }), event({ Id: 3, EventDate: '2027-05-03T09:00:00' })];
  expect(await calendar.addedEventIds([online, ...others])).toEqual(new Set([1]));
  await removeEvent(online);
  await removeEvent(online);
  expect(kept.map(({ title }) => title)).toEqual(['Noorvane - Meeting']);
  list.mockRejectedValueOnce(new Error('No access'));
  expect(await calendar.addedEventIds([meeting])).toEqual(new Set());
});

it.each<[string, Partial<CalendarEvent>]>([
  ['an hour', { EventDate: '2027-05-03T09:00:00' }],
  ['a place', { Location: 'Online' }],
  ['a text', { Text: 'Dial-in: 123' }],
  ['no hour any more', { IsAllDayEvent: true }],
  ['another day', { EventDate: '2027-06-20T10:00:00', EventEndDate: null }],
  ['another title', { Title: 'النتائج' }],
])('brings the entry of an event up to date that got %s, and no other one', async (_, change) => {
  const others = [event({ Id: 2, Title: 'Meeting' }), event({ Id: 3, EventDate: '2027-05-04T10:00:00' })];
  await calendar.add([event(), ...others]);
  expect(await calendar.hasCurrentEntry(event(change))).toBe(false);
  await calendar.add([event(change)]);
  expect(await calendar.hasCurrentEntry(event(change))).toBe(true);
  expect(await calendar.hasCurrentEntry(event())).toBe(false);
  expect(kept).toHaveLength(3);
});

describe('what the user has written into an entry', () => {
  const former = event({ Text: 'Dial-in<br>follows.', Location: 'Hall' });
  const changes: [string, Partial<CalendarEvent>][] = [
    ['nothing new', {}],
    ['an hour', { EventDate: '2027-05-03T09:00:00' }],
    ['a day without an hour', { EventDate: '2027-05-06', EventEndDate: null, IsAllDayEvent: true }],
    ['a place', { Location: 'Online' }],
    ['a text', { Text: 'Dial-in: 123' }],
    ['no text any more', { Text: '' }],
    ['a title', { Title: 'Results call' }],
  ];
  const edits: [string, Partial<CalendarEntry>][] = [
    ['below the text', { notes: 'Dial-in follows.\nAsk Omar' }],
    ['in a calendar that stores HTML', { notes: 'Dial-in<br>follows.<br>Ask <omar@mail.example>' }],
    ['in place of the text', { notes: 'Ask Omar' }],
    ['beside the place', { location: 'Hall, row 5 with Omar' }],
    ['in place of the place', { location: 'Hallway with Omar' }],
    ['beside the title', { title: 'Noorvane - Results, with Omar' }],
    ['in place of the title', { title: 'Call Omar' }],
  ];
  const cases = changes.flatMap(([news, change]) =>
    edits.map(([place, edit]) => [place, news, edit, change] as const),
  );
  it.each(cases)('%s stays when its event gets %s', async (_, __, edit, change) => {
    await calendar.add([former]);
    Object.assign(kept[0]!, edit);
    const changed = { ...former, ...change };
    await calendar.add([changed]);
    const entry = structuredClone(kept);
    await calendar.add([changed]);
    expect(kept).toEqual(entry);
    expect(kept).toHaveLength(1);
    const texts = [kept[0]!.title, kept[0]!.location, kept[0]!.notes].join('\n');
    expect(texts).toMatch(/omar/i);
    for (const text of [change.Title, change.Location, change.Text]) expect(texts).toContain(text ?? '');
    if ('Text' in change) expect(texts).not.toContain('follows');
    expect(await calendar.hasCurrentEntry(changed)).toBe(true);
  });

  it('stays with reminders, since the entry itself is changed', async () => {
    await calendar.add([former]);
    kept[0]!.reminders = [5];
    await calendar.add([{ ...former, EventDate: '2027-05-05T09:00:00', EventEndDate: null }]);
    expect(kept).toEqual([expect.objectContaining({ id: '1', reminders: [5], start: at(5, 9) })]);
  });

  it('stays with reminders at their hours when an all-day event gets its own hour, or loses it', async () => {
    const [timed, allDay] = [former, { ...former, IsAllDayEvent: true }];
    await calendar.add([allDay]);
    // Nine o'clock: the app's own, two days before, and on the day itself
    kept[0]!.reminders = [900, 2340, -540];
    await calendar.add([timed]);
    const [{ start, reminders = [] }] = kept as [KeptCalendarEntry];
    expect(start).toEqual(at(3, 10));
    // By the phone's clock, where the event may be on another day than in the company's country
    const atNine = [2, 0].map((days) => new Date(2027, 4, start.getDate() - days, 9));
    expect(reminders.map((minutes) => new Date(+start - minutes * 60_000))).toEqual(atNine);
    await calendar.add([allDay]);
    expect(kept).toEqual([expect.objectContaining({ start: day(3), reminders: [900, 2340, -540] })]);
  });

  it('is deleted only when the user agrees', async () => {
    await calendar.add([former]);
    kept[0]!.notes += ' Ask Omar';
    expect(await removeEvent(former)).toBe(false);
    expect(kept).toHaveLength(1);
    mayDelete.mockResolvedValueOnce(true);
    expect(await removeEvent(former)).toBe(true);
    expect(kept).toEqual([]);
  });
});

it('adds an event anew, once, when its entry can neither be changed nor deleted', async () => {
  await calendar.add([event()]);
  vi.spyOn(console, 'warn').mockReturnValue();
  update.mockRejectedValueOnce(new Error('Shared with others'));
  remove.mockRejectedValueOnce(new Error('Shared with others'));
  const events = [event({ Location: 'Online' }), event({ Id: 2, Title: 'Meeting' })];
  await calendar.add(events);
  await calendar.add(events);
  expect(kept.map(({ title }) => title)).toEqual([
    'Noorvane - Results',
    'Noorvane - Results',
    'Noorvane - Meeting',
  ]);
});

it('leaves an entry of the user alone that has got the id of a deleted one', async () => {
  await calendar.add([event()]);
  const dentist = { title: 'Dentist', start: at(5, 9), end: at(5, 10) };
  Object.assign(kept[0]!, dentist);
  await calendar.add([event({ Text: 'Dial-in: 123' })]);
  expect(kept).toEqual([expect.objectContaining(dentist), expect.objectContaining({ start: at(3, 10) })]);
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
  await removeEvent(event({ EventDate: '2027-05-03T09:00:00' }));
  await removeEvent(event());
  expect(starts()).toEqual([at(3, 16)]);
});

it('adds an event at the time from which its namesake has moved away', async () => {
  const moved = event({ EventDate: '2027-05-03T14:00:00', EventEndDate: null });
  const added = event({ Id: 2 });
  const runs = [[[moved, added]], [[added, moved]], [[added], [moved]]];
  for (const run of runs) {
    kept = [];
    calendar.listed = [];
    await calendar.add([event()]);
    calendar.listed = [moved, added];
    expect(await calendar.hasCurrentEntry(added)).toBe(false);
    for (const events of run) await calendar.add(events);
    expect(kept.map(({ start }) => start)).toEqual([at(3, 14), at(3, 10)]);
  }
});

it('adds an event under the name that another one at the same hour has given up', async () => {
  await calendar.add([event()]);
  await calendar.add([event({ Title: 'Annual results' }), event({ Id: 2 })]);
  expect(kept.map(({ title }) => title)).toEqual(['Noorvane - Annual results', 'Noorvane - Results']);
});

it('counts an event that is listed twice as added, though the user has changed the title', async () => {
  await calendar.add([event()]);
  kept[0]!.title += ' with Omar';
  const moved = event({ EventDate: '2027-05-03T09:00:00' });
  const events = [moved, { ...moved, Id: 2 }];
  await calendar.add(events);
  expect(await calendar.addedEventIds(events)).toEqual(new Set([1, 2]));
});

it('adds nothing more once it is cancelled', async () => {
  const cancel = new AbortController();
  const adding = calendar.add([event(), event({ Id: 2, Title: 'Meeting' })], cancel.signal);
  create.mockImplementationOnce((entry) => {
    cancel.abort();
    kept.push({ ...entry, id: '1' });
    return Promise.resolve('1');
  });
  await adding;
  expect(kept.map(({ title }) => title)).toEqual(['Noorvane - Results']);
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

  it('keeps a place that may be the user’s', async () => {
    keepOld(at(3, 10), at(3, 11, 30));
    kept[0]!.location = 'With Omar';
    await calendar.add([event({ Text, Location: 'Hall B' })]);
    expect(kept.map(({ location }) => location)).toEqual(['Hall B, With Omar']);
    await calendar.add([event({ Text, Location: 'Hall C' })]);
    expect(kept.map(({ location }) => location)).toEqual(['Hall C, With Omar']);
  });

  it('is found by its start when the user has added words to its title, unless it belongs to another event', async () => {
    keepOld(at(3, 10), at(3, 11, 30));
    kept[0]!.title += ' call';
    const titles = () => kept.map(({ title }) => title);
    const meeting = event({ Id: 3, Title: 'Meeting' });
    await calendar.add([event({ Text }), meeting]);
    expect(titles()).toEqual(['Noorvane - Results call', 'Noorvane - Meeting']);

    kept = kept.slice(0, 1);
    await TestBed.inject(KeyValueStore).clear();
    await calendar.add([event({ Text }), event({ Id: 2, Title: 'Results call', Text })]);
    expect(titles()).toEqual(['Noorvane - Results call', 'Noorvane - Results']);
  });

  describe('without the link on Android, whose calendar has no field for it', () => {
    const LinkUrl = 'https://a.example/?a=1&b=2';
    const webcast = event({ Text, LinkUrl });

    it.each([
      ['remembers', () => calendar.add([webcast])],
      ['has forgotten', () => keepOld(at(3, 10), at(3, 11, 30))],
    ])('stays as it is until the event has another text, if the app %s the entry', async (_, addOld) => {
      // Written as on iPhones, where the link isn't in the notes
      await addOld();
      kept[0]!.notes += '\nAsk Omar';
      const before = structuredClone(kept);
      TestBed.inject(GlobalVars).isIOS = false;
      expect(await calendar.hasCurrentEntry(webcast)).toBe(true);
      await calendar.add([webcast, { ...webcast, Id: 2 }]);
      expect(kept).toEqual(before);

      const changed = { ...webcast, Text: 'Dial-in: 123' };
      expect(await calendar.hasCurrentEntry(changed)).toBe(false);
      await calendar.add([changed]);
      await calendar.add([changed]);
      expect(kept.map(({ notes }) => notes)).toEqual([`Dial-in: 123\n\n${LinkUrl}\nAsk Omar`]);
    });

    it('gets a link that the event has got since', async () => {
      await calendar.add([event({ Text })]);
      TestBed.inject(GlobalVars).isIOS = false;
      expect(await calendar.hasCurrentEntry(webcast)).toBe(false);
      await calendar.add([webcast]);
      expect(kept.map(({ notes }) => notes)).toEqual([`At noon.\nR&D\u00a0day\n\n${LinkUrl}`]);
    });

    it('is deleted without a question', async () => {
      keepOld(at(3, 10), at(3, 11, 30));
      TestBed.inject(GlobalVars).isIOS = false;
      expect(await removeEvent(webcast)).toBe(true);
    });
  });

  // The phone may be in another time zone, where the event falls on another day
  it.each([1, 10, 23])("moves from %i o'clock by the phone's clock to its moment", async (hour) => {
    const digits = `2027-05-03T${String(hour).padStart(2, '0')}:00:00`;
    const moved = event({ Text, EventDate: digits, EventEndDate: null });
    keepOld(new Date(2027, 4, 3, hour), new Date(2027, 4, 3, hour + 1));
    calendar.listed = [moved];
    await calendar.add([moved]);
    expect(kept.map(({ start }) => start)).toEqual([at(3, hour)]);
  });
});

import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { CERTIFICATE_REFUSED } from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { NO_ANSWER } from '../data/list-of';
import { Requests, type Answer } from '../data/requests';
import { CalendarService, type CalendarEvent } from './calendar-service';

const event = { Id: 7, Title: 'Results', EventDate: '2027-05-03T10:00:00', DateType: 1 };
const types = [{ ID: 1, Name: 'Results' }];
const send = vi.fn<(address: string, options?: object) => Promise<Answer<unknown>>>();

let globals: GlobalVars;
let service: CalendarService;

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000_000, toFake: ['Date'] });
  TestBed.configureTestingModule({
    providers: [CalendarService, { provide: Requests, useValue: { send } }],
  });
  globals = Object.assign(TestBed.inject(GlobalVars), { servicesUrl: '/s/', companyCode: 'ae-KVT' });
  globals.generalSettings.language.value = 'en-GB';
  service = TestBed.inject(CalendarService);
  send.mockReset().mockResolvedValue({ outcome: 'ok', data: [event, null, 'text'] });
});
afterEach(() => vi.useRealTimers());

it.each<[string, () => Promise<unknown>]>([
  ['ae-KVT/en-GB/0/13', () => service.getEventData({ ID: 0, Name: 'All' }, 13, '', '')],
  ['ae-KVT/en-GB/4/13/20270503T100000/7,8', () => service.getEventData({ ID: 4, Name: '' }, 13, '20270503T100000', '7,8')],
  ['ae-KVT/en-GB/12/0/0', () => service.getEventData('upcoming', 12, -1)],
  ['past/ae-KVT/en-GB/12/24/0', () => service.getEventData('past', 12, 24)],
  ['ae-KVT/en-GB', () => service.getAllEventData('upcoming', 20)],
  ['past/ae-KVT/en-GB/20/0/0', () => service.getAllEventData('past', 20)],
  ['past/ae-KVT/en-GB/20/20/0', () => service.getAllEventData('past', 20, 19)],
  ['ae-KVT/en-GB', () => service.getAllUpcomingData()],
])('requests %s, and keeps faulty rows, which count for the paging', async (address, ask) => {
  const faulty = { EventDate: '' };
  expect(await ask()).toEqual([event, faulty, faulty]);
  expect(send.mock.calls[0]![0]).toBe(`/s/fincalendar/${address}`);
}); // prettier-ignore

it('leaves out a text without words or pictures', async () => {
  const texts = [' ', '<p>&nbsp;</p>\n<br/>', '<p>Join</p>', '<p><img src="plan.png"></p>'];
  send.mockResolvedValue({ outcome: 'ok', data: texts.map((Text) => ({ ...event, Text })) });
  const shown = (await service.getAllUpcomingData()) as CalendarEvent[];
  expect(shown.map(({ Text }) => Text)).toEqual([undefined, undefined, ...texts.slice(2)]);
});

it('keeps only files that have a name and an address, and completes links', async () => {
  const file = { FileName: 'agenda.pdf', Location: 'https://files.example/agenda.pdf' };
  const escaped = { FileName: 'Q3%20report.pdf', Location: 'https://files.example/Q3 report.pdf' };
  const EventAttachments = [{ ...file, FileName: null }, file, escaped, { ...file, Location: null }, null];
  send.mockResolvedValue({
    outcome: 'ok',
    data: [
      { ...event, EventAttachments, LinkUrl: 'www.company.example/agm' },
      { ...event, EventAttachments: null, LinkUrl: 'mailto:ir@company.example' },
    ],
  });
  const readable = { FileName: 'Q3 report.pdf', Location: 'https://files.example/Q3%20report.pdf' };
  expect(await service.getAllUpcomingData()).toEqual([
    { ...event, EventAttachments: [file, readable], LinkUrl: 'https://www.company.example/agm' },
    { ...event, LinkUrl: 'mailto:ir@company.example' },
  ]);
});

it.each<[Answer<unknown>, unknown]>([
  [{ outcome: 'failed' }, NO_ANSWER],
  [{ outcome: 'offline' }, NO_ANSWER],
  [{ outcome: 'ok', data: { error: 1 } }, NO_ANSWER],
  [{ outcome: 'refused' }, CERTIFICATE_REFUSED],
])('tells %j from a calendar without events', async (answer, expected) => {
  send.mockResolvedValue(answer);
  expect(await service.getAllUpcomingData()).toBe(expected);
  expect(await service.getEventTypes()).toBe(expected);
  expect(await service.getEventById(7)).toBe(answer.outcome === 'refused' ? CERTIFICATE_REFUSED : null);
});

it('keeps event types for five minutes, and while offline at any age; no empty list', async () => {
  send.mockResolvedValueOnce({ outcome: 'ok', data: [] }).mockResolvedValue({ outcome: 'ok', data: types });
  expect(await service.getEventTypes()).toEqual([]);
  expect(await service.getEventTypes()).toEqual(types);
  expect(await service.getEventTypes()).toEqual(types);
  expect(send).toHaveBeenCalledTimes(2);
  expect(await TestBed.inject(KeyValueStore).get('fincalendar_eventtype_en-gb')).toMatchObject({
    data: types,
  });

  vi.advanceTimersByTime(300_000);
  send.mockResolvedValue({ outcome: 'failed' });
  expect(await service.getEventTypes()).toEqual([]);
  globals.isOnline = false;
  expect(await service.getEventTypes()).toEqual(types);
});

it('loads the id of the last event once, and again while it is 0', async () => {
  send.mockResolvedValueOnce({ outcome: 'ok', data: 0 }).mockResolvedValue({ outcome: 'ok', data: 31 });
  expect([await service.getFirstEventId(), await service.getFirstEventId()]).toEqual([0, 31]);
  expect([await service.getFirstEventId(4), await service.getFirstEventId()]).toEqual([31, 31]);
  expect(send.mock.calls.map(([address]) => address.replace('/s/fincalendar/firsteventid/', ''))).toEqual([
    'ae-KVT/en-GB',
    'ae-KVT/en-GB',
    'ae-KVT/en-GB/4',
  ]);
});

it('asks for a single event by nothing but a whole number, and gives it its id', async () => {
  for (const id of ['../../token', '7/1', '', '1.5']) expect(await service.getEventById(id)).toBeNull();
  expect(send).not.toHaveBeenCalled();
  const { Id: _, ...told } = event;
  send.mockResolvedValue({ outcome: 'ok', data: told });
  expect(await service.getEventById('7')).toEqual(event);
});

import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import type { PushInboxEntry } from '../common/helper/push-inbox';
import { KeyValueStore } from '../data/key-value-store';
import { Requests, type Answer, type RequestOptions } from '../data/requests';
import { PushManagerService } from './push-manager-service';

const payload = { module: 'calendar', MsgId: '42' };
const entry = (Id: number, CreatedOn: string, more: Partial<PushInboxEntry> = {}): PushInboxEntry => ({
  Id,
  Title: `Message ${Id}`,
  JsonData: { module: 'pressreleases', MsgId: Id },
  CreatedOn,
  ...more,
});
const send = vi.fn<(address: string, options: RequestOptions<unknown>) => Promise<Answer<unknown>>>();

let globals: GlobalVars;
let store: KeyValueStore;
let service: PushManagerService;

beforeEach(() => {
  TestBed.configureTestingModule({ providers: [{ provide: Requests, useValue: { send } }] });
  globals = Object.assign(TestBed.inject(GlobalVars), { registrationId: 'r1', companyCode: 'ae-kvt' });
  store = TestBed.inject(KeyValueStore);
  service = TestBed.inject(PushManagerService);
  send.mockReset().mockResolvedValue({ outcome: 'ok', data: [] });
});
afterEach(() => vi.useRealTimers());

const inbox = (language = 'en-gb') => store.get<PushInboxEntry[]>(`listPush_${language}`);
const ids = async () => (await inbox())?.map(({ Id }) => Id);

it('asks for nothing before the device is registered, which only the store may know at the start', async () => {
  globals.registrationId = '';
  expect(await service.getPushData()).toBeNull();
  expect(send).not.toHaveBeenCalled();
  await store.set('pns_registrationId', 'r1');
  await service.getPushData();
  expect(send.mock.calls[0]?.[1].body).toMatchObject({ RegistrationId: 'r1' });
});

it('asks for the messages of a device that is registered while the start still looks for its id', async () => {
  globals.registrationId = '';
  const start = service.getPushData();
  globals.registrationId = 'r1';
  await Promise.all([start, service.getPushData()]);
  expect(send).toHaveBeenCalledOnce();
});

it('asks by itself once a minute at most, but at once for another language', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const asksAfter = async (change: () => unknown) => {
    send.mockClear();
    change();
    await service.refreshInbox();
    return send.mock.calls.length === 1;
  };
  expect(await asksAfter(() => undefined)).toBe(true);
  expect(await asksAfter(() => vi.setSystemTime(Date.now() + 59_000))).toBe(false);
  expect(await asksAfter(() => vi.setSystemTime(Date.now() + 1_000))).toBe(true);
  expect(await asksAfter(() => (globals.generalSettings.language.value = 'ar-ae'))).toBe(true);
});

it('counts the stored messages of the language while the service is silent', async () => {
  send.mockReturnValue(new Promise(() => {}));
  await store.set('listPush_en-gb', [entry(6, '2026-03-04'), entry(7, '2026-03-05')]);
  void service.refreshInbox();
  await vi.waitFor(() => expect(globals.pushCounter).toBe(2));
  globals.generalSettings.language.value = 'ar-ae';
  void service.refreshInbox();
  await vi.waitFor(() => expect(globals.pushCounter).toBe(0));
});

it('fetches what came since the newest message, and leaves the known ones as the user left them', async () => {
  // The request names the day by the phone's clock
  const noon = new Date(2026, 2, 5, 12).toISOString();
  const read = entry(7, noon, { isRead: true, hide: true });
  await store.set('listPush_en-gb', [entry(6, '2026-03-04T08:00:00.000Z'), read]);
  const fetched = [entry(7, noon), entry(9, '2026-03-06T09:00:00Z'), null, 'x'];
  send.mockResolvedValue({ outcome: 'ok', data: [...fetched, entry(8, '2026-03-06T08:00:00Z')] });
  await service.getPushData();
  expect(send.mock.calls[0]?.[1].body).toMatchObject({ FromTime: '20260305', Lang: 'en-gb' });
  expect(await ids()).toEqual([6, 7, 8, 9]);
  expect((await inbox())?.[1]).toEqual(read);
  expect(globals.pushCounter).toBe(3);
});

it('rejects when the service fails, and keeps inbox and counter', async () => {
  await service.storePushNotification(payload, 'New date', false);
  send.mockResolvedValue({ outcome: 'failed' });
  await expect(service.getPushData()).rejects.toThrow();
  expect(await ids()).toEqual([42]);
  expect(globals.pushCounter).toBe(1);
});

it('keeps one entry for a message, however often it arrives, and remembers that it was read', async () => {
  await service.storePushNotification(payload, '', false);
  await service.storePushNotification(payload, 'New date', true);
  await service.storePushNotification(payload, 'Other text', false);
  expect(await inbox()).toMatchObject([{ Id: 42, Title: 'New date', isRead: true, JsonData: payload }]);
  expect(globals.pushCounter).toBe(0);
});

it('loses none of several messages that arrive together', async () => {
  send.mockResolvedValue({ outcome: 'ok', data: [entry(9, '2026-03-06T09:00:00Z')] });
  const arriving = [1, 2, 3].map((MsgId) =>
    service.storePushNotification({ ...payload, MsgId }, 'New', false),
  );
  await Promise.all([service.getPushData(), ...arriving]);
  expect((await ids())?.sort()).toEqual([1, 2, 3, 9]);
  expect(globals.pushCounter).toBe(4);
});

it('puts a late answer into the inbox of the language that it was asked in', async () => {
  send.mockImplementation(() => {
    globals.generalSettings.language.value = 'ar-ae';
    return Promise.resolve({ outcome: 'ok', data: [entry(9, '2026-03-06T09:00:00Z')] });
  });
  await service.getPushData();
  expect(await ids()).toEqual([9]);
  expect(await inbox('ar-ae')).toBeUndefined();
  expect(globals.pushCounter).toBe(0);
});

it('asks again for the days of a fetch that failed, though a message has arrived since', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const asked = () => (send.mock.lastCall?.[1].body as { FromTime: string }).FromTime;
  vi.setSystemTime('2026-03-05T12:00:00');
  await service.getPushData();
  vi.setSystemTime('2026-03-07T12:00:00');
  send.mockResolvedValue({ outcome: 'failed' });
  await service.getPushData().catch(() => undefined);
  await service.storePushNotification(payload, 'New date', false);
  vi.setSystemTime('2026-03-09T12:00:00');
  send.mockResolvedValue({ outcome: 'ok', data: [] });
  await service.getPushData();
  expect(asked()).toBe('20260305');
  await service.getPushData();
  expect(asked()).toBe('20260307');
});

it('keeps what the user has deleted, and does not count it', async () => {
  for (const MsgId of [1, 2]) await service.storePushNotification({ ...payload, MsgId }, 'New', false);
  await service.mark([1], { isRead: true, hide: true });
  expect(await inbox()).toMatchObject([{ Id: 1, hide: true }, { Id: 2 }]);
  expect(globals.pushCounter).toBe(1);
});

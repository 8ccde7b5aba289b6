import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { KeyValueStore } from '../data/key-value-store';
import { Device } from '../device/device';
import { Requests, type Answer, type RequestOptions } from '../data/requests';
import { AuthService } from './auth-service';
import { ProfileService } from './profile-service';
import { SignedInUser } from './signed-in-user';

const share = {
  Id: 40110,
  Ticker: ' NRV ',
  Name: 'Noorvane',
  Market: 'Abu Dhabi',
  Company: 'Noorvane Energy',
};
const answer = {
  watchlist: { enabled: true, watchlist: [share] },
  indices: { enabled: false, indices: null },
};
const send = vi.fn<(address: string, options: RequestOptions<unknown>) => Promise<Answer<unknown>>>();

let connectionChanges: ((isOnline: boolean) => void)[] = [];
let resume = () => {};
const device = {
  network: {
    isOnline: () => true,
    onChange: (listener: (isOnline: boolean) => void) => void connectionChanges.push(listener),
  },
  app: { onResume: (handler: () => void) => (resume = handler) },
};

let globals: GlobalVars;
let service: ProfileService;

/** Starts the application. `stored`: the copy that the last run left on the device. */
async function start(stored?: unknown): Promise<void> {
  connectionChanges = [];
  TestBed.resetTestingModule().configureTestingModule({
    providers: [
      { provide: Requests, useValue: { send, onAnswer: () => {} } },
      { provide: Device, useValue: device },
    ],
  });
  if (stored) await TestBed.inject(KeyValueStore).set('profilesettings', JSON.stringify(stored));
  globals = Object.assign(TestBed.inject(GlobalVars), { servicesUrl: '/s/' });
  globals.user = { access_token: 't1', userName: 'a@b.example' };
  service = TestBed.inject(ProfileService);
}

beforeEach(async () => {
  send.mockReset().mockResolvedValue({ outcome: 'ok', data: answer });
  await start();
});

const storedProfile = async () =>
  JSON.parse((await TestBed.inject(KeyValueStore).get<string>('profilesettings')) ?? 'null') as unknown;

it("takes the user's lists from the service and keeps them on the device", async () => {
  globals.profileSettings.emailAlert = 3;
  await service.getSetingsProfileData();
  expect(send).toHaveBeenCalledWith(
    '/s/profile/settings/',
    expect.objectContaining({ headers: { Authorization: 'Bearer t1' } }),
  );
  expect(globals.profileSettings).toMatchObject({
    enableWatchlist: true,
    watchlist: [{ ...share, Ticker: 'NRV' }],
    enableIndices: false,
    indices: [],
    emailAlert: 3,
  });
  expect(await storedProfile()).toMatchObject({ ...globals.profileSettings, userName: 'a@b.example' });
});

it('takes 1 and 0 for the switches', async () => {
  const data = { watchlist: { ...answer.watchlist, enabled: 1 }, indices: { ...answer.indices, enabled: 0 } };
  send.mockImplementation((_, { accept }) =>
    Promise.resolve(accept!(data) ? { outcome: 'ok', data } : { outcome: 'failed' }),
  );
  await service.getSetingsProfileData();
  expect(globals.profileSettings).toMatchObject({ enableWatchlist: true, enableIndices: false });
  expect(service.canEdit).toBe(true);
});

it('takes rows without a ticker, and leaves out what is no row', async () => {
  const rows = [null, {}, { Id: null }, { Id: 1 }, { Id: '2', Ticker: 4080 }];
  const watchlist = { enabled: true, watchlist: rows };
  send.mockResolvedValue({ outcome: 'ok', data: { ...answer, watchlist } });
  await service.getSetingsProfileData();
  expect(globals.profileSettings.watchlist).toEqual([
    { Id: 1, Ticker: '' },
    { Id: 2, Ticker: '4080' },
  ]);
});

it('serves the stored lists, to read with a connection and to edit without one, and to their user only', async () => {
  await service.getSetingsProfileData();
  const stored = await storedProfile();
  const profile = structuredClone(globals.profileSettings);
  for (const [isOnline, outcome] of [
    [false, 'offline'],
    [true, 'failed'],
  ] as const) {
    await start(stored);
    globals.isOnline = isOnline;
    send.mockResolvedValue({ outcome });
    expect(await service.getSetingsProfileData()).toMatchObject(profile);
    expect(globals.profileSettings).toMatchObject(profile);
    expect([service.hasLists, service.canEdit]).toEqual([true, !isOnline]);
  }

  for (const userName of ['b@b.example', undefined]) {
    await start({ ...(stored as object), userName });
    expect(await service.getSetingsProfileData()).toBeNull();
    expect(globals.profileSettings.watchlist).toEqual([]);
    expect(service.hasLists).toBe(false);
    expect(await storedProfile()).toBeNull();
  }
});

it('asks nothing for a user whose token has ended', async () => {
  globals.user!.expires_date = Date.now() - 1;
  expect(await service.getSetingsProfileData()).toBeNull();
  expect(send).not.toHaveBeenCalled();
});

it('reads lists again that are older than a minute when the phone wakes up', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  await service.getSetingsProfileData();
  vi.advanceTimersByTime(59_000);
  resume();
  expect(send).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(2000);
  const watchlist = { enabled: true, watchlist: [share, { ...share, Id: 2 }] };
  send.mockResolvedValue({ outcome: 'ok', data: { ...answer, watchlist } });
  resume();
  await vi.waitFor(() => expect(globals.profileSettings.watchlist).toHaveLength(2));
  vi.useRealTimers();
});

it('keeps the lists of a user who has signed out meanwhile out of the profile', async () => {
  send.mockImplementation(() => {
    TestBed.inject(SignedInUser).signOut();
    return Promise.resolve({ outcome: 'ok', data: answer });
  });
  expect(await service.getSetingsProfileData()).toBeNull();
  expect(globals.profileSettings.watchlist).toEqual([]);
  expect(await storedProfile()).toBeNull();
});

it('whoever signs in after somebody else gets nothing of theirs, whatever the service says', async () => {
  await service.getSetingsProfileData();
  send.mockResolvedValue({ outcome: 'failed' });
  TestBed.inject(SignedInUser).signIn({ access_token: 't2', userName: 'b@b.example' });
  expect(await service.getSetingsProfileData()).toBeNull();
  expect(globals.profileSettings.watchlist).toEqual([]);
  expect(service.hasLists).toBe(false);
  expect(await TestBed.inject(AuthService).getUserData()).toMatchObject({ userName: 'b@b.example' });
});

describe('while something is saved', () => {
  const other = { ...share, Id: 40999 };
  /** Requests that still wait for their answer */
  let asked: {
    address: string;
    options: RequestOptions<unknown>;
    reply: (answer: Answer<unknown>) => void;
  }[];
  const settled = () => new Promise((resolve) => setTimeout(resolve));
  const reply = async (address: string, result: Answer<unknown>) => {
    await settled();
    const at = asked.findIndex((request) => request.address === `/s/${address}`);
    expect(at, address).not.toBe(-1);
    asked.splice(at, 1)[0]!.reply(result);
    await settled();
  };
  const ok: Answer<unknown> = { outcome: 'ok', data: answer };

  beforeEach(async () => {
    await service.getSetingsProfileData();
    asked = [];
    send.mockImplementation(
      (address, options) => new Promise((resolve) => asked.push({ address, options, reply: resolve })),
    );
  });

  it('an edit during a request for the lists stays, and is sent after it', async () => {
    void service.getSetingsProfileData();
    service.saveWatchlistData('watchlist', [other]);
    await reply('profile/settings/', ok);
    expect(globals.profileSettings.watchlist).toEqual([other]);
    void service.getSetingsProfileData();
    await reply('watchlist', ok);
    expect(globals.profileSettings.watchlist).toEqual([other]);
    await reply('profile/settings/', ok);
    expect(globals.profileSettings.watchlist).toEqual([{ ...share, Ticker: 'NRV' }]);
  });

  it('an edit after a pause of some seconds leaves alone what another device has added', async () => {
    vi.useFakeTimers({ toFake: ['Date'] });
    service.saveWatchlistData('watchlist', [row(2)]);
    await settled();
    await reply('watchlist', ok);
    vi.advanceTimersByTime(1000);
    service.saveWatchlistData('watchlist', [row(2), row(3)]);
    await settled();
    await reply('watchlist', ok);
    vi.advanceTimersByTime(5000);
    service.saveWatchlistData('watchlist', [row(3)]);
    await settled();
    await reply('profile/settings/', listOf(2, 3, 4));
    expect(bodies()).toEqual(['InstrumentIds=3,4']);
    vi.useRealTimers();
  });

  it('later edits wait, and the next user gets lists of their own', async () => {
    service.saveWatchlistData('watchlist', [other]);
    await settled();
    service.saveWatchlistData('watchlist', []);
    await settled();
    expect(asked.map(({ options }) => options.body)).toEqual(['InstrumentIds=40999']);

    TestBed.inject(AuthService).logout();
    service.removeProfileData();
    globals.user = { access_token: 't2', userName: 'b@b.example' };
    void service.getSetingsProfileData();
    await reply('watchlist', ok);
    expect(asked.map(({ options }) => [options.headers!['Authorization'], options.body])).toEqual([
      ['Bearer t2', undefined],
      ['Bearer t1', 'InstrumentIds=""'],
    ]);
    expect(await storedProfile()).toBeNull();
    await reply('watchlist', ok);
    expect(service.hasLists).toBe(false);
    await reply('profile/settings/', ok);
    expect(globals.profileSettings.watchlist).toEqual([{ ...share, Ticker: 'NRV' }]);
  });

  it('lists that were never read are not stored as empty ones', async () => {
    TestBed.inject(AuthService).logout();
    service.removeProfileData();
    globals.user = { access_token: 't2', userName: 'b@b.example' };
    service.saveWatchlistData('watchlist', [other]);
    service.saveWatchlistSetting('watchlist', true);
    await settled();
    await reply('profile/watchliststatus', ok);
    expect(asked).toEqual([]);
    expect(await storedProfile()).toBeNull();

    // The walkthrough has loaded the list by a request of its own
    service.applyLoadedList('watchlist', [share]);
    service.saveWatchlistData('watchlist', [share, other]);
    await settled();
    expect(asked.map(({ options }) => options.body)).toEqual(['InstrumentIds=40110,40999']);
  });

  it('what the service refuses goes with the next answer', async () => {
    service.saveWatchlistSetting('watchlist', false);
    await settled();
    await reply('profile/watchliststatus', { outcome: 'failed', body: '' });
    expect(globals.profileSettings.enableWatchlist).toBe(false);
    void service.getSetingsProfileData();
    await reply('profile/settings/', ok);
    expect(globals.profileSettings.enableWatchlist).toBe(true);
    expect(asked).toEqual([]);
  });

  it('an edit right after a refused one is saved without it', async () => {
    service.saveWatchlistData('watchlist', [share, row(2)]);
    await settled();
    await reply('watchlist', { outcome: 'failed', status: 400, body: '' });
    service.saveWatchlistData('watchlist', [row(2), row(3)]);
    await reply('profile/settings/', listOf(40110));
    expect(bodies()).toEqual(['InstrumentIds=3']);
  });

  it('what had no answer is kept, and done to the list that the service has by then', async () => {
    service.saveWatchlistData('watchlist', [row(1), row(2)]);
    await settled();
    await reply('watchlist', { outcome: 'failed', status: 503, body: '' });
    expect(asked).toEqual([]);

    await start(await storedProfile());
    void service.getSetingsProfileData();
    await settled();
    expect(globals.profileSettings.watchlist.map(({ Id }) => Id)).toEqual([1, 2]);
    // 40110 was removed here, 3 was added on another device
    await reply('profile/settings/', listOf(3, 40110));
    expect(bodies()).toEqual(['InstrumentIds=3,1,2']);

    // During that request the next edit waits. Then its own request fails offline.
    service.saveWatchlistData('watchlist', [row(3), row(2)]);
    await reply('watchlist', ok);
    expect(bodies()).toEqual(['InstrumentIds=3,2']);
    await reply('watchlist', { outcome: 'offline' });
    expect(asked).toEqual([]);
    await reconnect();
    await reply('profile/settings/', listOf(3, 4, 1, 2));
    expect(bodies()).toEqual(['InstrumentIds=3,4,2']);
    await reply('watchlist', ok);
    expect(await storedProfile()).toHaveProperty('edits', {});
    expect(asked).toEqual([]);
  });

  const row = (Id: number) => ({ ...share, Id });
  const listOf = (...ids: number[]) => ({
    outcome: 'ok' as const,
    data: { ...answer, watchlist: { enabled: true, watchlist: ids.map(row) } },
  });
  const bodies = () => asked.map(({ options }) => options.body);
  const reconnect = async () => {
    for (const change of connectionChanges) change(true);
    await settled();
  };

  it('what the service has taken is not done again to a list that was changed elsewhere since', async () => {
    service.saveWatchlistData('watchlist', [share, row(2)]);
    await settled();
    service.saveWatchlistData('watchlist', [row(2), row(3)]);
    await reply('watchlist', ok);
    expect(bodies()).toEqual(['InstrumentIds=2,3']);
    await reply('watchlist', { outcome: 'failed' });
    await reconnect();
    // 2 was removed on another device, and 4 added
    await reply('profile/settings/', listOf(40110, 4));
    expect(bodies()).toEqual(['InstrumentIds=4,3']);
  });

  it('whoever changes a list and signs out at once finds it changed', async () => {
    service.saveWatchlistData('watchlist', [row(2)]);
    await settled();
    await reply('watchlist', { outcome: 'failed' });
    service.saveWatchlistData('watchlist', [row(2), row(3)]);
    await settled();
    TestBed.inject(SignedInUser).signOut();
    await reply('profile/settings/', listOf(40110, 4));
    expect(asked.map(({ options }) => [options.headers!['Authorization'], options.body])).toEqual([
      ['Bearer t1', 'InstrumentIds=4,2,3'],
    ]);
    await reply('watchlist', ok);
    expect(globals.profileSettings.watchlist).toEqual([]);
    expect(await storedProfile()).toBeNull();
  });

  it('edits that wait for slow requests are sent although their user signs out meanwhile', async () => {
    vi.useFakeTimers({ toFake: ['Date'] });
    service.saveWatchlistData('watchlist', [row(2)]);
    service.saveWatchlistData('indices', [row(3)]);
    await settled();
    vi.advanceTimersByTime(6000);
    await reply('watchlist', ok);
    // The indices may have changed on another device during the save
    service.saveWatchlistData('watchlist', [row(2), row(4)]);
    vi.advanceTimersByTime(6000);
    TestBed.inject(SignedInUser).signOut();
    await reply('profile/settings/', listOf(2));
    expect(bodies()).toEqual(['InstrumentIds=2,4']);
    await reply('watchlist', ok);
    expect(bodies()).toEqual(['InstrumentIds=3']);
    vi.useRealTimers();
  });

  it('what is saved while the sign-in page is open isn’t sent again at the next start', async () => {
    service.saveWatchlistData('watchlist', [row(2)]);
    await settled();
    expect(await storedProfile()).not.toHaveProperty('edits', {});
    TestBed.inject(AuthService).logout();
    await reply('watchlist', ok);
    expect(await storedProfile()).toHaveProperty('edits', {});
  });

  it('edits from before a new sign-in are sent first, or they would undo later ones', async () => {
    vi.useFakeTimers({ toFake: ['Date'] });
    vi.advanceTimersByTime(5000);
    service.saveWatchlistData('watchlist', [share, row(2)]);
    await settled();
    // The same user, who types the address in another way
    TestBed.inject(SignedInUser).signIn({ access_token: 't2', userName: 'A@b.example' });
    await settled();
    const tokens = () => asked.map(({ options }) => options.headers!['Authorization']);
    expect(tokens()).toEqual(['Bearer t1']);
    await reply('profile/settings/', listOf(40110));
    await reply('watchlist', ok);
    expect(tokens()).toEqual(['Bearer t2']);
    expect(globals.profileSettings.watchlist).toHaveLength(2);
    vi.useRealTimers();
  });

  it('the next user doesn’t wait for an answer to the former one', async () => {
    vi.useFakeTimers({ toFake: ['Date'] });
    vi.advanceTimersByTime(5000);
    service.saveWatchlistData('watchlist', [share, row(2)]);
    await settled();
    TestBed.inject(SignedInUser).signIn({ access_token: 't2', userName: 'b@b.example' });
    await settled();
    expect(asked.map(({ options }) => options.headers!['Authorization'])).toEqual(['Bearer t1', 'Bearer t2']);
    vi.useRealTimers();
  });

  it('a new account with the address of a deleted one begins without its lists and unsent edits', async () => {
    service.saveWatchlistData('watchlist', [row(2)]);
    await settled();
    await reply('watchlist', { outcome: 'failed' });
    const { user } = globals;
    TestBed.inject(SignedInUser).signOut();
    service.forget(user);
    TestBed.inject(SignedInUser).signIn({ access_token: 't2', userName: 'a@b.example' });
    expect(globals.profileSettings.watchlist).toEqual([]);
    await reply('profile/settings/', listOf());
    expect(globals.profileSettings.watchlist).toEqual([]);
    expect(asked).toEqual([]);
  });

  it("a hotel's page is no answer to a save", async () => {
    service.saveWatchlistSetting('watchlist', false);
    await settled();
    const { accept } = asked[0]!.options;
    expect(['OK', '', '<!DOCTYPE html><title>Welcome'].map((text) => accept!(text))).toEqual([
      true,
      true,
      false,
    ]);
  });

  it('what a slow device tells of the last run leaves alone what was changed since', async () => {
    await start({ ...globals.profileSettings, userName: 'a@b.example', edits: {} });
    service.applyLoadedList('watchlist', [share]);
    service.saveWatchlistData('watchlist', [share, other]);
    await settled();
    await settled();
    expect(service.hasLists).toBe(true);
    expect(globals.profileSettings.watchlist.map(({ Id }) => Id)).toEqual([40110, 40999]);
  });

  it('rows that were edited for a while leave alone what has come to the list since', async () => {
    const before = globals.profileSettings.watchlist;
    const data = { ...answer, watchlist: { enabled: true, watchlist: [share, { ...share, Id: 2 }] } };
    void service.getSetingsProfileData();
    await reply('profile/settings/', { outcome: 'ok', data });
    service.saveWatchlistData('watchlist', [], before);
    await settled();
    expect(asked.map(({ options }) => options.body)).toEqual(['InstrumentIds=2']);
  });
});

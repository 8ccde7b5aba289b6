import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { KeyValueStore } from '../data/key-value-store';
import { BrowserDevice } from '../device/browser/browser-device';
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

let globals: GlobalVars;
let service: ProfileService;

beforeEach(() => {
  TestBed.configureTestingModule({
    providers: [
      { provide: Requests, useValue: { send } },
      { provide: Device, useClass: BrowserDevice },
    ],
  });
  globals = Object.assign(TestBed.inject(GlobalVars), { servicesUrl: '/s/' });
  globals.user = { access_token: 't1', userName: 'a@b.example' };
  service = TestBed.inject(ProfileService);
  send.mockReset().mockResolvedValue({ outcome: 'ok', data: answer });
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
  expect(await storedProfile()).toEqual(globals.profileSettings);
});

it('takes rows without a ticker, and leaves out what is no row', async () => {
  const rows = [null, {}, { Id: 1 }, { Id: 2, Ticker: 4080 }];
  const watchlist = { enabled: true, watchlist: rows };
  send.mockResolvedValue({ outcome: 'ok', data: { ...answer, watchlist } });
  await service.getSetingsProfileData();
  expect(globals.profileSettings.watchlist).toEqual([
    { Id: 1, Ticker: '' },
    { Id: 2, Ticker: '4080' },
  ]);
});

it('serves the stored lists while offline and after a failure', async () => {
  await service.getSetingsProfileData();
  const profile = structuredClone(globals.profileSettings);
  for (const [isOnline, outcome] of [
    [false, 'offline'],
    [true, 'failed'],
  ] as const) {
    globals.isOnline = isOnline;
    globals.profileSettings = { ...profile, watchlist: [] };
    send.mockResolvedValue({ outcome });
    expect(await service.getSetingsProfileData()).toEqual(profile);
    expect(globals.profileSettings).toEqual(profile);
  }
});

it('asks nothing for a user whose token has ended', async () => {
  globals.user!.expires_date = Date.now() - 1;
  expect(await service.getSetingsProfileData()).toBeNull();
  expect(send).not.toHaveBeenCalled();
});

it('keeps the lists of a user who has signed out meanwhile out of the profile', async () => {
  send.mockImplementation(() => {
    globals.user = undefined;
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
  /** What was asked, each with what answers it */
  let asked: {
    address: string;
    options: RequestOptions<unknown>;
    reply: (answer: Answer<unknown>) => void;
  }[];
  const settled = () => new Promise((resolve) => setTimeout(resolve));
  const reply = async (address: string, result: Answer<unknown>) => {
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

  it('an edit wins over answers that were asked for before', async () => {
    void service.getSetingsProfileData();
    service.saveWatchlistData('watchlist', [other]);
    await settled();
    void service.getSetingsProfileData();
    await reply('profile/settings/', ok);
    await reply('watchlist', ok);
    await reply('profile/settings/', ok);
    expect(globals.profileSettings.watchlist).toEqual([other]);

    void service.getSetingsProfileData();
    await reply('profile/settings/', ok);
    expect(globals.profileSettings.watchlist).toEqual([{ ...share, Ticker: 'NRV' }]);
  });

  it('later edits wait, and the next user gets lists of their own', async () => {
    service.saveWatchlistData('watchlist', [other]);
    service.saveWatchlistData('watchlist', []);
    await settled();
    expect(asked.map(({ options }) => options.body)).toEqual(['InstrumentIds=40999']);

    TestBed.inject(AuthService).logout();
    service.removeProfileData();
    globals.user = { access_token: 't2', userName: 'b@b.example' };
    void service.getSetingsProfileData();
    await reply('watchlist', ok);
    expect(asked[0]!.options).toMatchObject({
      body: 'InstrumentIds=""',
      headers: { Authorization: 'Bearer t1' },
    });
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
    service.saveWatchlistSetting('watchlist', true);
    await settled();
    await reply('profile/watchliststatus', ok);
    expect(await storedProfile()).toBeNull();
  });
});

import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { KeyValueStore } from '../data/key-value-store';
import { Requests, type Answer, type RequestOptions } from '../data/requests';
import { ProfileService } from './profile-service';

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
  TestBed.configureTestingModule({ providers: [{ provide: Requests, useValue: { send } }] });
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
  const rows = [null, { Id: 1 }, { Id: 2, Ticker: 4080 }];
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

import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { Requests, type Answer, type RequestOptions } from '../data/requests';
import { Device } from '../device/device';
import { AuthService } from './auth-service';
import { ProfileService } from './profile-service';
import { SignedInUser } from './signed-in-user';

const wait = (time: number) => new Promise<void>((resolve) => setTimeout(resolve, time));

/** Random numbers from 0 to 1, the same ones for the same seed */
const randomFrom = (seed: number) => () => (seed = (seed * 48271) % 2147483647) / 2147483647;

const shareOf = (user: string, index: number) => user.length * 100 + index;
const row = (Id: number) => ({ Id, Ticker: '', Name: null, Market: '', Company: '' });

/**
 * Two users share a phone, and sign in and out while they edit their watchlists. Answers are slow or lost, and
 * sessions end. Returns what is wrong with the lists at the service afterwards.
 */
async function share(seed: number): Promise<string[]> {
  const random = randomFrom(seed);
  const watchlists: Record<string, number[]> = { omar: [], layla: [] };
  /** What each user has done last with a share: true when it was added */
  const wanted: Record<string, Map<number, boolean>> = { omar: new Map(), layla: new Map() };
  const sessions = new Set<string>();
  const faults: string[] = [];
  let [running, signIns, isCalm] = [0, 0, false];

  const answer = async (address: string, options: RequestOptions<unknown>): Promise<Answer<unknown>> => {
    const session = options.headers!['Authorization']!.replace('Bearer ', '');
    const user = session.replace(/\d+/, '');
    await wait(isCalm ? 100 : random() ** 4 * 12_000);
    if (!sessions.has(session)) return { outcome: 'failed', status: 401, body: '' };
    if (!isCalm && random() < 0.1) return { outcome: 'failed' };
    if (address.endsWith('watchlist')) {
      const ids = (options.body as string).match(/\d+/g)?.map(Number) ?? [];
      if (ids.some((id) => Math.floor(id / 100) !== user.length))
        faults.push(`${user} has got another's list`);
      watchlists[user] = ids;
    }
    const watchlist = { enabled: true, watchlist: watchlists[user]!.map(row) };
    await wait(isCalm ? 100 : random() ** 4 * 12_000);
    if (!isCalm && random() < 0.1) return { outcome: 'failed' };
    return { outcome: 'ok', data: { watchlist, indices: { enabled: true, indices: [] } } };
  };
  const send = (address: string, options: RequestOptions<unknown>) => {
    running++;
    return answer(address, options).finally(() => running--);
  };

  let resume = () => {};
  const device = {
    network: { isOnline: () => true, onChange: () => undefined },
    app: { onResume: (handler: () => void) => (resume = handler) },
  };
  TestBed.resetTestingModule().configureTestingModule({
    providers: [
      { provide: Requests, useValue: { send, onAnswer: () => {} } },
      { provide: Device, useValue: device },
    ],
  });
  const globals = TestBed.inject(GlobalVars);
  const profile = TestBed.inject(ProfileService);
  const signedIn = TestBed.inject(SignedInUser);

  let current = 'layla';
  const signIn = (user: string) => {
    const isSent = [...wanted[current]!].every(([id, isIn]) => watchlists[current]!.includes(id) === isIn);
    // What waits is lost when somebody else signs in
    if (user !== current && !(isSent && running === 0)) wanted[current]!.clear();
    current = user;
    const session = `${user}${++signIns}`;
    sessions.add(session);
    signedIn.signIn({ access_token: session, userName: random() < 0.5 ? user : user.toUpperCase() });
  };
  const edit = () => {
    if (!profile.canEdit) return;
    const { watchlist } = globals.profileSettings;
    const id = shareOf(current, Math.floor(random() * 5));
    const others = watchlist.filter(({ Id }) => Id !== id);
    const isIn = others.length === watchlist.length;
    wanted[current]!.set(id, isIn);
    profile.saveWatchlistData('watchlist', isIn ? [...watchlist, row(id)] : others);
  };

  signIn(current);
  for (let step = 0; step < 60; step++) {
    await vi.advanceTimersByTimeAsync(random() ** 2 * 6000);
    const dice = random();
    if (dice < 0.7) edit();
    else if (dice < 0.75) sessions.delete(globals.user?.access_token ?? '');
    else if (dice < 0.78) signedIn.signOut();
    // The sign-in page has opened
    else if (dice < 0.8) TestBed.inject(AuthService).logout();
    else if (dice < 0.85) resume();
    else signIn(dice < 0.95 ? current : current === 'omar' ? 'layla' : 'omar');
  }
  await vi.advanceTimersByTimeAsync(60_000);
  isCalm = true;
  signIn(current);
  await vi.advanceTimersByTimeAsync(60_000);
  for (const [user, shares] of Object.entries(wanted))
    for (const [id, isIn] of shares)
      if (watchlists[user]!.includes(id) !== isIn) faults.push(`${id} is ${isIn ? 'missing' : 'back'}`);
  return faults;
}

it('edits of two users on one phone all arrive, each in its own list, and none undoes a later one', async () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockReturnValue();
  for (let seed = 1; seed <= 20; seed++) expect(await share(seed), `seed ${seed}`).toEqual([]);
  vi.useRealTimers();
}, 30_000);

import { findInstrument, indicesIn, instruments, type Instrument } from '../instruments';
import { days } from '../market';
import { Content, type DemoRequest, type Route } from '../router';
import { sessionOf } from '../switches';
import { userOf } from './accounts';

const DAY = 86_400_000;

type ListType = 'watchlist' | 'indices';
type Profile = Record<ListType, { enabled: boolean; ids: number[] }>;

const isIndex = ({ volume }: Instrument): boolean => volume === 0;
const byTicker = (...tickers: string[]): number[] =>
  tickers.map((ticker) => instruments.find((one) => one.ticker === ticker)!.id);

/** Initial lists of single users, by mail address. All others begin with `usual`. */
const FIRST: Record<string, Profile | undefined> = {
  // Empty lists
  'noah.lind@mail.example': {
    watchlist: { enabled: false, ids: [] },
    indices: { enabled: false, ids: [] },
  },
  // A watchlist with one of the company's own shares
  'omar.nasser@mail.example': {
    watchlist: { enabled: true, ids: [40111, ...byTicker('RIGL', 'MRSN')] },
    indices: { enabled: false, ids: byTicker('WUT') },
  },
};
const usual = (): Profile => ({
  watchlist: { enabled: true, ids: byTicker('KVT', 'SHWP', 'QMRA', 'TDWL', 'VNDR', 'MZHP') },
  indices: { enabled: true, ids: byTicker('GU30', 'ADG', 'WUT') },
});

/** Profiles by session and user, so that parallel tests don't disturb each other */
const profiles = new WeakMap<object, Map<string, Profile>>();

function profileOf({ headers }: DemoRequest, user: string): Profile {
  const session = sessionOf(headers.cookie);
  const users = profiles.get(session) ?? new Map<string, Profile>();
  profiles.set(session, users);
  const profile = users.get(user) ?? structuredClone(FIRST[user]) ?? usual();
  users.set(user, profile);
  return profile;
}

/** A route for signed-in users only, which gets their profile */
const forUser =
  (answer: (profile: Profile, request: DemoRequest, ...groups: string[]) => unknown): Route[1] =>
  (request, ...groups) => {
    const user = userOf(request);
    if (!user) return new Content('application/json', '{"Message":"INVALID_ACCESS_TOKEN"}', 401);
    return answer(profileOf(request, user), request, ...groups);
  };

/** Instruments as the service lists them: with padded tickers, and without a name for one index */
const listed = (ids: number[]) =>
  ids
    .flatMap((id) => findInstrument(id) ?? [])
    .map((one) => ({
      Id: one.id,
      Ticker: one.ticker.padEnd(8),
      Name: one.ticker === 'WUT' ? null : one.name,
      Market: one.market.name,
      Company: one.name,
    }));

const save = (type: ListType) =>
  forUser((profile, { body }) => {
    const ids = /^InstrumentIds=(?:""|([\d,]+))$/.exec(body);
    if (!ids) return new Content('text/plain', 'InstrumentIds expected', 400);
    profile[type].ids = ids[1]?.split(',').map(Number) ?? [];
    return 'OK';
  });

const setEnabled = (type: ListType) =>
  forUser((profile, { body }) => {
    profile[type].enabled = body === 'Enabled=true';
    return 'OK';
  });

function search(type: string, text: string, count: string) {
  const words = text.trim().toLowerCase();
  const found = instruments.filter(
    (one) =>
      isIndex(one) === (type === 'indices') &&
      (one.ticker.toLowerCase().startsWith(words) || one.name.toLowerCase().includes(words)),
  );
  return listed(found.slice(0, Number(count)).map(({ id }) => id));
}

/** Fixed changes for special cases: hardly any, none, and a share that isn't traded at present */
const CHANGES: Record<string, number | null | undefined> = { SHWP: 0.004, HXLY: -0.004, JBEL: 0, RIGL: null };

const compare = (ids: string) =>
  known(ids).map((one) => {
    const [previous, last] = days(one).slice(-2);
    const change = CHANGES[one.ticker];
    return {
      InstrumentId: one.id,
      Ticker: one.ticker.padEnd(8),
      Name: one.name,
      Price: change === null ? null : last!.close,
      ChangePro: change === undefined ? (last!.close / previous!.close - 1) * 100 : change,
      Currency: one.currency,
    };
  });

const performance = (ids: string) =>
  known(ids).map((one) => {
    const history = days(one);
    const last = history.at(-1)!;
    /** Change since a day in percent, null if the instrument wasn't traded yet */
    const since = (day: number) => {
      const first = history.filter((entry) => entry.day <= day).at(-1);
      return first ? Number(((last.close / first.close - 1) * 100).toFixed(2)) : null;
    };
    return {
      InstrumentId: one.id,
      Ticker: one.ticker.padEnd(8),
      Name: one.name,
      Change3M: since(last.day - 91 * DAY),
      Change52W: since(last.day - 364 * DAY),
      ChangeYTD: since(Date.UTC(new Date(last.day).getUTCFullYear(), 0) - DAY),
    };
  });

const known = (ids: string): Instrument[] => ids.split(',').flatMap((id) => findInstrument(id) ?? []);

const suggestions = (name: 'WatchList' | 'Indices') =>
  forUser((profile, _, company = '') => ({
    [`Default${name}`]: listed(
      name === 'Indices'
        ? [...indicesIn(company), ...byTicker('WCE', 'EUSO')]
        : byTicker('KVT', 'QMRA', 'TDWL', 'FJSN', 'SNRG'),
    ),
    [`Selected${name}`]: listed(profile[name === 'Indices' ? 'indices' : 'watchlist'].ids),
  }));

export const profileListRoutes: Route[] = [
  [/^api\/v1\/profile\/settings\/$/, forUser(({ watchlist, indices }) => ({
    watchlist: { enabled: watchlist.enabled, watchlist: listed(watchlist.ids) },
    indices: { enabled: indices.enabled, indices: indices.ids.length ? listed(indices.ids) : null },
  }))],
  [/^api\/v1\/profile\/watchliststatus$/, setEnabled('watchlist')],
  [/^api\/v1\/profile\/indicesstatus$/, setEnabled('indices')],
  [/^api\/v1\/watchlist$/, save('watchlist')],
  [/^api\/v1\/indices$/, save('indices')],
  [/^api\/v1\/(?:watchlist|indices)\/compare\/([\d,]+)$/, (_, ids = '') => compare(ids)],
  [/^api\/v1\/(?:watchlist|indices)\/performance\/([\d,]+)$/, (_, ids = '') => performance(ids)],
  [/^api\/v1\/WatchList\/default\/([\w-]+)$/, suggestions('WatchList')],
  [/^api\/v1\/Indices\/default\/([\w-]+)$/, suggestions('Indices')],
  [/^api\/v1\/(watchlist|indices)\/(.+)\/(\d{1,3})$/s, (_, type = '', text = '', count = '') =>
    search(type, text, count)],
]; // prettier-ignore

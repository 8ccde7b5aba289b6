import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { Requests } from '../data/requests';
import { Device } from '../device/device';
import { Connection } from './connection';

const check = 'setting/markettimezone/ae-kvt';
/** What the service answers, by address; undefined for a dead line */
let answerTo: (address: string) => Response | undefined;
let asked: string[];
let isOnline: boolean;
const returned = vi.fn<() => void>();

const checks = () => asked.filter((address) => address === check).length;
const hide = (value: boolean) => Object.defineProperty(document, 'hidden', { value, configurable: true });
const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockReturnValue();
  [asked, isOnline] = [[], true];
  returned.mockReset();
  vi.stubGlobal('fetch', (address: string) => {
    asked.push(address);
    const answer = answerTo(address);
    return answer ? Promise.resolve(answer) : Promise.reject(new Error('timed out'));
  });
  const network = { isOnline: () => isOnline, onChange: () => {} };
  TestBed.configureTestingModule({ providers: [{ provide: Device, useValue: { network } }] });
  Object.assign(TestBed.inject(GlobalVars), { companyCode: 'ae-KVT', servicesUrl: '', retry: '0' });
  TestBed.inject(Connection).onReturn(returned);
});
afterEach(() => {
  hide(false);
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('checks a dead line ever more seldom, and tells once when it works again', async () => {
  answerTo = () => undefined;
  await TestBed.inject(Requests).send('prices');
  const seen: number[] = [];
  for (let minute = 0; minute < 4; minute++) {
    const before = checks();
    await wait(60);
    seen.push(checks() - before);
  }
  expect(seen).toEqual([3, 1, 1, 1]);
  expect(returned).not.toHaveBeenCalled();

  answerTo = () => new Response('[]');
  await wait(60);
  expect(returned).toHaveBeenCalledOnce();
  const before = checks();
  await wait(3600);
  expect(checks()).toBe(before);
});

it.each<[string, string, () => Response, number]>([
  ['is overloaded', 'later each time', () => new Response('', { status: 503 }), 6],
  ['sends a web page', 'later each time', () => new Response('<!doctype html><p>Sign in</p>'), 6],
  ['fails', 'never', () => new Response('', { status: 500 }), 0],
  ['sends nonsense', 'never', () => new Response('{'), 0],
])('an address that %s on a working line is repeated %s', async (_, __, answer, times) => {
  answerTo = (address) => (address === 'prices' ? answer() : new Response('[]'));
  returned.mockImplementation(() => void TestBed.inject(Requests).send('prices'));
  await TestBed.inject(Requests).send('prices');
  await wait(600);
  expect(returned).toHaveBeenCalledTimes(times);
  expect(checks()).toBe(times);
});

it('an address that is silent for long is repeated once an hour', async () => {
  answerTo = (address) => (address === 'prices' ? undefined : new Response('[]'));
  returned.mockImplementation(() => void TestBed.inject(Requests).send('prices'));
  for (let visit = 0; visit < 40; visit++) await TestBed.inject(Requests).send('prices');
  await wait(3600);
  const before = checks();
  await wait(3 * 3600);
  expect(checks() - before).toBe(3);
});

it.each<[string, string, (address: string) => Response | undefined, number[]]>([
  ['a dead line', 'as soon as on the first', () => undefined, [0, 0, 0, 0, 2, 2, 2, 2]],
  ['a busy service', 'ever later', () => new Response('', { status: 503 }), [0, 0, 0, 0, 2, 1, 1, 0]],
  [
    'a working line with one silent address',
    'ever later',
    (address) => (address === check ? new Response('[]') : undefined),
    [0, 0, 0, 0, 1, 1, 1, 0],
  ],
])('checks %s %s on later visits', async (_, __, answer, times) => {
  answerTo = answer;
  const seen: number[] = [];
  // Some visits end before the first check
  for (const seconds of [3, 3, 3, 3, 25, 25, 25, 25]) {
    hide(false);
    await TestBed.inject(Requests).send('prices');
    const before = checks();
    await wait(seconds);
    seen.push(checks() - before);
    hide(true);
    await wait(60);
  }
  expect(seen).toEqual(times);
});

it('checks a line soon that dies after the service was busy for long', async () => {
  answerTo = () => new Response('', { status: 503 });
  await TestBed.inject(Requests).send('prices');
  await wait(1200);
  hide(true);
  await wait(60);
  hide(false);
  answerTo = () => undefined;
  expect(await TestBed.inject(Connection).works()).toBe(false);
  const before = checks();
  await wait(60);
  expect(checks() - before).toBe(3);
});

it.each([
  ['in the background', () => hide(true)],
  ['while the phone reports no connection', () => (isOnline = false)],
])('sends nothing %s', async (_, change) => {
  answerTo = () => undefined;
  await TestBed.inject(Requests).send('prices');
  change();
  await wait(600);
  expect(asked).toEqual(['prices']);
});

import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../../common/global-vars';
import { CERTIFICATE_REFUSED } from '../../common/records';
import { NO_ANSWER } from '../../data/list-of';
import { Device } from '../../device/device';
import { PagedList, type LatestOf, type ListAnswer } from './paged-list';

interface Row {
  id: number;
  month: string;
}

const row = (id: number, month = 'May'): Row => ({ id, month });
const ids = () => list.rows.map(({ id }) => id);

/** Pending requests: calling one answers it */
let requests: ((answer: ListAnswer<Row>) => void)[];
let shownThen: number[][];
let connect: (isOnline: boolean) => void;
let resume: () => void;
let list: PagedList<Row>;
let latestOf: LatestOf<Row>;

const settled = () => new Promise((resolve) => setTimeout(resolve));

async function answer(place: number, rows: ListAnswer<Row>): Promise<void> {
  requests[place]!(rows);
  await settled();
}

beforeEach(() => {
  requests = [];
  shownThen = [];
  const network = { isOnline: () => true, onChange: (go: typeof connect) => (connect = go) };
  const device = { network, app: { onResume: (go: typeof resume) => (resume = go) } };
  TestBed.configureTestingModule({ providers: [{ provide: Device, useValue: device }] });
  list = TestBed.runInInjectionContext(
    () =>
      new PagedList<Row>({
        load: (shown) => {
          shownThen.push(shown.map(({ id }) => id));
          return new Promise((resolve) => requests.push(resolve));
        },
        place: ({ month }) => month || null,
        idOf: ({ id }) => id,
        isLast: ({ length }) => length < 2,
        renewed: (latest) => (latestOf = latest),
      }),
  );
});

it('adds page after page, each row once and below its caption, until a page is not full', async () => {
  void list.start();
  await answer(0, [row(1), row(2, 'April')]);
  const next = list.more();
  await answer(1, [row(2, 'April'), row(3)]);
  expect(await next).toBe(true);
  const last = list.more();
  await answer(2, [row(4, 'March')]);
  expect(await last).toBe(false);

  expect(shownThen).toEqual([[], [1, 2], [1, 2, 3]]);
  expect(list.hasMore).toBe(false);
  expect(list.groups).toEqual([
    { divider: 'May', data: [row(1), row(3)] },
    { divider: 'April', data: [row(2, 'April')] },
    { divider: 'March', data: [row(4, 'March')] },
  ]);
});

it('hears no answer once its page has gone', async () => {
  const started = list.start();
  TestBed.resetTestingModule();
  await answer(0, [row(1), row(2)]);
  expect(await started).toBe(false);
  expect(ids()).toEqual([]);
});

it('leaves out a row that has no place', async () => {
  void list.start();
  await answer(0, [row(1), row(2, ''), row(3)]);
  expect(ids()).toEqual([1, 3]);
  void list.more();
  await answer(1, [row(2, ''), row(2, '')]);
  expect(list.hasMore).toBe(false);
});

it('ends with a full page that brings nothing new', async () => {
  void list.start();
  await answer(0, [row(1), row(2)]);
  void list.more();
  await answer(1, [row(2), row(1)]);
  expect(list.hasMore).toBe(false);
});

it('sends one request at a time, however often the end of the list asks', async () => {
  void list.start();
  void list.more();
  await answer(0, [row(1), row(2)]);
  void list.more();
  void list.more();
  expect(requests).toHaveLength(2);
});

it('drops what an earlier list still waited for', async () => {
  void list.start();
  await answer(0, [row(1), row(2)]);
  const late = list.more();
  void list.start();
  expect(list.rows).toEqual([]);
  await answer(1, [row(3), row(4)]);
  expect(await late).toBe(false);
  expect(list).toMatchObject({ rows: [], missing: undefined });
  await answer(2, [row(5), row(6)]);
  expect(ids()).toEqual([5, 6]);
  expect(shownThen.at(-1)).toEqual([]);
});

it.each<[string, ListAnswer<Row>, boolean]>([
  ['empty', [], true],
  ['failed', NO_ANSWER, true],
  ['offline', NO_ANSWER, false],
  ['refused', CERTIFICATE_REFUSED, true],
])('says why it is %s, and asks again', async (reason, first, isOnline) => {
  TestBed.inject(GlobalVars).isOnline = isOnline;
  void list.start();
  expect(list.missing).toBeUndefined();
  await answer(0, first);
  expect(list).toMatchObject({ missing: reason, hasMore: true });
  void list.more();
  await answer(1, [row(1)]);
  expect(list).toMatchObject({ missing: undefined, hasMore: false });
  expect(ids()).toEqual([1]);
});

it('asks again when the connection returns, for the first rows and for those that follow', async () => {
  // Each call of `Date.now` returns a later time
  let now = Date.now();
  const clock = vi.spyOn(Date, 'now').mockImplementation(() => now++);
  void list.start();
  await answer(0, NO_ANSWER);
  connect(true);
  await answer(1, [row(1), row(2)]);
  connect(true);
  expect(requests).toHaveLength(2);
  void list.more();
  await answer(2, NO_ANSWER);
  connect(true);
  await answer(3, [row(3)]);
  expect(ids()).toEqual([1, 2, 3]);
  clock.mockRestore();
});

it('asks for the same page again after a failure', async () => {
  void list.start();
  await answer(0, [row(1), row(2)]);
  const failed = list.more();
  await answer(1, NO_ANSWER);
  // Ends the loop of a caller that loads all pages
  expect(await failed).toBe(false);
  expect(list).toMatchObject({ hasMore: true, missing: undefined });
  void list.more();
  await answer(2, [row(3)]);
  expect(ids()).toEqual([1, 2, 3]);
});

it('is renewed after an hour, as far as it was read, and stays as it is when that fails', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  void list.start();
  await answer(0, [row(1), row(2)]);
  void list.more();
  await answer(1, [row(3), row(4)]);
  resume();
  expect(requests).toHaveLength(2);

  vi.advanceTimersByTime(3_700_000);
  resume();
  await settled();
  await answer(2, [row(9), row(1)]);
  expect(ids()).toEqual([1, 2, 3, 4]);
  await answer(3, NO_ANSWER);
  expect(list).toMatchObject({ hasMore: true, missing: undefined, isCut: false });
  expect(ids()).toEqual([1, 2, 3, 4]);

  resume();
  await settled();
  await answer(4, [row(9), row(1)]);
  await answer(5, [row(2), row(3)]);
  await answer(6, [row(4), row(5)]);
  expect(ids()).toEqual([9, 1, 2, 3, 4, 5]);
  void list.more();
  expect(shownThen.at(-1)).toEqual([9, 1, 2, 3, 4, 5]);

  // A renewal doesn't replace a list that has started while it was waiting
  vi.advanceTimersByTime(3_700_000);
  resume();
  void list.start();
  await answer(7, [row(6), row(7)]);
  expect(requests).toHaveLength(9);
  await answer(8, [row(8), row(9)]);
  expect(ids()).toEqual([8, 9]);
  vi.useRealTimers();
});

it.each([
  ['below many new rows', [1, 2, 3, 4], [8, 7, 6, 5, 1, 2, 3, 4, 0], [8, 7, 6, 5, 1, 2, 3, 4]],
  ['when the first was deleted', [1, 2, 3, 4], [6, 5, 2, 3, 4, 0, -1, -2], [6, 5, 2, 3, 4, 0, -1, -2]],
  ['among new rows', [1, 2, 3, 4], [1, 2, 8, 3, 4, 0, -1], [1, 2, 8, 3, 4, 0]],
])('keeps its rows in a renewal, %s', async (_, before, after, expected) => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const page = (rows: number[], at: number) =>
    answer(
      at,
      rows.slice(2 * at, 2 * at + 2).map((id) => row(id)),
    );
  void list.start();
  await page(before, 0);
  void list.more();
  await page(before, 1);
  requests = [];
  vi.advanceTimersByTime(3_700_000);
  resume();
  await settled();
  for (let at = 0; at < requests.length; at++) await page(after, at);
  expect(ids()).toEqual(expected);
  vi.useRealTimers();
});

it.each([
  ['changed', 2, [1, 2, 3, 4], row(2, 'June')],
  ['gone', 2, [1, 3, 4, 5], row(1, 'June')],
  ['gone with all others', 2, [], undefined],
  ['further down than the list reaches', 3, [1, 7, 8, 9], row(3)],
  ['from another list', 6, [1, 2, 3, 4], row(6)],
])('tells what stands beside a renewed list when the former row is %s', async (_, read, after, expected) => {
  vi.useFakeTimers({ toFake: ['Date'] });
  void list.start();
  await answer(0, [row(1), row(2)]);
  void list.more();
  await answer(1, [row(3), row(4)]);
  vi.advanceTimersByTime(3_700_000);
  resume();
  await settled();
  for (let at = 2; at < requests.length; at++)
    await answer(
      at,
      after.slice(2 * at - 4, 2 * at - 2).map((id) => row(id, 'June')),
    );
  expect(latestOf(row(read))).toEqual(expected);
  vi.useRealTimers();
});

it('ends a renewal although the service has new rows only', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  void list.start();
  await answer(0, [row(1), row(2)]);
  vi.advanceTimersByTime(3_700_000);
  resume();
  await settled();
  let id = 3;
  for (let at = 1; at < requests.length && at < 1000; at++) await answer(at, [row(id++), row(id++)]);
  expect(requests.length).toBeLessThan(1000);
  expect(list.rows.length).toBeGreaterThan(2);
  vi.useRealTimers();
});

import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { KeyValueStore } from '../data/key-value-store';
import { Requests, type Answer } from '../data/requests';
import { PressReleasesService, type PressReleaseItem } from './press-releases-service';

/** Newest first: release 1 is of 9 November, release 2 of 8 November and so on */
const releases = (from: number, to: number): PressReleaseItem[] =>
  Array.from({ length: to - from + 1 }, (_, index) => ({
    Id: from + index,
    Title: `Release ${from + index}`,
    DateNumeric: 20261110 - from - index,
    PriceChange: 0,
    Attachment: false,
  }));
const ids = (answer: unknown) => (answer as PressReleaseItem[]).map(({ Id }) => Id);

const send = vi.fn<(address: string, options?: object) => Promise<Answer<unknown>>>();
const answers = (data: unknown) => send.mockResolvedValueOnce({ outcome: 'ok', data });
const lastAddress = () => send.mock.lastCall?.[0];

let globals: GlobalVars;
let service: PressReleasesService;

/** Creates the service as a page of the module does */
function serviceOf(module: string): PressReleasesService {
  globals.currentModule = module;
  return TestBed.runInInjectionContext(() => new PressReleasesService());
}

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000_000, toFake: ['Date'] });
  TestBed.configureTestingModule({
    providers: [{ provide: Requests, useValue: { send } }],
  });
  globals = Object.assign(TestBed.inject(GlobalVars), {
    servicesUrl: '/s/',
    companyCode: 'ae-KVT',
  });
  globals.generalSettings.language.value = 'en-GB';
  service = serviceOf('pressreleases');
  send.mockReset().mockResolvedValue({ outcome: 'failed' });
});
afterEach(() => vi.useRealTimers());

it('asks once for three pages, and serves the first again until it is stale, offline at any age', async () => {
  answers(releases(1, 6));
  expect(ids(await service.getPRData('ae-KVT', 2))).toEqual([1, 2]);
  expect(lastAddress()).toBe('/s/pressreleases/ae-KVT/en-GB/6/0');
  expect(await TestBed.inject(KeyValueStore).get('pressreleases_ae-KVT_en-gb_0')).toEqual({
    cacheTime: 1_000_000_000,
    data: releases(1, 6),
  });

  expect(ids(await service.getPRData('ae-KVT', 2))).toEqual([1, 2]);
  expect(send).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(globals.pressreleases.storageTTL);
  expect(await service.getPRData('ae-KVT', 2)).toEqual([]);
  globals.isOnline = false;
  expect(ids(await service.getPRData('ae-KVT', 2))).toEqual([1, 2]);
  expect(send).toHaveBeenCalledTimes(2);
});

it('asks for the newest releases again once a message has told of one', async () => {
  answers(releases(2, 7));
  await service.getPRData('ae-KVT', 2);
  vi.advanceTimersByTime(1);
  answers({ Title: 'Release 1', DateNumeric: 20261109 });
  await service.getFullPRDetail(1, '');
  answers(releases(1, 6));
  expect(ids(await service.getPRData('ae-KVT', 2))).toEqual([1, 2]);
});

it('delivers all of a later page, and no release twice when it is fetched again', async () => {
  const [third] = releases(3, 3);
  const twin = { ...third!, Id: 33 };
  answers([twin, ...releases(4, 5)]);
  expect(ids(await service.getPRData('ae-KVT', 2, third!.DateNumeric, '3'))).toEqual([33, 4, 5]);
  expect(lastAddress()).toBe(`/s/pressreleases/ae-KVT/en-GB/6/${third!.DateNumeric}/3`);
  expect(ids(await service.getPRData('ae-KVT', 2, third!.DateNumeric, '3'))).toEqual([33, 4]);

  vi.advanceTimersByTime(globals.pressreleases.storageTTL);
  answers([twin, ...releases(4, 6)]);
  await service.getPRData('ae-KVT', 2, third!.DateNumeric, '3');
  expect(ids(await service.getPRData('ae-KVT', 4, third!.DateNumeric, '3'))).toEqual([33, 4, 5, 6]);
});

it('has all releases of a day after a new one has moved the border between two pages', async () => {
  const [second] = releases(2, 2);
  answers([second, { ...second!, Id: 22 }]);
  await service.getPRData('ae-KVT', 2);
  answers(releases(3, 8));
  await service.getPRData('ae-KVT', 2, second!.DateNumeric, '2,22');

  service = serviceOf('pressreleases');
  expect(ids(await service.getPRData('ae-KVT', 2, second!.DateNumeric, '2'))).toEqual([22, 3]);
  globals.isOnline = false;
  expect(ids(await service.getPRData('ae-KVT', 2, second!.DateNumeric, '2'))).toEqual([22, 3, 4, 5, 6, 7, 8]);
});

it('hands out what a search has found page by page, then asks for more', async () => {
  answers(releases(1, 6));
  expect(ids(await service.getPRData('ae-KVT', 2, 0, '', ' wind & sun '))).toEqual([1, 2]);
  expect(lastAddress()).toBe('/s/pressreleases/ae-KVT/en-GB/6/a/0?keyword=wind%20%26%20sun');
  expect(ids(await service.getPRData('ae-KVT', 2, 20261108, '2', 'wind & sun'))).toEqual([3, 4]);
  expect(ids(await service.getPRData('ae-KVT', 2, 20261106, '4', 'wind & sun'))).toEqual([5, 6]);
  expect(send).toHaveBeenCalledTimes(1);

  service = serviceOf('pressreleases_projects');
  answers(releases(7, 7));
  expect(ids(await service.getPRData('ae-KVT', 2, 20261104, '6', 'a/b'))).toEqual([7]);
  expect(lastAddress()).toBe('/s/pressreleases/ae-KVT/pressreleases_projects/en-GB/6/20261104/6/a%2Fb');
});

it('finds everything although a row of the answer can’t be used', async () => {
  const [first, ...others] = releases(1, 6);
  const faulty = { ...first, DateNumeric: null };
  answers([first, faulty, ...others.slice(0, 4)]);
  expect(ids(await service.getPRData('ae-KVT', 2, 0, '', 'wind'))).toEqual([1, 2]);
  expect(ids(await service.getPRData('ae-KVT', 2, 20261108, '2', 'wind'))).toEqual([3, 4]);
  // A page with a single release would end the list
  answers([...releases(5, 7), faulty]);
  expect(ids(await service.getPRData('ae-KVT', 2, 20261106, '4', 'wind'))).toEqual([5, 6]);
  // This was the last answer: it had fewer rows than requested
  expect(ids(await service.getPRData('ae-KVT', 2, 20261104, '6', 'wind'))).toEqual([7]);
  expect(send).toHaveBeenCalledTimes(2);
});

it('continues the latest search when an earlier one answers late', async () => {
  let answerLate!: (answer: Answer<unknown>) => void;
  send.mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)));
  const earlier = service.getPRData('ae-KVT', 2, 0, '', 'wind');
  answers(releases(1, 4));
  await service.getPRData('ae-KVT', 2, 0, '', 'sun');
  answerLate({ outcome: 'ok', data: releases(11, 16) });
  await earlier;
  expect(ids(await service.getPRData('ae-KVT', 2, 20261108, '2', 'sun'))).toEqual([3, 4]);
});

it.each(['.', '..', ' .. '])('sends no search for %j where the words are part of the path', async (words) => {
  service = serviceOf('pressreleases_projects');
  expect(await service.getPRData('ae-KVT', 2, 0, '', words)).toEqual([]);
  expect(send).not.toHaveBeenCalled();
});

it('takes a release from its news feed, or by its id and nothing but a number', async () => {
  answers({ Message: 'Text', Attachments: [null, { atId: 1, atFileName: 'a.pdf' }] });
  expect(await service.getPRDetail(7, '1,2', 'https://feed.example/7/feed')).toEqual({
    Message: 'Text',
    Attachments: [{ atId: 1, atFileName: 'a.pdf' }],
    OwnShares1DChange: [],
  });
  expect(send.mock.lastCall).toEqual([
    'https://feed.example/7/feed',
    { onlineOnly: false, certificateOf: '/service/' },
  ]);
  await service.getPRDetail(7, '1,2');
  expect(lastAddress()).toBe('/s/pressreleases/7/1,2');
  await service.getFullPRDetail('7', '1,2');
  expect(lastAddress()).toBe('/s/pressreleases/full/7/1,2');

  send.mockClear();
  expect(await service.getFullPRDetail('../account', '1')).toBeNull();
  expect(send).not.toHaveBeenCalled();
});

it.each<[string, Answer<unknown>, list: unknown, search: unknown, detail: unknown]>([
  ['fails', { outcome: 'failed' }, [], [], null],
  ['sends a text', { outcome: 'ok', data: 'Welcome' }, [], [], null],
  ['sends nothing', { outcome: 'ok', data: null }, [], [], null],
  [
    'fails the certificate check',
    { outcome: 'refused' },
    ...(Array(3).fill({ Message: 'SSLCERTIFICATE_NOT_SECURE' }) as [unknown, unknown, unknown]),
  ],
])('returns and stores no data when the service %s', async (_, answer, list, search, detail) => {
  send.mockResolvedValue(answer);
  expect(await service.getPRData('ae-KVT', 2)).toEqual(list);
  expect(await service.getPRData('ae-KVT', 2, 0, '', 'wind')).toEqual(search);
  expect(await service.getPRDetail(7)).toEqual(detail);
  expect(await service.getFullPRDetail(7, '')).toEqual(detail);
  expect(await service.getPressReleasesByDate('20261101', '20261105')).toEqual(list);
  expect(await TestBed.inject(KeyValueStore).keys()).toEqual([]);
});

it("drops broken rows, and returns the service's message in place of search results", async () => {
  answers([null, { Id: 1 }, ...releases(1, 1)]);
  expect(ids(await service.getPRData('ae-KVT', 2))).toEqual([1]);
  answers({ Message: 'TOO_MANY' });
  expect(await service.getPRData('ae-KVT', 2, 0, '', 'wind')).toEqual({ Message: 'TOO_MANY' });
});

it('lists releases only for modules of press releases, by date for every module', async () => {
  service = serviceOf('historicalprice');
  expect(await service.getPRData('ae-KVT', 2)).toEqual([]);
  expect(send).not.toHaveBeenCalled();
  answers(releases(1, 2));
  expect(ids(await service.getPressReleasesByDate('20261101', '20261110'))).toEqual([1, 2]);
  expect(lastAddress()).toBe('/s/pressreleases/ae-KVT/en-GB/20261101/20261110');
});

import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { KeyValueStore } from '../data/key-value-store';
import { Device } from '../device/device';
import { DownloadService } from './download-service';
import { reportFile } from './report-files';

const report = {
  FileName: 'annual-2025.pdf',
  ETag: '0x8DB',
  FileSize: 1.25,
  Folder: 'ae-kvt',
  Type: 'report',
} as const;
let globals: GlobalVars;
let service: DownloadService;
let store: KeyValueStore;

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
  TestBed.configureTestingModule({ providers: [{ provide: Device, useValue: {} }] });
  globals = TestBed.inject(GlobalVars);
  globals.retry = 0;
  globals.companyCode = 'ae-kvt';
  service = TestBed.inject(DownloadService);
  store = TestBed.inject(KeyValueStore);
});

it.each([
  ['', 'ar-ae', 'en-gb'],
  ['en-gb,AR-AE', 'ar-ae', 'ar-ae'],
  ['en-gb,ar-ae', 'sv-se', 'en-gb'],
])('with languages %j the queue of %s is the one for %s', async (languages, value, expected) => {
  globals.configData = { firstdownload: { languages } };
  globals.generalSettings.language.value = value;
  await service.setDownloadQueue([report]);
  expect(await store.get(`_downloadqueue_${expected}`)).toBe(JSON.stringify([report]));
});

it('takes over the queue of an earlier version, once', async () => {
  await store.set('_downloadqueue', JSON.stringify([report]));
  expect(await service.getDownloadQueue()).toEqual([report]);
  expect(await store.get('_downloadqueue')).toBeUndefined();
  expect(await store.get('_downloadqueue_en-gb')).toBe(JSON.stringify([report]));
});

it('tells a queue that is done from one that was never offered', async () => {
  expect(await service.getDownloadQueue()).toBeNull();
  await service.setDownloadQueue([]);
  expect(await service.getDownloadQueue()).toEqual([]);
});

it.each([
  ['12.5', 12.5],
  ['"0.004"', 0.004],
  ['0', 0],
  ['-1', null],
  ['null', null],
  ['<!doctype html>', null],
])('reads the size %s as %s', async (text, size) => {
  vi.spyOn(window, 'fetch').mockResolvedValue(new Response(text));
  expect(await service.getStartDownloadLength()).toBe(size);
});

it('lists the reports of all groups and leaves out invalid entries', async () => {
  const item = { FileName: 'a.pdf', ETag: 'E', FileSize: 1, Folder: 'x' };
  const answer = { report: { later: [{ ...item, FileName: 'c.pdf' }], 2: [item, null], broken: 7 } };
  vi.spyOn(window, 'fetch').mockResolvedValue(Response.json(answer));
  expect((await service.getDownloadData()).map(({ FileName, Type }) => [FileName, Type])).toEqual([
    ['a.pdf', 'report'],
    ['c.pdf', 'report'],
  ]);
});

it.each([
  ['Annual.Report.pdf', 'AE-KVT', 'Reports', 'Annual_0x8DB.Report.pdf', 'AE-KVT/Annual.Report.pdf'],
  ['notes', 'Group', 'Library/group', 'notes', 'GROUP/notes'],
  ['Q1 #2.pdf', 'ae-kvt', 'Reports', 'Q1 #2_0x8DB.pdf', 'AE-KVT/Q1%20%232.pdf'],
])('finds the place of %s', (FileName, Folder, folder, name, path) => {
  globals.configData = { common: { bloburl: 'https://files.example/', pdfreportsblobcontainer: 'pdf' } };
  const file = reportFile(globals, { ...report, FileName, Folder });
  expect(file).toEqual({ address: `https://files.example/pdf/${path}`, folder, name });
});

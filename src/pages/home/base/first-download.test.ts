import { TestBed } from '@angular/core/testing';
import { HOUR } from '../../../common/durations';
import { GlobalVars } from '../../../common/global-vars';
import { Documents } from '../../../data/documents';
import { Device } from '../../../device/device';
import { PageStack } from '../../../providers/page-stack';
import { DownloadService } from '../../../services/download-service';
import { reportFile } from '../../../services/report-files';
import { FirstDownload } from './first-download';

const nothing = () => Promise.resolve();
const report = (FileName: string) => ({
  FileName,
  ETag: '1',
  FileSize: 1,
  Folder: 'a',
  Type: 'report' as const,
});

type Transfer = (address: string, path: string, options: { onProgress(progress: object): void }) => unknown;

/** A phone without documents, whose network reports a connection */
function providePhone(download: Transfer, openModal?: () => unknown): GlobalVars {
  const files = {
    dataFolder: '/data/',
    exists: () => Promise.resolve(false),
    makeFolder: nothing,
    list: () => Promise.resolve([]),
    move: nothing,
    excludeFromBackup: nothing,
    remove: nothing,
    beginning: () => Promise.resolve('%PDF-'),
    download,
  };
  const network = { isOnline: () => true, onChange: () => undefined };
  TestBed.configureTestingModule({
    providers: [
      { provide: Device, useValue: { files, network, app: { onResume: nothing } } },
      { provide: PageStack, useValue: { openModal } },
    ],
  });
  const globals = TestBed.inject(GlobalVars);
  globals.configData = { common: { showconfirmdownload: null } };
  return globals;
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockReturnValue();
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('reports the state of every file, and leaves files that a page is downloading for the next run', async () => {
  const globals = providePhone((address) => {
    if (address.includes('broken')) return Promise.reject(new Error('Gone'));
    return address.includes('own') ? new Promise(() => undefined) : Promise.resolve();
  });
  vi.stubGlobal('fetch', () => Promise.resolve(new Response('[]')));
  const documents = TestBed.inject(Documents);
  documents.download(reportFile(globals, report('own.pdf'))!);
  const seen: string[] = [];
  documents.follow(({ document, state }) => seen.push(`${document.name} ${state}`));

  const names = ['a.pdf', 'own.pdf', '../a.pdf', 'broken.pdf'];
  await TestBed.inject(DownloadService).setDownloadQueue(names.map(report));
  await TestBed.inject(FirstDownload).offer();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(seen).toEqual([
    'own_1.pdf running',
    'a_1.pdf running',
    'a_1.pdf here',
    ...['running', 'failed', 'running', 'failed'].map((state) => `broken_1.pdf ${state}`),
  ]);
  expect(await TestBed.inject(DownloadService).getDownloadQueue()).toEqual(
    ['broken.pdf', 'own.pdf'].map(report),
  );
});

it('gives up on a line that breaks in the middle of each file', async () => {
  let breaks = 0;
  let worksAgainAt = 0;
  providePhone((_address, _path, { onProgress }) => {
    onProgress({ loaded: 1, total: 2 });
    breaks++;
    worksAgainAt = Date.now() + 10_000;
    return Promise.reject(new Error('No line'));
  });
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', () =>
    Date.now() < worksAgainAt ? Promise.reject(new Error('No line')) : Promise.resolve(new Response('[]')),
  );
  await TestBed.inject(DownloadService).setDownloadQueue(['a.pdf', 'b.pdf'].map(report));
  await TestBed.inject(FirstDownload).offer();
  await vi.advanceTimersByTimeAsync(HOUR);
  expect(breaks).toBe(4);
});

it('asks once for each language, also while no list of reports comes', async () => {
  const asked = vi.fn(() => Promise.resolve({ data: { download: true } }));
  const globals = providePhone(nothing, asked);
  globals.configData = {
    common: { showconfirmdownload: true },
    firstdownload: { languages: 'en-gb,de-de' },
  };
  globals.root = { findPage: () => nothing } as never;
  vi.stubGlobal('fetch', () => Promise.resolve(new Response('', { status: 500 })));
  for (const value of ['en-gb', 'de-de', 'en-gb', 'de-de']) {
    globals.generalSettings.language.value = value;
    await TestBed.inject(FirstDownload).offer();
  }
  expect(asked).toHaveBeenCalledTimes(2);
});

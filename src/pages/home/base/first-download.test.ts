import { TestBed } from '@angular/core/testing';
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

it('reports the state of every file, and leaves files that a page is downloading for the next run', async () => {
  vi.useFakeTimers();
  const files = {
    dataFolder: '/data/',
    exists: () => Promise.resolve(false),
    makeFolder: nothing,
    list: () => Promise.resolve([]),
    move: nothing,
    excludeFromBackup: nothing,
    remove: nothing,
    beginning: () => Promise.resolve('%PDF-'),
    download: (address: string) => {
      if (address.includes('broken')) return Promise.reject(new Error('Gone'));
      return address.includes('own') ? new Promise(() => undefined) : Promise.resolve();
    },
  };
  const network = { isOnline: () => true, onChange: () => undefined };
  TestBed.configureTestingModule({
    providers: [
      { provide: Device, useValue: { files, network, app: { onResume: nothing } } },
      { provide: PageStack, useValue: {} },
    ],
  });
  vi.spyOn(console, 'error').mockReturnValue();
  vi.stubGlobal('fetch', () => Promise.resolve(new Response('[]')));
  const globals = TestBed.inject(GlobalVars);
  globals.configData = { common: { showconfirmdownload: null } };
  const documents = TestBed.inject(Documents);
  documents.download(reportFile(globals, report('own.pdf'))!);
  const seen: string[] = [];
  documents.follow(({ document, state }) => seen.push(`${document.name} ${state}`));

  const names = ['a.pdf', 'own.pdf', '../a.pdf', 'broken.pdf'];
  await TestBed.inject(DownloadService).setDownloadQueue(names.map(report));
  await TestBed.inject(FirstDownload).offer();
  await vi.advanceTimersByTimeAsync(10_000);
  vi.useRealTimers();
  vi.unstubAllGlobals();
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

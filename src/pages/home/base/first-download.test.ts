import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../../../common/global-vars';
import { Device, type DownloadOptions } from '../../../device/device';
import { PageStack } from '../../../providers/page-stack';
import { DownloadService } from '../../../services/download-service';
import { FirstDownload } from './first-download';

const nothing = () => Promise.resolve();
const report = (FileName: string) => ({
  FileName,
  ETag: '1',
  FileSize: 1,
  Folder: 'a',
  Type: 'report' as const,
});

it('lets a page follow every file, and leaves out what the page fetches itself', async () => {
  vi.useFakeTimers();
  const files = {
    dataFolder: '/data/',
    exists: () => Promise.resolve(false),
    makeFolder: nothing,
    move: nothing,
    excludeFromBackup: nothing,
    remove: nothing,
    download: (address: string, _: string, { onProgress }: DownloadOptions) => {
      if (address.includes('broken')) return Promise.reject(new Error('Gone'));
      onProgress?.({ loaded: 1, total: 0 });
      onProgress?.({ loaded: 1, total: 2 });
      return Promise.resolve();
    },
  };
  const network = { isOnline: () => true, onChange: () => undefined };
  TestBed.configureTestingModule({
    providers: [
      { provide: Device, useValue: { files, network } },
      { provide: PageStack, useValue: {} },
    ],
  });
  vi.spyOn(console, 'error').mockReturnValue();
  const globals = TestBed.inject(GlobalVars);
  globals.configData = { common: { showconfirmdownload: null } };
  globals.reportsDownloading = ['own.pdf'];
  const seen: string[] = [];
  const note = (what: string) => () => void seen.push(`${globals.startDownloadingFile!.fileName} ${what}`);
  globals.startDownloadingFile = {
    fileName: 'of an earlier run',
    etag: '',
    module: 'report',
    progressCallback: note('moves'),
    downloadedCallback: note('is here'),
    downloadFailed: note('failed'),
  };

  await TestBed.inject(DownloadService).setDownloadQueue(['a.pdf', 'own.pdf', 'broken.pdf'].map(report));
  await TestBed.inject(FirstDownload).offer();
  await vi.advanceTimersByTimeAsync(10_000);
  vi.useRealTimers();
  expect(seen).toEqual(['a.pdf moves', 'a.pdf is here', 'broken.pdf failed', 'broken.pdf failed']);
  expect(await TestBed.inject(DownloadService).getDownloadQueue()).toEqual([report('broken.pdf')]);
});

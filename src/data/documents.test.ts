import { TestBed } from '@angular/core/testing';
import { Device, type DownloadOptions } from '../device/device';
import { GlobalVars } from '../common/global-vars';
import { Documents, documentAt, pathOf, sourceTag, type Download } from './documents';

/** A file system in memory. A download ends when the test calls `end`. */
class MemoryFiles {
  readonly stored = new Set<string>();
  readonly transfers: {
    address: string;
    path: string;
    options: DownloadOptions;
    end(error?: Error): void;
  }[] = [];
  /** Content of every downloaded file */
  content = '%PDF-1.7';
  beginning = () => Promise.resolve(this.content);
  exists = (path: string) => Promise.resolve(this.stored.has(path));
  makeFolder = () => Promise.reject(new Error('exists'));
  list = (folder: string) =>
    Promise.resolve(
      [...this.stored].flatMap((path) =>
        path.startsWith(`${folder}/`) ? path.slice(folder.length + 1) : [],
      ),
    );
  excludeFromBackup = () => Promise.resolve();
  remove = (path: string) => Promise.resolve(void this.stored.delete(path));
  move = (from: string, to: string) => {
    if (!this.stored.delete(from)) return Promise.reject(new Error('missing'));
    this.stored.add(to);
    return Promise.resolve();
  };
  download = (address: string, path: string, options: DownloadOptions) =>
    new Promise<void>((resolve, reject) => {
      this.stored.add(path);
      options.signal?.addEventListener('abort', () => reject(new Error('stopped')));
      this.transfers.push({ address, path, options, end: (error) => (error ? reject(error) : resolve()) });
    });
}

const report = { address: 'https://files.example/a/report.pdf', folder: 'Reports', name: 'report.pdf' };
const check = vi.fn<() => Promise<boolean>>();
let files: MemoryFiles;
let documents: Documents;

beforeEach(() => {
  vi.spyOn(console, 'error').mockReturnValue();
  files = new MemoryFiles();
  TestBed.configureTestingModule({
    providers: [{ provide: Device, useValue: { files, certificates: { check } } }],
  });
  documents = TestBed.inject(Documents);
});

const started = () => vi.waitFor(() => expect(files.transfers.length).toBeGreaterThan(0));

it('gives a document its name once it is complete, and reports progress to all followers', async () => {
  const told: string[] = [];
  const tell = (who: string) => (download: Download) =>
    void told.push(`${who} ${download.document.name} ${download.state} ${download.loaded}`);
  const leave = documents.follow(tell('early'));
  const download = documents.download(report);
  expect(documents.download(report)).toBe(download);
  await started();
  expect(await documents.isHere(report)).toBe(false);

  const progress = (loaded: number) => files.transfers[0]!.options.onProgress?.({ loaded, total: 10 });
  download.follow(tell('one'))();
  progress(5);
  documents.follow(tell('late'));
  leave();
  files.transfers[0]!.end();
  expect(await download.done).toBe(true);
  expect(told).toEqual([
    'early report.pdf running 0',
    'one report.pdf running 0',
    'early report.pdf running 5',
    'late report.pdf running 5',
    'late report.pdf here 5',
  ]);
  expect([...files.stored]).toEqual(['Reports/report.pdf']);
  expect(documents.runningDownload(report)).toBeUndefined();
});

it('leaves nothing behind when a download fails or is stopped', async () => {
  const failed = documents.download(report);
  await started();
  files.transfers[0]!.end(new Error('connection lost'));
  expect(await failed.done).toBe(false);

  const stopped = documents.download(report);
  await vi.waitFor(() => expect(files.transfers).toHaveLength(2));
  stopped.stop();
  expect(await stopped.done).toBe(false);
  expect(files.stored.size).toBe(0);
});

it('removes what an earlier run has left unfinished, and nothing that is under way', async () => {
  files.stored.add('Reports/0badcafe.3.part').add('Reports/kept.pdf');
  const other = { ...report, name: 'other.pdf', address: 'https://files.example/b/other.pdf' };
  const downloads = [report, other].map((document) => documents.download(document));
  await vi.waitFor(() => expect(files.transfers).toHaveLength(2));
  expect(files.stored).not.toContain('Reports/0badcafe.3.part');
  for (const { path, end } of files.transfers) {
    expect(files.stored).toContain(path);
    end();
  }
  await Promise.all(downloads.map(({ done }) => done));
  expect([...files.stored].sort()).toEqual(['Reports/kept.pdf', 'Reports/other.pdf', 'Reports/report.pdf']);
});

it('starts anew after a stop, in a file of its own', async () => {
  const stopped = documents.download(report);
  await started();
  const states: string[] = [];
  documents.follow(({ state }) => states.push(state));
  stopped.stop();
  files.transfers[0]!.options.onProgress?.({ loaded: 5, total: 10 });
  const second = documents.download(report);
  await vi.waitFor(() => expect(files.transfers).toHaveLength(2));
  expect(await stopped.done).toBe(false);
  expect(documents.runningDownload(report)).toBe(second);
  expect(files.transfers[0]!.path).not.toBe(files.transfers[1]!.path);
  files.transfers[1]!.end();
  expect(await second.done).toBe(true);
  expect(states).toEqual(['running', 'stopped', 'running', 'here']);
});

it('bypasses caches for a document that asks for it, and still finds its download by address', async () => {
  const download = documents.download({ ...report, skipsCaches: true });
  expect(documents.download(report)).toBe(download);
  await started();
  expect(files.transfers[0]!.address).toMatch(/^https:\/\/files\.example\/a\/report\.pdf\?\d{13}$/);
});

it.each([
  ['report.pdf', '\n<!DOCTYPE html><title>Welcome to our hotel</title>', false],
  ['wind_1.jpg', '<html><title>Welcome to our hotel</title>', false],
  ['Results.mp4', '<!DOCTYPE html><title>Welcome to our hotel</title>', false],
  ['report.pdf', '{"Message":"An error has occurred."}', false],
  ['wind_1.jpg', '{"Message":"An error has occurred."}', false],
  ['notice', '', false],
  ['wind_1.jpg', '\xff\xd8\xff\xe1\0\0<?xml version="1.0"?>', true],
])(
  'keeps the stored document when something else comes in its place: %s, %j',
  async (name, content, isTaken) => {
    files.stored.add(`Reports/${name}`);
    files.content = content;
    const download = documents.download({ ...report, name });
    await started();
    files.transfers[0]!.end();
    expect(await download.done).toBe(isTaken);
    expect([...files.stored]).toEqual([`Reports/${name}`]);
    expect(await documents.isIntact({ ...report, name })).toBe(isTaken);
  },
);

it('fetches nothing when the certificate of the data service is refused', async () => {
  const globals = TestBed.inject(GlobalVars);
  Object.assign(globals, { sslCertificateCheck: true, serviceBaseUrl: 'https://service.example/api/' });
  check.mockResolvedValue(false);
  expect(await documents.download(report).done).toBe(false);
  expect(check).toHaveBeenCalledWith('https://service.example/', globals.sslFingerprint);
  expect(files.transfers).toHaveLength(0);
});

it.each(['https://files.example/notices/', 'https://files.example'])(
  'has a place for a document whose address has no file name: %s',
  (address) => expect(pathOf(documentAt(address, 'Disclosure'))).toMatch(/^Disclosure\/\w+\/document$/),
);

it.each([
  ['%D9%86%D8%AA%D8%A7%D8%A6%D8%AC%202025.docx', 'نتائج 2025.docx'],
  ['notice.aspx?id=5', 'notice.html'],
])('gives a document a name that other applications can show: %s', (file, name) =>
  expect(documentAt(`https://files.example/${file}`, 'Disclosure').name).toBe(name),
);

it('finds a document that an earlier version has stored under an encoded name', async () => {
  const document = documentAt('https://files.example/Q3%20report.pdf', 'Disclosure');
  expect(await documents.isHere(document)).toBe(false);
  files.stored.add(`${document.folder}/Q3%20report.pdf`);
  // Two quick taps look for it at the same time
  const found = [documents.isIntact(document), documents.isIntact(document)];
  expect(await Promise.all(found)).toEqual([true, true]);
  expect([...files.stored]).toEqual([`${document.folder}/Q3 report.pdf`]);
});

it('keeps downloads apart that share a name but not their address', () => {
  const other = { ...report, address: 'https://files.example/b/report.pdf' };
  expect(documents.download(other)).not.toBe(documents.download(report));
  expect(sourceTag(other.address)).not.toBe(sourceTag(report.address));
});

it.each([
  ['..', 'Reports'],
  ['../settings.json', 'Reports'],
  ['a\\..\\b', 'Reports'],
  ['', 'Reports'],
  ['report.pdf', 'PressReleases/..'],
  ['report.pdf', '../../other-app'],
])('refuses the name %j in the folder %j', async (name, folder) => {
  expect(pathOf({ folder, name })).toBeNull();
  expect(await documents.isHere({ ...report, folder, name })).toBe(false);
  expect(await documents.download({ ...report, folder, name }).done).toBe(false);
  expect(files.transfers).toHaveLength(0);
});

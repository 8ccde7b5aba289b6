import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { Device } from '../device/device';
import { Requests } from './requests';

const check = vi.fn(() => Promise.resolve(true));
const answers = vi.fn<typeof fetch>();

function requests(changes: Partial<GlobalVars> = {}): Requests {
  TestBed.configureTestingModule({ providers: [{ provide: Device, useValue: { certificates: { check } } }] });
  Object.assign(TestBed.inject(GlobalVars), changes);
  return TestBed.inject(Requests);
}

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', answers);
  answers.mockReset().mockImplementation(() => Promise.resolve(new Response('[1]')));
  check.mockClear().mockResolvedValue(true);
});
afterEach(() => vi.unstubAllGlobals());

it('sends a failed request again, as often as the setting says even where it is a text', async () => {
  answers.mockImplementation(() => Promise.reject(new Error('down')));
  expect(await requests({ retry: '2' }).send('/x')).toEqual({ outcome: 'failed' });
  expect(answers).toHaveBeenCalledTimes(3);

  answers.mockClear().mockResolvedValueOnce(new Response('{"a":', { status: 200 }));
  answers.mockResolvedValueOnce(new Response('{"a":1}'));
  expect(await TestBed.inject(Requests).send('/x')).toEqual({ outcome: 'ok', data: { a: 1 } });
});

it('sends once where a call must not be repeated, and hands over what the service said', async () => {
  answers.mockResolvedValue(new Response('{"Message":"EMAIL_INVALID"}', { status: 400 }));
  const answer = await requests().send('/x', { method: 'POST', body: { a: 1 }, retry: false });
  expect(answer).toEqual({ outcome: 'failed', body: { Message: 'EMAIL_INVALID' }, status: 400 });
  expect(answers).toHaveBeenCalledTimes(1);
});

it('refuses an answer of another form, an HTML page with status 200 among them', async () => {
  const accept = (data: unknown): data is number[] => Array.isArray(data);
  answers.mockImplementation(() => Promise.resolve(new Response('<!doctype html>')));
  expect((await requests().send('/x', { accept })).outcome).toBe('failed');
  answers.mockImplementation(() => Promise.resolve(new Response('{"error":1}')));
  expect((await TestBed.inject(Requests).send('/x', { accept })).outcome).toBe('failed');
});

it.each([
  ['https://hotel.example/sign-in', 'failed'],
  ['https://data.example/v2/x', 'ok'],
])('after a redirect to %s, an answer counts as %s', async (url, outcome) => {
  const response = Object.defineProperties(new Response('[1]'), {
    redirected: { value: true },
    url: { value: url },
  });
  answers.mockResolvedValue(response);
  expect(await requests({ retry: '0' }).send('https://data.example/x')).toMatchObject({ outcome });
});

it.each([
  {
    of: 'a signed-in user’s lists',
    address: '/profile/settings/',
    Authorization: 'Bearer t1',
    cache: 'no-store',
  },
  { of: 'a sign-in', address: '/account/externalsignin/a%40b.example/', cache: 'no-store' },
  { of: 'the company', address: '/ticker/', Authorization: 'Basic c2VydmljZQ==', cache: 'default' },
])('the browser’s cache, which all users share: $cache for answers of $of', async (row) => {
  const { address, Authorization = '', cache } = row;
  await requests().send(address, { headers: { Authorization } });
  expect(answers.mock.lastCall![1]!.cache).toBe(cache);
});

it('sends nothing while offline', async () => {
  expect(await requests({ isOnline: false }).send('/x')).toEqual({ outcome: 'offline' });
  expect(answers).not.toHaveBeenCalled();
});

it('checks the host that a request really goes to, and sends nothing to a refused one', async () => {
  const sender = requests({ sslCertificateCheck: true, sslFingerprint: ['AB'] });
  await sender.send('https://other.example/api/v1/x');
  expect(check).toHaveBeenCalledWith('https://other.example/', ['AB']);

  answers.mockClear();
  check.mockResolvedValue(false);
  expect(await sender.send('https://other.example/x')).toEqual({ outcome: 'refused' });
  check.mockRejectedValue(new Error('no such host'));
  expect(await sender.send('https://other.example/x')).toEqual({ outcome: 'refused' });
  expect(answers).not.toHaveBeenCalled();
});

it('gives up on a certificate check that never answers', async () => {
  check.mockReturnValue(new Promise(() => {}));
  const sender = requests({ sslCertificateCheck: true, requestTimeout: 10 });
  expect(await sender.send('https://data.example/x')).toEqual({ outcome: 'failed' });
  expect(answers).not.toHaveBeenCalled();
});

it.each([
  ['waits for a long answer as long as parts of it arrive', true, { outcome: 'ok', data: 11111111 }],
  ['gives up on an answer that stops half-way', false, { outcome: 'failed' }],
])('%s', async (_, isComplete, outcome) => {
  let parts = 0;
  const body = (signal: AbortSignal) =>
    new ReadableStream<Uint8Array>({
      start(stream) {
        const line = setInterval(() => {
          stream.enqueue(new TextEncoder().encode('1'));
          if (++parts < 8) return;
          clearInterval(line);
          if (isComplete) stream.close();
        }, 50);
        signal.onabort = () => {
          clearInterval(line);
          stream.error(signal.reason);
        };
      },
    });
  answers.mockImplementation((__, options) => Promise.resolve(new Response(body(options!.signal!))));
  expect(await requests({ requestTimeout: 200, retry: '0' }).send('/x')).toEqual(outcome);
  expect(parts).toBe(8);
});

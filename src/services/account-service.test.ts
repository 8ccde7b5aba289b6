import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import type { UserRecord } from '../common/records';
import { Device } from '../device/device';
import { AccountService } from './account-service';

const NO_ANSWER = { Message: 'SSLCERTIFICATE_NOT_SECURE' };
const fetched = vi.fn<(address: string, request: RequestInit) => Promise<Response>>();

let globals: GlobalVars;
let service: AccountService;

beforeEach(() => {
  TestBed.configureTestingModule({ providers: [{ provide: Device, useValue: {} }] });
  vi.stubGlobal('fetch', fetched);
  vi.spyOn(console, 'warn').mockReturnValue();
  globals = Object.assign(TestBed.inject(GlobalVars), {
    serviceBaseUrl: 'https://data.example/ksa/',
    companyCode: 'ae-KVT',
  });
  globals.updateServiceAddresses();
  service = TestBed.inject(AccountService);
});
afterEach(() => {
  vi.unstubAllGlobals();
  fetched.mockReset();
});

const answers = (body: unknown, status = 200) =>
  fetched.mockImplementation(() => Promise.resolve(new Response(JSON.stringify(body), { status })));

it('sends a password as it is, once, and takes the typed address for a missing name', async () => {
  answers({ access_token: 't' });
  expect(await service.login('a@b.example', 'a&b+c=%')).toEqual({
    access_token: 't',
    userName: 'a@b.example',
  });
  const [address, { body }] = fetched.mock.calls[0]!;
  expect(address).toBe('https://data.example//token');
  expect((body as URLSearchParams).toString()).toBe(
    'grant_type=password&username=a%40b.example&password=a%26b%2Bc%3D%25',
  );

  answers({ Message: 'anything' }, 400);
  expect(await service.login('a@b.example', 'x')).toMatchObject({
    error_description: 'EMAIL_PASSWORD_NOT_MATCH',
  });
  expect(fetched).toHaveBeenCalledTimes(2);
});

it.each([
  [{ Message: 'EMAIL_NOT_FOUND' }, 400, { Message: 'EMAIL_NOT_FOUND' }],
  [{ error: 'busy' }, 400, { error: 'busy' }],
  [{}, 500, NO_ANSWER],
  ['', 502, NO_ANSWER],
  [{ Message: 'anything' }, 200, true],
])('says how a request for a new password ended: %j with status %i', async (body, status, outcome) => {
  answers(body, status);
  expect(await service.forgotPassword('a@b.example')).toEqual(outcome);
  expect(fetched).toHaveBeenCalledTimes(status === 200 ? 1 : 3);
});

it.each([
  [{ email: 'a@b.example' }, 200, { email: 'a@b.example' }],
  [{ Message: 'BLOCK_REGISTRATION', Duration: 15 }, 200, { Message: 'BLOCK_REGISTRATION', Duration: 15 }],
  [{}, 500, NO_ANSWER],
  [null, 200, NO_ANSWER],
])('takes only a record for a new account: %j with status %i', async (body, status, outcome) => {
  answers(body, status);
  const person = { firstName: 'A', lastName: 'B', email: 'a@b.example', password: 'x' };
  expect(await service.createAccount(person)).toEqual(outcome);
});

it('sends a registration once, and remembers the address when its answer was lost', async () => {
  const person = { firstName: 'A', lastName: 'B', email: 'a@b.example', password: 'x' };
  answers({ Message: 'EMAIL_ALREADY_TAKEN' }, 400);
  await service.createAccount(person);
  expect(service.mayHaveCreated('a@b.example')).toBe(false);
  fetched.mockReset().mockRejectedValue(new Error('No line'));
  expect(await service.createAccount(person)).toEqual(NO_ANSWER);
  expect(fetched).toHaveBeenCalledTimes(1);
  expect(service.mayHaveCreated('a@b.example')).toBe(true);
  expect(service.mayHaveCreated('c@b.example')).toBe(false);
});

it('keeps names from changing the path, and logs no e-mail address', async () => {
  fetched.mockRejectedValue(new Error('No line'));
  const written = vi.spyOn(console, 'warn').mockReturnValue();
  expect(await service.externalLogin('a/b@c.example', '..', '.', 'Google', 'k?y')).toEqual(NO_ANSWER);
  expect(fetched.mock.calls[0]![0]).toBe(
    'https://data.example/ksa/api/v1/account/externalsignin/a%2Fb%40c.example///Google/k%3Fy',
  );
  expect(JSON.stringify(written.mock.calls)).not.toContain('c.example');
});

it('deletes the account of the user who is signed in at that moment', async () => {
  answers('');
  globals.user = { access_token: 't', userName: 'm' } satisfies UserRecord;
  const deleting = service.deleteAccount();
  globals.user = undefined;
  expect(await deleting).toMatchObject({ outcome: 'ok' });
  expect(fetched.mock.calls[0]![1].headers).toMatchObject({ Authorization: 'Bearer t' });
});

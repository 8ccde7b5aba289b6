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

it('sends a registration once, and remembers the address when it succeeded or its answer was lost', async () => {
  const person = { firstName: 'A', lastName: 'B', email: 'a@b.example', password: 'x' };
  answers({ Message: 'EMAIL_ALREADY_TAKEN' }, 400);
  await service.createAccount(person);
  expect(service.mayHaveCreated('a@b.example')).toBe(false);
  answers({});
  await service.createAccount({ ...person, email: 'd@b.example' });
  expect(service.mayHaveCreated('d@b.example')).toBe(true);
  fetched.mockReset().mockRejectedValue(new Error('No line'));
  expect(await service.createAccount(person)).toEqual(NO_ANSWER);
  expect(fetched).toHaveBeenCalledTimes(1);
  expect(service.mayHaveCreated('a@b.example')).toBe(true);
  expect(service.mayHaveCreated('c@b.example')).toBe(false);
});

/** Answers by the last step of the address; a missing one is a dead line */
const respond = (by: Record<string, [body: string, status: number]>) =>
  fetched.mockReset().mockImplementation((address) => {
    const answer = by[address.slice(address.lastIndexOf('/') + 1)];
    return answer ? Promise.resolve(new Response(...status(answer))) : Promise.reject(new Error('No line'));
  });
const status = ([body, value]: [string, number]): [string, ResponseInit] => [body, { status: value }];

const USED_UP: [string, number] = ['{"Message":"INVALID_ACCESS_TOKEN"}', 400];
const blocked = JSON.stringify({ Message: JSON.stringify({ Code: 'BLOCK_LOGIN', Duration: 15 }) });

it.each<[string, [string, number] | undefined]>([
  ['a time-out', undefined],
  ['a gateway’s error', ['', 504]],
  ['a hotel’s sign-in page', ['<!DOCTYPE html><html></html>', 200]],
])('finds out after %s whether the new password was set', async (_, lost) => {
  const change = () => service.changePassword('new', 'a@b.example', 'code');
  const lose = async () => {
    respond(lost ? { ResetPassword: lost } : {});
    expect(await change()).toBeUndefined();
    expect(fetched).toHaveBeenCalledTimes(1);
  };
  await lose();
  respond({ ResetPassword: USED_UP });
  expect(await change()).toBeUndefined();
  respond({ ResetPassword: USED_UP, token: [blocked, 200] });
  expect(await change()).toBeUndefined();
  respond({ ResetPassword: USED_UP, token: ['{"access_token":"t"}', 200] });
  expect(await change()).toBe(true);

  await lose();
  respond({ ResetPassword: USED_UP, token: ['{"error":"invalid_grant"}', 400] });
  expect(await change()).toBe(false);
  // Each wrong password counts towards the block of the user's sign-in
  expect(await change()).toBe(false);
  expect(fetched.mock.calls.filter(([address]) => address.endsWith('token'))).toHaveLength(1);
});

it.each([200, 400])('tells at once of a new password that was answered with status %i', async (value) => {
  respond({ ResetPassword: ['', value] });
  expect(await service.changePassword('new', 'a@b.example', 'code')).toBe(value === 200);
  expect(fetched).toHaveBeenCalledTimes(1);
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

import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { Requests, type Answer, type RequestOptions } from '../data/requests';
import { GlobalService } from './global-service';

const send = vi.fn<(address: string, options: RequestOptions<unknown>) => Promise<Answer<unknown>>>();

let globals: GlobalVars;
let service: GlobalService;

beforeEach(() => {
  TestBed.configureTestingModule({ providers: [{ provide: Requests, useValue: { send } }] });
  globals = Object.assign(TestBed.inject(GlobalVars), { servicesUrl: '/s/', companyCode: 'ae-KVT' });
  service = TestBed.inject(GlobalService);
  send.mockReset().mockResolvedValue({ outcome: 'failed' });
});

it("logs a visit with the signed-in user's token, whatever token the caller has", () => {
  const body = { UDID: '7F2A', CompanyCode: 'ae-KVT' };
  service.accessLog(body, 'given');
  globals.user = { access_token: 'own', userName: 'm' };
  service.accessLog(body, 'given');
  service.accessLog(body);
  expect(send.mock.calls.map(([, { headers }]) => headers)).toEqual(
    ['given', 'own', 'own'].map((token) => ({ Authorization: `Bearer ${token}` })),
  );
  expect(send).toHaveBeenCalledWith('/s/home/AccessLog', expect.objectContaining({ method: 'POST', body }));
});

it.each<[Answer<unknown>, unknown]>([
  [{ outcome: 'ok', data: '2.1.0' }, '2.1.0'],
  [{ outcome: 'refused' }, { Message: 'SSLCERTIFICATE_NOT_SECURE' }],
  [{ outcome: 'offline' }, null],
  [{ outcome: 'failed' }, null],
])('knows the version in the store, or that it is not known: %j', async (answer, version) => {
  send.mockResolvedValue(answer);
  expect(await service.getAppStoreVersion()).toEqual(version);
  expect(send.mock.calls[0]?.[0]).toBe('/s/setting/version/ae-kvt');
});

import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { Requests, type Answer, type RequestOptions } from '../data/requests';
import { KeyFinancialService } from './key-financial-service';

const series = { WorkSheetName: 'A', SerieName: 'Revenue', Data: [{ Key: '2025', Value: 4981 }] };
const asked: string[] = [];
let reply: unknown;
const send = (address: string, { accept, headers }: RequestOptions<unknown>): Promise<Answer<unknown>> => {
  asked.push(address + (headers ? ` ${headers['Authorization']}` : ''));
  return Promise.resolve(accept!(reply) ? { outcome: 'ok', data: reply } : { outcome: 'failed' });
};

it('asks for annual figures with "0", for all others with "1", and tells no answer from an empty one', async () => {
  TestBed.configureTestingModule({
    providers: [KeyFinancialService, { provide: Requests, useValue: { send } }],
  });
  Object.assign(TestBed.inject(GlobalVars), { servicesUrl: '/s/', contentCredential: 'dXNlcg==' });
  const service = TestBed.inject(KeyFinancialService);

  reply = [series, null, { ...series, Data: null }];
  expect(await service.load('ae-KVT', 'en-GB', true)).toEqual([series, { ...series, Data: [] }]);
  reply = [
    { ...series, Data: [{ Key: '2024', Value: '1000' }, { Key: 2025, Value: 'n/a' }, {}], Notes: 'Restated' },
  ];
  expect(await service.load('ae-KVT', 'en-GB', 'true')).toMatchObject([
    {
      Data: [
        { Key: '2024', Value: 1000 },
        { Key: '2025', Value: null },
        { Key: '', Value: null },
      ],
      Notes: ['Restated'],
    },
  ]);
  await service.loadFactSheet('ae-KVT', 'en-GB', true);
  reply = { 'en-gb': { Annual: '<p>Audited</p>' } };
  expect(await service.loadNote('ae-KVT', 'en-GB', false)).toBe(reply);
  expect(asked).toEqual([
    '/s/keyfinancials/ae-KVT/en-GB/0',
    '/s/keyfinancials/ae-KVT/en-GB/1',
    '/s/factsheet/ae-KVT/en-GB/0 Basic dXNlcg==',
    '/s/keyfinancials/Notes/ae-KVT/en-GB/1',
  ]);

  const failed = await service.load('ae-KVT', 'en-GB', true);
  expect(failed).toEqual([]);
  reply = [];
  expect(await service.load('ae-KVT', 'en-GB', true)).not.toBe(failed);
});

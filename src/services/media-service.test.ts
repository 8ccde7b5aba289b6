import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { Requests, type Answer } from '../data/requests';
import { MediaService } from './media-service';

it('leaves out entries that cannot be used, also of its copies', async () => {
  const send = vi.fn<() => Promise<Answer<string>>>();
  const answer = (list: unknown) => send.mockResolvedValueOnce({ outcome: 'ok', data: JSON.stringify(list) });
  TestBed.configureTestingModule({ providers: [MediaService, { provide: Requests, useValue: { send } }] });
  const service = TestBed.inject(MediaService);
  TestBed.inject(GlobalVars).companyCode = 'ae-kvt';

  answer([null, { Id: null }, { Id: 1, Name: 'Calls' }]);
  expect(await service.loadCategory()).toEqual([{ Id: 1, Name: 'Calls' }]);
  const call = { FileName: 'https://x.example/q1.mp3', Title: null };
  answer([null, 'text', { FileName: '' }, {}, call]);
  expect(await service.loadItemByCategory(1)).toEqual([call]);
  for (const outcome of ['failed', 'offline'] as const) {
    send.mockResolvedValueOnce({ outcome });
    expect(await service.loadItemByCategory(1)).toEqual([call]);
  }
});

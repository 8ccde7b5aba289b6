import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { Requests, type Answer } from '../data/requests';
import { FirstTradeService, firstTradeDay } from './first-trade-service';

const send = vi.fn<(address: string) => Promise<Answer<unknown>>>();
const first = (InstrumentId: number, FirstTradeDate = '2014-03-12T00:00:00') => ({
  InstrumentId,
  FirstTradeDate,
});

it('asks for the instruments that it does not know yet, and adds them to the others', async () => {
  TestBed.configureTestingModule({
    providers: [FirstTradeService, { provide: Requests, useValue: { send } }],
  });
  TestBed.inject(GlobalVars).servicesUrl = '/s/';
  const service = TestBed.inject(FirstTradeService);

  send.mockResolvedValueOnce({ outcome: 'failed' });
  expect(await service.getFirstTradeData('1,2')).toBeNull();
  send.mockResolvedValueOnce({ outcome: 'refused' });
  expect(await service.getFirstTradeData('1,2')).toEqual({ Message: 'SSLCERTIFICATE_NOT_SECURE' });
  // Invalid dates aren't stored
  send.mockResolvedValueOnce({ outcome: 'ok', data: [first(1), first(2), first(3, '')] });
  expect(await service.getFirstTradeData('1,2')).toEqual([first(1), first(2)]);
  send.mockResolvedValueOnce({ outcome: 'ok', data: [first(3, '2020-01-06T00:00:00')] });
  const all = await service.getFirstTradeData('2,3');
  expect(all).toEqual([first(1), first(2), first(3, '2020-01-06T00:00:00')]);
  expect(await service.getFirstTradeData('3')).toEqual(all);
  expect(send.mock.calls.map(([address]) => address.split('/').at(-1))).toEqual(['1,2', '1,2', '1,2', '3']);

  expect(firstTradeDay([first(3, '2020-01-06T00:00:00')], '3')).toBe('2020-01-06');
  expect(firstTradeDay(undefined, 3)).toBeUndefined();
});

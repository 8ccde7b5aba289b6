import { TestBed } from '@angular/core/testing';
import { KeyValueStore } from './key-value-store';

it('protects stored values from later changes by callers', async () => {
  const store = TestBed.inject(KeyValueStore);
  const written = { days: [1] };
  await store.set('record', written);
  written.days.push(2);
  const read = await store.get<typeof written>('record');
  read!.days.push(3);
  expect(await store.get('record')).toEqual({ days: [1] });

  await store.remove('record');
  expect([await store.get('record'), await store.keys()]).toEqual([undefined, []]);
});

import { toastQueue } from './toast';

it('shows one toast after the other, also after one that could not be made', async () => {
  const said: string[] = [];
  const toast = (text: string) =>
    ({
      present: () => Promise.resolve(said.push(text)),
      dismiss: () => Promise.resolve(said.push(`no ${text}`)),
    }) as never;
  const show = toastQueue();
  void show(() => Promise.resolve(toast('first')));
  const failed = show(() => Promise.reject(new Error('No connection')));
  const last = show(() => Promise.resolve(toast('last')));
  await expect(failed).rejects.toThrow('No connection');
  await last;
  expect(said).toEqual(['first', 'no first', 'last']);
});

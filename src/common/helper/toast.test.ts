import { toastController } from './overlays';
import { showToast, toastQueue } from './toast';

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

it('shows only the latest message of the time in the background, once the user is back', async () => {
  const said: unknown[] = [];
  vi.spyOn(toastController, 'create').mockImplementation((options) => {
    said.push(options?.message);
    return Promise.resolve({ present: () => Promise.resolve(), dismiss: () => Promise.resolve() } as never);
  });
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  await showToast('The download has failed');
  await showToast('There is no space left');
  expect(said).toEqual([]);
  hidden.mockReturnValue(false);
  document.dispatchEvent(new Event('visibilitychange'));
  await vi.waitFor(() => expect(said).toEqual(['There is no space left']));
  hidden.mockReturnValue(true);
  document.dispatchEvent(new Event('visibilitychange'));
  await showToast('Event has been added');
  hidden.mockReturnValue(false);
  document.dispatchEvent(new Event('visibilitychange'));
  await vi.waitFor(() => expect(said).toEqual(['There is no space left', 'Event has been added']));
});

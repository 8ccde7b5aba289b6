import { Capacitor } from '@capacitor/core';
import { phoneKeyboard } from './phone-keyboard';

it('calls the plugin, and shows the "Done" bar on an iPhone', async () => {
  const calls: unknown[] = [];
  const methods = ['setAccessoryBarVisible', 'setScroll', 'hide'].map((name) => ({ name, rtype: 'promise' }));
  // Simulates the native shell, since other tests of this worker may have loaded the core without it
  Object.assign(Capacitor, {
    PluginHeaders: [{ name: 'Keyboard', methods }],
    nativePromise: (_: string, method: string, options: unknown) => {
      calls.push([method, options]);
      return Promise.resolve();
    },
  });
  const keyboard = phoneKeyboard(true);
  keyboard.setScroll(false);
  keyboard.hide();
  // The plugin's code loads on its first use, which takes long on a busy machine
  await vi.waitFor(() => expect(calls).toHaveLength(3), 4000);
  expect(calls).toEqual([
    ['setAccessoryBarVisible', { isVisible: true }],
    ['setScroll', { isDisabled: true }],
    ['hide', undefined],
  ]);
});

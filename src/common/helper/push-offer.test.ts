import { GlobalVars } from '../global-vars';
import { offerPushMessages } from './push-offer';

it.each([
  ['nobody has answered yet', {}, true],
  ['its messages are switched on', { pushNotifications: { media: true } }, false],
  ['the user has answered', { disablenotifypermissionmodule: { media: true } }, false],
  ['another module was answered for', { disablenotifypermissionmodule: { calendar: true } }, true],
])('asks whether a module may send messages: %s', async (_, settings, asks) => {
  const openModal = vi.fn(() => Promise.resolve(undefined));
  const dialog = vi.fn();
  const globals = Object.assign(new GlobalVars(), {
    showWalkthrough: true,
    configData: { common: { pushmodules: ['media', 'calendar'] } },
    root: { nav: { openModal }, findPage: () => dialog },
  });
  Object.assign(globals.generalSettings, settings);
  await offerPushMessages(globals, 'media');
  expect(openModal.mock.calls).toEqual(asks ? [[dialog, { module: 'media' }]] : []);
  await offerPushMessages(globals, 'reports');
  expect(openModal).toHaveBeenCalledTimes(asks ? 1 : 0);
});

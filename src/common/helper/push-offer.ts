import type { GlobalVars } from '../global-vars';

/**
 * Asks whether a module may send messages, once: not where they are switched on already, nor after the user has
 * answered. Companies without a walkthrough, or without messages about the module, never ask.
 */
export async function offerPushMessages(globals: GlobalVars, module: string): Promise<void> {
  const { configData, generalSettings, root, showWalkthrough } = globals;
  const isOffered = showWalkthrough && configData?.common?.pushmodules?.includes(module);
  const { pushNotifications, disablenotifypermissionmodule } = generalSettings;
  if (!isOffered || pushNotifications[module] || disablenotifypermissionmodule[module]) return;
  const dialog = root?.findPage('PermissionPage');
  if (dialog) await root?.nav.openModal(dialog, { module });
}

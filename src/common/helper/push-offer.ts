import type { GlobalVars } from '../global-vars';

/**
 * Offers the push messages of a module, until the user has answered or switched them on. Companies without a
 * walkthrough, or without push messages for the module, never ask.
 */
export async function offerPushMessages(globals: GlobalVars, module: string): Promise<void> {
  const { configData, generalSettings, root, showWalkthrough } = globals;
  const isOffered = showWalkthrough && configData?.common?.pushmodules?.includes(module);
  const { pushNotifications, disablenotifypermissionmodule } = generalSettings;
  if (!isOffered || pushNotifications[module] || disablenotifypermissionmodule[module]) return;
  const dialog = root?.findPage('PermissionPage');
  if (dialog) await root?.nav.openModal(dialog, { module });
}

import type { Device } from '../../device/device';
import type { GlobalVars } from '../global-vars';
import { confirm } from './dialogs';
import { byLanguage, getPhrase } from './phrases';

/** Says what the phone keeps from the application, and leads to where that is allowed. The title may name the company. */
export async function explainRefusal(
  globals: GlobalVars,
  device: Device,
  { title, text }: { title: string; text: string },
): Promise<void> {
  const company = byLanguage(globals, globals.configData?.common?.companyname) ?? '';
  const question = {
    title: title.replace('{companyName}', () => company),
    text,
    cancel: getPhrase(globals, 'Cancel'),
    ok: getPhrase(globals, 'Settings'),
  };
  if (await confirm(globals, question, true)) device.app.openSystemSettings();
}

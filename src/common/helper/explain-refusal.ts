import type { Device } from '../../device/device';
import type { GlobalVars } from '../global-vars';
import { confirm } from './dialogs';
import { companyName, getPhrase } from './phrases';
import { isolated } from './text-direction';

/**
 * Explains which permission the application lacks, and offers to open the system settings. The title may
 * contain "{companyName}".
 */
export async function explainRefusal(
  globals: GlobalVars,
  device: Device,
  { title, text }: { title: string; text: string },
): Promise<void> {
  const company = isolated(globals, companyName(globals));
  const question = {
    title: title.replace('{companyName}', () => company),
    text,
    cancel: getPhrase(globals, 'Cancel'),
    ok: getPhrase(globals, 'Settings'),
  };
  if (await confirm(globals, question, true)) device.app.openSystemSettings();
}

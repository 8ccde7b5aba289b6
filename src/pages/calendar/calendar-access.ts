import type { Device } from '../../device/device';
import type { Helper } from '../../helper/helper';

/** Says that the application can't reach the phone's calendar, and leads to where that is allowed */
export function explainCalendarAccess(helper: Helper, device: Device): void {
  const company = helper.getConfigData('common', 'companyname', true);
  const title = helper.getPhrase('AlertPermissionHeader', 'Calendar').replace('{companyName}', () => company);
  const text = helper.getPhrase('AlertPermission', 'Calendar');
  const leads = { closeConfirm: () => device.app.openSystemSettings() };
  helper.createConfirm(leads, title, text, helper.getPhrase('Cancel'), helper.getPhrase('Settings'));
}

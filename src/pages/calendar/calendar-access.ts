import type { GlobalVars } from '../../common/global-vars';
import type { Device } from '../../device/device';
import type { Helper } from '../../helper/helper';
import type { DeviceCalendar } from '../../services/device-calendar';

/** Says that the application can't reach the phone's calendar, and leads to where that is allowed */
export function explainCalendarAccess(helper: Helper, device: Device): void {
  const company = helper.getConfigData('common', 'companyname', true);
  const title = helper.getPhrase('AlertPermissionHeader', 'Calendar').replace('{companyName}', () => company);
  const text = helper.getPhrase('AlertPermission', 'Calendar');
  const leads = { closeConfirm: () => device.app.openSystemSettings() };
  helper.createConfirm(leads, title, text, helper.getPhrase('Cancel'), helper.getPhrase('Settings'));
}

/** What every calendar asks when it opens. Resolves with whether the phone's calendar is open to the application. */
export function askOnOpening(
  { currentModule }: GlobalVars,
  helper: Helper,
  calendar: DeviceCalendar,
): Promise<boolean> {
  helper.offerPushMessages(currentModule);
  return calendar.requestAccess();
}

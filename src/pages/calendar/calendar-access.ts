import type { GlobalVars } from '../../common/global-vars';
import { explainRefusal } from '../../common/helper/explain-refusal';
import { getPhrase } from '../../common/helper/phrases';
import { offerPushMessages } from '../../common/helper/push-offer';
import type { Device } from '../../device/device';
import type { DeviceCalendar } from '../../services/device-calendar';

export function explainCalendarAccess(globals: GlobalVars, device: Device): void {
  void explainRefusal(globals, device, {
    title: getPhrase(globals, 'AlertPermissionHeader', 'Calendar'),
    text: getPhrase(globals, 'AlertPermission', 'Calendar'),
  });
}

/**
 * Offers push messages and requests access to the phone's calendar, as every calendar does when it opens.
 * Resolves with true when the app has access.
 */
export function askOnOpening(globals: GlobalVars, calendar: DeviceCalendar): Promise<boolean> {
  void offerPushMessages(globals, globals.currentModule);
  return calendar.requestAccess();
}

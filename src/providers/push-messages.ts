import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { payloadOf } from '../common/helper/push-inbox';
import { toastQueue } from '../common/helper/toast';
import type { PushPayload } from '../common/live-references';
import { noteAnnouncement } from '../data/staleness';
import type { PushMessage } from '../device/device';
import { PushManagerService } from './push-manager-service';

const SHOWN_FOR = 5000;
const INBOX = 'pushmanager';

/** Handles push messages: shows or opens them at once, and stores them in the inbox */
@Injectable({ providedIn: 'root' })
export class PushMessages {
  private readonly globals = inject(GlobalVars);
  private readonly inbox = inject(PushManagerService);
  private readonly show = toastQueue();

  /**
   * With the application open, a message shows as a toast. A message tapped among the phone's notifications
   * opens.
   */
  async received({ text, data, foreground }: PushMessage): Promise<void> {
    const payload = payloadOf(data);
    if (foreground && text) void this.showToastMess(text, payload);
    if (!payload) return;
    noteAnnouncement();
    if (!foreground) void this.globals.homepage?.onReceiverPushMessage?.(payload);
    await this.inbox.storePushNotification(payload, text, !foreground);
    await this.inbox.getPushData().catch(() => undefined);
  }

  /** Shows the message below the header, whose buttons stay usable. It replaces the message before. */
  private async showToastMess(message: string, payload?: PushPayload): Promise<void> {
    await this.show(async () => {
      const { toastController } = await import('../common/helper/overlays');
      const toast = await toastController.create({
        message,
        position: 'top',
        positionAnchor: headerInSight(),
        duration: SHOWN_FOR,
      });
      const tapped = () => {
        if (!payload) return;
        void toast.dismiss();
        this.open(payload, message);
      };
      // Once: the toast can still be tapped while it closes
      toast.addEventListener('click', tapped, { once: true });
      return toast;
    });
  }

  private open(payload: PushPayload, message: string): void {
    if (this.globals.currentModule === INBOX && this.globals.activePage)
      this.globals.activePage.needReloadView = true;
    void this.globals.homepage?.onReceiverPushMessage?.(payload);
    void this.inbox.storePushNotification(payload, message, true);
  }
}

/**
 * The header at the top of the screen, since modals may begin further down. On pages without a header, the
 * buttons at the top.
 */
function headerInSight(): HTMLElement | undefined {
  const headers = [...document.querySelectorAll<HTMLElement>('ion-header')].reverse();
  const header = headers.find((one) => {
    const { top, height } = one.getBoundingClientRect();
    return height > 0 && top < 1;
  });
  return header ?? lowestButtonAtTop();
}

/** Pixels from the top of the screen, including a notch, in which a message would cover a button */
const TOP = 100;

function lowestButtonAtTop(): HTMLElement | undefined {
  const page = [...document.querySelectorAll('.ion-page:not(.ion-page-hidden, ion-app, ion-nav)')].at(-1);
  const buttons = [...(page?.querySelectorAll<HTMLElement>('button') ?? [])]
    .map((button) => ({ button, place: button.getBoundingClientRect() }))
    .filter(({ place }) => place.height > 0 && place.top >= 0)
    .sort((one, other) => one.place.top - other.place.top);
  const [first] = buttons;
  if (!first || first.place.top > TOP) return undefined;
  // Only the first row counts: a menu below it may be as long as the page
  const row = buttons.filter(({ place }) => place.top < first.place.bottom);
  return row.sort((one, other) => other.place.bottom - one.place.bottom)[0]?.button;
}

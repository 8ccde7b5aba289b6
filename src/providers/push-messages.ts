import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { payloadOf } from '../common/helper/push-inbox';
import { toastQueue } from '../common/helper/toast';
import type { PushPayload } from '../common/live-references';
import { messageTarget } from '../common/modules';
import { noteAnnouncement } from '../data/staleness';
import type { PushMessage } from '../device/device';
import { Connection } from './connection';
import { PushManagerService } from './push-manager-service';

const SHOWN_FOR = 5000;
const INBOX = 'pushmanager';

/** Handles push messages: shows or opens them at once, and stores them in the inbox */
@Injectable({ providedIn: 'root' })
export class PushMessages {
  private readonly globals = inject(GlobalVars);
  private readonly connection = inject(Connection);
  private readonly inbox = inject(PushManagerService);
  private readonly show = toastQueue();
  /** The message that was tapped last */
  private tapped?: PushPayload;

  /**
   * With the application open, a message shows as a toast. A message tapped among the phone's notifications
   * opens.
   */
  async received({ text, data, foreground }: PushMessage): Promise<void> {
    const payload = payloadOf(data);
    if (foreground && text) void this.showToastMess(text, payload);
    if (!payload) return;
    noteAnnouncement();
    if (foreground) await this.inbox.storePushNotification(payload, text, false);
    else await this.open(payload, text);
    await this.inbox.getPushData().catch(() => undefined);
  }

  /**
   * Opens a tapped message. The phone tells of the tap before it tells that the connection is back, so an
   * application that was left offline waits for it. Until then the message is unread, and it stays so if the
   * user is on another page by then, or has tapped another message. Without a page to open, the user has read
   * all of it.
   */
  private async open(payload: PushPayload, text: string): Promise<void> {
    const { currentModule, docView } = this.globals;
    this.tapped = payload;
    if (messageTarget(payload.module) && !this.connection.isThere) {
      void this.inbox.storePushNotification(payload, text, false);
      await this.connection.ready();
      const isInPlace = currentModule === this.globals.currentModule && docView === this.globals.docView;
      if (this.tapped !== payload || !isInPlace) return;
    }
    void this.globals.homepage?.onReceiverPushMessage?.(payload);
    await this.inbox.storePushNotification(payload, text, true);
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
        const { activePage, currentModule } = this.globals;
        if (currentModule === INBOX && activePage) activePage.needReloadView = true;
        void this.open(payload, message);
      };
      // Once: the toast can still be tapped while it closes
      toast.addEventListener('click', tapped, { once: true });
      return toast;
    });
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

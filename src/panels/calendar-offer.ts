import { inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { PageStack } from '../providers/page-stack';
import type { CalendarEvent } from '../services/calendar-service';

const SHOWN_FOR = 3000;

/** The dialog that adds events to the phone's calendar. After that `isDone` is true for three seconds. */
export class CalendarOffer {
  private readonly globals = inject(GlobalVars);
  private readonly pages = inject(PageStack);
  private timer?: ReturnType<typeof setTimeout>;
  isDone = false;

  /** Offers to add one event, or all coming events. Resolves with whether they were added. */
  async open(eventData?: CalendarEvent): Promise<boolean> {
    const dialog = this.globals.root?.findPage('DownloadConfirm');
    const params = { isDownloadAll: !eventData, eventData };
    const closed = dialog && (await this.pages.openModal<object, { eventAdded: boolean }>(dialog, params));
    return closed?.data?.eventAdded === true;
  }

  showDone(): void {
    clearTimeout(this.timer);
    this.isDone = true;
    this.timer = setTimeout(() => this.hideDone(), SHOWN_FOR);
  }

  hideDone(): void {
    clearTimeout(this.timer);
    this.isDone = false;
  }
}

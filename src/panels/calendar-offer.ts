import { inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { PageStack } from '../providers/page-stack';
import type { CalendarEvent } from '../services/calendar-service';

const SHOWN_FOR = 3000;

/** Offers to add events to the phone's calendar. `isDone` says for a moment that they are there. */
export class CalendarOffer {
  private readonly globals = inject(GlobalVars);
  private readonly pages = inject(PageStack);
  private timer?: ReturnType<typeof setTimeout>;
  isDone = false;

  /** Adds an event, or all that are ahead. Resolves with whether they are in the calendar now. */
  async open(eventData?: CalendarEvent): Promise<boolean> {
    const dialog = this.globals.root?.findPage('DownloadConfirm');
    const params = { isDownloadAll: !eventData, eventData };
    const closed = dialog && (await this.pages.openModal<object, { eventAdded: boolean }>(dialog, params));
    return closed?.data?.eventAdded === true;
  }

  tell(): void {
    clearTimeout(this.timer);
    this.isDone = true;
    this.timer = setTimeout(() => this.forget(), SHOWN_FOR);
  }

  forget(): void {
    clearTimeout(this.timer);
    this.isDone = false;
  }
}

import { Component } from '@angular/core';
import { eventTimes } from '../../common/helper/event-times';
import { isServiceMessage } from '../../common/records';
import { CalendarService, type CalendarEvent } from '../../services/calendar-service';
import type { ListAnswer } from '../../widgets/paged-list/paged-list';
import { EVENT_LIST, EventList, type CalendarTab } from './event-list';

/**
 * The standard calendar: a tab for all events and one for each event type, latest first. An iPad shows the
 * event beside the list.
 */
@Component({
  selector: 'page-calendar',
  imports: [EVENT_LIST],
  providers: [CalendarService],
  templateUrl: './event-list.html',
  styleUrl: './event-list.scss',
})
export class CalendarPage extends EventList {
  /** Empty until the event types are loaded */
  protected override tabs: CalendarTab[] = [];
  protected override readonly isSplit = this.globals.isIpad;
  protected override readonly hasFooter = this.globals.isIOS;
  protected override readonly detailPage = () =>
    import('./event-pages').then((file) => file.CalendarDetailPage);
  protected override readonly noDataMessage = this.helper.getPhrase('MsgNoData', 'Calendar');
  protected override readonly noDataIcon = undefined;
  /** True while the latest event is still to come */
  protected override offersAll = false;

  protected override get canAddAll(): boolean {
    return this.globals.isOnline;
  }

  protected override get rowClass(): string {
    return this.currentTab === 0 ? '' : 'eventtype untyped';
  }

  protected override async load(shown: readonly CalendarEvent[]): Promise<ListAnswer<CalendarEvent>> {
    if (shown.length === 0) void this.loadLastEventId(this.currentTab);
    const last = shown.at(-1)?.EventDate ?? '';
    const sameTime = shown.filter(({ EventDate }) => EventDate === last);
    const events = this.service.getEventData(
      { ID: this.currentTab, Name: '' },
      this.pagesize,
      last.replace(/[-:]/g, '').replace(/(.)\..*/, '$1'),
      sameTime.map(({ Id }) => Id).join(','),
    );
    if (this.tabs.length > 0) return events;
    // The first tab has the events of all types, so its request doesn't wait for the types
    const types = await this.service.getEventTypes();
    if (isServiceMessage(types) || types.length === 0) return types as ListAnswer<CalendarEvent>;
    const all = { id: 0, name: this.helper.getPhrase('All', 'Calendar') };
    // Waits for the events, so that tabs and list appear together
    await events;
    this.tabs = [all, ...types.map(({ ID, Name }) => ({ id: ID, name: Name }))];
    return events;
  }

  protected override received(answer: ListAnswer<CalendarEvent>): void {
    super.received(answer);
    const [first] = this.events.rows;
    if (first && this.currentTab === 0) this.offersAll = this.isAhead(first);
  }

  /** All-day events count as upcoming until their last day is over */
  private isAhead(event: CalendarEvent): boolean {
    const times = eventTimes(this.globals, event);
    return times !== null && (times.isAllDay ? times.end : times.start) > new Date();
  }

  protected override selectedTab(tab: CalendarTab): void {
    if (tab.id !== this.currentTab) super.selectedTab(tab);
  }
}

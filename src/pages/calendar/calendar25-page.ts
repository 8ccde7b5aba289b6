import { Component, DestroyRef, inject } from '@angular/core';
import { readDate } from '../../common/helper/dates';
import type { ParamsOf } from '../../common/records';
import { Device } from '../../device/device';
import { CalendarService, type CalendarEvent, type EventTab } from '../../services/calendar-service';
import type { ListAnswer } from '../../widgets/paged-list/paged-list';
import { EVENT_LIST, EventList, type CalendarTab } from './event-list';
import type { EventPage } from './event-page';
import { followingEvents } from './following-events';
import { dateEvent } from './place-event';

const FIRST_PAGE = 20;

/**
 * Calendar 2.5: a tab with the upcoming events, next one first, and a tab with past events, loaded page by
 * page
 */
@Component({
  selector: 'page-calendar25',
  imports: [EVENT_LIST],
  providers: [CalendarService],
  templateUrl: './event-list.html',
  styleUrl: './event-list.scss',
})
export class Calendar25Page extends EventList {
  protected override readonly tabs = this.tabNames.map((name, id) => ({ id, name: name.toUpperCase() }));
  protected override readonly isLabelled = true;
  protected override readonly detailPage = () =>
    import('./event-pages').then((file) => file.Calendar25DetailPage);
  /** True when the phone's calendar has all upcoming events */
  private isAllEventAdded = false;
  /** Size of later pages; after a change of tab it is that of the first page */
  private furtherSize = this.pagesize;

  constructor() {
    super();
    inject(DestroyRef).onDestroy(inject(Device).app.onResume(() => void this.checkDeviceCalendar()));
  }

  protected get tabNames(): string[] {
    return ['Upcoming', 'Past'].map((key) => this.helper.getPhrase(key, 'Calendar'));
  }

  protected get isSplit(): boolean {
    return false;
  }

  protected get hasFooter(): boolean {
    return false;
  }

  protected override get noDataMessage(): string {
    return this.helper.getPhrase(this.isPast ? 'NoPastEventData' : 'NoUpcomingEventData', 'Calendar');
  }

  protected override get offersAll(): boolean {
    return !this.isPast && !this.events.missing;
  }

  protected override get canAddAll(): boolean {
    return this.globals.isOnline && !this.isAllEventAdded;
  }

  protected get isPast(): boolean {
    return this.currentTab !== 0;
  }

  override ngOnInit(): void {
    this.currentTab = Number(this.tabId() ?? 0) === 0 ? 0 : 1;
    void this.findEnd();
    super.ngOnInit();
  }

  private async findEnd(): Promise<void> {
    const types = await this.service.getEventTypes();
    if (Array.isArray(types) && types.length > 0) await this.loadLastEventId(0);
  }

  protected override async load(
    shown: readonly CalendarEvent[],
    received: number,
  ): Promise<ListAnswer<CalendarEvent>> {
    const pagesize = shown.length === 0 ? FIRST_PAGE : this.furtherSize;
    const tab = this.isPast ? 'past' : 'upcoming';
    return followingEvents({ shown, received }, pagesize, (size, offset) => this.ask(tab, size, offset));
  }

  protected ask(tab: EventTab, size: number, offset: number): Promise<ListAnswer<CalendarEvent>> {
    return this.service.getAllEventData(tab, size, offset - 1);
  }

  /** Upcoming events arrive in a single answer */
  protected override isLast(answer: CalendarEvent[]): boolean {
    return !this.isPast || super.isLast(answer);
  }

  /** iOS shows no month headings, so dates outside the current year include the year */
  protected override place(event: CalendarEvent): string | null {
    const month = super.place(event);
    if (month === null || !this.globals.isIOS) return month;
    const isThisYear = readDate(event.EventDate)?.getFullYear() === new Date().getFullYear();
    if (!isThisYear) dateEvent(this.globals, event, this.globals.generalSettings.shortDateFormat);
    return '';
  }

  protected override received(answer: ListAnswer<CalendarEvent>): void {
    super.received(answer);
    void this.checkDeviceCalendar();
  }

  private async checkDeviceCalendar(): Promise<void> {
    const { rows } = this.events;
    if (this.isPast || rows.length === 0) return;
    await this.access;
    const there = await this.deviceCalendar.addedEventIds(rows);
    if (rows === this.events.rows) this.isAllEventAdded = rows.every(({ Id }) => there.has(Id));
  }

  protected override selectedTab(tab: CalendarTab): void {
    this.furtherSize = FIRST_PAGE;
    super.selectedTab(tab);
  }

  protected override detailParams(event: CalendarEvent): ParamsOf<EventPage> {
    return { eventData: event, isUpcomingEvent: !this.isPast };
  }
}

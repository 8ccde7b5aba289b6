import { DestroyRef, Directive, inject, input, viewChild, type OnInit } from '@angular/core';
import { DomSanitizer, type SafeHtml } from '@angular/platform-browser';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import type { PageLoader, ParamsOf } from '../../common/records';
import { LatestLoad } from '../../data/latest-load';
import { Device } from '../../device/device';
import { Helper } from '../../helper/helper';
import { CalendarDetailComponent } from '../../panels/calendar-detail/calendar-detail-component';
import { CalendarOffer } from '../../panels/calendar-offer';
import { PageStack } from '../../providers/page-stack';
import { CalendarService, eventLanguage, type CalendarEvent } from '../../services/calendar-service';
import { DeviceCalendar } from '../../services/device-calendar';
import { Icon } from '../../widgets/icons/icon';
import { veltCalendar, veltDownload } from '../../widgets/icons/icons';
import { PageHeader } from '../../widgets/page-header/page-header';
import { GroupedList } from '../../widgets/paged-list/grouped-list';
import {
  PagedList,
  rowsPerScreen,
  type LatestOf,
  type ListAnswer,
} from '../../widgets/paged-list/paged-list';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { SplitView } from '../../widgets/split-view/split-view';
import { askOnOpening } from './calendar-access';
import type { EventPage } from './event-page';
import { missingText, placeEvent } from './place-event';

/** Imports for the template that all list calendars share */
export const EVENT_LIST = [
  CalendarDetailComponent,
  GroupedList,
  IonButton,
  IonContent,
  Icon,
  PageHeader,
  ScrollTabComponent,
  SplitView,
] as const;

export interface CalendarTab {
  id: number;
  name: string;
}

/** Base of the calendars that show a list grouped by month below tabs. Subclasses hold the differences. */
@Directive()
export abstract class EventList implements OnInit {
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly icons = { veltDownload };
  protected readonly service = inject(CalendarService);
  protected readonly deviceCalendar = inject(DeviceCalendar);
  private readonly pages = inject(PageStack);
  private readonly sanitizer = inject(DomSanitizer);
  private readonly splitView = viewChild(SplitView);
  private readonly plainDates = new Map<string, SafeHtml>();
  private readonly latestEnd = new LatestLoad();

  /** Tab to open first, set by module groups */
  readonly tabId = input<number | string>();

  protected abstract tabs: CalendarTab[];
  protected currentTab = 0;
  /** True shows events beside the list, false on a page of their own */
  protected abstract readonly isSplit: boolean;
  protected abstract readonly detailPage: PageLoader<EventPage>;
  /** Shows the event in the layout of calendar 2.5 */
  protected readonly isLabelled: boolean = false;
  protected readonly showsStored: boolean = false;
  protected abstract readonly hasFooter: boolean;
  /** Text for a tab without events */
  protected abstract readonly noDataMessage: string;
  protected readonly noDataIcon?: string = veltCalendar;
  /** Visibility and state of the button that adds all events to the phone's calendar */
  protected abstract readonly offersAll: boolean;
  protected abstract readonly canAddAll: boolean;

  protected readonly missingText = missingText;
  protected readonly headerTitle = this.helper.getPhrase('Calendar');
  protected readonly language = eventLanguage(this.globals);
  protected readonly pagesize = rowsPerScreen();
  protected readonly offer = new CalendarOffer();
  /** Resolves after the user has answered the permission dialog */
  protected readonly access = askOnOpening(this.globals, this.deviceCalendar);
  /** The event opened last; in a split view it is shown beside the list */
  protected currentEvent?: CalendarEvent;
  /** Id of the last event in the list; 0 while it is unknown */
  protected firtEventId = 0;

  protected readonly events = new PagedList<CalendarEvent>({
    load: (shown, received) => this.load(shown, received),
    place: (event) => this.place(event),
    idOf: ({ Id }) => Id,
    isLast: (answer) => this.isLast(answer),
    received: (answer) => this.received(answer),
    renewed: (latestOf) => this.renewDetail(latestOf),
  });

  constructor() {
    // The phone may be in another time zone now, where hours need the company's UTC offset beside them
    const dateAgain = () => this.events.rows.forEach((event) => this.place(event));
    inject(DestroyRef).onDestroy(inject(Device).app.onResume(dateAgain));
  }

  ngOnInit(): void {
    void this.events.start();
  }

  protected get rowClass(): string {
    return '';
  }

  /** Dates without markup skip Angular's sanitizer, which would take most of a row's rendering time */
  protected markupOf(date: string): string | SafeHtml {
    if (/[<&]/.test(date)) return date;
    let plain = this.plainDates.get(date);
    if (!plain) this.plainDates.set(date, (plain = this.sanitizer.bypassSecurityTrustHtml(date)));
    return plain;
  }

  protected abstract load(
    shown: readonly CalendarEvent[],
    received: number,
  ): Promise<ListAnswer<CalendarEvent>>;

  protected place(event: CalendarEvent): string | null {
    return placeEvent(this.globals, event);
  }

  protected isLast(answer: CalendarEvent[]): boolean {
    return answer.at(-1)?.Id === this.firtEventId;
  }

  protected received(answer: ListAnswer<CalendarEvent>): void {
    this.helper.announceMessage(answer);
    this.deviceCalendar.listed = this.events.rows;
    if (this.isSplit) this.currentEvent ??= this.events.rows[0];
  }

  /** The event beside the list may have changed or be gone */
  private renewDetail(latestOf: LatestOf<CalendarEvent>): void {
    const shown = this.currentEvent;
    if (!this.isSplit || !shown) return;
    this.currentEvent = latestOf(shown);
    if (this.currentEvent?.Id !== shown.Id) this.splitView()?.showList();
  }

  /** Loads the id of the last event, which may arrive before or after the rows */
  protected async loadLastEventId(type: number): Promise<void> {
    this.firtEventId = 0;
    const isCurrent = this.latestEnd.start();
    const answer = await this.service.getFirstEventId(type);
    if (!isCurrent() || typeof answer !== 'number') return;
    this.firtEventId = answer;
    if (this.events.rows.at(-1)?.Id === answer) this.events.hasMore = false;
  }

  protected selectedTab({ id }: CalendarTab): void {
    this.currentTab = id;
    this.currentEvent = undefined;
    void this.events.start();
  }

  protected getEventDetail(event: CalendarEvent): void {
    if (this.isSplit && this.currentEvent?.Id === event.Id) return;
    this.currentEvent = event;
    if (!this.isSplit) void this.pages.push(this.detailPage, this.detailParams(event));
  }

  protected detailParams(event: CalendarEvent): ParamsOf<EventPage> {
    return { eventData: event };
  }

  protected async showDownloadConfirm(): Promise<void> {
    if (await this.offer.open()) this.offer.showDone();
  }
}

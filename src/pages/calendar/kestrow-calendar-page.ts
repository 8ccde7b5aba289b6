import {
  Component,
  DestroyRef,
  ElementRef,
  Injector,
  afterNextRender,
  inject,
  viewChild,
  type OnInit,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { showToast } from '../../common/helper/toast';
import { Device } from '../../device/device';
import { AttachmentHost } from '../../panels/attachments/attachment-host';
import { shownAttachment } from '../../panels/attachments/shown-attachment';
import { sharedAttachment } from '../../panels/calendar-detail/shared-event';
import { CalendarOffer } from '../../panels/calendar-offer';
import type { SharedDocument } from '../../panels/document-host';
import {
  CalendarService,
  type CalendarAttachment,
  type CalendarEvent,
} from '../../services/calendar-service';
import { DeviceCalendar } from '../../services/device-calendar';
import { Icon } from '../../widgets/icons/icon';
import { veltCalendar, veltCalendarAdd, veltFilter } from '../../widgets/icons/icons';
import { NoData } from '../../widgets/no-data/no-data';
import { PageHeader } from '../../widgets/page-header/page-header';
import { PagedList, rowsPerScreen } from '../../widgets/paged-list/paged-list';
import { Slides } from '../../widgets/slides/slides';
import { askOnOpening, explainCalendarAccess } from './calendar-access';
import { companyWords } from './company-words';
import { EventCard } from './event-card';
import { followingEvents } from './following-events';
import { monthsOf, startMonth, type MonthGroup } from './month-groups';
import { missingText, placeEvent } from './place-event';

/** Calendar of the company Kestrow: one slide for each month, reached by swiping or with the buttons above */
@Component({
  selector: 'page-kestrow-calendar',
  imports: [EventCard, IonButton, IonContent, Icon, NoData, PageHeader, Slides],
  providers: [CalendarService],
  templateUrl: './kestrow-calendar-page.html',
  styleUrl: './kestrow-calendar-page.scss',
})
export class KestrowCalendarPage extends AttachmentHost implements OnInit {
  protected readonly globals = inject(GlobalVars);
  protected readonly icons = { veltCalendarAdd, veltFilter };
  private readonly device = inject(Device);
  private readonly service = inject(CalendarService);
  private readonly deviceCalendar = inject(DeviceCalendar);
  private readonly injector = inject(Injector);
  private readonly offer = new CalendarOffer();
  private readonly slider = viewChild<Slides>('tickerSlider');
  private readonly yearBar = viewChild<ElementRef<HTMLElement>>('yearBar');

  protected override readonly phrases = 'Calendar';
  protected override readonly opensStored = () => true;
  protected readonly headerTitle = this.helper.getPhrase('Calendar');
  protected readonly words = companyWords(this.globals);
  /** True when month names are too long for six buttons in a row */
  protected readonly hasLongMonths = this.words.months.some((name) => name.length > 4);
  protected tabSelectedIndex = 0;
  protected readonly missingText = missingText;
  protected readonly noDataIcon = veltCalendar;
  private readonly pagesize = rowsPerScreen();
  /** Resolves after the user has answered the permission dialog */
  private readonly access = askOnOpening(this.globals, this.deviceCalendar);

  protected readonly events = new PagedList<CalendarEvent>({
    load: (shown, received) => {
      const tab = this.tabSelectedIndex === 0 ? 'upcoming' : 'past';
      return followingEvents(
        { shown, received },
        received ? 10 * this.pagesize : this.pagesize,
        (size, offset) => this.service.getEventData(tab, size, offset),
      );
    },
    place: (event) => placeEvent(this.globals, event),
    idOf: ({ Id }) => Id,
    isLast: ({ length }) => length < this.pagesize,
    received: (answer) => {
      this.helper.announceMessage(answer);
      this.deviceCalendar.listed = this.events.rows;
      const count = Array.isArray(answer) ? answer.length : 0;
      this.groupEvents();
      // Shows the first page at once and adds the others as they arrive
      if (this.events.hasMore && count > 0) void this.events.more();
      else void this.checkDeviceCalendar();
    },
  });

  /** One group for each slide */
  protected months: MonthGroup[] = [];
  protected years: number[] = [];
  protected year = 0;
  /** Selected month, 1 to 12 */
  protected month?: number;
  /** Month on screen */
  protected shown?: MonthGroup;

  /** Ids of the events in the phone's calendar */
  protected downloaded = new Set<number>();
  /** Disables the button for all events: for past ones, and until the phone's calendar has been read */
  protected isAllEventAdded = true;
  private readonly changing = new Set<number>();
  /** Number of changes made here to the phone's calendar */
  private changes = 0;
  private eventOfFile?: CalendarEvent;

  constructor() {
    super();
    inject(DestroyRef).onDestroy(this.device.app.onResume(() => this.resumed()));
  }

  ngOnInit(): void {
    this.getEventData();
  }

  protected selectedTab(index: number): void {
    this.tabSelectedIndex = index;
    this.getEventData();
  }

  private getEventData(): void {
    this.year = new Date().getFullYear();
    this.years = [this.year];
    this.months = [];
    this.month = undefined;
    this.shown = undefined;
    this.isAllEventAdded = true;
    void this.events.start();
  }

  private groupEvents(): void {
    this.months = monthsOf(this.events.groups);
    this.years = [...new Set([new Date().getFullYear(), ...this.months.map(({ year }) => year)])];
    const { shown } = this;
    const same = this.months.find(({ key }) => key === shown?.key);
    const from = shown ? new Date(shown.year, shown.month - 1) : new Date();
    const group = same ?? startMonth(this.months, from);
    if (!group) return;
    // The month on screen, or the selected year, may have ended since the last load
    if (same && this.years.includes(this.year)) this.shown = same;
    else this.tickerChange(group);
    const stay = () => this.slider()?.stayAt(this.months.indexOf(group));
    afterNextRender(stay, { injector: this.injector });
  }

  private resumed(): void {
    // The phone may be in another time zone now, where hours need the company's UTC offset beside them
    this.events.rows.forEach((event) => placeEvent(this.globals, event));
    void this.checkDeviceCalendar();
  }

  private async checkDeviceCalendar(): Promise<void> {
    await this.access;
    const { rows } = this.events;
    const { changes } = this;
    const there = await this.deviceCalendar.addedEventIds(rows);
    if (rows !== this.events.rows) return;
    // The calendar may have been read before the change
    if (changes !== this.changes) return this.checkDeviceCalendar();
    this.downloaded = there;
    this.checkAllAdded();
  }

  private checkAllAdded(): void {
    const isPast = this.tabSelectedIndex !== 0;
    this.isAllEventAdded = isPast || this.events.rows.every(({ Id }) => this.downloaded.has(Id));
  }

  /** Shows the year's month buttons without moving the slides */
  protected selectedYearGroup(year: number): void {
    this.year = year;
    this.month = undefined;
  }

  protected groupOf = (month: number): MonthGroup | undefined =>
    this.months.find((group) => group.year === this.year && group.month === month);

  protected selectedMonthGroup(month: number): void {
    const group = this.groupOf(month);
    if (!group) return;
    this.tickerChange(group);
    this.slider()?.slideTo(this.months.indexOf(group));
  }

  /** Updates year, month and heading to match the slide */
  protected tickerChange(group: MonthGroup | undefined): void {
    if (!group) return;
    // At the last slide, retries the events that failed to load
    if (this.events.isCut && group === this.months.at(-1)) void this.events.more();
    const isOtherYear = group.year !== this.year;
    this.shown = group;
    ({ year: this.year, month: this.month } = group);
    if (isOtherYear) afterNextRender(() => this.showYear(), { injector: this.injector });
  }

  private showYear(): void {
    const chosen = this.yearBar()?.nativeElement.querySelector('.active-year-group-button');
    chosen?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }

  protected onAddAllEvent = (): Promise<void> => this.offerToAdd(this.words.allAdded);

  /** Offers to add an event of the month on screen: the first one that isn't in the phone's calendar yet */
  protected async onFilter(): Promise<void> {
    const events = this.shown?.events ?? [];
    const event = events.find(({ Id }) => !this.downloaded.has(Id)) ?? events[0];
    if (event) await this.offerToAdd(this.words.added, event);
  }

  /** Offers to add one event, or all coming events, and tells when they are in the phone's calendar */
  private async offerToAdd(message: string, event?: CalendarEvent): Promise<void> {
    if (!(await this.offer.open(event))) return;
    void this.tell(message);
    this.changes++;
    await this.checkDeviceCalendar();
  }

  /**
   * Adds the event to the phone's calendar or removes it. An event that is already there, or already gone,
   * counts as a success.
   */
  protected async onDownload(event: CalendarEvent): Promise<void> {
    const { Id } = event;
    if (this.changing.has(Id)) return;
    this.changing.add(Id);
    try {
      if (!(await this.deviceCalendar.requestAccess()))
        return explainCalendarAccess(this.globals, this.device);
      const isThere = this.downloaded.has(Id);
      if (!isThere) await this.deviceCalendar.add([event]);
      else if (!(await this.deviceCalendar.remove(event, () => this.askToDelete(event)))) return;
      this.changes++;
      if (isThere) this.downloaded.delete(Id);
      else this.downloaded.add(Id);
      this.checkAllAdded();
      // Ignores further taps until the message is shown
      await this.tell(isThere ? this.words.removed : this.words.added).catch(() => undefined);
    } catch (error) {
      console.warn('Calendar:', error);
      this.helper.createAlert(null, '', this.helper.getPhrase('NotChanged', 'Calendar'));
    } finally {
      this.changing.delete(Id);
    }
  }

  private askToDelete({ Title }: CalendarEvent): Promise<boolean> {
    const [question, ok] = [
      this.helper.getPhrase('DeleteSelectedItems', 'Settings'),
      this.helper.getPhrase('Delete'),
    ];
    return this.helper.confirm(Title, question, undefined, ok);
  }

  private tell = (message: string): Promise<void> =>
    showToast(message, [{ text: this.words.close, role: 'cancel' }]);

  protected openFile(event: CalendarEvent, { Location, FileName }: CalendarAttachment): void {
    this.eventOfFile = event;
    this.openAttachment(shownAttachment(Location, FileName, 'Calendar'));
  }

  protected override get sharedDocument(): SharedDocument | undefined {
    if (!this.eventOfFile || !this.currentFileOpen) return undefined;
    return sharedAttachment(this.globals, this.eventOfFile, this.currentFileOpen);
  }
}

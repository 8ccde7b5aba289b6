import { Directive, inject, input, viewChild, type OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import type { PushPayload } from '../../common/live-references';
import { isServiceMessage } from '../../common/records';
import { NO_ANSWER, whyMissing, type Missing } from '../../data/list-of';
import { Helper } from '../../helper/helper';
import { CalendarDetailComponent } from '../../panels/calendar-detail/calendar-detail-component';
import { answerTime, askAgain, renewWhenOld } from '../../providers/recovery';
import { CalendarService, type CalendarEvent } from '../../services/calendar-service';
import { Icon } from '../../widgets/icons/icon';
import { veltAttachmentOptions } from '../../widgets/icons/icons';
import { NoData } from '../../widgets/no-data/no-data';
import { PageHeader } from '../../widgets/page-header/page-header';
import { dateEvent, missingText } from './place-event';

/** Imports for the template that all these pages share */
export const EVENT_PAGE = [CalendarDetailComponent, IonButton, IonContent, Icon, NoData, PageHeader] as const;

/** Id of the event for a page opened without an event or a push message */
const FIRST_EVENT = 1;

/** Base of the pages for a single event, given by a list or loaded for a push message */
@Directive()
export abstract class EventPage implements OnInit {
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly icons = { veltAttachmentOptions };
  private readonly service = inject(CalendarService);
  private readonly detail = viewChild(CalendarDetailComponent);

  readonly eventData = input<CalendarEvent>();
  readonly pushData = input<PushPayload>();
  readonly isUpcomingEvent = input(false);

  protected readonly headerTitle = this.helper.getPhrase('Calendar');
  protected event?: CalendarEvent;
  protected missing?: Missing;
  private answeredAt?: number;
  protected readonly missingText = missingText;

  /** Adds a menu with "Download" and "Share" */
  protected abstract readonly hasMenu: boolean;
  protected readonly hasFooter: boolean = false;
  protected readonly isLabelled: boolean = false;
  protected readonly showsStored: boolean = false;

  constructor() {
    askAgain(
      () => this.missing !== undefined,
      () => this.fetch(),
    );
    // The event may have been rescheduled since
    renewWhenOld(
      () => this.answeredAt,
      () => this.fetch(),
    );
  }

  ngOnInit(): void {
    const event = this.eventData();
    if (event) this.showEvent(event);
    else void this.fetch();
  }

  private showEvent(event: CalendarEvent): void {
    this.event = event;
    this.answeredAt = answerTime(this.globals);
  }

  /** Keeps showing the current event until the new answer arrives */
  private async fetch(): Promise<void> {
    const id = this.event?.Id ?? this.pushData()?.Id ?? FIRST_EVENT;
    const answer = await this.service.getEventById(id);
    if (answer && !isServiceMessage(answer)) {
      dateEvent(this.globals, answer);
      this.showEvent(answer);
    }
    this.missing = this.event ? undefined : whyMissing(answer ?? NO_ANSWER, this.globals.isOnline);
  }

  protected openAndroidOptions(tap: Event): void {
    this.helper.openOptionsMenu<EventPage>(this, tap, [
      { label: this.helper.getPhrase('Download', 'Calendar'), event: 'onDownload' },
      { label: this.helper.getPhrase('Share', 'Calendar'), event: 'onShare' },
    ]);
  }

  // The menu calls these by name
  onDownload = (): void => this.detail()?.onDownload();
  onShare = (): void => this.detail()?.onShare();
}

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

/** What the template of all these pages needs */
export const EVENT_PAGE = [CalendarDetailComponent, IonButton, IonContent, Icon, NoData, PageHeader] as const;

/** What opened without anything shows */
const FIRST_EVENT = 1;

/** An event on a page of its own: one from a list, or that of a push message, which has to be fetched */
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

  /** Whether adding and sharing are in the page's menu */
  protected abstract readonly hasMenu: boolean;
  protected readonly hasFooter: boolean = false;
  protected readonly isLabelled: boolean = false;
  protected readonly showsStored: boolean = false;

  constructor() {
    askAgain(
      () => this.missing !== undefined,
      () => this.fetch(),
    );
    // The company may have moved it since
    renewWhenOld(
      () => this.answeredAt,
      () => this.fetch(),
    );
  }

  ngOnInit(): void {
    const event = this.eventData();
    if (event) this.take(event);
    else void this.fetch();
  }

  private take(event: CalendarEvent): void {
    this.event = event;
    this.answeredAt = answerTime(this.globals);
  }

  /** An event that is on screen stays there until it comes anew */
  private async fetch(): Promise<void> {
    const id = this.event?.Id ?? this.pushData()?.Id ?? FIRST_EVENT;
    const answer = await this.service.getEventById(id);
    if (answer && !isServiceMessage(answer)) {
      dateEvent(this.globals, answer);
      this.take(answer);
    }
    this.missing = this.event ? undefined : whyMissing(answer ?? NO_ANSWER, this.globals.isOnline);
  }

  protected openAndroidOptions(tap: Event): void {
    this.helper.openOptionsMenu<EventPage>(this, tap, [
      { label: this.helper.getPhrase('Download', 'Calendar'), event: 'onDownload' },
      { label: this.helper.getPhrase('Share', 'Calendar'), event: 'onShare' },
    ]);
  }

  // Called by that menu
  onDownload = (): void => this.detail()?.onDownload();
  onShare = (): void => this.detail()?.onShare();
}

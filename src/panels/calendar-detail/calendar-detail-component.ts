import { Component, DestroyRef, effect, inject, input, untracked } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import type { ShareChannel } from '../../device/device';
import { Device } from '../../device/device';
import { LatestLoad } from '../../data/latest-load';
import { NO_ANSWER } from '../../data/list-of';
import { askAgain } from '../../providers/recovery';
import {
  CalendarService,
  eventLanguage,
  type CalendarAttachment,
  type CalendarEvent,
} from '../../services/calendar-service';
import { DeviceCalendar } from '../../services/device-calendar';
import { Markup } from '../../widgets/markup/markup';
import { AttachmentHost } from '../attachments/attachment-host';
import { AttachmentList } from '../attachments/attachment-list';
import { shownAttachment, type ShownAttachment } from '../attachments/shown-attachment';
import { CalendarOffer } from '../calendar-offer';
import type { SharedDocument } from '../document-host';
import { eventMailLines, eventSubject, eventText, sharedAttachment } from './shared-event';

/** An event of the financial calendar: its attachments, sharing, and adding it to the phone's calendar */
@Component({
  selector: 'app-calendar-detail',
  imports: [AttachmentList, Markup],
  providers: [CalendarService],
  templateUrl: './calendar-detail-component.html',
  styleUrl: './calendar-detail-component.scss',
})
export class CalendarDetailComponent extends AttachmentHost {
  protected readonly globals = inject(GlobalVars);
  private readonly service = inject(CalendarService);
  private readonly deviceCalendar = inject(DeviceCalendar);
  private readonly latest = new LatestLoad();
  protected readonly offer = new CalendarOffer();

  readonly event = input<CalendarEvent>();
  /** Shows a heading for each part and a row for the link: the layout of calendar version 2.5 */
  readonly isLabelled = input(false);
  /** Shows the buttons to add and share the event below it; otherwise the page's menu has them */
  readonly hasFooter = input(false);
  readonly showsStored = input(false);

  protected override readonly phrases = 'Calendar';
  protected override readonly opensStored = () => this.showsStored();
  protected readonly language = eventLanguage(this.globals);
  protected displayDate = '';
  protected attachments: ShownAttachment[] = [];
  private shownId?: number;
  /** The request for the attachments has failed */
  private lacksFiles = false;
  /** Whether the phone's calendar has the event */
  protected isDownloaded = false;

  constructor() {
    super();
    effect(() => {
      const event = this.event();
      untracked(() => this.show(event));
    });
    inject(DestroyRef).onDestroy(inject(Device).app.onResume(() => this.readPhone()));
    askAgain(
      () => this.lacksFiles,
      () => this.loadAttachments(this.event()!),
    );
  }

  private show(event?: CalendarEvent): void {
    this.lacksFiles = false;
    // If the same event is loaded again, its state and attachments stay until the new ones arrive
    if (event?.Id !== this.shownId) {
      this.isDownloaded = false;
      this.offer.hideDone();
      this.attachments = [];
    }
    this.shownId = event?.Id;
    if (!event) return;
    if (event.EventAttachments) this.showAttachments(event.EventAttachments);
    this.readPhone();
    if (!event.EventAttachments) void this.loadAttachments(event);
  }

  /** Updates what depends on the phone: the date, by its time zone, and whether its calendar has the event */
  private readPhone(): void {
    const event = this.event();
    if (!event) return;
    this.displayDate = this.helper.getEventDisplayDate(event, this.globals.generalSettings.shortDateFormat);
    void this.checkDeviceCalendar();
  }

  /** Stores the answer in its event, also if another event is on screen by then */
  private async loadAttachments(event: CalendarEvent): Promise<void> {
    const answer = await this.service.getEventAttachment(event.Id);
    const isAnswer = Array.isArray(answer) && answer !== NO_ANSWER;
    if (isAnswer) event.EventAttachments = answer;
    if (event !== this.event()) return;
    this.lacksFiles = !isAnswer;
    if (isAnswer) this.showAttachments(answer);
  }

  private showAttachments(files: readonly CalendarAttachment[]): void {
    this.attachments = files.map(({ Location, FileName }) => shownAttachment(Location, FileName, 'Calendar'));
  }

  /** Updates `isDownloaded` from the phone's calendar. If it can't be read, the state stays as it is. */
  private async checkDeviceCalendar(): Promise<void> {
    const event = this.event();
    const isCurrent = this.latest.start();
    if (!event) return;
    const isThere = await this.deviceCalendar.hasCurrentEntry(event).catch(() => undefined);
    if (isCurrent() && isThere !== undefined) this.isDownloaded = isThere;
  }

  protected labelOf(key: string, section = 'Calendar'): string {
    const label = this.helper.getPhrase(key, section);
    return this.isLabelled() ? label.toUpperCase() : label;
  }

  protected isBlank = (text?: string | null): boolean => !text?.trim();

  // Operations that the footer and the pages' menus call

  onDownload(): void {
    const event = this.event();
    if (event) void this.add(event);
  }

  private async add(event: CalendarEvent): Promise<void> {
    const isRepeated = this.isDownloaded && this.isLabelled();
    const isAdded = await this.offer.open(event);
    if (!isAdded || isRepeated || event !== this.event()) return;
    // Cancels a running check, which may have read the calendar before the event was added
    this.latest.start();
    this.isDownloaded = true;
    this.offer.showDone();
  }

  onShare(tap?: Event): void {
    if (!this.event()) return;
    if (this.globals.isIOS) this.helper.showSharePopup(this, tap);
    else this.helper.showDynamicSharePopup(this, tap, this.helper.getShareTitle());
  }

  // Operations that the share sheets call by name

  sendViaEmail(): void {
    const event = this.event();
    if (event) void this.sendMail(event);
  }
  tweetThis = (): void => this.shareEvent('twitter');
  sendViaWhatsApp = (): void => this.shareEvent('whatsapp');
  sendViaFB = (): void => this.shareEvent('facebook');

  private shareEvent(channel: ShareChannel): void {
    const event = this.event();
    if (!event) return;
    const text = `${this.companyName} - ${eventText(this.globals, event)}`;
    this.helper.shareMessage(channel, text, this.helper.getAppUrl());
  }

  private async sendMail(event: CalendarEvent): Promise<void> {
    const { cleanHtml } = await import('../../widgets/markup/clean-html');
    const text = document.createElement('div');
    text.append(cleanHtml(event.Text ?? ''));
    const lines = eventMailLines(this.globals, {
      event,
      markup: text.innerHTML,
      file: this.service.fileAddress(event.Id),
      companyName: this.companyName,
    });
    this.helper.sendMail({ subject: `${this.companyName} - ${eventSubject(this.globals, event)}`, lines });
  }

  /** Offers all four ways to share, also those that the company's settings switch off elsewhere */
  protected override get shareButtons() {
    return this.helper.getDocumentShareButtons([]);
  }

  protected override get sharedDocument(): SharedDocument | undefined {
    const event = this.event();
    if (!event || !this.currentFileOpen) return undefined;
    return sharedAttachment(this.globals, event, this.currentFileOpen);
  }
}

import { Component, inject, input } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import type { LoadingPage } from '../../common/helper/dialogs';
import { getPhrase } from '../../common/helper/phrases';
import { NO_ANSWER } from '../../data/list-of';
import { Device } from '../../device/device';
import { Helper } from '../../helper/helper';
import { modalCloser, modalLeft, type CloseModal } from '../../providers/modal-closer';
import { CalendarService, type CalendarEvent } from '../../services/calendar-service';
import { DeviceCalendar } from '../../services/device-calendar';
import { Icon } from '../../widgets/icons/icon';
import { veltBigDownload, veltCheck, veltClose } from '../../widgets/icons/icons';
import { explainCalendarAccess } from './calendar-access';

/** Dialog that adds one event, or all upcoming ones, to the phone's calendar */
@Component({
  selector: 'app-download-confirm',
  imports: [Icon],
  providers: [CalendarService],
  templateUrl: './download-confirm.html',
  styleUrl: './download-confirm.scss',
})
export class DownloadConfirm implements LoadingPage {
  static readonly modalLook = (globals: GlobalVars) => ({
    cssClass: 'dialog',
    label: getPhrase(globals, 'Download', 'Calendar'),
  });

  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly icons = { veltBigDownload, veltCheck, veltClose };
  private readonly device = inject(Device);
  private readonly service = inject(CalendarService);
  private readonly deviceCalendar = inject(DeviceCalendar);
  private readonly close: CloseModal<{ eventAdded: boolean }> = modalCloser();
  /** "Back" cancels what is still loading, too */
  private readonly cancelled = modalLeft();
  loading?: LoadingPage['loading'];

  /** False adds only `eventData`; any other value adds all upcoming events */
  readonly isDownloadAll = input<boolean | null>();
  readonly eventData = input<CalendarEvent>();
  private isBusy = false;

  protected get isOne(): boolean {
    return this.isDownloadAll() === false;
  }

  protected phrase = (key: string): string => this.helper.getPhrase(key, 'Calendar');

  protected closeModal(eventAdded = false): void {
    this.helper.hideLoading(this);
    void this.close({ eventAdded });
  }

  protected async onDownload(): Promise<void> {
    if (this.isBusy) return;
    this.isBusy = true;
    try {
      if (await this.deviceCalendar.requestAccess()) await this.addEvents();
      else explainCalendarAccess(this.globals, this.device);
    } finally {
      this.isBusy = false;
    }
  }

  private async addEvents(): Promise<void> {
    const event = this.eventData();
    if (this.isOne) {
      if (event) await this.addEventToDeviceCalendar([event]);
      return;
    }
    this.helper.showLoading(this);
    const events = await this.service.getAllUpcomingData();
    if (this.cancelled.aborted) return this.helper.hideLoading(this);
    if (Array.isArray(events) && events.length > 0) return this.addEventToDeviceCalendar(events);
    this.closeModal();
    if (events === NO_ANSWER || !Array.isArray(events))
      this.helper.createAlert(null, '', this.helper.getPhrase('sslCertificateNotSecure', 'Settings'));
  }

  private async addEventToDeviceCalendar(events: CalendarEvent[]): Promise<void> {
    try {
      await this.deviceCalendar.add(events, this.cancelled);
      this.closeModal(true);
    } catch (error) {
      console.warn('Calendar:', error);
      this.closeModal();
      this.helper.createAlert(null, '', this.phrase('NotChanged'));
    }
  }
}

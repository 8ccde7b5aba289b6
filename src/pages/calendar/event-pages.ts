import { Component } from '@angular/core';
import { CalendarService } from '../../services/calendar-service';
import { EVENT_PAGE, EventPage } from './event-page';

/** Event page of the standard calendar */
@Component({
  selector: 'page-calendar-detail',
  imports: [EVENT_PAGE],
  providers: [CalendarService],
  templateUrl: './event-page.html',
})
export class CalendarDetailPage extends EventPage {
  static readonly moduleKey = 'calendar';
  protected override readonly hasMenu = !this.globals.isIOS;
  protected override readonly hasFooter = this.globals.isIOS;
}

/** Event page of calendar 2.5. Only upcoming events and those from a push message can be added and shared. */
@Component({
  selector: 'page-calendar25-detail',
  imports: [EVENT_PAGE],
  providers: [CalendarService],
  templateUrl: './event-page.html',
})
export class Calendar25DetailPage extends EventPage {
  static readonly moduleKey = 'calendar';
  protected override readonly isLabelled = true;

  protected override get hasMenu(): boolean {
    return this.isUpcomingEvent() || (!!this.pushData() && !!this.event);
  }
}

/** Event page of the company TQV */
@Component({
  selector: 'page-calendar-detail-tqv',
  imports: [EVENT_PAGE],
  providers: [CalendarService],
  templateUrl: './event-page.html',
})
export class CalendarTQVDetailPage extends Calendar25DetailPage {
  protected override readonly showsStored = true;
}

import { Component } from '@angular/core';
import { CalendarService, type CalendarEvent, type EventTab } from '../../services/calendar-service';
import type { ListAnswer } from '../../widgets/paged-list/paged-list';
import { Calendar25Page } from './calendar25-page';
import { companyWords } from './company-words';
import { EVENT_LIST } from './event-list';
import { placeEvent } from './place-event';

/** Calendar 2.5 for the company TQV: every tablet shows the event beside the list */
@Component({
  selector: 'page-calendar-tqv',
  imports: [EVENT_LIST],
  providers: [CalendarService],
  templateUrl: './event-list.html',
  styleUrl: './event-list.scss',
})
export class CalendarTQVPage extends Calendar25Page {
  protected override readonly showsStored = true;
  protected override readonly detailPage = () =>
    import('./event-pages').then((file) => file.CalendarTQVDetailPage);

  protected override get tabNames(): string[] {
    return companyWords(this.globals).tabs;
  }

  protected override get isSplit(): boolean {
    return this.globals.isTablet;
  }

  protected override get hasFooter(): boolean {
    return this.isSplit && !this.isPast;
  }

  protected override get offersAll(): boolean {
    return !this.isPast;
  }

  protected override get canAddAll(): boolean {
    return this.globals.isOnline && !this.isPast;
  }

  protected override get rowClass(): string {
    return 'eventtype';
  }

  protected override ask(tab: EventTab, size: number, offset: number): Promise<ListAnswer<CalendarEvent>> {
    return this.service.getEventData(tab, size, offset);
  }

  /** Here upcoming events arrive page by page too */
  protected override isLast(answer: CalendarEvent[]): boolean {
    return answer.at(-1)?.Id === this.firtEventId;
  }

  protected override place(event: CalendarEvent): string | null {
    return placeEvent(this.globals, event);
  }
}

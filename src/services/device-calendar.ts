import { Injectable, NgZone, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { readDate } from '../common/helper/dates';
import { byLanguage } from '../common/helper/phrases';
import { Device, type CalendarEntry, type KeptCalendarEntry, type NewCalendarEntry } from '../device/device';
import type { CalendarEvent } from './calendar-service';

/** Whole days are announced at nine in the morning of the day before */
const REMINDER = 15 * 60;

const plain = (text: string): string => text.replace(/<.*?>|\n/g, '');

const sameEntry = ({ title, location, notes, start, end }: CalendarEntry): string =>
  JSON.stringify([title, location, notes, start.getTime(), end.getTime()]);

/** Lists don't mind another place or time of day */
const sameDays = ({ title, start, end }: CalendarEntry): string =>
  JSON.stringify([title, start.toDateString(), end.toDateString()]);

/** Clocks change: an hour or a day later is counted on the clock and the calendar */
const later = (date: Date, { days = 0, hours = 0 }): Date =>
  new Date(
    date.getFullYear(),
    date.getMonth(),
    date.getDate() + days,
    date.getHours() + hours,
    date.getMinutes(),
    date.getSeconds(),
  );

/** The company's events in the calendar of the phone */
@Injectable({ providedIn: 'root' })
export class DeviceCalendar {
  private readonly globals = inject(GlobalVars);
  private readonly calendar = inject(Device).calendar;
  private readonly zone = inject(NgZone);
  private lastRun: Promise<void> = Promise.resolve();

  /** Asks the user where that isn't settled yet */
  requestAccess(): Promise<boolean> {
    return this.calendar.requestAccess().catch((error: unknown) => {
      console.warn('Calendar:', error);
      return false;
    });
  }

  /** Whether an event is there as it would be added now; rejects when the calendar can't be read */
  async holds(event: CalendarEvent): Promise<boolean> {
    const entry = this.entryOf(event);
    return (
      entry !== null && (await this.around([entry])).some((kept) => sameEntry(kept) === sameEntry(entry))
    );
  }

  /** The ids of those events that are there. A calendar that can't be read holds nothing. */
  async holding(events: readonly CalendarEvent[]): Promise<Set<number>> {
    const entries = events.map((event) => ({ id: event.Id, entry: this.entryOf(event) }));
    const kept = await this.around(entries.flatMap(({ entry }) => entry ?? [])).catch(() => []);
    const known = new Set(kept.map(sameDays));
    return new Set(entries.filter(({ entry }) => entry && known.has(sameDays(entry))).map(({ id }) => id));
  }

  /** Adds what is missing, one after the other and after what is being added already; rejects when refused */
  add(events: readonly CalendarEvent[]): Promise<void> {
    // Nothing on screen changes with a single entry
    const addMissing = () => this.zone.runOutsideAngular(() => this.addMissing(events));
    const run = this.lastRun.then(addMissing);
    this.lastRun = run.catch(() => undefined);
    return run;
  }

  /** Removes what `holding` has found: the very entry, or one that has been changed since */
  async remove(event: CalendarEvent): Promise<void> {
    const entry = this.entryOf(event);
    if (!entry) return;
    const kept = await this.around([entry]);
    const found =
      kept.find((other) => sameEntry(other) === sameEntry(entry)) ??
      kept.find((other) => sameDays(other) === sameDays(entry));
    if (found) await this.calendar.remove(found.id);
  }

  private async addMissing(events: readonly CalendarEvent[]): Promise<void> {
    const entries = events.flatMap((event) => this.entryOf(event) ?? []);
    // One look serves the whole run: phones read a range slowly
    const known = new Set((await this.around(entries)).map(sameEntry));
    for (const entry of entries) {
      if (known.has(sameEntry(entry))) continue;
      await this.calendar.create(entry);
      known.add(sameEntry(entry));
    }
  }

  /** What the calendar holds around these entries */
  private async around(entries: readonly CalendarEntry[]): Promise<KeptCalendarEntry[]> {
    if (entries.length === 0) return [];
    const first = Math.min(...entries.map(({ start }) => start.getTime()));
    const last = Math.max(...entries.map(({ end }) => end.getTime()));
    return this.calendar.list(later(new Date(first), { days: -10 }), later(new Date(last), { days: 10 }));
  }

  /** Null for an event whose dates can't be read */
  private entryOf(event: CalendarEvent): NewCalendarEntry | null {
    const times = timesOf(event);
    if (!times) return null;
    const company = byLanguage(this.globals, this.globals.configData?.common?.companyname) ?? '';
    return {
      title: `${company} - ${plain((event.Title ?? '').replaceAll('"', "'"))}`,
      location: event.Location ?? '',
      notes: plain(event.Text || event.LinkDescription || ''),
      link: event.LinkUrl ?? '',
      ...times,
    };
  }
}

type Times = Pick<NewCalendarEntry, 'start' | 'end' | 'isAllDay' | 'reminder'>;

function timesOf({ EventDate, EventEndDate, DateType, IsAllDayEvent }: CalendarEvent): Times | null {
  // No date would be today
  if (!EventDate) return null;
  if (Number(DateType) === 1 && !IsAllDayEvent) {
    const start = readDate(EventDate);
    const end = EventEndDate ? readDate(EventEndDate) : null;
    if (!start) return null;
    return { start, end: end && end > start ? end : later(start, { hours: 1 }), isAllDay: false };
  }
  const start = readDate(EventDate.split('T')[0]);
  const lastDay = EventEndDate ? readDate(EventEndDate.split('T')[0]) : null;
  if (!start) return null;
  const end = later(lastDay && lastDay > start ? lastDay : start, { days: 1 });
  return { start, end, isAllDay: true, reminder: REMINDER };
}

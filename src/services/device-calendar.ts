import { Injectable, NgZone, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { readDate, sameDay } from '../common/helper/dates';
import { daysLater, eventTimes } from '../common/helper/event-times';
import { companyName } from '../common/helper/phrases';
import { markupToText } from '../common/markup-to-text';
import { Device, type CalendarEntry, type KeptCalendarEntry, type NewCalendarEntry } from '../device/device';
import type { CalendarEvent } from './calendar-service';

/** Minutes before midnight: all-day events remind at nine in the morning of the day before */
const REMINDER = 15 * 60;

/**
 * Notes without white space and escapes, for comparing. Phones change blanks and line breaks, and earlier
 * versions of the app stored "&amp;" as it came.
 */
const lettersOf = (text: string): string => markupToText(text).replace(/\s/g, '');

/** Two entries with equal content need no update */
const contentOf = ({ title, location, notes, start, end }: CalendarEntry): string =>
  JSON.stringify([title, location, lettersOf(notes), start.getTime(), end.getTime()]);

/** Lists mark an event as added by title and time alone: its place or notes may have changed */
const datesOf = ({ title, start, end }: CalendarEntry): string =>
  JSON.stringify([title, start.getTime(), end.getTime()]);

/** The calendar entry for an event */
interface Plan {
  id: number;
  entry: NewCalendarEntry;
  /** The start that earlier versions entered: the company's local time, read in the phone's time zone */
  formerStart: Date;
}

/** Whether an entry may belong to the event: same title and day, while time and notes may have changed */
const isFor = ({ entry, formerStart }: Plan, { title, start }: CalendarEntry): boolean =>
  title === entry.title && (sameDay(start, entry.start) || sameDay(start, formerStart));

/** The event that an entry belongs to. Of several with the same title and day, the nearest in time. */
function ownerOf(entry: CalendarEntry, plans: readonly Plan[]): Plan | undefined {
  const distance = (start: Date) => Math.abs(start.getTime() - entry.start.getTime());
  // An entry at the exact start ranks before one at the start that earlier versions used
  const rank = ({ entry: { start }, formerStart }: Plan) =>
    distance(start) && Math.min(distance(start), distance(formerStart)) + 1;
  return plans.filter((plan) => isFor(plan, entry)).sort((one, other) => rank(one) - rank(other))[0];
}

/** Adds, updates, finds and removes the company's events in the phone's calendar */
@Injectable({ providedIn: 'root' })
export class DeviceCalendar {
  private readonly globals = inject(GlobalVars);
  private readonly calendar = inject(Device).calendar;
  private readonly zone = inject(NgZone);
  private lastRun: Promise<void> = Promise.resolve();
  /** Events of the list on screen. Their entries are left alone when another event is added or removed. */
  listed: readonly CalendarEvent[] = [];

  /** Shows the system's permission dialog when the user hasn't decided yet */
  requestAccess(): Promise<boolean> {
    return this.calendar.requestAccess().catch((error: unknown) => {
      console.warn('Calendar:', error);
      return false;
    });
  }

  /** Whether the calendar has an up-to-date entry for the event; rejects when the calendar can't be read */
  async hasCurrentEntry(event: CalendarEvent): Promise<boolean> {
    const plans = this.plansOf([event]);
    return (await this.entriesFor(plans)).some((kept) => contentOf(kept) === contentOf(plans[0]!.entry));
  }

  /**
   * Ids of the events that have an entry at their current time. A rescheduled event isn't included: adding it
   * again moves its entry. An unreadable calendar counts as empty.
   */
  async addedEventIds(events: readonly CalendarEvent[]): Promise<Set<number>> {
    const plans = this.plansOf(events);
    const known = new Set((await this.entriesFor(plans).catch(() => [])).map(datesOf));
    return new Set(plans.filter(({ entry }) => known.has(datesOf(entry))).map(({ id }) => id));
  }

  /**
   * Adds missing entries and replaces outdated ones. Calls run one after the other; each rejects when the
   * calendar refuses an entry.
   */
  add(events: readonly CalendarEvent[]): Promise<void> {
    // Outside the zone, since no single entry changes the screen
    const update = () => this.zone.runOutsideAngular(() => this.update(events));
    const run = this.lastRun.then(update);
    this.lastRun = run.catch(() => undefined);
    return run;
  }

  /** Removes the event's entry: the exact match, else one whose event has changed since */
  async remove(event: CalendarEvent): Promise<void> {
    const [plan] = this.plansOf([event]);
    if (!plan) return;
    const kept = await this.entriesFor([plan]);
    const plans = [plan, ...this.namesakesOf([event])];
    const found =
      kept.find((other) => datesOf(other) === datesOf(plan.entry)) ??
      kept.find((other) => ownerOf(other, plans) === plan);
    if (found) await this.calendar.remove(found.id);
  }

  private async update(events: readonly CalendarEvent[]): Promise<void> {
    const plans = this.plansOf(events);
    const all = [...plans, ...this.namesakesOf(events)];
    // Read once for all events: phones read a range of days slowly
    const kept = await this.entriesFor(plans);
    const known = new Set(kept.map(contentOf));
    const wanted = new Set(all.map(({ entry }) => contentOf(entry)));
    const others = kept.filter((entry) => !wanted.has(contentOf(entry)));
    const outdated = new Map(others.map((entry) => [entry.id, ownerOf(entry, all)?.id]));
    for (const { id, entry } of plans) {
      const content = contentOf(entry);
      if (!known.has(content)) await this.calendar.create(entry);
      known.add(content);
      for (const [former, owner] of outdated) {
        if (owner !== id) continue;
        await this.calendar.remove(former);
        outdated.delete(former);
      }
    }
  }

  /** Other listed events with the same title */
  private namesakesOf(events: readonly CalendarEvent[]): Plan[] {
    const ids = new Set(events.map(({ Id }) => Id));
    const titles = new Set(events.map(({ Title }) => Title));
    return this.plansOf(this.listed.filter(({ Id, Title }) => titles.has(Title) && !ids.has(Id)));
  }

  /** Entries in the calendar that may belong to these events */
  private async entriesFor(plans: readonly Plan[]): Promise<KeptCalendarEntry[]> {
    if (plans.length === 0) return [];
    const first = Math.min(...plans.map(({ entry }) => entry.start.getTime()));
    const last = Math.max(...plans.map(({ entry }) => entry.end.getTime()));
    const kept = await this.calendar.list(daysLater(new Date(first), -10), daysLater(new Date(last), 10));
    return kept.filter((entry) => plans.some((plan) => isFor(plan, entry)));
  }

  /** Leaves out events whose dates can't be read */
  private plansOf(events: readonly CalendarEvent[]): Plan[] {
    const company = companyName(this.globals);
    return events.flatMap((event) => {
      const times = eventTimes(this.globals, event);
      const formerStart = times?.isAllDay ? times.start : readDate(event.EventDate);
      if (!times || !formerStart) return [];
      const title = (event.Title ?? '').replaceAll('"', "'").replace(/<.*?>|\n/g, '');
      const entry = {
        title: `${company} - ${title}`,
        location: event.Location ?? '',
        notes: markupToText(event.Text || event.LinkDescription || ''),
        link: event.LinkUrl ?? '',
        ...times,
        ...(times.isAllDay && { reminder: REMINDER }),
      };
      return [{ id: event.Id, entry, formerStart }];
    });
  }
}

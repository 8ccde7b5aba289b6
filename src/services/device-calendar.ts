import { Injectable, NgZone, inject } from '@angular/core';
import { DAY } from '../common/durations';
import { GlobalVars } from '../common/global-vars';
import { readDate, sameDay } from '../common/helper/dates';
import { daysLater, eventTimes } from '../common/helper/event-times';
import { companyName } from '../common/helper/phrases';
import { markupToText } from '../common/markup-to-text';
import { KeyValueStore } from '../data/key-value-store';
import { userKeys } from '../data/stored-keys';
import { Device, type CalendarEntry, type KeptCalendarEntry, type NewCalendarEntry } from '../device/device';
import type { CalendarEvent } from './calendar-service';

/** Minutes before midnight: all-day events remind at nine in the morning of the day before */
const REMINDER = 15 * 60;

/** A bracket that begins no tag, as in "<omar@mail.example>" */
const BRACKET = /<(?!\/?[a-z][a-z\d]*[\s/>])/gi;

/**
 * A text without white space, tags and escapes, for comparing. Phones change blanks and line breaks, some
 * calendars write "<br>" for them, and earlier versions of the app stored "&amp;" as it came.
 */
const lettersOf = (text: string): string => markupToText(text.replace(BRACKET, '&lt;')).replace(/\s/g, '');

/** Lists mark an event as added by title and time alone: its place or notes may have changed */
const datesOf = ({ title, start, end }: CalendarEntry): string =>
  JSON.stringify([title, start.getTime(), end.getTime()]);

/**
 * Whether an entry needs no update. `own` has the letters of the places and notes that the app has written. In
 * other texts the user has written too, and they are up to date when they contain the event's.
 */
const isCurrent = (kept: CalendarEntry, entry: CalendarEntry, own: ReadonlySet<string>): boolean =>
  datesOf(kept) === datesOf(entry) &&
  (['location', 'notes'] as const).every((field) => {
    const [text, wanted] = [lettersOf(kept[field]), lettersOf(entry[field])];
    return text === wanted || (!own.has(text) && text.includes(wanted));
  });

/**
 * Texts of an entry in which the user has written. An unknown place counts as the company's former one when the
 * title is unknown too: an earlier version has written the entry then.
 */
const usersTexts = ({ title, notes, location }: CalendarEntry, own: ReadonlySet<string>): string[] =>
  [notes, own.has(lettersOf(title)) ? location : ''].filter((text) => !own.has(lettersOf(text)));

/** The notes of an event, with the texts that the user has written into its former entries */
function notesWith(texts: readonly string[], notes: string): string {
  const isThere = texts.some((text) => lettersOf(text).includes(lettersOf(notes)));
  return [...(isThere ? [] : [notes]), ...texts].join('\n\n');
}

/** The calendar entry for an event */
interface Plan {
  id: number;
  entry: NewCalendarEntry;
  /** The midnight at which the event's day begins in the company's time zone */
  midnight: Date;
  /** The start that earlier versions entered: the company's local time, read in the phone's time zone */
  formerStart: Date;
}

/**
 * Whether an entry may belong to the event: same title and day, while time and notes may have changed. The
 * company's day may be two days on the phone.
 */
const isFor = ({ entry, midnight, formerStart }: Plan, { title, start }: CalendarEntry): boolean =>
  title === entry.title &&
  (sameDay(start, entry.start) ||
    (start >= midnight && start.getTime() < midnight.getTime() + DAY) ||
    start.getTime() === formerStart.getTime());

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
  private readonly store = inject(KeyValueStore);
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
    const own = await this.ownTexts(plans);
    return (await this.entriesFor(plans)).some((kept) => isCurrent(kept, plans[0]!.entry, own));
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
   * Adds missing entries and replaces outdated ones. What the user has written into an entry moves into the new
   * one. Calls run one after the other; each rejects when the calendar refuses an entry.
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
    const own = await this.ownTexts(all);
    const titles = plans.map(({ entry }) => lettersOf(entry.title));
    void this.store.set(userKeys.calendarTexts, [...new Set([...own, ...titles])]);
    // Read once for all events: phones read a range of days slowly
    const kept = await this.entriesFor(plans);
    const known: CalendarEntry[] = [...kept];
    const outdated = new Set(
      kept.filter((former) => !all.some(({ entry }) => isCurrent(former, entry, own))),
    );
    for (const { id, entry } of plans) {
      const isThere = known.some((other) => isCurrent(other, entry, own));
      const formers = [...outdated].filter((former) => ownerOf(former, all)?.id === id);
      const texts = formers.flatMap((former) => usersTexts(former, own));
      if (!isThere) await this.calendar.create({ ...entry, notes: notesWith(texts, entry.notes) });
      known.push(entry);
      for (const former of formers) {
        outdated.delete(former);
        if (isThere && usersTexts(former, own).length > 0) continue;
        // Fails in a calendar that others share with the user
        await this.calendar.remove(former.id).catch((error: unknown) => console.warn('Calendar:', error));
      }
    }
  }

  /** Letters of all places and notes that the app has written into the calendar, or is about to write */
  private async ownTexts(plans: readonly Plan[]): Promise<Set<string>> {
    const stored = await this.store.get<string[]>(userKeys.calendarTexts);
    const texts = plans.flatMap(({ entry: { location, notes } }) => ['', location, notes]);
    return new Set([...(stored ?? []), ...texts.map(lettersOf)]);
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
      if (!times) return [];
      const formerStart = times.isAllDay ? times.start : readDate(event.EventDate);
      const atMidnight = { ...event, EventDate: event.EventDate.replace(/T.*/, 'T00:00:00') };
      const midnight = eventTimes(this.globals, atMidnight)?.start;
      if (!formerStart || !midnight) return [];
      const title = (event.Title ?? '').replaceAll('"', "'").replace(/<.*?>|\n/g, '');
      const entry = {
        title: `${company} - ${title}`,
        location: event.Location ?? '',
        notes: markupToText(event.Text || event.LinkDescription || ''),
        link: event.LinkUrl ?? '',
        ...times,
        ...(times.isAllDay && { reminder: REMINDER }),
      };
      return [{ id: event.Id, entry, midnight, formerStart }];
    });
  }
}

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
import { isSameText, mergeText } from './merge-text';

/** Minutes before midnight: all-day events remind at nine in the morning of the day before */
const REMINDER = 15 * 60;

/** Entries of events that are over for this long are forgotten */
const LONGEST_MEMORY = 365 * DAY;

type Texts = Pick<CalendarEntry, 'title' | 'location' | 'notes' | 'link'>;

/** What the app has written into the entry of an event */
interface WrittenEntry extends Texts {
  id: string;
  /** The title in the calendar, which the user may have changed */
  shownTitle: string;
  start: Date;
}

/** By the events' ids */
type WrittenEntries = Map<number, WrittenEntry>;

const isSameMoment = (one: Date, other: Date): boolean => one.getTime() === other.getTime();

/** An event is in the calendar when its entry has the right time: its place or notes may have changed */
const isInTime = (kept: CalendarEntry, { start, end }: CalendarEntry): boolean =>
  isSameMoment(kept.start, start) && isSameMoment(kept.end, end);

/**
 * The event's notes for an entry that the phone has. Earlier versions left out the link on Android. That alone
 * is no reason to change an entry, which the user may have edited since: it gets the link with the event's next
 * text.
 */
function notesFor(kept: Texts, { notes, link }: Texts, written?: Texts): string {
  if (!link || !notes.endsWith(link)) return notes;
  const text = notes.slice(0, -link.length).trim();
  const has = (words: string) => mergeText(kept.notes, undefined, words, '') === kept.notes;
  const lacksLink = written ? written.notes === text && written.link === link : !has(notes) && has(text);
  return lacksLink ? text : notes;
}

/** The texts of an entry, with the company's latest words and all that the user has written */
const mergeTexts = (kept: Texts, entry: Texts, written?: Texts): Texts => ({
  title: mergeText(kept.title, written?.title, entry.title, ', '),
  location: mergeText(kept.location, written?.location, entry.location, ', ', true),
  notes: mergeText(kept.notes, written?.notes, notesFor(kept, entry, written), '\n\n'),
  // An entry has room for one link. The user's own one stays.
  link: kept.link === written?.link ? entry.link : kept.link,
});

/** What an entry needs to be up to date */
function changeOf(kept: CalendarEntry, entry: CalendarEntry, written?: Texts): Partial<CalendarEntry> {
  const texts = Object.entries(mergeTexts(kept, entry, written));
  const { start, end, isAllDay } = entry;
  return {
    ...Object.fromEntries(texts.filter(([field, text]) => text !== kept[field as keyof Texts])),
    ...(!isInTime(kept, entry) && { start, end, isAllDay }),
  };
}

const isCurrent = (kept: CalendarEntry, entry: CalendarEntry, written?: Texts): boolean =>
  Object.keys(changeOf(kept, entry, written)).length === 0;

/** Minutes since midnight by the phone's clock */
const minuteOfDay = (date: Date): number => date.getHours() * 60 + date.getMinutes();

/**
 * The reminders of an entry that is made anew. Those of the user stay, at the same hour when the event gets or
 * loses its own one.
 */
function remindersOf(kept: KeptCalendarEntry, entry: NewCalendarEntry): number[] {
  const { reminders = [], isAllDay } = kept;
  if (isAllDay === entry.isAllDay) return reminders;
  const ours = isAllDay ? reminders.indexOf(REMINDER) : -1;
  const later = minuteOfDay(entry.start) - minuteOfDay(kept.start);
  const users = reminders.filter((_, index) => index !== ours).map((minutes) => minutes + later);
  return [...(entry.reminders ?? []), ...users];
}

/** An entry that has all of the event, though it belongs to another one: the service may list an event twice */
const twinOf = <Entry extends CalendarEntry>(
  entry: CalendarEntry,
  kept: readonly Entry[],
): Entry | undefined =>
  kept.find((one) => one.title === entry.title && isInTime(one, entry) && isCurrent(one, entry));

/** The calendar entry for an event */
interface Plan {
  id: number;
  name: CalendarEvent['Title'];
  entry: NewCalendarEntry;
  /** The midnight at which the event's day begins in the company's time zone */
  midnight: Date;
  /** The start that earlier versions entered: the company's local time, read in the phone's time zone */
  formerStart: Date;
}

/**
 * Whether an entry is the one that the app has written. Ids change when a calendar is synchronised, and
 * another entry may get an old id. So two of id, title and start must agree, and the user may have changed one.
 */
function isWritten(entry: KeptCalendarEntry, written: WrittenEntry): 'exactly' | boolean {
  const [isSameId, isSameTitle] = [entry.id === written.id, entry.title === written.shownTitle];
  if (!isSameId && !isSameTitle) return false;
  const isSameStart = isSameMoment(entry.start, written.start);
  return isSameId && isSameTitle && isSameStart ? 'exactly' : isSameStart || (isSameId && isSameTitle);
}

/**
 * How far an entry is from an event in time. Infinite unless title and day are the same; the company's day may
 * be two days on the phone. An entry at the exact start, to whose title the user has added words, ranks last.
 */
function distanceTo({ entry, midnight, formerStart }: Plan, { title, start }: CalendarEntry): number {
  if (title !== entry.title)
    return title.includes(entry.title) && isSameMoment(start, entry.start) ? Number.MAX_VALUE : Infinity;
  const [distance, formerDistance] = [Math.abs(+entry.start - +start), Math.abs(+formerStart - +start)];
  const isThatDay = sameDay(start, entry.start) || (start >= midnight && +start < +midnight + DAY);
  if (!isThatDay && formerDistance !== 0) return Infinity;
  // An entry at the exact start ranks before one at the start that earlier versions used
  return distance && Math.min(distance, formerDistance) + 1;
}

interface Range {
  from: Date;
  to: Date;
}

/** The ranges in order, those that overlap as one */
function joined(ranges: readonly Range[]): Range[] {
  const result: Range[] = [];
  for (const { from, to } of [...ranges].sort((one, other) => +one.from - +other.from)) {
    const last = result.at(-1);
    if (last && from <= last.to) last.to = new Date(Math.max(+last.to, +to));
    else result.push({ from, to });
  }
  return result;
}

/** Adds, updates, finds and removes the company's events in the phone's calendar */
@Injectable({ providedIn: 'root' })
export class DeviceCalendar {
  private readonly globals = inject(GlobalVars);
  private readonly calendar = inject(Device).calendar;
  private readonly store = inject(KeyValueStore);
  private readonly zone = inject(NgZone);
  private lastRun: Promise<unknown> = Promise.resolve();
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
    const [plan] = this.plansOf([event]);
    if (!plan) return false;
    const { kept, owned, written } = await this.read([plan]);
    const own = owned.get(plan.id);
    return own ? isCurrent(own, plan.entry, written.get(plan.id)) : !!twinOf(plan.entry, kept);
  }

  /**
   * Ids of the events that have an entry at their current time. A rescheduled event isn't included: adding it
   * again moves its entry. An unreadable calendar counts as empty.
   */
  async addedEventIds(events: readonly CalendarEvent[]): Promise<Set<number>> {
    const plans = this.plansOf(events);
    const found = await this.read(plans).catch(() => undefined);
    const isAdded = ({ id, entry }: Plan) => {
      const own = found?.owned.get(id);
      return own ? isInTime(own, entry) : found && twinOf(entry, found.kept);
    };
    return new Set(plans.filter(isAdded).map(({ id }) => id));
  }

  /**
   * Adds missing entries and updates outdated ones. All that the user has written into an entry stays. Rejects
   * when the calendar refuses an entry. `cancelled` keeps the events that aren't in the calendar yet out of it.
   */
  add(events: readonly CalendarEvent[], cancelled?: AbortSignal): Promise<void> {
    return this.inTurn(() => this.update(this.plansOf(events), cancelled));
  }

  /**
   * Removes the event's entry. If the user has written into it, `mayDelete` is asked first. False when the
   * entry stays.
   */
  remove(event: CalendarEvent, mayDelete: () => Promise<boolean>): Promise<boolean> {
    return this.inTurn(async () => {
      const [plan] = this.plansOf([event]);
      if (!plan) return true;
      const { id, entry } = plan;
      const { kept, owned, written } = await this.read([plan]);
      const found = owned.get(id) ?? twinOf(entry, kept);
      if (!found) return true;
      const former = written.get(id) ?? { ...entry, notes: notesFor(found, entry) };
      const isOwn = (['title', 'location', 'notes'] as const).every((field) =>
        [former, entry].some((known) => isSameText(found[field], known[field])),
      );
      if (!isOwn && !(await this.zone.run(mayDelete))) return false;
      await this.calendar.remove(found.id);
      written.delete(id);
      this.remember(written);
      return true;
    });
  }

  /** Changes follow each other, outside the zone, since no single entry changes the screen */
  private inTurn<T>(change: () => Promise<T>): Promise<T> {
    const run = this.lastRun.then(() => this.zone.runOutsideAngular(change));
    this.lastRun = run.catch(() => undefined);
    return run;
  }

  private async update(plans: readonly Plan[], cancelled?: AbortSignal): Promise<void> {
    const { kept, owned, written } = await this.read(plans);
    try {
      for (const { id, entry } of plans) {
        if (cancelled?.aborted) return;
        const own = owned.get(id);
        if (!own && twinOf(entry, kept)) continue;
        const { title, location, link, start } = entry;
        const notes = own ? notesFor(own, entry, written.get(id)) : entry.notes;
        const entryId = own
          ? await this.renew(own, entry, written.get(id))
          : await this.calendar.create(entry);
        const shown = own ? mergeTexts(own, entry, written.get(id)) : entry;
        written.set(id, { id: entryId, shownTitle: shown.title, title, location, notes, link, start });
        kept.push({ ...entry, ...shown, id: entryId });
      }
    } finally {
      this.remember(written);
    }
  }

  /** Brings an entry up to date and returns its id */
  private async renew(own: KeptCalendarEntry, entry: NewCalendarEntry, written?: Texts): Promise<string> {
    const change = changeOf(own, entry, written);
    if (Object.keys(change).length === 0) return own.id;
    const warn = (error: unknown) => console.warn('Calendar:', error);
    if (!own.repeats && (change.isAllDay ?? own.isAllDay) === own.isAllDay) {
      const isDone = await this.calendar.update(own.id, change).then(() => true, warn);
      if (isDone) return own.id;
    }
    const reminders = remindersOf(own, entry);
    const id = await this.calendar.create({ ...entry, ...mergeTexts(own, entry, written), reminders });
    // Fails in a calendar that others share with the user
    await this.calendar.remove(own.id).catch(warn);
    return id;
  }

  private remember(written: WrittenEntries): void {
    const recent = [...written].filter(([, { start }]) => +start > Date.now() - LONGEST_MEMORY);
    void this.store.set(userKeys.calendarEntries, new Map(recent));
  }

  /**
   * The phone's entries around these events, those that belong to an event by its id, and what the app has
   * written into them. `kept` lacks the entries of events that have changed since: another event may have their
   * former time and name.
   */
  private async read(plans: readonly Plan[]): Promise<{
    kept: KeptCalendarEntry[];
    owned: Map<number, KeptCalendarEntry>;
    written: WrittenEntries;
  }> {
    const written =
      (await this.store.get<WrittenEntries>(userKeys.calendarEntries)) ?? new Map<number, WrittenEntry>();
    const owned = new Map<number, KeptCalendarEntry>();
    if (plans.length === 0) return { kept: [], owned, written };
    const kept = await this.entriesAround(plans, written);

    const pairs: { id: number; entry: KeptCalendarEntry; distance: number }[] = [];
    for (const [id, former] of written)
      for (const entry of kept) {
        const match = isWritten(entry, former);
        if (match) pairs.push({ id, entry, distance: match === 'exactly' ? -2 : -1 });
      }
    // An event that a message has opened may have namesakes that the app doesn't know. They keep their entries.
    const isAlone = plans.length === 1 && !this.listed.some(({ Id }) => Id === plans[0]!.id);
    const known = [...plans, ...this.namesakesOf(plans)];
    for (const plan of known)
      for (const entry of kept) {
        const distance = distanceTo(plan, entry);
        if (distance < (isAlone ? 1 : Infinity)) pairs.push({ id: plan.id, entry, distance });
      }
    const taken = new Set<KeptCalendarEntry>();
    for (const { id, entry } of pairs.sort((one, other) => one.distance - other.distance)) {
      if (owned.has(id) || taken.has(entry)) continue;
      owned.set(id, entry);
      taken.add(entry);
    }
    const hasChanged = (entry: KeptCalendarEntry) =>
      known.some(({ id, entry: now }) => owned.get(id) === entry && !isCurrent(entry, now, written.get(id)));
    return { kept: kept.filter((entry) => !hasChanged(entry)), owned, written };
  }

  /**
   * The phone's entries within ten days of the events. Phones read each entry slowly, so the time in between is
   * only read when the user has moved an event's entry further away, or deleted it.
   */
  private async entriesAround(plans: readonly Plan[], written: WrittenEntries): Promise<KeptCalendarEntry[]> {
    const ranges = joined(
      plans.map(({ id, entry: { start, end } }) => {
        const former = written.get(id)?.start ?? start;
        return {
          from: daysLater(new Date(Math.min(+start, +former)), -10),
          to: daysLater(new Date(Math.max(+end, +former)), 10),
        };
      }),
    );
    const found = new Map<string, KeptCalendarEntry>();
    for (const { from, to } of ranges)
      for (const entry of await this.calendar.list(from, to)) found.set(`${entry.id} ${+entry.start}`, entry);
    const kept = [...found.values()];
    const isMissing = ({ id }: Plan) => {
      const former = written.get(id);
      return former && !kept.some((entry) => isWritten(entry, former));
    };
    if (ranges.length === 1 || !plans.some(isMissing)) return kept;
    return this.calendar.list(ranges[0]!.from, ranges.at(-1)!.to);
  }

  /** Other listed events with the same title */
  private namesakesOf(plans: readonly Plan[]): Plan[] {
    const ids = new Set(plans.map(({ id }) => id));
    const names = new Set(plans.map(({ name }) => name));
    return this.plansOf(this.listed.filter(({ Id, Title }) => names.has(Title) && !ids.has(Id)));
  }

  /** The event's text. On Android, whose calendar has no field for a link, the link follows it. */
  private notesOf({ Text, LinkDescription, LinkUrl }: CalendarEvent): string {
    const text = markupToText(Text || LinkDescription || '');
    if (this.globals.isIOS || !LinkUrl || text.includes(LinkUrl)) return text;
    return [text, LinkUrl].filter(Boolean).join('\n\n');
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
        notes: this.notesOf(event),
        link: event.LinkUrl ?? '',
        ...times,
        ...(times.isAllDay && { reminders: [REMINDER] }),
      };
      return [{ id: event.Id, name: event.Title, entry, midnight, formerStart }];
    });
  }
}

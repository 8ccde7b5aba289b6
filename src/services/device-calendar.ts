import { Injectable, NgZone, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { readDate, sameDay } from '../common/helper/dates';
import { daysLater, eventTimes } from '../common/helper/event-times';
import { byLanguage } from '../common/helper/phrases';
import { wordsOf } from '../common/words-of';
import { Device, type CalendarEntry, type KeptCalendarEntry, type NewCalendarEntry } from '../device/device';
import type { CalendarEvent } from './calendar-service';

/** Whole days are announced at nine in the morning of the day before */
const REMINDER = 15 * 60;

/** Phones and earlier versions set blanks and line breaks in other places, and these kept "&amp;" as it came */
const lettersOf = (text: string): string => wordsOf(text).replace(/\s/g, '');

/** What two entries have in common that need no change */
const contentOf = ({ title, location, notes, start, end }: CalendarEntry): string =>
  JSON.stringify([title, location, lettersOf(notes), start.getTime(), end.getTime()]);

/** Lists don't mind another place or description */
const datesOf = ({ title, start, end }: CalendarEntry): string =>
  JSON.stringify([title, start.getTime(), end.getTime()]);

/** An event as it belongs into the phone's calendar */
interface Plan {
  id: number;
  entry: NewCalendarEntry;
  /** The company's hour by the phone's clock, where earlier versions entered it whatever the phone's zone */
  formerStart: Date;
}

/** Whether an entry may have been made for that event, perhaps for another hour or with another text */
const isFor = ({ entry, formerStart }: Plan, { title, start }: CalendarEntry): boolean =>
  title === entry.title && (sameDay(start, entry.start) || sameDay(start, formerStart));

/** The event that an entry was made for: of several with one name on one day the nearest */
function ownerOf(entry: CalendarEntry, plans: readonly Plan[]): Plan | undefined {
  const distance = (start: Date) => Math.abs(start.getTime() - entry.start.getTime());
  // The moment itself comes before the hour of an earlier version
  const rank = ({ entry: { start }, formerStart }: Plan) =>
    distance(start) && Math.min(distance(start), distance(formerStart)) + 1;
  return plans.filter((plan) => isFor(plan, entry)).sort((one, other) => rank(one) - rank(other))[0];
}

/** The company's events in the calendar of the phone */
@Injectable({ providedIn: 'root' })
export class DeviceCalendar {
  private readonly globals = inject(GlobalVars);
  private readonly calendar = inject(Device).calendar;
  private readonly zone = inject(NgZone);
  private lastRun: Promise<void> = Promise.resolve();
  /** The events of the latest list, whose entries are left alone when another event is added or removed */
  listed: readonly CalendarEvent[] = [];

  /** Asks the user where that isn't settled yet */
  requestAccess(): Promise<boolean> {
    return this.calendar.requestAccess().catch((error: unknown) => {
      console.warn('Calendar:', error);
      return false;
    });
  }

  /** Whether an event is there as it would be added now; rejects when the calendar can't be read */
  async holds(event: CalendarEvent): Promise<boolean> {
    const plans = this.plansOf([event]);
    return (await this.entriesFor(plans)).some((kept) => contentOf(kept) === contentOf(plans[0]!.entry));
  }

  /**
   * The ids of those events that are there at their time. What the company has moved since counts as missing: adding it
   * moves its entry. A calendar that can't be read holds nothing.
   */
  async holding(events: readonly CalendarEvent[]): Promise<Set<number>> {
    const plans = this.plansOf(events);
    const known = new Set((await this.entriesFor(plans).catch(() => [])).map(datesOf));
    return new Set(plans.filter(({ entry }) => known.has(datesOf(entry))).map(({ id }) => id));
  }

  /**
   * Adds what is missing and replaces what has changed, one after the other and after what is being added already;
   * rejects when refused
   */
  add(events: readonly CalendarEvent[]): Promise<void> {
    // Nothing on screen changes with a single entry
    const update = () => this.zone.runOutsideAngular(() => this.update(events));
    const run = this.lastRun.then(update);
    this.lastRun = run.catch(() => undefined);
    return run;
  }

  /** Removes what `holding` has found: the very entry, or one that has been changed since */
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
    // One look serves the whole run: phones read a range slowly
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

  /** Other events of the list that are called the same */
  private namesakesOf(events: readonly CalendarEvent[]): Plan[] {
    const ids = new Set(events.map(({ Id }) => Id));
    const titles = new Set(events.map(({ Title }) => Title));
    return this.plansOf(this.listed.filter(({ Id, Title }) => titles.has(Title) && !ids.has(Id)));
  }

  /** What the calendar holds of these events */
  private async entriesFor(plans: readonly Plan[]): Promise<KeptCalendarEntry[]> {
    if (plans.length === 0) return [];
    const first = Math.min(...plans.map(({ entry }) => entry.start.getTime()));
    const last = Math.max(...plans.map(({ entry }) => entry.end.getTime()));
    const kept = await this.calendar.list(daysLater(new Date(first), -10), daysLater(new Date(last), 10));
    return kept.filter((entry) => plans.some((plan) => isFor(plan, entry)));
  }

  /** Leaves out events whose dates can't be read */
  private plansOf(events: readonly CalendarEvent[]): Plan[] {
    const company = byLanguage(this.globals, this.globals.configData?.common?.companyname) ?? '';
    return events.flatMap((event) => {
      const times = eventTimes(this.globals, event);
      const formerStart = times?.isAllDay ? times.start : readDate(event.EventDate);
      if (!times || !formerStart) return [];
      const title = (event.Title ?? '').replaceAll('"', "'").replace(/<.*?>|\n/g, '');
      const entry = {
        title: `${company} - ${title}`,
        location: event.Location ?? '',
        notes: wordsOf(event.Text || event.LinkDescription || ''),
        link: event.LinkUrl ?? '',
        ...times,
        ...(times.isAllDay && { reminder: REMINDER }),
      };
      return [{ id: event.Id, entry, formerStart }];
    });
  }
}

import { currentTime } from './clock';
import { companies, companyOf, shareOf, type Language } from './companies';
import { dayBefore, workday, type NewsLanguage } from './company-news';
import { dividendsIn } from './dividends';
import { mailOf, storyOf } from './stories/story';
import { german, wordsIn } from './texts/german';
import { LOCALES } from './texts/wording';
import { dividendTitles, MEETING, gulfEvents, northernEvents } from './texts/yearly-events';

type EventKind = 'results' | 'dividend' | 'meeting' | 'conference' | 'report';

/** Template of an event that takes place every year, with placeholders like "{site}" in its texts */
export interface PlannedEvent {
  /** Month and day */
  on: [number, number];
  /** Month and day of the end, for events of several days */
  until?: [number, number];
  /** Start time, "08:30". Without it the event takes the whole day. */
  from?: string;
  to?: string;
  /** Only the month is known */
  isVague?: boolean;
  /** An event of several days that is sent with the `DateType` of a single day */
  isOneDate?: boolean;
  type: EventKind;
  place?: Record<Language, string>;
  link?: [address: string, text?: Record<Language, string>];
  files?: string[];
  en: [title: string, text?: string];
  ar: [title: string, text?: string];
}

/** An event as the data service sends it, in one language. Each language has an id of its own. */
export interface CompanyEvent {
  Id: number;
  Title: string;
  /** Local time of the company: "2027-04-21T16:00:00" */
  EventDate: string;
  EventEndDate: string;
  /** 1: on a known day; 2: some time in a period */
  DateType: 1 | 2;
  IsAllDayEvent: boolean;
  EventType: string;
  Location: string;
  Text: string;
  LinkUrl: string;
  LinkDescription: string;
  files: string[];
  type: EventKind;
}

interface Planner {
  events: PlannedEvent[];
  /** Number of years after this one that have events already */
  yearsAhead: number;
}

const gulf: Planner = { events: gulfEvents, yearsAhead: 1 };
const planners: Record<string, Planner | undefined> = {
  'ae-noorvane': gulf,
  'ae-kvt': gulf,
  'no-kestrow': { events: northernEvents, yearsAhead: 2 },
  'om-zuduz': gulf,
  'nl-tqv': { events: northernEvents, yearsAhead: 2 },
};

/** Event ids begin with a company's index in this list. Devices store them, so the order must stay. */
const order = [...Object.keys(planners), ...[...companies.keys()].filter((code) => !planners[code]).sort()];

/** Ids of German events begin above those of all companies in English and Arabic, future ones included */
const GERMAN_EDITION = 1000;

const YEARS_BACK = 3;

/** Id of each type, and its name by language */
const TYPES: Record<EventKind, [number, Record<Language, string>]> = {
  results: [1, { en: 'Results', ar: 'النتائج' }],
  report: [1, { en: 'Financial report', ar: 'تقرير مالي' }],
  dividend: [2, { en: 'Dividend', ar: 'توزيعات الأرباح' }],
  meeting: [3, { en: 'Meeting', ar: 'اجتماع' }],
  conference: [4, { en: 'Conference', ar: 'مؤتمر' }],
};

export const typeId = ({ type }: Pick<CompanyEvent, 'type'>): number => TYPES[type][0];

/** Types of events that a company has, without duplicates */
export function eventTypesOf(company: string, language: NewsLanguage): { ID: number; Name: string }[] {
  const kinds = new Set((planners[company] ?? gulf).events.map(({ type }) => type));
  return [...kinds, 'dividend' as const]
    .map((kind) => ({ ID: TYPES[kind][0], Name: wordsIn(TYPES[kind][1], language) }))
    .filter(({ ID }, place, all) => all.findIndex((other) => other.ID === ID) === place)
    .sort((a, b) => a.ID - b.ID);
}

/** Two events for each dividend: the ex-dividend date and the payment */
const dividendEvents = (year: number, share: number): PlannedEvent[] =>
  dividendsIn(year, share).flatMap(({ type, exDay, payDay }) => {
    const titles = dividendTitles[type === 'INT' ? 'interim' : 'final'];
    return [exDay, payDay].map((day, index) => ({
      on: [day.getUTCMonth() + 1, day.getUTCDate()],
      type: 'dividend',
      ...titles[index]!,
    }));
  });

const DAY_AND_MONTH = { day: 'numeric', month: 'long', timeZone: 'UTC' } as const;
const dayText = (day: Date): string => day.toISOString().slice(0, 10);

/** Makes a year's event from its template. `fill` replaces the placeholders in texts. */
function inYear(
  event: PlannedEvent,
  year: number,
  language: NewsLanguage,
  fill: (text?: string) => string,
): Omit<CompanyEvent, 'Id'> {
  const { on, until, from, to = from, type, isVague, isOneDate, place, link, files = [] } = event;
  const [title, text] = language === 'de' ? event.en.map((words) => german(words!)) : event[language];
  const day = isVague ? new Date(Date.UTC(year, on[0] - 1, on[1])) : workday(year, on);
  const lastDay = until ? new Date(Date.UTC(year, until[0] - 1, until[1])) : day;
  return {
    Title: fill(title),
    EventDate: `${dayText(day)}T${from ?? '00:00'}:00`,
    EventEndDate: `${dayText(lastDay)}T${to ?? '00:00'}:00`,
    DateType: isVague || (until && !isOneDate) ? 2 : 1,
    IsAllDayEvent: !from,
    EventType: wordsIn(TYPES[type][1], language),
    Location: fill(place && wordsIn(place, language)),
    Text: fill(text),
    LinkUrl: fill(link?.[0]),
    LinkDescription: link?.[1] ? wordsIn(link[1], language) : '',
    files,
    type,
  };
}

/** Events of the last three years and all future ones, oldest first */
export function eventsOf(company: string, language: NewsLanguage): CompanyEvent[] {
  const { events, yearsAhead } = planners[company] ?? gulf;
  const { site } = companyOf(company);
  const { hall, forum } = storyOf(company);
  const share = shareOf(company);
  const now = new Date(currentTime());
  const thisYear = now.getUTCFullYear();
  const since = dayText(new Date(Date.UTC(thisYear - YEARS_BACK, now.getUTCMonth(), now.getUTCDate())));
  const edition = (order.indexOf(company) + 1) * 2 + { en: 0, ar: 1, de: GERMAN_EDITION }[language];
  const all: CompanyEvent[] = [];
  for (let year = thisYear - YEARS_BACK; year <= thisYear + yearsAhead; year++) {
    const register = dayBefore(year, MEETING).toLocaleDateString(LOCALES[language], DAY_AND_MONTH);
    const values: Record<string, string | number> = {
      site,
      mail: mailOf(company),
      hall: wordsIn(hall, language),
      forum: wordsIn(forum, language),
      register,
      last: year - 1,
      next: year + 1,
    };
    const fill = (text = '') => text.replace(/\{(\w+)\}/g, (_, name: string) => String(values[name]));
    [...events, ...dividendEvents(year, share)].forEach((event, index) => {
      const Id = edition * 1_000_000 + year * 100 + index;
      all.push({ Id, ...inYear(event, year, language, fill) });
    });
  }
  return all
    .filter(({ EventDate }) => EventDate > since)
    .sort((a, b) => a.EventDate.localeCompare(b.EventDate) || a.Id - b.Id);
}

export const findEvent = (id: number): CompanyEvent | undefined =>
  ['', ...order]
    .flatMap((company) => (['en', 'ar', 'de'] as const).flatMap((language) => eventsOf(company, language)))
    .find(({ Id }) => Id === id);

/** An event in English, and its company. Its documents are in English, whatever the user's language. */
export function findEnglishEvent(id: number): { company?: string; event?: CompanyEvent } {
  const edition = Math.floor(id / 1_000_000);
  const english = edition % GERMAN_EDITION;
  const company = order[Math.floor(english / 2) - 1];
  return { company, event: findEvent((english - (english % 2)) * 1_000_000 + (id % 1_000_000)) };
}

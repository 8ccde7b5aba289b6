import type { GlobalVars } from '../global-vars';
import type { GeneralSettings, LocaleRecord, MaskName } from '../records';
import { toEasternArabic } from './numbers';
import { currentLanguage, getPhraseList } from './phrases';

export type DateValue = Date | number | string | null | undefined;

type DateSettings = Pick<
  GlobalVars,
  'generalSettings' | 'configData' | 'phrasesData' | 'isArabic' | 'useEasternArabicNumbers' | 'currentModule'
>;

/**
 * Letters in masks: d day, m month, y year, h and H hour, M minute, s second, t and T am or pm, quotes around
 * plain text
 */
const DATE_MASKS: Record<string, string | undefined> = {
  default: 'ddd mmm dd yyyy HH:MM:ss',
  shortDate: 'm/d/yy',
  mediumDate: 'mmm d, yyyy',
  longDate: 'mmmm d, yyyy',
  fullDate: 'dddd, mmmm d, yyyy',
  shortTime: 'h:MM TT',
  mediumTime: 'h:MM:ss TT',
  longTime: 'h:MM:ss TT Z',
  isoDate: 'yyyy-mm-dd',
  isoTime: 'HH:MM:ss',
  isoDateTime: "yyyy-mm-dd'T'HH:MM:ss",
  isoUtcDateTime: "UTC:yyyy-mm-dd'T'HH:MM:ss'Z'",
};

const USER_MASKS: MaskName[] = [
  'shortDateFormat',
  'longDateFormat',
  'yearMonthFormat',
  'monthDayFormat',
  'timeFormat',
];

/**
 * Parses a date from the service. A date without a time is the same calendar day in every time zone. Null
 * when the value isn't a date.
 */
export function readDate(value: DateValue): Date | null {
  const day = typeof value === 'string' ? /^(\d{4})-(\d{2})-(\d{2})$/.exec(value.trim()) : null;
  const date = day
    ? new Date(Number(day[1]), Number(day[2]) - 1, Number(day[3]))
    : new Date(value === 0 || value === '' ? Date.now() : (value ?? Date.now()));
  return Number.isNaN(date.getTime()) ? null : date;
}

export const sameDay = (one: Date, other: Date): boolean => one.toDateString() === other.toDateString();

/** Formats a date with a mask. A missing value or 0 means now; an invalid date throws a RangeError. */
export function dateFormat(globals: DateSettings, value: DateValue, mask?: string, arabic = true): string {
  const date = readDate(value);
  if (!date) throw new RangeError('invalid date');
  const chosen = companyMask(globals, mask ?? '');
  const pattern = DATE_MASKS[chosen] ?? (chosen || DATE_MASKS['default']!);
  const inArabic = arabic && globals.isArabic && showsArabicDigits(globals);

  const utc = pattern.startsWith('UTC:');
  const fields = new DateFields(date, utc, globals, arabic && globals.isArabic);
  let text = '';
  for (const token of tokensOf(utc ? pattern.slice(4) : pattern)) {
    text += typeof token === 'string' ? token : token(fields);
  }
  return inArabic ? toEasternArabic(text).replace(',', '،') : text;
}

/** A date from the service as text; "" when it is missing or can't be read */
export function dateText(globals: DateSettings, value: DateValue, mask?: string): string {
  const date = value ? readDate(value) : null;
  return date ? dateFormat(globals, date, mask) : '';
}

/**
 * Day and time of a date from the service as text; "" when it is missing or can't be read. The masks aren't
 * joined, because the company may replace each of them.
 */
export const dayAndTime = (globals: DateSettings, value: DateValue, day: string, time: string): string =>
  `${dateText(globals, value, day)} ${dateText(globals, value, time)}`.trim();

/**
 * A day for addresses of the service, "20260305", independent of the user's settings; "" when it is missing
 * or can't be read
 */
export function pathDate(value: DateValue): string {
  const date = value ? readDate(value) : null;
  return date ? pad(date.getFullYear(), 4) + pad(date.getMonth() + 1) + pad(date.getDate()) : '';
}

const showsArabicDigits = (globals: DateSettings): boolean =>
  globals.useEasternArabicNumbers ||
  !!globals.configData?.useEasternArabicNumbersOnModules?.includes(globals.currentModule);

/**
 * The company's replacement for one of the user's masks, in the present language. Other masks stay the same.
 */
function companyMask(globals: DateSettings, mask: string): string {
  const own = globals.configData?.dateFormatMask?.[currentLanguage(globals)];
  const zone = mask.startsWith('UTC:') ? 'UTC:' : '';
  const name = own && USER_MASKS.find((field) => zone + globals.generalSettings[field] === mask);
  return name && own[name] ? zone + own[name] : mask;
}

const pad = (value: number, width = 2): string => String(value).padStart(width, '0');

class DateFields {
  readonly year: number;
  readonly month: number;
  readonly day: number;
  readonly weekday: number;
  readonly hour: number;
  readonly minute: number;
  readonly second: number;
  readonly millisecond: number;

  constructor(
    private readonly date: Date,
    private readonly utc: boolean,
    private readonly globals: DateSettings,
    /** Whether am and pm are in Arabic. The digits are converted separately. */
    readonly inArabic: boolean,
  ) {
    this.year = utc ? date.getUTCFullYear() : date.getFullYear();
    this.month = utc ? date.getUTCMonth() : date.getMonth();
    this.day = utc ? date.getUTCDate() : date.getDate();
    this.weekday = utc ? date.getUTCDay() : date.getDay();
    this.hour = utc ? date.getUTCHours() : date.getHours();
    this.minute = utc ? date.getUTCMinutes() : date.getMinutes();
    this.second = date.getSeconds();
    this.millisecond = date.getMilliseconds();
  }

  name(list: string, index: number): string {
    return getPhraseList(this.globals, list)[index] ?? '';
  }

  half(morning: string, afternoon: string): string {
    return this.hour < 12 ? morning : afternoon;
  }

  get offset(): string {
    const minutes = this.utc ? 0 : this.date.getTimezoneOffset();
    const size = Math.abs(minutes);
    return (minutes > 0 ? '-' : '+') + pad(Math.floor(size / 60) * 100 + (size % 60), 4);
  }

  get zone(): string {
    if (this.utc) return 'UTC';
    const american = /\b(Pacific|Mountain|Central|Eastern|Atlantic) (Standard|Daylight) Time\b/.exec(
      String(this.date),
    );
    return american ? `${american[1]![0]}${american[2]![0]}T` : `GMT${this.offset}`;
  }
}

const twelve = (hour: number): number => hour % 12 || 12;

const TOKENS: Record<string, (at: DateFields) => string> = {
  d: (at) => String(at.day),
  dd: (at) => pad(at.day),
  ddd: (at) => at.name('DOWNames', at.weekday).slice(0, 3),
  dddd: (at) => at.name('DOWNames', at.weekday),
  m: (at) => String(at.month + 1),
  mm: (at) => pad(at.month + 1),
  mmm: (at) => at.name('MonthNamesShort', at.month),
  mmmm: (at) => at.name('MonthNames', at.month),
  y: (at) => String(at.year),
  yy: (at) => String(at.year).slice(2),
  yyy: (at) => String(at.year).slice(2),
  yyyy: (at) => String(at.year),
  h: (at) => String(twelve(at.hour)),
  hh: (at) => pad(twelve(at.hour)),
  H: (at) => String(at.hour),
  HH: (at) => pad(at.hour),
  M: (at) => String(at.minute),
  MM: (at) => pad(at.minute),
  s: (at) => String(at.second),
  ss: (at) => pad(at.second),
  l: (at) => pad(at.millisecond, 3),
  L: (at) => pad(at.millisecond > 99 ? Math.round(at.millisecond / 10) : at.millisecond),
  t: (at) => at.half('a', 'p'),
  T: (at) => at.half('A', 'P'),
  tt: (at) => (at.inArabic ? at.half('ص', 'م') : at.half('am', 'pm')),
  TT: (at) => (at.inArabic ? at.half('ص', 'م') : at.half('AM', 'PM')),
  Z: (at) => at.zone,
  o: (at) => at.offset,
  S: () => '',
};

type Token = string | ((at: DateFields) => string);
const parsedMasks = new Map<string, Token[]>();

/** Splits a mask into tokens. The result is cached, because lists format hundreds of dates with one mask. */
function tokensOf(mask: string): Token[] {
  let tokens = parsedMasks.get(mask);
  if (!tokens) {
    const parts = mask.match(/d{1,4}|m{1,4}|y{1,4}|([HhMsTt])\1?|[LloSZ]|"[^"]*"|'[^']*'|[^]/g) ?? [];
    tokens = parts.map(
      (part) => TOKENS[part] ?? (/^(["']).*\1$/s.test(part) && part.length > 1 ? part.slice(1, -1) : part),
    );
    parsedMasks.set(mask, tokens);
  }
  return tokens;
}

/** Languages in which the point belongs to the number before it: "10.12." */
const POINT_STAYS = /^(de|nb|fi|is)\b/;

/**
 * Removes the year from a mask: "dd/mm/yyyy" gives "dd/mm", "yyyy/mm/dd" gives "mm/dd". Some languages write
 * a day without a year differently.
 */
export function withoutYear(mask: string, language = ''): string {
  const year = mask.indexOf('y');
  if (year < 0) return mask;
  // Danish readers take "10.12" for a time
  if (language.startsWith('da')) return 'd/m';
  const rest = mask.replaceAll('y', '');
  if (year === 0) return language.startsWith('sv') ? 'd/m' : rest.slice(1).replace(/^[^A-Za-z]+/, '');
  const day = rest.replace(/[^A-Za-z]+$/, '');
  return POINT_STAYS.test(language) && rest[day.length] === '.' ? `${day}.` : day;
}

/** A mask in the date picker's format: "dd/mm/yy" gives "DD/MM/YY", and a single "y" gives "YYYY" */
export function datePickerFormat(mask: string): string {
  const format = mask.toUpperCase();
  return format.split('Y').length > 2 ? format : format.replace('Y', 'YYYY');
}

/** Month and day names for date pickers, in the loaded language */
export const pickerNames = (globals: Pick<GlobalVars, 'phrasesData'>) => ({
  monthNames: getPhraseList(globals, 'MonthNames'),
  monthShortNames: getPhraseList(globals, 'MonthNamesShort'),
  dayNames: getPhraseList(globals, 'DOWNames'),
});

/**
 * Converts a date pattern of the locales file or the device to a mask. In these patterns M is the month and m
 * the minute.
 */
const convertDatePattern = (pattern: string, isDate: boolean): string =>
  (isDate
    ? pattern.replaceAll('M', 'm').replace(/[Gg]/g, '')
    : pattern.replaceAll('m', 'M').replaceAll('a', 'TT')
  ).trim();

/**
 * Applies the separators and date masks of a locale: the user's language in the device's region, else the
 * language's own region. Separators that the user or the company chose stay.
 */
export function applyLocale(
  settings: GeneralSettings,
  deviceLocale: string,
  locales: Record<string, LocaleRecord | undefined> | null,
): void {
  const language = settings.language.value.toLowerCase();
  const region = deviceLocale.slice(deviceLocale.indexOf('-') + 1);
  const culture = locales?.[`${language.split('-')[0]}-${region}`] ?? locales?.[language];
  if (!culture) return;
  if (settings.separator.isDefault) {
    settings.separator.decimal = culture.delimiters.decimal;
    settings.separator.thousand = culture.delimiters.thousands;
  }
  const { shortdate, longdate, yearmonth, monthday, shorttime } = culture.dateformat;
  settings.shortDateFormat = convertDatePattern(shortdate, true);
  settings.longDateFormat = convertDatePattern(longdate, true);
  settings.yearMonthFormat = convertDatePattern(yearmonth, true);
  settings.monthDayFormat = convertDatePattern(monthday, true);
  settings.timeFormat = convertDatePattern(shorttime, false);
}

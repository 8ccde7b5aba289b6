import en from '../../assets/data/lang/en.json';
import { GlobalVars } from '../global-vars';
import { getEventDisplayDate, sharedEventDate, type CalendarSettings, type EventDates } from './event-dates';

const settings = (calendar?: CalendarSettings) =>
  Object.assign(new GlobalVars(), { phrasesData: en, configData: { calendar } });
const event = { EventDate: '2020-03-01T14:07:00', EventEndDate: '2020-03-03T00:00:00', DateType: 1 };
const text = (changes: Partial<EventDates>, longRange = false, calendar?: CalendarSettings) =>
  getEventDisplayDate(settings(calendar), { ...event, ...changes }, 'dd/mm', longRange);
/** No time zone has this offset, so the phone is always elsewhere */
const elsewhere = 'GMT+10:15';

it.each<[string, Partial<EventDates>, boolean, string]>([
  ['with its time', {}, false, '01/03 02:07'],
  ['with its offset in another time zone', { UtcOffset: elsewhere }, false, '01/03 02:07 (GMT+10:15)'],
  ['for a whole day', { IsAllDayEvent: true, EventEndDate: null }, false, '01/03 All day'],
  ['for whole days', { IsAllDayEvent: true, UtcOffset: elsewhere }, true, '01/03 - 03/03 All day'],
  ['over some days, in a list', { DateType: 2 }, true, '01/03/2020 - 03/03/2020'],
  ['over some days, in detail', { DateType: 2 }, false, '01/03 - 03/03'],
  ['in some month, in a list', { DateType: 2, EventEndDate: '2020-03-01T00:00:00' }, true, 'March 2020'],
  ['in some month, in detail', { DateType: 2, EventEndDate: null }, false, 'March 2020'],
  ['that nobody can read', { EventDate: 'soon' }, false, ''],
  ['whose time nobody can read', { EventDate: '2020-03-01T25:00:00' }, false, ''],
])('writes the date of an event %s', (_, event, longRange, shown) => {
  expect(text(event, longRange)).toBe(shown);
});

it('leaves out the offset when phone and company have the same one', () => {
  const minutes = -new Date(event.EventDate).getTimezoneOffset();
  const [hours, rest] = [Math.floor(Math.abs(minutes) / 60), Math.abs(minutes) % 60];
  const digits = [hours, rest].map((value) => String(value).padStart(2, '0')).join(':');
  expect(text({ UtcOffset: `GMT${minutes < 0 ? '-' : '+'}${digits}` })).toBe('01/03 02:07');
});

it('shares a date with year and offset, wherever it is read, and without markup', () => {
  const shared = (changes: Partial<EventDates>, calendar?: CalendarSettings) =>
    sharedEventDate(settings(calendar), { ...event, UtcOffset: elsewhere, ...changes });
  expect(shared({})).toBe('01/03/2020 02:07 (GMT+10:15)');
  expect(shared({ IsAllDayEvent: true })).toBe('01/03/2020 - 03/03/2020 All day');
  const AllDayDiffDate = '<b>{StartDate}</b> to {EndDate}';
  const own = { DayMonthYearFormat: 'D/M/YY', TimeFormat: '', AllDaySameDate: '', AllDayDiffDate };
  expect(shared({}, { format: { 'en-gb': own } })).toBe('1/3/20 to 3/3/20');
});

it('begins with a mark in Arabic, so that "12/2" stays whole behind an English word', () => {
  const arabic = Object.assign(settings(), { isArabic: true });
  const shared = sharedEventDate(arabic, { ...event, IsAllDayEvent: true });
  expect(shared).toBe('\u200f01/03/2020 - 03/03/2020 All day');
});

it("takes the company's own masks with and without an hour", () => {
  const globals = settings();
  const { shortDateFormat } = globals.generalSettings;
  const masks = { shortDateFormat: 'mm/dd/yyyy', timeFormat: 'HH.MM' };
  Object.assign(globals.configData, { dateFormatMask: { 'en-gb': masks } });
  const shown = (changes: Partial<EventDates>) =>
    getEventDisplayDate(globals, { ...event, EventEndDate: null, ...changes }, shortDateFormat);
  expect(shown({ IsAllDayEvent: true })).toBe('03/01/2020 All day');
  expect(shown({})).toBe('03/01/2020 14.07');
  expect(shown({ UtcOffset: elsewhere })).toBe('03/01/2020 14.07 (GMT+10:15)');
});

it("takes the company's own mask for several days", () => {
  expect(text({ DateType: 2 }, true, { fulldateformat: 'd mmm yyyy' })).toBe('1 Mar 2020 - 3 Mar 2020');
});

it("takes the company's own templates, the English ones where the language has none", () => {
  const english = {
    DayMonthYearFormat: 'DD MMM YYYY',
    TimeFormat: '',
    AllDaySameDate: 'On {StartDate}',
    AllDayDiffDate: 'From {StartDate} to {EndDate}',
  };
  expect(text({ IsAllDayEvent: true }, false, { format: { 'en-gb': english } })).toBe(
    'From 01 Mar 2020 to 03 Mar 2020',
  );
  const oneDay = { IsAllDayEvent: true, EventEndDate: '2020-03-01T00:00:00' };
  expect(text(oneDay, false, { format: { 'en-gb': english } })).toBe('On 01 Mar 2020');
  expect(text(oneDay, false, { format: { 'ar-ae': english } })).toBe('01/03 All day');
});

import en from '../../assets/data/lang/en.json';
import { GlobalVars } from '../global-vars';
import { applyLocale, dateFormat, dateText, pathDate, readDate, withoutYear, type DateValue } from './dates';

function english(changes: Partial<GlobalVars> = {}): GlobalVars {
  return Object.assign(new GlobalVars(), { phrasesData: en, configData: {}, ...changes });
}

const moment = new Date(2020, 2, 5, 14, 7, 9, 45);

describe('dateFormat', () => {
  it.each([
    ['dd/mm/yyyy', '05/03/2020'],
    ['dddd mmmm dd, yyyy', 'Thursday March 05, 2020'],
    ['ddd mmm d', 'Thu Mar 5'],
    ['yy', '20'],
    ['hh:MM', '02:07'],
    ['HH:MM:ss', '14:07:09'],
    ['h:MM TT', '2:07 PM'],
    ['hh:MM tt', '02:07 pm'],
    ['l', '045'],
    ['yyyymmdd', '20200305'],
    ["yyyy-mm-dd'T'HH:MM:ss", '2020-03-05T14:07:09'],
    ['isoDate', '2020-03-05'],
    ["d 'de' mmmm \"d'ici\"", "5 de March d'ici"],
    ["d 'x", "5 'x"],
    ['', 'Thu Mar 05 2020 14:07:09'],
  ])('writes the mask %j as %j', (mask, text) => {
    expect(dateFormat(english(), moment, mask)).toBe(text);
  });

  it('writes Arabic dates with Arabic digits, comma and day half, but machine dates without', () => {
    const globals = english({ isArabic: true, useEasternArabicNumbers: true });
    expect(dateFormat(globals, moment, 'd, mm, yyyy')).toBe('٥، ٠٣, ٢٠٢٠');
    expect(dateFormat(globals, moment, 'hh:MM tt')).toBe('٠٢:٠٧ م');
    expect(dateFormat(globals, moment, 'yyyymmdd', false)).toBe('20200305');
    globals.useEasternArabicNumbers = false;
    expect(dateFormat(globals, moment, 'd h:MM TT')).toBe('5 2:07 م');
    globals.configData = { useEasternArabicNumbersOnModules: ['calendar'] };
    globals.currentModule = 'calendar';
    expect(dateFormat(globals, moment, 'd')).toBe('٥');
  });

  it("replaces only the user's own masks by the company's", () => {
    const globals = english({
      configData: { dateFormatMask: { 'en-gb': { shortDateFormat: 'yyyy.mm.dd', timeFormat: '' } } },
    });
    expect(dateFormat(globals, moment, globals.generalSettings.timeFormat)).toMatch(/^\d+:07/);
    expect(dateFormat(globals, moment, 'dd/mm/yyyy')).toBe('2020.03.05');
    expect(dateFormat(globals, moment, 'dd-mm-yyyy')).toBe('05-03-2020');
  });

  it('refuses what is no date', () => {
    expect(() => dateFormat(english(), 'soon', 'd')).toThrow('invalid date');
    expect(() => dateFormat(english(), NaN, 'd')).toThrow('invalid date');
  });
});

it('reads a date alone as that calendar day, a text with a zone as that instant', () => {
  expect(readDate('2020-03-05')).toEqual(new Date(2020, 2, 5));
  expect(readDate('2020-03-05T14:07')).toEqual(new Date(2020, 2, 5, 14, 7));
  expect(readDate('2020-03-05T14:07:00Z')?.getTime()).toBe(Date.UTC(2020, 2, 5, 14, 7));
  expect(readDate('2020-13-45T00:00')).toBeNull();
});

it.each<[DateValue, string, string]>([
  ['2020-03-05T14:07:00', '٠٥/٠٣', '20200305'],
  ['2020-03-05', '٠٥/٠٣', '20200305'],
  [moment.getTime(), '٠٥/٠٣', '20200305'],
  ['2020-03-05T25:00:00', '', ''],
  ['soon', '', ''],
  ['', '', ''],
  [null, '', ''],
  [undefined, '', ''],
])('writes %j from the service as %j, and in an address as %j', (value, text, inAddress) => {
  const globals = english({ isArabic: true, useEasternArabicNumbers: true });
  expect([dateText(globals, value, 'dd/mm'), pathDate(value)]).toEqual([text, inAddress]);
});

it.each([
  ['en-gb', 'dd/mm/yyyy', 'dd/mm'],
  ['en-gb', 'yyyy-mm-dd', 'mm-dd'],
  ['en-us', 'm/d/yy', 'm/d'],
  ['en-gb', 'hh:MM', 'hh:MM'],
  ['ar-ae', 'd\u200f/m\u200f/yyyy', 'd\u200f/m'],
  ['ko-kr', 'yyyy. m. d.', 'm. d.'],
  ['ru-ru', 'dd.mm.yyyy', 'dd.mm'],
  ['de-de', 'dd.mm.yyyy', 'dd.mm.'],
  ['fi-fi', 'd.m.yyyy', 'd.m.'],
  ['de-de', 'dd/mm/yyyy', 'dd/mm'],
  ['sv-se', 'yyyy-mm-dd', 'd/m'],
  ['da-dk', 'dd.mm.yyyy', 'd/m'],
])('in %s, takes the year out of %s', (language, mask, rest) => {
  expect(withoutYear(mask, language)).toBe(rest);
});

it("takes masks and separators from the language in the device's region, and keeps chosen separators", () => {
  const culture = (decimal: string, shortdate: string) => ({
    name: '',
    delimiters: { decimal, thousands: "'", decimaldigits: 2 },
    dateformat: {
      shortdate,
      longdate: "d 'de' MMMM yyyy",
      shorttime: 'h:mm a',
      longtime: '',
      yearmonth: 'MMMM yyyy',
      monthday: 'd MMMM',
    },
  });
  const locales = { 'de-ch': culture('.', 'dd.MM.yyyy'), 'de-de': culture(',', 'd.M.yyyy') };
  const settings = english().generalSettings;
  settings.language.value = 'de-de';
  applyLocale(settings, 'fr-ch', locales);
  expect(settings).toMatchObject({
    separator: { decimal: '.', thousand: "'" },
    shortDateFormat: 'dd.mm.yyyy',
    longDateFormat: "d 'de' mmmm yyyy",
    timeFormat: 'h:MM TT',
  });

  settings.separator = { isDefault: false, decimal: ',', thousand: '.', name: 'Comma' };
  applyLocale(settings, 'fr-fr', locales);
  expect(settings.separator.thousand).toBe('.');
  expect(settings.shortDateFormat).toBe('d.m.yyyy');
});

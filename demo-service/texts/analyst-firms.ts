import type { Language } from '../companies';

export interface Firm {
  name: { en: string; ar?: string };
  country: Record<Language, string>;
  /** First and last names */
  analysts: string[];
  site: string;
  /** The app replaces the first character by "+" */
  phone: string;
  /** First day on which it covered the company */
  since?: string;
  /** Its latest rating in its own words */
  rating: string;
  /** From a year ago to today, 1 (buy) to 5 (sell); 0 where there was none */
  grades: string;
  /** Days since its last rating */
  rated: number;
}

const emirates = { en: 'Emirates', ar: 'الإمارات' };
const britain = { en: 'Britain', ar: 'بريطانيا' };
const norway = { en: 'Norway', ar: 'النرويج' };

export const firms: Firm[] = [
  {
    name: { en: 'Al Rimah Securities', ar: 'الرماح 24 للأوراق المالية' },
    country: emirates,
    analysts: ['Nadia Farhoud'],
    site: 'alrimah',
    phone: '+971 2 555 0119',
    since: '2017-09-01',
    rating: 'Buy',
    grades: '2221111',
    rated: 12,
  },
  {
    name: { en: 'Brackwater & Hale' },
    country: britain,
    analysts: ['Tom Ellerby', 'Priya Nandan'],
    site: 'brackwater',
    phone: '+44 20 5550 0162 ext 12',
    since: '2020-01-15',
    rating: 'Overweight',
    grades: '3322222',
    rated: 34,
  },
  {
    name: { en: 'Corrin Markets' },
    country: britain,
    analysts: ['Ines Carvedo'],
    site: 'corrin',
    phone: '+44 20 5550 0147',
    since: '2019-03-01',
    rating: 'Buy',
    grades: '1111111',
    rated: 47,
  },
  {
    name: { en: 'Dunmarsh Research' },
    country: britain,
    analysts: ['Colin Aske'],
    site: 'dunmarsh',
    phone: '',
    rating: 'Hold',
    grades: '3333333',
    rated: 58,
  },
  {
    name: { en: 'Farrowgate' },
    country: norway,
    analysts: ['Jonas Lindahn'],
    site: 'farrowgate',
    phone: '+47 5550 0128',
    since: '2021-06-01',
    rating: 'Accumulate',
    grades: '0332222',
    rated: 76,
  },
  {
    name: { en: 'Gulf Lantern Investment Bank', ar: 'بنك فانوس الخليج للاستثمار' },
    country: emirates,
    analysts: ['Rashid Mansab', 'Salma Idrawi'],
    site: 'gulflantern',
    phone: '+971 4 555 0173',
    since: '2014-03-12',
    rating: 'Buy',
    grades: '1122111',
    rated: 88,
  },
  {
    name: { en: 'Hestervik Equities' },
    country: norway,
    analysts: ['Marit Solvang'],
    site: 'hestervik',
    phone: '+47 5550 0191',
    rating: 'Neutral',
    grades: '4433333',
    rated: 120,
  },
  {
    name: { en: 'Khor Capital House', ar: 'خور كابيتال' },
    country: emirates,
    analysts: ['Yousef Darwani'],
    site: 'khorcapital',
    phone: '+971 2 555 0136',
    since: '2018-11-20',
    rating: 'Buy',
    grades: '2222211',
    rated: 151,
  },
  {
    name: { en: 'Northquill' },
    country: britain,
    analysts: ['Grace Otieva'],
    site: 'northquill',
    phone: '+44 20 5550 0185',
    rating: 'Reduce',
    grades: '5444444',
    rated: 173,
  },
  {
    name: { en: 'Pellworth Partners' },
    country: britain,
    analysts: ['Daniel Sorrin'],
    site: 'pellworth',
    phone: '+44 20 5550 0104',
    rating: 'Not public',
    grades: '0000000',
    rated: 204,
  },
  {
    name: { en: 'Tessaly Brothers' },
    country: britain,
    analysts: ['Luca Benvoro'],
    site: 'tessaly',
    phone: '+44 20 5550 0158',
    rating: 'Hold',
    grades: '2233333',
    rated: 216,
  },
  {
    name: { en: 'Wadi Street Research', ar: 'وادي ستريت للأبحاث' },
    country: emirates,
    analysts: ['Omar Jaddani'],
    site: 'wadistreet',
    phone: '+971 4 555 0112',
    rating: 'Sell',
    grades: '5555555',
    rated: 310,
  },
];

/** Ratings in Arabic */
export const ratingWords: Record<string, string | undefined> = {
  Buy: 'شراء',
  Overweight: 'زيادة الوزن',
  Accumulate: 'تجميع',
  Hold: 'احتفاظ',
  Neutral: 'محايد',
  Reduce: 'تخفيض',
  Sell: 'بيع',
};

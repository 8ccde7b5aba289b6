/*
 * Holds the yearly calendar as plain data: one list of events for Gulf companies, one for northern
 * ones, and the titles for dividend events, which both lists leave out. Dates carry no year, so
 * the same entries serve any year. Each language has a title and, where needed, a text in HTML.
 * Words in braces, such as {last}, {mail} or {hall}, also occur in places and links; nothing here
 * replaces them, so code that shows an entry must fill them in first. The two lists share the
 * constants for the meeting and the markets day.
 */
import type { PlannedEvent } from '../company-events';

/**
 * Month first, then day, with months counted from 1: [4, 21] is 21 April. A JavaScript Date counts
 * months from 0, so 1 has to be subtracted when one is built from this pair. Both lists below use
 * this constant, so a change moves the meeting for all companies. It doesn't move the release
 * about the approved dividend in the yearly news, which has its own [4, 21] and would then appear
 * before or after the meeting it reports on.
 */
export const MEETING: [number, number] = [4, 21];
/**
 * This is 7 October. Some texts depend on it without being linked to it: the Gulf entry asks for
 * registration by 30 September, and the release that invites to the day is dated 9 September, so
 * an earlier date needs a look at both. Only the day is shared, as the Gulf event ends at 15:30
 * and the northern one at 16:00. In the northern list the entry stands after the one for 5
 * November, so code that reads the lists can't take their order for the order of dates.
 */
export const MARKETS_DAY: [number, number] = [10, 7];

/** Events of companies in the Gulf, without dividends. Results have the day of their press release. */
export const gulfEvents: PlannedEvent[] = [
  {
    on: [1, 19],
    until: [1, 21],
    type: 'conference',
    place: { en: 'London', ar: 'لندن' },
    en: [
      'Winter talks with investors',
      '<p>The Chief Financial Officer meets investors in London. To ask for a meeting, write to {mail} by 10 January.</p>',
    ],
    ar: [
      'لقاءات الشتاء مع المستثمرين',
      '<p>يلتقي المدير المالي المستثمرين في لندن. لطلب موعد يرجى الكتابة إلى {mail} قبل 10 يناير.</p>',
    ],
  },
  {
    on: [2, 12],
    from: '08:30',
    to: '09:30',
    type: 'results',
    place: { en: 'Online', ar: 'عبر الإنترنت' },
    link: ['https://{site}/investors', { en: 'Follow the presentation', ar: 'متابعة العرض' }],
    en: [
      'Full-year results {last}',
      '<p>The results are published before trading begins. A call for investors and analysts follows at once.</p>',
    ],
    ar: [
      'نتائج عام {last}',
      '<p>تُنشر النتائج قبل بدء التداول، ويعقبها مباشرة اتصال مع المستثمرين والمحللين.</p>',
    ],
  },
  {
    on: [2, 12],
    from: '08:30',
    to: '08:45',
    type: 'dividend',
    en: ['Proposal for the dividend for {last}'],
    ar: ['توصية بتوزيع أرباح عام {last}'],
  },
  {
    on: [3, 1],
    type: 'meeting',
    isVague: true,
    en: ['Invitation to the annual general meeting'],
    ar: ['الدعوة إلى الجمعية العمومية السنوية'],
  },
  {
    on: MEETING,
    from: '16:00',
    to: '18:00',
    type: 'meeting',
    place: { en: '{hall}', ar: '{hall}' },
    files: ['How to vote.pdf', 'Articles of association.pdf', 'Programme.pdf'],
    en: [
      'Annual general meeting',
      '<p>The meeting takes place at our head office and by video. Shareholders entered in the register on {register} may vote. Those who can’t attend may name a proxy.</p><p>Questions that reach us a week before will be answered at the meeting: {mail}</p>',
    ],
    ar: [
      'الجمعية العمومية السنوية',
      '<p>يُعقد الاجتماع في مقرنا الرئيسي وعبر الاتصال المرئي. يحق التصويت للمساهمين المقيدين في السجل يوم {register}، ولمن يتعذر عليه الحضور أن يوكل غيره.</p><p>يُجاب في الاجتماع عن الأسئلة التي تصلنا قبل موعده بأسبوع: {mail}</p>',
    ],
  },
  {
    on: [5, 13],
    from: '08:30',
    to: '09:30',
    type: 'results',
    place: { en: 'Online', ar: 'عبر الإنترنت' },
    en: ['First-quarter results', '<p>The results are published before trading begins.</p>'],
    ar: ['نتائج الربع الأول', '<p>تُنشر النتائج قبل بدء التداول.</p>'],
  },
  {
    // A call without a planned end
    on: [6, 17],
    from: '14:00',
    to: '14:00',
    type: 'conference',
    place: { en: 'Online', ar: 'عبر الإنترنت' },
    link: ['https://{site}/sustainability'],
    en: ['Call on the sustainability report'],
    ar: ['اتصال حول تقرير الاستدامة'],
  },
  {
    on: [8, 6],
    from: '08:30',
    to: '09:30',
    type: 'results',
    place: { en: 'Online', ar: 'عبر الإنترنت' },
    en: ['Half-year results', '<p>The results are published before trading begins.</p>'],
    ar: ['نتائج النصف الأول', '<p>تُنشر النتائج قبل بدء التداول.</p>'],
  },
  {
    on: MARKETS_DAY,
    from: '09:00',
    to: '15:30',
    type: 'conference',
    place: { en: '{hall}', ar: '{hall}' },
    link: ['https://{site}/investors', { en: 'Register', ar: 'التسجيل' }],
    files: ['Speakers and programme.pdf'],
    en: [
      'Capital markets day',
      '<p>The management speaks about the projects of the next three years and how they will be paid for.</p><ul><li>Register with {mail} by 30 September.</li><li>Send questions to {mail} at any time.</li></ul>',
    ],
    ar: [
      'يوم أسواق المال',
      '<p>تتحدث الإدارة عن مشاريع السنوات الثلاث المقبلة وسبل تمويلها.</p><ul><li>التسجيل لدى {mail} حتى 30 سبتمبر.</li><li>تُرسل الأسئلة إلى {mail} في أي وقت.</li></ul>',
    ],
  },
  {
    on: [11, 5],
    from: '08:30',
    to: '09:30',
    type: 'results',
    place: { en: 'Online', ar: 'عبر الإنترنت' },
    en: ['Results for the first nine months', '<p>The results are published before trading begins.</p>'],
    ar: ['نتائج الأشهر التسعة الأولى', '<p>تُنشر النتائج قبل بدء التداول.</p>'],
  },
  {
    on: [11, 23],
    until: [11, 25],
    isOneDate: true,
    type: 'conference',
    place: { en: 'Muscat', ar: 'مسقط' },
    en: ['{forum}'],
    ar: ['{forum}'],
  },
  {
    // An end before the start, a typing error that the app has to cope with
    on: [12, 10],
    from: '11:00',
    to: '10:00',
    type: 'conference',
    place: { en: 'Online', ar: 'عبر الإنترنت' },
    en: ['Call on the investment programme for {next}'],
    ar: ['اتصال حول برنامج الاستثمار لعام {next}'],
  },
];

/**
 * Shared by the four report entries of the northern list, which all point to this one object.
 * Changing it through one entry would change the others too, so an entry with a different place
 * needs an object of its own. The Gulf list above can't use the constant where it stands: its
 * array is built while the module loads, before this line has run, and reading a const too early
 * throws a ReferenceError. To share it there, it would have to move above that list.
 */
const online = { en: 'Online', ar: 'عبر الإنترنت' };

/** Events of companies in northern Europe, without dividends */
export const northernEvents: PlannedEvent[] = [
  {
    on: [1, 26],
    type: 'conference',
    place: { en: '{hall}', ar: '{hall}' },
    en: [
      'Morning with private investors',
      '<p>Coffee, a walk through the company &amp; time for questions.</p>',
    ],
    ar: ['صباح مع المستثمرين الأفراد', '<p>قهوة وجولة في الشركة ووقت للأسئلة.</p>'],
  },
  {
    on: [2, 12],
    from: '08:00',
    to: '08:00',
    type: 'report',
    place: online,
    link: ['https://{site}/presentation', { en: 'Follow the presentation', ar: 'متابعة العرض' }],
    files: ['Invitation.pdf'],
    en: [
      'Year-end report {last}',
      '<p>The management presents the report at 10:00 and answers questions.</p>',
    ],
    ar: ['التقرير السنوي {last}', '<p>تعرض الإدارة التقرير في الساعة 10:00 وتجيب عن الأسئلة.</p>'],
  },
  {
    on: [2, 23],
    until: [2, 24],
    type: 'conference',
    place: { en: '{hall}', ar: '{hall}' },
    en: ['{forum}'],
    ar: ['{forum}'],
  },
  {
    on: MEETING,
    from: '16:00',
    to: '18:00',
    type: 'meeting',
    place: { en: '{hall}', ar: '{hall}' },
    files: ['Agenda.pdf', 'Invitation.pdf'],
    en: [
      'Annual general meeting',
      '<p>Shareholders may vote in the hall, by video or through a proxy. Please register with {mail}.</p>',
    ],
    ar: [
      'الجمعية العمومية السنوية',
      '<p>يمكن للمساهمين التصويت في القاعة أو عبر الاتصال المرئي أو بالوكالة. يرجى التسجيل لدى {mail}.</p>',
    ],
  },
  {
    on: [5, 13],
    from: '08:00',
    to: '08:30',
    type: 'report',
    place: online,
    files: ['Invitation.pdf'],
    en: ['Report for the first quarter'],
    ar: ['تقرير الربع الأول'],
  },
  {
    on: [8, 6],
    from: '08:00',
    to: '08:30',
    type: 'report',
    place: online,
    en: ['Half-year report', '<p>The management presents the report at 10:00 and answers questions.</p>'],
    ar: ['التقرير نصف السنوي', '<p>تعرض الإدارة التقرير في الساعة 10:00 وتجيب عن الأسئلة.</p>'],
  },
  {
    on: [9, 1],
    type: 'conference',
    isVague: true,
    en: ['Autumn talks with investors'],
    ar: ['لقاءات الخريف مع المستثمرين'],
  },
  {
    on: [11, 5],
    from: '08:00',
    to: '08:30',
    type: 'report',
    place: online,
    en: ['Report for the third quarter'],
    ar: ['تقرير الربع الثالث'],
  },
  {
    on: MARKETS_DAY,
    from: '09:00',
    to: '16:00',
    type: 'conference',
    place: { en: '{hall}', ar: '{hall}' },
    link: ['https://{site}/investors', { en: 'Register', ar: 'التسجيل' }],
    en: ['Capital markets day', '<p>Where we will invest in the next three years.</p>'],
    ar: ['يوم أسواق المال', '<p>أين سنستثمر في السنوات الثلاث المقبلة.</p>'],
  },
];

/**
 * Picks the two language fields from PlannedEvent, so a change to their type there is checked here
 * as well, and the titles can be merged into an event as they are. In the pairs below, the names
 * without and payment are only labels for the reader. Code has to use positions 0 and 1, and since
 * both have the same type, the compiler won't notice if they are swapped. The final titles contain
 * {last} and need a year filled in, the interim ones don't.
 */
type Titles = Pick<PlannedEvent, 'en' | 'ar'>;

/** Titles of a dividend's two events: the ex-dividend date and the payment */
export const dividendTitles: Record<'final' | 'interim', [without: Titles, payment: Titles]> = {
  final: [
    { en: ['Shares trade without the dividend for {last}'], ar: ['تداول الأسهم دون أرباح عام {last}'] },
    { en: ['Payment of the dividend for {last}'], ar: ['صرف أرباح عام {last}'] },
  ],
  interim: [
    { en: ['Shares trade without the interim dividend'], ar: ['تداول الأسهم دون الأرباح المرحلية'] },
    { en: ['Payment of the interim dividend'], ar: ['صرف الأرباح المرحلية'] },
  ],
};

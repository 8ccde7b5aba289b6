import type { Language } from '../companies';

export const categories: { id: number; names: Record<Language, string> }[] = [
  { id: 1, names: { en: 'Results Calls', ar: 'مكالمات النتائج' } },
  { id: 2, names: { en: 'Interviews', ar: 'مقابلات' } },
  { id: 3, names: { en: 'Our Plants', ar: 'محطاتنا' } },
];

interface Recording {
  category: number;
  /** Day, month, year */
  on: [number, number, number];
  /** A file of demo-service/media */
  recording: string;
  thumbnail?: string;
  title: Record<Language, string>;
  text: Record<Language, string>;
}

const RESULTS: [string, string, [number, number, number]][] = [
  ['Third quarter of 2026', 'الربع الثالث من 2026', [5, 11, 2026]],
  ['First half of 2026', 'النصف الأول من 2026', [6, 8, 2026]],
  ['First quarter of 2026', 'الربع الأول من 2026', [13, 5, 2026]],
  ['Full year 2025', 'السنة المالية 2025', [12, 2, 2026]],
  ['Third quarter of 2025', 'الربع الثالث من 2025', [5, 11, 2025]],
  ['First half of 2025', 'النصف الأول من 2025', [6, 8, 2025]],
];

const recordings: Recording[] = [
  ...RESULTS.map(([en, ar, on], index): Recording => ({
    category: 1,
    on,
    recording: 'results-call.mp3',
    thumbnail: ['image-default.jpg', 'wind.jpg', 'dunes.jpg'][index % 3],
    title: { en, ar },
    text: {
      en: 'The management presents the results and answers the questions of analysts and shareholders.',
      ar: 'تعرض الإدارة النتائج وتجيب عن أسئلة المحللين والمساهمين.',
    },
  })),
  {
    category: 2,
    on: [14, 10, 2026],
    recording: 'interview.mp3',
    thumbnail: 'solar.jpg',
    title: {
      en: 'Rimal Solar Park: what 900 megawatts mean for the region, its water and our shareholders',
      ar: 'محطة رمال الشمسية: ماذا تعني 900 ميجاواط للمنطقة ومياهها ومساهمينا',
    },
    text: {
      en: 'The chief executive on the largest project in the history of the company.',
      ar: 'الرئيس التنفيذي عن أكبر مشروع في تاريخ الشركة.',
    },
  },
  {
    category: 2,
    on: [2, 2, 2025],
    recording: 'interview.mp3',
    title: { en: 'Storing the day for the night', ar: 'تخزين النهار لليل' },
    text: {
      en: 'Why batteries stand beside the solar park at Wadi Sidr.',
      ar: 'لماذا تقف البطاريات بجانب المحطة الشمسية في وادي السدر.',
    },
  },
  {
    category: 3,
    on: [12, 11, 2026],
    recording: 'wind.mp4',
    thumbnail: 'wind.jpg',
    title: { en: 'Jabal Reeh: a summer of wind', ar: 'جبل الريح: صيف من الرياح' },
    text: {
      en: 'From June to September the monsoon blows over Jabal Reeh day and night. The engineers of the wind farm show how 60 turbines get through it, and what the batteries at Wadi Sidr do with the electricity.',
      ar: 'من يونيو إلى سبتمبر تهب الرياح الموسمية على جبل الريح ليلًا ونهارًا. يوضح مهندسو مزرعة الرياح كيف يتحملها 60 توربينًا، وماذا تفعل البطاريات في وادي السدر بالكهرباء.',
    },
  },
  {
    category: 3,
    on: [20, 4, 2026],
    recording: 'tour.mp4',
    thumbnail: 'dunes.jpg',
    title: { en: 'From the desert to the sea', ar: 'من الصحراء إلى البحر' },
    text: {
      en: 'A walk through our plants in two minutes.',
      ar: 'جولة في محطاتنا في دقيقتين.',
    },
  },
  {
    category: 3,
    on: [9, 12, 2025],
    recording: 'wind.mp4',
    thumbnail: 'solar.jpg',
    title: { en: 'Barqa after the sandstorm', ar: 'برقة بعد العاصفة الرملية' },
    text: {
      en: 'Cleaning robots need a week for two million modules.',
      ar: 'تحتاج روبوتات التنظيف إلى أسبوع لمليوني لوح.',
    },
  },
];

/** A category's recordings as the service tells of them, newest first */
export const mediaItems = (id: number, language: Language) =>
  recordings
    .filter(({ category }) => category === id)
    .map(({ on: [day, month, year], recording, thumbnail = '', title, text }) => ({
      name: title.en.split(':')[0]!,
      recording,
      Year: year,
      Thumbnail: thumbnail,
      Title: title[language],
      Date: [String(day).padStart(2, '0'), String(month).padStart(2, '0'), year].join('/'),
      Desc: text[language],
    }));

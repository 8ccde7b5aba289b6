import type { Recording } from '../texts/media';

/** Interviews and films about Noorvane's plants */
export const noorvaneMedia: Recording[] = [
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

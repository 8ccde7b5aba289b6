import { largeLibrary, plainLibrary } from '../texts/reports';
import type { Story } from './story';

/** Neutral texts, for companies without a story of their own */
export const anyCompany: Story = {
  mailbox: 'investors',
  hall: { en: 'Head office', ar: 'المقر الرئيسي' },
  forum: { en: 'Autumn forum for investors', ar: 'منتدى الخريف للمستثمرين' },
  words: {
    run: {
      en: 'All parts of the business contributed to the growth.',
      ar: 'وأسهمت جميع الأنشطة في هذا النمو.',
      de: 'Alle Geschäftsbereiche haben zum Wachstum beigetragen.',
    },
    quote: {
      en: '“We have kept our promises to customers and shareholders, and it shows in these results,” said the Chief Executive Officer.',
      ar: 'وقال الرئيس التنفيذي: «أوفينا بوعودنا لعملائنا ومساهمينا، وهو ما تعكسه هذه النتائج».',
      de: '„Wir haben unsere Zusagen an Kunden und Aktionäre eingehalten, und das zeigt sich in diesem Ergebnis“, sagte der Vorsitzende der Geschäftsführung.',
    },
    pace: { en: 'mid', ar: 'متوسطة', de: 'mittleren' },
    summerTitle: { en: 'growth continues', ar: 'النمو مستمر', de: 'Wachstum hält an' },
    summer: {
      en: 'Business at {company} went on growing in the summer.',
      ar: 'واصلت أعمال {company} نموها خلال الصيف.',
      de: 'Das Geschäft von {company} ist auch im Sommer weiter gewachsen.',
    },
    footprintTitle: {
      en: 'Sustainability report: fewer emissions',
      ar: 'تقرير الاستدامة: انبعاثات أدنى',
      de: 'Nachhaltigkeitsbericht: geringere Emissionen',
    },
    footprint: {
      en: '{company} cut the emissions of its own operations by a tenth in {last}.',
      ar: 'خفضت {company} انبعاثات عملياتها بمقدار العُشر في عام {last}.',
      de: '{company} hat die Emissionen des eigenen Betriebs {last} um ein Zehntel gesenkt.',
    },
    investments: {
      en: 'Two thirds go into new capacity, the rest into what the company already has.',
      ar: 'ويذهب ثلثاها إلى قدرات جديدة، والباقي إلى الأصول القائمة.',
      de: 'Zwei Drittel fließen in neue Kapazitäten, der Rest in den Bestand.',
    },
  },
  news: [
    {
      on: [5, 27],
      cycle: 2,
      topic: 'projects',
      en: [
        'Forty apprentices begin their training',
        'Skilled people are hard to find, so {company} trains them itself. All forty are offered a job when they pass.',
      ],
      ar: [
        'أربعون متدربًا يبدؤون تدريبهم',
        'يصعب العثور على أصحاب المهارات، ولذلك تدربهم {company} بنفسها. ويُعرض العمل على كل من يجتاز التدريب.',
      ],
      de: [
        'Vierzig Auszubildende beginnen ihre Lehre',
        'Fachkräfte sind schwer zu finden, deshalb bildet {company} sie selbst aus. Wer die Prüfung besteht, erhält ein Stellenangebot.',
      ],
    },
    {
      on: [9, 18],
      cycle: 0,
      topic: 'projects',
      en: [
        'Solar modules on every roof',
        'The buildings of {company} now make a fifth of the electricity that they use. What is left over at the weekend goes into the grid.',
      ],
      ar: [
        'ألواح شمسية على كل سطح',
        'تولد مباني {company} الآن خُمس ما تستهلكه من الكهرباء، ويذهب الفائض في عطلة نهاية الأسبوع إلى الشبكة.',
      ],
      de: [
        'Solarmodule auf jedem Dach',
        'Die Gebäude von {company} erzeugen nun ein Fünftel des Stroms, den sie verbrauchen. Was am Wochenende übrig bleibt, fließt ins Netz.',
      ],
    },
    {
      on: [6, 4],
      cycle: 1,
      topic: 'projects',
      en: [
        'New site opens on time and within its budget',
        '{company} has opened its newest site on the planned day. Work there began eighteen months ago; 120 people have found a job in it.',
      ],
      ar: [
        'افتتاح موقع جديد في موعده وضمن ميزانيته',
        'افتتحت {company} أحدث مواقعها في اليوم المقرر. وقد بدأ العمل فيه قبل ثمانية عشر شهرًا، ووجد فيه 120 شخصًا عملًا.',
      ],
      de: [
        'Neuer Standort pünktlich und im Kostenrahmen eröffnet',
        '{company} hat den jüngsten Standort am geplanten Tag eröffnet. Die Arbeiten hatten achtzehn Monate zuvor begonnen; 120 Menschen haben dort eine Stelle gefunden.',
      ],
    },
  ],
  media: [
    {
      category: 2,
      on: [14, 10, 2026],
      recording: 'interview.mp3',
      title: { en: 'Where we will be in three years', ar: 'أين سنكون بعد ثلاث سنوات' },
      text: {
        en: 'The chief executive answers the questions that shareholders ask most often.',
        ar: 'الرئيس التنفيذي يجيب عن أكثر أسئلة المساهمين تكرارًا.',
      },
    },
  ],
  purpose:
    'The company runs the businesses that its Board decides on, and may hold shares in companies with the same purpose.',
  activities: [
    ['Home market', 0.64],
    ['Neighbouring countries', 0.25],
    ['Elsewhere', 0.11],
  ],
  chapters: {
    strategy: [
      '# Business and strategy',
      '{company} earns most of its revenue with customers who have been with it for more than five years. It sells what they need in good years and in bad ones, and agrees on prices in advance wherever it can.',
      'Three aims guide the company until 2030: to grow faster than its markets, to halve the emissions of its own operations, and to pay for its growth out of its own income. Each investment has to earn its cost of capital on its own, without help from rising prices.',
      'Investments are proposed by those who will run them and decided by one committee. What earlier ones have taught is written down and used for the next.',
    ],
    operations: [
      '# Operations',
      'All sites worked throughout the period. Orders were delivered on the agreed day in more than 97 per cent of all cases.',
      'Maintenance is planned for the months with the lowest demand, and parts with long delivery times are kept in store for a year.',
    ],
    finances: [
      '# Financial position',
      'Cash and committed credit lines cover all payments of the next eighteen months, including those for investments under way. Loans are spread over nine banks, and no more than a fifth of them fall due in any one year.',
      'The company met all conditions of its loans throughout the period.',
    ],
    risks: [
      '# Risks',
      'The main risks are higher prices of energy and materials, damage by weather, and customers that pay late. Most contracts pass higher prices on after three months. Buildings and equipment are insured against damage and against the income lost by it.',
      'Attacks on computer systems are rehearsed twice a year. Every site can go on working by hand.',
    ],
    people: [
      '# People and safety',
      'Everyone on a site, whoever employs them, may stop work that looks unsafe. Young people are trained on the job, and four out of five stay with the company after their examination.',
    ],
  },
  sustainability: {
    rows: [
      ['Emissions of own operations, 2020 = 100', 72, 80],
      ['Fresh water for the same output, 2020 = 100', 81, 86],
      ['Waste that was used again, per cent', 84, 79],
      ['Accidents with more than three days of absence', 4, 6],
      ['Women among the employees, per cent', 31, 29],
    ],
    text: [
      '# Climate',
      'What remains of our own emissions comes from vehicles, from heating and cooling, and from the electricity that we buy. Half of the vehicles run on electricity by now, and all new buildings have solar modules on their roofs.',
      '# Water and waste',
      'Water is cleaned and used a second time wherever that is allowed. Waste is sorted where it arises; what can’t be used again goes to companies that we inspect ourselves.',
    ],
  },
  library: [...largeLibrary, ...plainLibrary],
  reports: {},
};

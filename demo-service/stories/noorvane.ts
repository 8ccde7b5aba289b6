import { largeLibrary } from '../texts/reports';
import { marsaNoor } from './marsa-noor';
import { noorvaneMedia } from './noorvane-media';
import { noorvaneNews } from './noorvane-news';
import type { OwnStory } from './story';

/** Electricity and drinking water in the Gulf region */
export const noorvane: OwnStory = {
  mailbox: 'ir',
  hall: { en: 'Sahel Tower, Abu Dhabi', ar: 'برج الساحل، أبوظبي' },
  forum: { en: 'Gulf Utilities Forum', ar: 'منتدى المرافق الخليجي' },
  news: noorvaneNews,
  media: noorvaneMedia,
  words: {
    run: {
      en: 'All plants were available for more than 97% of the hours in which they could have produced.',
      ar: 'وكانت المحطات كلها جاهزة للإنتاج في أكثر من 97% من الساعات المتاحة.',
      de: 'Sämtliche Anlagen waren zu mehr als 97 % der möglichen Betriebsstunden verfügbar.',
    },
    quote: {
      en: '“Our plants ran when they were needed most, in the hottest weeks of the summer. That is what our customers pay for, and it shows in these results,” said the Chief Executive Officer.',
      ar: 'وقال الرئيس التنفيذي: «عملت محطاتنا حين اشتدت الحاجة إليها، في أكثر أسابيع الصيف حرارة. هذا ما يدفع عملاؤنا ثمنه، وهو ما تعكسه هذه النتائج».',
      de: '„Unsere Anlagen liefen, als sie am dringendsten gebraucht wurden: in den heißesten Wochen des Sommers. Dafür bezahlen uns unsere Kunden, und das zeigt sich in diesem Ergebnis“, sagte der Vorsitzende der Geschäftsführung.',
    },
    pace: { en: 'high', ar: 'مرتفعة', de: 'hohen' },
    summerTitle: { en: 'a strong summer', ar: 'صيف قوي', de: 'ein starker Sommer' },
    summer: {
      en: 'A long, hot summer kept the plants of {company} busy.',
      ar: 'شهدت محطات {company} صيفًا طويلًا حارًا حافلًا بالعمل.',
      de: 'Ein langer, heißer Sommer hat die Anlagen von {company} gut ausgelastet.',
    },
    footprintTitle: {
      en: 'Sustainability report: less water, fewer emissions',
      ar: 'تقرير الاستدامة: مياه أقل وانبعاثات أدنى',
      de: 'Nachhaltigkeitsbericht: weniger Wasser, geringere Emissionen',
    },
    footprint: {
      en: '{company} used 11% less fresh water for each megawatt hour in {last} than the year before, and cut the emissions of its own operations by a tenth.',
      ar: 'استهلكت {company} في عام {last} مياهًا عذبة أقل بنسبة 11% لكل ميجاواط ساعة مقارنة بالعام السابق، وخفضت انبعاثات عملياتها بمقدار العُشر.',
      de: '{company} hat {last} je Megawattstunde 11 % weniger Süßwasser verbraucht als im Vorjahr und die Emissionen des eigenen Betriebs um ein Zehntel gesenkt.',
    },
    investments: {
      en: 'Two thirds go into new solar and wind capacity, the rest into storage and water.',
      ar: 'ويذهب ثلثاها إلى قدرات جديدة من الطاقة الشمسية وطاقة الرياح، والباقي إلى التخزين والمياه.',
      de: 'Zwei Drittel fließen in neue Solar- und Windkraftanlagen, der Rest in Speicher und in die Wasserversorgung.',
    },
  },
  purpose:
    'The company plans, builds and runs plants for electricity and drinking water, sells what they make, and may hold shares in companies with the same purpose.',
  activities: [
    ['Electricity from sun and wind', 0.61],
    ['Drinking water', 0.28],
    ['Storage and services', 0.11],
  ],
  chapters: {
    strategy: [
      '# Business and strategy',
      '{company} builds and runs plants for electricity and drinking water. It sells what they make under contracts of twenty to twenty-five years, most of them with public utilities. The price has a fixed part, which is paid as long as a plant is available, and a variable part for what it supplies.',
      'Three aims guide the company until 2030: to double the capacity from sun and wind, to store a quarter of the solar power for the evening, and to make drinking water without burning gas. Each project has to earn its cost of capital on its own, without help from rising prices.',
      'Projects are developed by teams on the spot and decided by one committee. Of ten sites that are measured, two are built. What the others have taught is written down and used at the next one.',
    ],
    operations: [
      '# Plants and availability',
      'In this period the plants supplied {electricity} gigawatt-hours, after {formerElectricity} in the same period of the year before. They were ready to produce in more than 97 per cent of all hours.',
      'Solar modules lose up to a fifth of their yield after a sandstorm. Cleaning robots work at night and without water; a field of a hundred megawatts is clear again after four nights. Wind turbines are inspected by drones twice a year, and their gear oil is analysed every month.',
      'The desalination plants work by reverse osmosis. Pumps that recover the pressure of the brine have brought their use of electricity below three kilowatt-hours for a cubic metre of drinking water.',
    ],
    finances: [
      '# Financial position',
      'Each large plant belongs to a company of its own, which has taken out its loan. Lenders can turn to that plant only, not to the group. Loans are repaid out of the contract’s income and end at least two years before the contract does.',
      'Cash and committed credit lines cover all payments of the next eighteen months, including those for plants under construction. The company met all conditions of its loans throughout the period.',
    ],
    risks: [
      '# Risks',
      'The main risks are delays in construction, damage by weather, and customers that pay late. Builders carry the cost of delays up to a fifth of the contract’s value. Plants are insured against damage and against the income lost by it. Nine tenths of revenue come from customers with an investment-grade rating.',
      'Suppliers of modules and turbines are spread over four countries. For parts with long delivery times the company keeps a reserve for one year.',
      'Attacks on control systems are rehearsed twice a year. The networks of the plants are separate from those of the offices, and every plant can be run by hand.',
    ],
    people: [
      '# People and safety',
      'Everyone on a site, whoever employs them, may stop work that looks unsafe. Between June and September no one works outside from noon to three in the afternoon.',
      'The training centre takes 60 apprentices a year. Four out of five stay with the company after their examination.',
    ],
  },
  sustainability: {
    rows: [
      ['Fresh water, litres for a megawatt hour', 89, 100],
      ['Emissions of own operations, thousand tonnes', 162, 180],
      ['Electricity for a cubic metre of water, kWh', 2.9, 3.1],
      ['Waste that was used again, per cent', 84, 79],
      ['Accidents with more than three days of absence', 1, 3],
      ['Women among the employees, per cent', 31, 29],
    ],
    text: [
      '# Water',
      'Most fresh water was used to clean solar modules. Robots with dry brushes have taken this over, so that tank trucks now come only after a sandstorm. Offices and camps clean their waste water and water their trees with it.',
      'The brine of the desalination plants is mixed with sea water before it returns to the sea. Eight measuring points around the outlets are read every day, and their values are published. Sea grass near the outlets covers the same area as before the plants were built.',
      '# Climate',
      'What remains of our own emissions comes from vehicles, from ships that serve the plants, and from generators on building sites. Half of the vehicles run on electricity by now, and new sites are connected to the grid before work begins.',
      'Modules and turbines cause emissions where they are made. A solar module makes up for them within 14 months, a turbine within eight. From next year on suppliers have to state the figure for each delivery.',
      '# Nature',
      'No plant is built without a study over at least one year. It counts plants, birds and reptiles, and says what must be left alone. Since the first study, two of fourteen sites were given up and five were changed.',
    ],
  },
  library: [...largeLibrary, ...marsaNoor],
  reports: {
    'Annual Report': [
      'Our plants supplied more electricity and more drinking water than in any year before. At Jabal Reeh the summer monsoon was strong, and the cleaning robots at Barqa had the modules clear within a week of every sandstorm.',
      'All project loans were repaid on schedule. Half of the net profit goes to the shareholders, in line with our dividend policy.',
    ],
    'Sustainability Report': [
      'Making one cubic metre of drinking water took less electricity than the year before. The brine of both desalination plants is mixed with sea water before it returns to the sea. Eight measuring points around the outlets are read every day, and their values are published.',
      'Of 1,400 employees 31 per cent are women. There was one accident with more than three days of absence.',
    ],
    'Results Presentation': [
      'Construction at Rimal is on time and within its budget. The guidance for the year stands.',
    ],
    Strategy: [
      'Until 2030 we shall double what our plants supply, and finance half of it from our own income.',
    ],
    Roadshow: ['Why invest in Noorvane Energy: long contracts, young plants, a growing dividend.'],
  },
};

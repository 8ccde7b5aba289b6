import { plainLibrary } from '../texts/reports';
import type { OwnStory } from './story';

/** Fuels in the ports of Sohar and Muscat: stored, traded and supplied to ships */
export const zuduz: OwnStory = {
  hall: { en: 'Harbour Road 8, Muscat', ar: 'طريق الميناء 8، مسقط' },
  forum: { en: 'Gulf Ports and Fuels Forum', ar: 'منتدى الخليج للموانئ والوقود' },
  words: {
    run: {
      en: 'The tanks in Sohar and Muscat were let to more than 95%.',
      ar: 'وتجاوزت نسبة تأجير الخزانات في صحار ومسقط 95%.',
      de: 'Die Tanks in Sohar und Maskat waren zu mehr als 95 % vermietet.',
    },
    quote: {
      en: '“Ships can’t wait. They come back to us because they get their fuel within hours, by day and by night,” said the Chief Executive Officer.',
      ar: 'وقال الرئيس التنفيذي: «السفن لا تنتظر. وهي تعود إلينا لأنها تتزود بوقودها خلال ساعات، ليلًا ونهارًا».',
      de: '„Schiffe können nicht warten. Sie kommen wieder zu uns, weil sie ihren Treibstoff binnen Stunden erhalten, bei Tag und bei Nacht“, sagte der Vorsitzende der Geschäftsführung.',
    },
    pace: { en: 'low', ar: 'منخفضة', de: 'niedrigen' },
    summerTitle: { en: 'busy ports', ar: 'موانئ نشطة', de: 'viel Betrieb in den Häfen' },
    summer: {
      en: 'Busy ports in Sohar and Muscat kept the tanks and barges of {company} at work.',
      ar: 'أبقى نشاط ميناءي صحار ومسقط خزانات {company} وصنادلها في عمل متواصل.',
      de: 'Viel Betrieb in Sohar und Maskat hat die Tanks und Bunkerschiffe von {company} gut ausgelastet.',
    },
    footprintTitle: {
      en: 'Sustainability report: vapours become fuel again',
      ar: 'تقرير الاستدامة: الأبخرة تعود وقودًا',
      de: 'Nachhaltigkeitsbericht: Aus Dämpfen wird wieder Treibstoff',
    },
    footprint: {
      en: '{company} cut the emissions of its own operations by a tenth in {last}, because the vapours of all large tanks are now caught and turned into fuel again.',
      ar: 'خفضت {company} انبعاثات عملياتها بمقدار العُشر في عام {last}، إذ أصبحت أبخرة الخزانات الكبيرة كلها تُجمع وتُحوّل إلى وقود من جديد.',
      de: '{company} hat die Emissionen des eigenen Betriebs {last} um ein Zehntel gesenkt, weil die Dämpfe aller großen Tanks nun aufgefangen und wieder zu Treibstoff werden.',
    },
    investments: {
      en: 'Two thirds go into the tanks in Sohar, the rest into barges and pipelines.',
      ar: 'ويذهب ثلثاها إلى الخزانات في صحار، والباقي إلى الصنادل وخطوط الأنابيب.',
      de: 'Zwei Drittel fließen in die Tanks in Sohar, der Rest in Bunkerschiffe und Rohrleitungen.',
    },
  },
  news: [
    {
      on: [3, 6],
      cycle: 2,
      topic: 'projects',
      en: [
        'Sohar: room for 280,000 cubic metres more',
        'Eight new tanks in the port of Sohar went into service today. {company} can now store 1.24 million cubic metres of fuel. Six of the tanks are let for the next five years.',
      ],
      ar: [
        'صحار: سعة إضافية قدرها 280 ألف متر مكعب',
        'دخلت ثمانية خزانات جديدة الخدمة اليوم في ميناء صحار. وأصبح بوسع {company} تخزين 1.24 مليون متر مكعب من الوقود، وستة من هذه الخزانات مؤجرة للسنوات الخمس المقبلة.',
      ],
      de: [
        'Sohar: Platz für weitere 280.000 Kubikmeter',
        'Im Hafen von Sohar sind heute acht neue Tanks in Betrieb gegangen. {company} kann nun 1,24 Millionen Kubikmeter Treibstoff lagern. Sechs der Tanks sind für die nächsten fünf Jahre vermietet.',
      ],
    },
    {
      on: [9, 25],
      cycle: 2,
      topic: 'projects',
      en: [
        'Container line takes its fuel in Sohar',
        'A container line will take on up to 300,000 tonnes of fuel a year with {company}, for five years. The price follows the world market, with a fixed amount for storage and delivery.',
      ],
      ar: [
        'خط حاويات يتزود بوقوده في صحار',
        'سيتزود خط حاويات لدى {company} بما يصل إلى 300 ألف طن من الوقود سنويًا مدة خمس سنوات. ويتبع السعر السوق العالمية، مع مبلغ ثابت للتخزين والتسليم.',
      ],
      de: [
        'Containerreederei tankt in Sohar',
        'Eine Containerreederei wird fünf Jahre lang jährlich bis zu 300.000 Tonnen Treibstoff bei {company} beziehen. Der Preis folgt dem Weltmarkt, hinzu kommt ein fester Betrag für Lagerung und Lieferung.',
      ],
    },
    {
      on: [4, 16],
      cycle: 0,
      topic: 'projects',
      en: [
        'First ship filled with methanol',
        'For the first time {company} has supplied a ship with methanol made from wind power. It took four hours, as long as with ordinary fuel. One tank in Sohar is now kept for it.',
      ],
      ar: [
        'تزويد أول سفينة بالميثانول',
        'زودت {company} للمرة الأولى سفينة بميثانول منتج من طاقة الرياح. واستغرق ذلك أربع ساعات، أي المدة نفسها مع الوقود المعتاد. وخُصص له الآن خزان في صحار.',
      ],
      de: [
        'Erstes Schiff mit Methanol betankt',
        'Erstmals hat {company} ein Schiff mit Methanol aus Windstrom versorgt. Es dauerte vier Stunden, so lange wie mit gewöhnlichem Treibstoff. Ein Tank in Sohar ist nun dafür vorgesehen.',
      ],
    },
    {
      on: [10, 1],
      cycle: 0,
      topic: 'projects',
      en: [
        'A larger barge for Muscat',
        'The new barge carries 6,000 tonnes, twice as much as the old one. Ships at anchor off Muscat get their fuel without entering the port.',
      ],
      ar: [
        'صندل أكبر لمسقط',
        'يحمل الصندل الجديد 6000 طن، أي ضعف حمولة سابقه. وتتزود السفن الراسية قبالة مسقط بوقودها دون دخول الميناء.',
      ],
      de: [
        'Ein größeres Bunkerschiff für Maskat',
        'Das neue Bunkerschiff fasst 6.000 Tonnen, doppelt so viel wie das alte. Schiffe auf Reede vor Maskat erhalten ihren Treibstoff, ohne den Hafen anzulaufen.',
      ],
    },
    {
      on: [2, 25],
      cycle: 1,
      topic: 'projects',
      en: [
        'A pipeline takes the place of forty lorries a day',
        'Fuel now flows from the tanks in Sohar to the quay through a pipeline of 2.3 kilometres. Until last week lorries brought it there.',
      ],
      ar: [
        'خط أنابيب يحل محل أربعين شاحنة يوميًا',
        'يتدفق الوقود الآن من الخزانات في صحار إلى الرصيف عبر خط أنابيب طوله 2.3 كيلومتر، بعد أن كانت الشاحنات تنقله حتى الأسبوع الماضي.',
      ],
      de: [
        'Eine Rohrleitung ersetzt vierzig Lastwagen am Tag',
        'Der Treibstoff fließt nun durch eine 2,3 Kilometer lange Rohrleitung von den Tanks in Sohar zum Kai. Bis vergangene Woche brachten ihn Lastwagen dorthin.',
      ],
    },
    {
      on: [9, 16],
      cycle: 1,
      topic: 'shareholders',
      en: [
        'Muscat: licence extended by fifteen years',
        'The port authority has extended the licence of {company} to store fuel and supply ships in Muscat by fifteen years. The rent stays as it is for the first five.',
      ],
      ar: [
        'مسقط: تمديد الترخيص خمس عشرة سنة',
        'مددت سلطة الميناء ترخيص {company} لتخزين الوقود وتزويد السفن في مسقط خمس عشرة سنة. ويبقى الإيجار على حاله في السنوات الخمس الأولى.',
      ],
      de: [
        'Maskat: Lizenz um fünfzehn Jahre verlängert',
        'Die Hafenbehörde hat die Lizenz von {company} zur Lagerung von Treibstoff und zur Versorgung von Schiffen in Maskat um fünfzehn Jahre verlängert. In den ersten fünf bleibt die Pacht unverändert.',
      ],
    },
  ],
  purpose: 'The company stores and trades fuels, and supplies ships with them.',
  activities: [
    ['Fuel for ships', 0.63],
    ['Trade with fuels', 0.24],
    ['Storage for others', 0.13],
  ],
  chapters: {
    strategy: [
      '# Business and strategy',
      '{company} stores and trades fuels in the ports of Sohar and Muscat, and supplies ships on their way through the Gulf of Oman. It earns a fixed amount for each tonne that it stores or delivers, so that the price of oil matters less than the number of ships.',
      'New fuels need tanks, too. One in ten is to hold methanol or ammonia by 2030, and each new tank is built so that it can be changed over.',
    ],
    operations: [
      '# Tanks, barges and ships',
      'More than 95 per cent of the tanks were let. Ships got their fuel within nine hours of their order on average, at the quay or at anchor.',
      'Each tank is emptied and inspected every five years. Barges have double hulls, and every hose is tested before it is used.',
    ],
    risks: [
      '# Risks',
      'The main risks are fewer ships in the Gulf of Oman, leaks, and customers that pay late. What the company buys is sold within ten days on average, and changes of its price until then are hedged.',
      'Leaks are rehearsed with the port authorities four times a year. Tanks stand in basins that can hold all that is in them.',
    ],
  },
  library: plainLibrary,
  reports: {
    'Annual Report': [
      'The tanks in Sohar and Muscat were let to more than 95 per cent, and ships got their fuel within nine hours of their order on average.',
      'Half of the net profit goes to the shareholders, in line with our dividend policy.',
    ],
  },
};

import { plainLibrary } from '../texts/reports';
import type { OwnStory } from './story';

/** A holding in Abu Dhabi: three divisions, eleven companies */
export const kvt: OwnStory = {
  hall: { en: 'Qasr Building, Abu Dhabi', ar: 'بناية القصر، أبوظبي' },
  forum: { en: 'Gulf Industry and Trade Forum', ar: 'منتدى الخليج للصناعة والتجارة' },
  words: {
    run: {
      en: 'All three divisions contributed to the growth: logistics, building materials and food.',
      ar: 'وأسهمت القطاعات الثلاثة في هذا النمو: الخدمات اللوجستية ومواد البناء والأغذية.',
      de: 'Alle drei Sparten haben zum Wachstum beigetragen: Logistik, Baustoffe und Lebensmittel.',
    },
    quote: {
      en: '“People need food, homes and deliveries in good years and in bad ones. Our companies know their trade, and we leave it to them,” said Tariq Mansoubi, Chief Executive Officer.',
      ar: 'وقال الرئيس التنفيذي طارق منصوبي: «يحتاج الناس إلى الغذاء والسكن والتوصيل في السنوات الجيدة والصعبة. وشركاتنا تعرف عملها، ونحن نتركه لها».',
      de: '„Lebensmittel, Wohnungen und Lieferungen werden in guten wie in schlechten Jahren gebraucht. Unsere Unternehmen verstehen ihr Geschäft, und wir lassen sie machen“, sagte Tariq Mansoubi, Vorsitzender der Geschäftsführung.',
    },
    summerTitle: { en: 'full cold stores', ar: 'مخازن مبردة ممتلئة', de: 'volle Kühlhäuser' },
    summer: {
      en: 'Cold stores and lorries of {company} were busy all summer.',
      ar: 'عملت المخازن المبردة والشاحنات لدى {company} بكامل طاقتها طوال الصيف.',
      de: 'Kühlhäuser und Lastwagen von {company} waren den ganzen Sommer über gut ausgelastet.',
    },
    footprintTitle: {
      en: 'Sustainability report: fewer kilometres without a load',
      ar: 'تقرير الاستدامة: كيلومترات أقل دون حمولة',
      de: 'Nachhaltigkeitsbericht: weniger Leerfahrten',
    },
    footprint: {
      en: '{company} cut the emissions of its own operations by a tenth in {last}, above all because its lorries drive less often without a load.',
      ar: 'خفضت {company} انبعاثات عملياتها بمقدار العُشر في عام {last}، ويعود ذلك أساسًا إلى تراجع رحلات شاحناتها دون حمولة.',
      de: '{company} hat die Emissionen des eigenen Betriebs {last} um ein Zehntel gesenkt, vor allem weil die Lastwagen seltener leer fahren.',
    },
    investments: {
      en: 'Half goes into warehouses and lorries, the rest into the plants for building materials and the dairy.',
      ar: 'ويذهب نصفها إلى المستودعات والشاحنات، والباقي إلى مصانع مواد البناء ومصنع الألبان.',
      de: 'Die Hälfte fließt in Lagerhäuser und Lastwagen, der Rest in die Baustoffwerke und die Molkerei.',
    },
  },
  news: [
    {
      on: [2, 27],
      cycle: 2,
      topic: 'projects',
      en: [
        'New cold store by the port',
        'The logistics division has opened a cold store with room for 18,000 pallets, ten minutes from the quay. Fruit, fish and medicines go into it straight from the ship, without a break in the cold.',
      ],
      ar: [
        'مخزن مبرد جديد قرب الميناء',
        'افتتح قطاع الخدمات اللوجستية مخزنًا مبردًا يتسع لـ18 ألف منصة تحميل على بعد عشر دقائق من الرصيف. وتصل إليه الفواكه والأسماك والأدوية من السفينة مباشرة دون انقطاع في التبريد.',
      ],
      de: [
        'Neues Kühlhaus am Hafen',
        'Die Logistiksparte hat zehn Minuten vom Kai entfernt ein Kühlhaus mit Platz für 18.000 Paletten eröffnet. Obst, Fisch und Arzneimittel gelangen ohne Unterbrechung der Kühlkette direkt vom Schiff dorthin.',
      ],
    },
    {
      on: [10, 16],
      cycle: 2,
      topic: 'shareholders',
      en: [
        'Claire Fontanel to lead the food division',
        'Claire Fontanel becomes Head of Food on 1 January. She has run the group’s dairy for six years and doubled its sales to hotels in that time.',
      ],
      ar: [
        'كلير فونتانيل رئيسةً لقطاع الأغذية',
        'تتولى كلير فونتانيل رئاسة قطاع الأغذية اعتبارًا من 1 يناير. وقد أدارت مصنع الألبان التابع للمجموعة ست سنوات ضاعفت خلالها مبيعاته للفنادق.',
      ],
      de: [
        'Claire Fontanel übernimmt die Lebensmittelsparte',
        'Claire Fontanel leitet ab dem 1. Januar die Lebensmittelsparte. Sie hat sechs Jahre lang die Molkerei der Gruppe geführt und deren Absatz an Hotels in dieser Zeit verdoppelt.',
      ],
    },
    {
      on: [3, 19],
      cycle: 0,
      topic: 'projects',
      en: [
        'Concrete parts for 3,400 homes',
        'The building materials division will supply walls, stairs and ceilings for 3,400 homes in Abu Dhabi. The order is worth AED 210 million and keeps both plants busy for two years.',
      ],
      ar: [
        'قطع خرسانية لـ3400 مسكن',
        'يورد قطاع مواد البناء الجدران والسلالم والأسقف لـ3400 مسكن في أبوظبي. وتبلغ قيمة الطلب 210 ملايين درهم، ويشغل المصنعين معًا مدة عامين.',
      ],
      de: [
        'Betonfertigteile für 3.400 Wohnungen',
        'Die Baustoffsparte liefert Wände, Treppen und Decken für 3.400 Wohnungen in Abu Dhabi. Der Auftrag hat einen Wert von 210 Mio. AED und lastet beide Werke zwei Jahre lang aus.',
      ],
    },
    {
      on: [9, 24],
      cycle: 0,
      topic: 'projects',
      en: [
        'A bakery becomes the eleventh company of the group',
        '{company} has bought 70% of a bakery in Al Ain for AED 84 million, paid from its own earnings. The founder keeps the other 30% and goes on running the business.',
      ],
      ar: [
        'مخبز ينضم إلى المجموعة ليصبح شركتها الحادية عشرة',
        'اشترت {company} 70% من مخبز في العين مقابل 84 مليون درهم سُددت من أرباحها. ويحتفظ المؤسس بنسبة 30% المتبقية ويواصل إدارة العمل.',
      ],
      de: [
        'Eine Bäckerei wird elftes Unternehmen der Gruppe',
        '{company} hat für 84 Mio. AED 70 % einer Bäckerei in Al Ain erworben und den Kauf aus eigenen Erträgen bezahlt. Der Gründer behält die übrigen 30 % und führt das Geschäft weiter.',
      ],
    },
    {
      on: [4, 8],
      cycle: 1,
      topic: 'projects',
      en: [
        'First 40 electric lorries on the road',
        'Forty lorries now bring dairy products and bread to shops in Abu Dhabi without exhaust or noise. They charge at night, under the solar roof of the new warehouse.',
      ],
      ar: [
        'أول 40 شاحنة كهربائية على الطريق',
        'تنقل أربعون شاحنة منتجات الألبان والخبز إلى متاجر أبوظبي دون عوادم أو ضجيج. وتُشحن ليلًا تحت السقف الشمسي للمستودع الجديد.',
      ],
      de: [
        'Die ersten 40 Elektro-Lastwagen sind unterwegs',
        'Vierzig Lastwagen bringen Milchprodukte und Brot jetzt ohne Abgase und Lärm zu den Geschäften in Abu Dhabi. Geladen werden sie nachts unter dem Solardach des neuen Lagerhauses.',
      ],
    },
    {
      on: [10, 21],
      cycle: 1,
      topic: 'projects',
      en: [
        'New tiles from old buildings',
        'A third of the material in our new floor tiles comes from buildings that were pulled down. They cost no more than others and have passed the same tests.',
      ],
      ar: [
        'بلاط جديد من مبانٍ قديمة',
        'يأتي ثلث المواد في بلاط الأرضيات الجديد من مبانٍ أُزيلت. ولا يزيد سعره على غيره، وقد اجتاز الاختبارات نفسها.',
      ],
      de: [
        'Neue Fliesen aus alten Gebäuden',
        'Ein Drittel des Materials unserer neuen Bodenfliesen stammt aus abgerissenen Gebäuden. Sie kosten nicht mehr als andere und haben dieselben Prüfungen bestanden.',
      ],
    },
  ],
  purpose:
    'The company buys, holds and develops shares in companies of logistics, building materials and food.',
  activities: [
    ['Logistics', 0.44],
    ['Building materials', 0.31],
    ['Food', 0.25],
  ],
  chapters: {
    strategy: [
      '# Business and strategy',
      '{company} owns and develops companies in logistics, building materials and food in the United Arab Emirates. It buys few of them, keeps them for long and leaves their day-to-day business to those who know it best.',
      'Three things decide whether it buys: products that people need in good years and in bad ones, a management that holds shares in its own company, and investments that can be paid for from own earnings.',
      'The holding itself is small. It chooses the heads of its companies, agrees on aims with them, and lends them money at the price that it pays itself.',
    ],
    operations: [
      '# The three divisions',
      'Logistics runs warehouses, cold stores and lorries between the ports and the cities. Nine deliveries in ten arrived within the agreed hour.',
      'Building materials come from two plants in Abu Dhabi: concrete parts, tiles and insulation. Orders in hand cover the next seven months.',
      'Food means dates, dairy products and baked goods for shops and hotels. What is made in the night is on the shelf at seven in the morning.',
    ],
  },
  library: plainLibrary,
  reports: {
    'Annual Report': [
      'All three divisions grew, and every company of the group earned a profit.',
      'Half of the net profit goes to the shareholders, in line with our dividend policy.',
    ],
  },
};

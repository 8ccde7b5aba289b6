import { largeLibrary, plainLibrary } from '../texts/reports';
import type { OwnStory } from './story';

/** Ferries and harbour tugs along the Norwegian coast, half of them on batteries */
export const kestrow: OwnStory = {
  hall: { en: 'Harbour Hall, Bergen', ar: 'قاعة الميناء، بيرغن' },
  forum: {
    en: 'Winter conference for investors in shipping',
    ar: 'مؤتمر الشتاء للمستثمرين في النقل البحري',
  },
  words: {
    run: {
      en: 'The ferries made more than 99% of all planned crossings.',
      ar: 'ونفذت العبّارات أكثر من 99% من الرحلات المقررة.',
      de: 'Die Fähren haben mehr als 99 % aller geplanten Überfahrten ausgeführt.',
    },
    quote: {
      en: '“For many people on the coast our ferries are part of the road. That they leave on time, also in a winter storm, is what we are paid for,” said the Chief Executive Officer.',
      ar: 'وقال الرئيس التنفيذي: «عبّاراتنا جزء من الطريق لكثير من سكان الساحل. وما نتقاضى أجرنا عنه هو أن تنطلق في موعدها حتى في عواصف الشتاء».',
      de: '„Für viele Menschen an der Küste gehören unsere Fähren zur Straße. Dass sie auch im Wintersturm pünktlich ablegen, dafür werden wir bezahlt“, sagte der Vorsitzende der Geschäftsführung.',
    },
    summerTitle: {
      en: 'a busy summer on the fjords',
      ar: 'صيف حافل في المضايق',
      de: 'viel Betrieb auf den Fjorden',
    },
    summer: {
      en: 'Many visitors and a long season filled the ferries of {company}.',
      ar: 'امتلأت عبّارات {company} بفضل كثرة الزوار وطول الموسم.',
      de: 'Viele Gäste und eine lange Saison haben die Fähren von {company} gefüllt.',
    },
    footprintTitle: {
      en: 'Sustainability report: quieter ships, fewer emissions',
      ar: 'تقرير الاستدامة: سفن أهدأ وانبعاثات أدنى',
      de: 'Nachhaltigkeitsbericht: leisere Schiffe, geringere Emissionen',
    },
    footprint: {
      en: '{company} cut the emissions of its own operations by a tenth in {last}, because more of its ferries sail on batteries.',
      ar: 'خفضت {company} انبعاثات عملياتها بمقدار العُشر في عام {last}، لأن مزيدًا من عبّاراتها يبحر بالبطاريات.',
      de: '{company} hat die Emissionen des eigenen Betriebs {last} um ein Zehntel gesenkt, weil mehr Fähren mit Batterien fahren.',
    },
    investments: {
      en: 'Two thirds go into ferries with batteries, the rest into tugs and into chargers on the quays.',
      ar: 'ويذهب ثلثاها إلى عبّارات تعمل بالبطاريات، والباقي إلى القاطرات وأجهزة الشحن على الأرصفة.',
      de: 'Zwei Drittel fließen in Fähren mit Batterieantrieb, der Rest in Schlepper und in Ladestationen an den Kais.',
    },
  },
  news: [
    {
      on: [2, 28],
      cycle: 2,
      topic: 'projects',
      en: [
        'Three crossings of the Tarvefjord for ten more years',
        '{company} has won the contract for the three ferry lines across the Tarvefjord again. It runs for ten years and is worth NOK 1.9 billion. All five ferries will sail on batteries.',
      ],
      ar: [
        'ثلاثة خطوط عبر مضيق تارفه لعشر سنوات أخرى',
        'فازت {company} مجددًا بعقد تشغيل خطوط العبّارات الثلاثة عبر مضيق تارفه. ويمتد العقد عشر سنوات بقيمة 1.9 مليار كرونة، وستبحر العبّارات الخمس كلها بالبطاريات.',
      ],
      de: [
        'Drei Linien über den Tarvefjord für weitere zehn Jahre',
        '{company} hat den Auftrag für die drei Fährlinien über den Tarvefjord erneut gewonnen. Er läuft zehn Jahre und hat einen Wert von 1,9 Mrd. NOK. Alle fünf Fähren werden mit Batterien fahren.',
      ],
    },
    {
      on: [10, 9],
      cycle: 2,
      topic: 'shareholders',
      en: [
        'One employee in three is a shareholder',
        'More people on board and ashore have bought shares of {company} than ever before. They pay a fifth less than the price on the exchange and keep the shares for at least three years.',
      ],
      ar: [
        'واحد من كل ثلاثة موظفين يملك أسهمًا',
        'اشترى أسهم {company} عدد غير مسبوق من العاملين على متن السفن وعلى البر. ويدفعون أقل من سعر السوق بمقدار الخُمس، ويحتفظون بالأسهم ثلاث سنوات على الأقل.',
      ],
      de: [
        'Jeder dritte Beschäftigte ist Aktionär',
        'An Bord und an Land haben so viele Menschen wie nie zuvor Aktien von {company} gekauft. Sie zahlen ein Fünftel weniger als den Börsenkurs und behalten die Aktien mindestens drei Jahre.',
      ],
    },
    {
      on: [4, 3],
      cycle: 0,
      topic: 'projects',
      en: [
        'First harbour tug on batteries at work in Bergen',
        'It pulls 70 tonnes, hardly makes a sound and is charged again after two hours at the quay. Three more tugs of its kind have been ordered.',
      ],
      ar: [
        'أول قاطرة ميناء بالبطاريات تبدأ العمل في بيرغن',
        'تجر 70 طنًا ولا يكاد يُسمع لها صوت، وتكفيها ساعتان عند الرصيف لتُشحن من جديد. وطُلبت ثلاث قاطرات أخرى من النوع نفسه.',
      ],
      de: [
        'Erster Hafenschlepper mit Batterien in Bergen im Einsatz',
        'Er zieht 70 Tonnen, ist kaum zu hören und nach zwei Stunden am Kai wieder geladen. Drei weitere Schlepper dieser Art sind bestellt.',
      ],
    },
    {
      on: [9, 17],
      cycle: 0,
      topic: 'projects',
      en: [
        'Half of the fleet sails on batteries',
        'With the ferry that was delivered today, 42 of 84 ferries and tugs sail on batteries. By 2032 all of them will. The first one has made 60,000 crossings since its launch.',
      ],
      ar: [
        'نصف الأسطول يبحر بالبطاريات',
        'مع العبّارة التي سُلّمت اليوم أصبحت 42 من أصل 84 عبّارة وقاطرة تبحر بالبطاريات، وسيكتمل التحول بحلول عام 2032. وقد أنجزت أولاها 60 ألف رحلة منذ تدشينها.',
      ],
      de: [
        'Die halbe Flotte fährt mit Batterien',
        'Mit der heute gelieferten Fähre fahren 42 von 84 Fähren und Schleppern mit Batterien. Bis 2032 werden es alle sein. Die erste hat seit ihrer Taufe 60.000 Überfahrten hinter sich.',
      ],
    },
    {
      on: [3, 25],
      cycle: 1,
      topic: 'projects',
      en: [
        'Full in seven minutes: chargers for fourteen quays',
        'While cars drive off and on, the ferry takes in the electricity for its next crossing. Fourteen quays get such chargers this year. Batteries ashore keep the load off the villages’ grid.',
      ],
      ar: [
        'شحن كامل في سبع دقائق: أجهزة لأربعة عشر رصيفًا',
        'بينما تنزل السيارات وتصعد، تتزود العبّارة بكهرباء رحلتها التالية. ويحصل أربعة عشر رصيفًا على هذه الأجهزة هذا العام، وتخفف بطاريات على البر العبء عن شبكات القرى.',
      ],
      de: [
        'In sieben Minuten voll: Ladestationen für vierzehn Kais',
        'Während Autos von und an Bord fahren, lädt die Fähre den Strom für die nächste Überfahrt. Vierzehn Kais erhalten in diesem Jahr solche Ladestationen. Batterien an Land entlasten das Netz der Dörfer.',
      ],
    },
    {
      on: [9, 30],
      cycle: 1,
      topic: 'projects',
      en: [
        'Night ferries for the islands',
        'From next month on the last ferry to the islands off Bergen leaves at 1 am, on every day of the week. The county pays for the additional crossings.',
      ],
      ar: [
        'عبّارات ليلية إلى الجزر',
        'اعتبارًا من الشهر المقبل تغادر آخر عبّارة إلى الجزر قبالة بيرغن في الساعة الواحدة ليلًا طوال أيام الأسبوع. وتتحمل المقاطعة كلفة الرحلات الإضافية.',
      ],
      de: [
        'Nachtfähren für die Inseln',
        'Ab dem kommenden Monat legt die letzte Fähre zu den Inseln vor Bergen an allen Wochentagen um 1 Uhr nachts ab. Der Bezirk bezahlt die zusätzlichen Überfahrten.',
      ],
    },
  ],
  purpose: 'The company runs ferries, tugs and the quays that they need.',
  activities: [
    ['Ferry lines for counties', 0.58],
    ['Other ferry traffic', 0.21],
    ['Harbour tugs', 0.21],
  ],
  chapters: {
    strategy: [
      '# Business and strategy',
      '{company} runs ferries and harbour tugs along the Norwegian coast. Most lines are part of the public roads: counties and the state pay for each crossing, under contracts of eight to twelve years. Tugs are paid by the ships that they help.',
      'Half of the fleet sails on batteries, and by 2032 all of it will. A battery ferry costs more to build and a third less to run, so it pays for itself within the time of one contract.',
    ],
    operations: [
      '# Ships and crossings',
      'The ferries made more than 99 per cent of all planned crossings. Most of those that were missed fell to storms.',
      'Each ship is in the yard for two weeks a year, outside the season. Two ferries are kept ready to take the place of any other within a day.',
    ],
    risks: [
      '# Risks',
      'The main risks are contracts that go to others when they end, delays at the shipyards, and storms. No single contract brings more than an eighth of revenue. Ships that lose their line can work on most of the others.',
      'Prices of diesel and electricity are passed on to the counties once a year. Until then four fifths of the need are bought in advance.',
    ],
    people: [
      '# People and safety',
      'Every crew rehearses fire, man overboard and leaving the ship once a month. Half of the captains began as apprentices of the company.',
    ],
  },
  library: [...largeLibrary.filter(({ tab }) => tab === 'presentations'), ...plainLibrary],
  reports: {
    'Annual Report': [
      'The ferries made more than 99 per cent of all planned crossings, and more of them sailed on batteries than ever before.',
      'Half of the net profit goes to the shareholders, in line with our dividend policy.',
    ],
  },
};

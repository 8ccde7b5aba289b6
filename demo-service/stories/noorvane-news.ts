import type { News } from '../company-news';

/** News from Noorvane’s plants and offices. Each appears every third year. */
export const noorvaneNews: News[] = [
  // Plans and contracts
  {
    on: [1, 18],
    cycle: 2,
    topic: 'projects',
    en: [
      'Site chosen for the Rimal solar park',
      '{company} has secured 20 square kilometres of desert at Rimal in the Emirate of Abu Dhabi for a solar park of 900 megawatts. The site lies beside an existing power line and has more than 3,500 hours of sunshine a year.',
    ],
    ar: [
      'اختيار موقع محطة رمال للطاقة الشمسية',
      'حصلت {company} على 20 كيلومترًا مربعًا من الصحراء في رمال بإمارة أبوظبي لإقامة محطة شمسية بقدرة 900 ميجاواط. ويقع الموقع بمحاذاة خط كهرباء قائم، وتزيد ساعات سطوع الشمس فيه على 3500 ساعة سنويًا.',
    ],
    de: [
      'Standort für den Solarpark Rimal steht fest',
      '{company} hat sich in Rimal im Emirat Abu Dhabi 20 Quadratkilometer Wüste für einen Solarpark mit einer Leistung von 900 Megawatt gesichert. Das Gelände liegt an einer bestehenden Stromtrasse und verzeichnet mehr als 3.500 Sonnenstunden im Jahr.',
    ],
  },
  {
    on: [3, 13],
    cycle: 2,
    topic: 'projects',
    files: ['Jabal Reeh – environmental study.pdf'],
    en: [
      'Jabal Reeh wind farm: second environmental study completed',
      'Two years of counting birds and measuring wind are over. The independent study finds that the 60 turbines at Jabal Reeh have had no lasting effect on any species, if they go on resting during the four weeks of the spring migration. {company} will keep to that.',
    ],
    ar: [
      'مزرعة رياح جبل الريح: اكتمال الدراسة البيئية الثانية',
      'انتهى عامان من إحصاء الطيور وقياس الرياح. وخلصت الدراسة المستقلة إلى أن توربينات جبل الريح الستين لم تترك أثرًا دائمًا في أي نوع من الطيور، على أن تواصل التوقف خلال أسابيع هجرة الربيع الأربعة. وستلتزم {company} بذلك.',
    ],
    de: [
      'Windpark Jabal Reeh: zweite Umweltstudie abgeschlossen',
      'Zwei Jahre lang wurden Vögel gezählt und Windgeschwindigkeiten gemessen. Nun kommt die unabhängige Studie zu dem Ergebnis, dass die 60 Windenergieanlagen in Jabal Reeh keiner Art dauerhaft geschadet haben, sofern sie während der vier Wochen des Frühjahrszugs weiterhin stillstehen. {company} wird sich daran halten.',
    ],
  },
  {
    on: [4, 25],
    cycle: 2,
    topic: 'shareholders',
    en: [
      '{company} joins the Gulf Utilities 30 index',
      'The share of {company} becomes part of the Gulf Utilities 30 index at the start of next month. Funds that follow the index will hold it from then on.',
    ],
    ar: [
      'انضمام {company} إلى مؤشر الخليج للمرافق 30',
      'ينضم سهم {company} إلى مؤشر الخليج للمرافق 30 مع بداية الشهر المقبل، وستحتفظ به الصناديق التي تتبع المؤشر اعتبارًا من ذلك التاريخ.',
    ],
    de: [
      '{company} wird in den Gulf Utilities 30 aufgenommen',
      'Die Aktie von {company} gehört ab Beginn des kommenden Monats dem Index Gulf Utilities 30 an. Fonds, die den Index abbilden, werden sie von diesem Zeitpunkt an halten.',
    ],
  },
  {
    on: [6, 5],
    cycle: 2,
    topic: 'projects',
    en: [
      'Ras Al Lulu: water contract extended by ten years',
      '{company} will supply 135,000 cubic metres of drinking water a day from Ras Al Lulu for ten more years, enough for 450,000 people. The price is agreed for the whole term and follows inflation.',
    ],
    ar: [
      'رأس اللؤلؤ: تمديد عقد المياه عشر سنوات',
      'ستواصل {company} توفير 135 ألف متر مكعب من مياه الشرب يوميًا من رأس اللؤلؤ عشر سنوات أخرى، وهو ما يكفي 450 ألف نسمة. والسعر متفق عليه للمدة كلها ويتبع معدل التضخم.',
    ],
    de: [
      'Ras Al Lulu: Wasservertrag um zehn Jahre verlängert',
      '{company} wird in Ras Al Lulu zehn weitere Jahre lang täglich 135.000 Kubikmeter Trinkwasser gewinnen, genug für 450.000 Menschen. Der Preis ist für die gesamte Laufzeit vereinbart und folgt der Inflation.',
    ],
  },
  {
    on: [7, 11],
    cycle: 2,
    topic: 'projects',
    en: [
      'Clean panels without a drop of water',
      'Dust costs a solar park up to a tenth of its output. From this month, 120 robots brush the panels of all our parks every night. They replace tank trucks and save 40 million litres of water a year.',
    ],
    ar: [
      'ألواح نظيفة دون قطرة ماء',
      'يكلف الغبار المحطة الشمسية ما يصل إلى عُشر إنتاجها. واعتبارًا من هذا الشهر ينظف 120 روبوتًا ألواح محطاتنا كلها كل ليلة، لتحل محل صهاريج المياه وتوفر 40 مليون لتر سنويًا.',
    ],
    de: [
      'Saubere Module ohne einen Tropfen Wasser',
      'Staub kostet einen Solarpark bis zu einem Zehntel seines Ertrags. Seit diesem Monat bürsten 120 Roboter Nacht für Nacht die Module aller unserer Parks ab. Sie ersetzen Tankwagen und sparen 40 Millionen Liter Wasser im Jahr.',
    ],
  },
  {
    on: [9, 12],
    cycle: 2,
    topic: 'projects',
    en: [
      'Power for a smelter: supply contract over 15 years',
      'Gulf Metals will buy 900 gigawatt hours a year from {company}, at a price that is fixed for the first five years. It is the largest contract with an industrial customer so far.',
    ],
    ar: [
      'كهرباء لمصهر: عقد توريد لمدة 15 عامًا',
      'ستشتري شركة معادن الخليج 900 جيجاواط ساعة سنويًا من {company} بسعر ثابت في السنوات الخمس الأولى. وهو أكبر عقد مع عميل صناعي حتى الآن.',
    ],
    de: [
      'Strom für eine Metallhütte: Liefervertrag über 15 Jahre',
      'Gulf Metals wird jährlich 900 Gigawattstunden Strom von {company} beziehen; in den ersten fünf Jahren gilt ein Festpreis. Es ist der bislang größte Vertrag mit einem Industriekunden.',
    ],
  },
  {
    on: [10, 24],
    cycle: 2,
    topic: 'shareholders',
    en: [
      'New Chief Operating Officer',
      'Ingrid Solvanger takes over the running of all plants on 1 January. She has worked for the company since 2018 and follows Karim Ansar, who retires after 28 years in the industry.',
    ],
    ar: [
      'رئيسة جديدة للعمليات',
      'تتولى إنغريد سولفانغر إدارة جميع المحطات اعتبارًا من 1 يناير. وهي تعمل في الشركة منذ عام 2018، وتخلف كريم أنصار الذي يتقاعد بعد 28 عامًا في القطاع.',
    ],
    de: [
      'Neue Leitung des operativen Geschäfts',
      'Ingrid Solvanger übernimmt zum 1. Januar als Chief Operating Officer die Verantwortung für alle Anlagen. Sie arbeitet seit 2018 für das Unternehmen und folgt auf Karim Ansar, der nach 28 Jahren in der Branche in den Ruhestand geht.',
    ],
  },
  {
    on: [12, 4],
    cycle: 2,
    topic: 'shareholders',
    en: [
      'London: room for twice as many depositary receipts',
      'More and more investors from abroad buy into {company} in London. From today, depositary receipts may stand for up to 10% of all shares, twice as many as before. Each stands for ten shares and trades in US dollars.',
    ],
    ar: [
      'لندن: مضاعفة حجم برنامج شهادات الإيداع',
      'يتزايد إقبال المستثمرين الدوليين على {company} في لندن. واعتبارًا من اليوم يمكن أن تمثل شهادات الإيداع ما يصل إلى 10% من جميع الأسهم، أي ضعف النسبة السابقة. وتمثل كل شهادة عشرة أسهم وتُتداول بالدولار الأمريكي.',
    ],
    de: [
      'London: Programm für Hinterlegungsscheine verdoppelt',
      'Immer mehr internationale Investoren beteiligen sich in London an {company}. Ab heute dürfen Hinterlegungsscheine (GDR) bis zu 10 % aller Aktien verbriefen, doppelt so viele wie bisher. Ein Hinterlegungsschein steht für zehn Aktien und wird in US-Dollar gehandelt.',
    ],
  },
  // Construction
  {
    on: [1, 16],
    cycle: 0,
    topic: 'projects',
    en: [
      'Work begins at Rimal',
      'The first of 1.8 million solar modules was set up today. Up to 1,400 people will work at the site, half of them from the region. First power is to flow in 2028.',
    ],
    ar: [
      'انطلاق الأعمال في رمال',
      'رُكّب اليوم أول لوح من أصل 1.8 مليون لوح شمسي. وسيعمل في الموقع ما يصل إلى 1400 شخص نصفهم من أبناء المنطقة، ومن المقرر أن تتدفق أولى دفعات الكهرباء في عام 2028.',
    ],
    de: [
      'Baubeginn in Rimal',
      'Heute wurde das erste von 1,8 Millionen Solarmodulen montiert. Bis zu 1.400 Menschen werden auf der Baustelle arbeiten, die Hälfte von ihnen aus der Region. Im Jahr 2028 soll der erste Strom fließen.',
    ],
  },
  {
    on: [3, 6],
    cycle: 0,
    topic: 'projects',
    en: [
      'Jabal Reeh: longer blades for 60 turbines',
      'The first turbine at Jabal Reeh has new blade tips. They bring 3% more power from the same wind. The other 59 follow at a rate of five a week, so that all are ready for the monsoon.',
    ],
    ar: [
      'جبل الريح: شفرات أطول لـ60 توربينًا',
      'حصل أول توربين في جبل الريح على أطراف شفرات جديدة تولد كهرباء أكثر بنسبة 3% من الرياح نفسها. وتتبعه التوربينات الأخرى بمعدل خمسة كل أسبوع، لتكون كلها جاهزة قبل الرياح الموسمية.',
    ],
    de: [
      'Jabal Reeh: längere Blätter für 60 Windenergieanlagen',
      'Die erste Windenergieanlage in Jabal Reeh hat neue Blattspitzen erhalten. Sie gewinnen aus demselben Wind 3 % mehr Strom. Die übrigen 59 folgen im Takt von fünf pro Woche, damit alle zum Monsun bereit sind.',
    ],
  },
  {
    on: [4, 9],
    cycle: 0,
    topic: 'shareholders',
    files: ['Terms of the green sukuk.pdf'],
    en: [
      'Green sukuk: all of the money is at work',
      'The USD 500 million of the green sukuk that runs until 2027 have been spent in full. They helped to build Barqa, Jabal Reeh and Wadi Sidr. An independent auditor has checked the report on their use.',
    ],
    ar: [
      'الصكوك الخضراء: استثمار الحصيلة كاملة',
      'أُنفقت بالكامل حصيلة الصكوك الخضراء البالغة 500 مليون دولار والمستحقة في عام 2027. وقد أسهمت في إنشاء محطات برقة وجبل الريح ووادي السدر، وراجع مدقق مستقل التقرير عن أوجه استخدامها.',
    ],
    de: [
      'Grüner Sukuk: Erlös vollständig investiert',
      'Die 500 Mio. USD aus dem grünen Sukuk mit Laufzeit bis 2027 sind vollständig eingesetzt. Sie sind in den Bau von Barqa, Jabal Reeh und Wadi Sidr geflossen. Ein unabhängiger Prüfer hat den Bericht über die Verwendung bestätigt.',
    ],
  },
  {
    on: [5, 27],
    cycle: 0,
    topic: 'projects',
    en: [
      'Solar cells that stand the heat',
      'Together with the Gulf Institute of Technology, {company} is testing cells that lose less output on hot days. The first results are promising: 6% more power at 45 degrees.',
    ],
    ar: [
      'خلايا شمسية تتحمل الحر',
      'تختبر {company} مع معهد الخليج للتكنولوجيا خلايا يتراجع إنتاجها بدرجة أقل في الأيام الحارة. والنتائج الأولى مبشرة: كهرباء أكثر بنسبة 6% عند 45 درجة.',
    ],
    de: [
      'Solarzellen, die der Hitze standhalten',
      'Gemeinsam mit dem Gulf Institute of Technology erprobt {company} Solarzellen, die an heißen Tagen weniger Leistung verlieren. Die ersten Ergebnisse sind vielversprechend: 6 % mehr Strom bei 45 Grad.',
    ],
  },
  {
    on: [7, 3],
    cycle: 0,
    topic: 'projects',
    en: [
      'Rimal: work at night, three weeks ahead of plan',
      'After less than six months, 180,000 modules stand in the desert at Rimal, a tenth of all. The work is three weeks ahead of plan; in the hot months it is done at night.',
    ],
    ar: [
      'رمال: العمل ليلًا يسبق الجدول بثلاثة أسابيع',
      'بعد أقل من ستة أشهر، ينتصب 180 ألف لوح في صحراء رمال، أي عُشر العدد الكلي. ويسبق العمل الجدول بثلاثة أسابيع، ويُنفذ ليلًا في الأشهر الحارة.',
    ],
    de: [
      'Rimal: Nachtarbeit, drei Wochen vor dem Zeitplan',
      'Nach weniger als sechs Monaten stehen in der Wüste von Rimal 180.000 Module, ein Zehntel aller. Die Arbeiten liegen drei Wochen vor dem Zeitplan; in den heißen Monaten wird nachts gebaut.',
    ],
  },
  {
    on: [9, 18],
    cycle: 0,
    topic: 'projects',
    en: [
      'Marsa Noor: 350 million cubic metres of drinking water',
      'The desalination plant at Marsa Noor has supplied 350 million cubic metres of drinking water since it went into operation in 2023. It was available for 98% of that time.',
    ],
    ar: [
      'مرسى نور: 350 مليون متر مكعب من مياه الشرب',
      'وفرت محطة التحلية في مرسى نور 350 مليون متر مكعب من مياه الشرب منذ بدء تشغيلها في عام 2023، وكانت جاهزة للإنتاج في 98% من هذه المدة.',
    ],
    de: [
      'Marsa Noor: 350 Millionen Kubikmeter Trinkwasser',
      'Die Entsalzungsanlage Marsa Noor hat seit ihrer Inbetriebnahme im Jahr 2023 350 Millionen Kubikmeter Trinkwasser geliefert. In dieser Zeit war sie zu 98 % verfügbar.',
    ],
  },
  {
    on: [10, 14],
    cycle: 0,
    topic: 'shareholders',
    en: [
      'Samir Haddane becomes Chief Financial Officer',
      'The Board of Directors has appointed Samir Haddane as Chief Financial Officer from 1 December. He comes from a European utility, where he was responsible for project finance.',
    ],
    ar: [
      'سمير حدّان رئيسًا للشؤون المالية',
      'عين مجلس الإدارة سمير حدّان رئيسًا للشؤون المالية اعتبارًا من 1 ديسمبر. وكان مسؤولًا عن تمويل المشاريع لدى شركة مرافق أوروبية.',
    ],
    de: [
      'Samir Haddane wird Finanzvorstand',
      'Der Verwaltungsrat hat Samir Haddane mit Wirkung zum 1. Dezember zum Chief Financial Officer berufen. Er kommt von einem europäischen Versorger, bei dem er die Projektfinanzierung verantwortete.',
    ],
  },
  {
    on: [11, 25],
    cycle: 0,
    topic: 'projects',
    en: [
      'More batteries for the evening: 200 megawatt hours for Wadi Sidr',
      'When the sun has set, demand is at its highest. The solar park at Wadi Sidr has 440 megawatt hours of batteries for it, and gets 200 more. The order has been placed; they go live before next summer.',
    ],
    ar: [
      'بطاريات إضافية لساعات المساء: 200 ميجاواط ساعة لوادي السدر',
      'يبلغ الطلب ذروته بعد غروب الشمس. ولدى محطة وادي السدر الشمسية بطاريات سعتها 440 ميجاواط ساعة لتلبيته، وتضاف إليها 200 أخرى. وقد صدر أمر التوريد، ويبدأ التشغيل قبل الصيف المقبل.',
    ],
    de: [
      'Mehr Speicher für den Abend: 200 Megawattstunden für Wadi Sidr',
      'Nach Sonnenuntergang ist der Strombedarf am höchsten. Der Solarpark Wadi Sidr verfügt dafür über Batterien mit 440 Megawattstunden und erhält 200 weitere. Der Auftrag ist vergeben, die Inbetriebnahme erfolgt vor dem nächsten Sommer.',
    ],
  },
  // Operation
  {
    on: [1, 22],
    cycle: 1,
    topic: 'projects',
    en: [
      'Rimal: a quarter of the modules in place',
      'One year after work began, 450,000 of 1.8 million modules stand at Rimal. When the solar park is complete, it will supply 2.4 terawatt hours a year, as much as 200,000 households use.',
      '{photo}',
      'The work is on time and within its budget. The first section goes on the grid in 2028.',
    ],
    ar: [
      'رمال: اكتمال تركيب ربع الألواح',
      'بعد عام من انطلاق الأعمال، ينتصب 450 ألف لوح من أصل 1.8 مليون في رمال. وستولد المحطة بعد اكتمالها 2.4 تيراواط ساعة سنويًا، أي ما يستهلكه 200 ألف منزل.',
      '{photo}',
      'ويسير العمل في موعده وضمن ميزانيته، وتُربط المرحلة الأولى بالشبكة في عام 2028.',
    ],
    de: [
      'Rimal: ein Viertel der Module montiert',
      'Ein Jahr nach Baubeginn stehen in Rimal 450.000 von 1,8 Millionen Modulen. Nach seiner Fertigstellung wird der Solarpark jährlich 2,4 Terawattstunden Strom erzeugen, so viel wie 200.000 Haushalte verbrauchen.',
      '{photo}',
      'Die Arbeiten liegen im Zeit- und Kostenplan. Der erste Abschnitt geht 2028 ans Netz.',
    ],
  },
  {
    on: [2, 26],
    cycle: 1,
    topic: 'projects',
    en: [
      'Fresh water with a third less energy',
      'A pilot plant at Ras Al Lulu uses new membranes that need 2.3 kilowatt hours for a cubic metre of drinking water, a third less than before. If they last a year, the whole plant will be refitted.',
    ],
    ar: [
      'مياه عذبة بطاقة أقل بمقدار الثلث',
      'تستخدم محطة تجريبية في رأس اللؤلؤ أغشية جديدة تحتاج إلى 2.3 كيلوواط ساعة للمتر المكعب من مياه الشرب، أي أقل بالثلث مما سبق. وإذا صمدت عامًا فستُجهز بها المحطة كلها.',
    ],
    de: [
      'Trinkwasser mit einem Drittel weniger Energie',
      'Eine Pilotanlage in Ras Al Lulu arbeitet mit neuen Membranen, die für einen Kubikmeter Trinkwasser 2,3 Kilowattstunden benötigen, ein Drittel weniger als bisher. Bewähren sie sich ein Jahr lang, wird die gesamte Anlage umgerüstet.',
    ],
  },
  {
    on: [4, 2],
    cycle: 1,
    topic: 'projects',
    en: [
      'Jabal Reeh: wind power sold for ten more years',
      'The public power buyer takes all that the 60 turbines at Jabal Reeh produce, at an agreed price, for ten years longer than planned. The contract now runs until 2050.',
    ],
    ar: [
      'جبل الريح: بيع طاقة الرياح لعشر سنوات أخرى',
      'تشتري الجهة الحكومية المختصة كل ما تنتجه توربينات جبل الريح الستون بسعر متفق عليه لعشر سنوات أطول من المقرر. ويسري العقد الآن حتى عام 2050.',
    ],
    de: [
      'Jabal Reeh: Windstrom für zehn weitere Jahre verkauft',
      'Der staatliche Stromeinkäufer nimmt zum vereinbarten Preis zehn Jahre länger als geplant ab, was die 60 Windenergieanlagen in Jabal Reeh erzeugen. Der Vertrag läuft nun bis 2050.',
    ],
  },
  {
    on: [6, 4],
    cycle: 1,
    topic: 'projects',
    en: [
      'Wadi Sidr: new batteries ready for the summer',
      'The new batteries at Wadi Sidr helped with the evening peak for the first time yesterday. Together with the older ones they hold 640 megawatt hours, and answer within a fifth of a second when the grid needs support.',
    ],
    ar: [
      'وادي السدر: بطاريات جديدة جاهزة للصيف',
      'أسهمت البطاريات الجديدة في وادي السدر أمس في تلبية ذروة المساء لأول مرة. وتبلغ سعتها مع البطاريات السابقة 640 ميجاواط ساعة، وتستجيب خلال خُمس ثانية حين تحتاج الشبكة إلى الدعم.',
    ],
    de: [
      'Wadi Sidr: neue Batterien bereit für den Sommer',
      'Gestern haben die neuen Batterien in Wadi Sidr erstmals die Abendspitze mitgetragen. Zusammen mit den älteren speichern sie 640 Megawattstunden und reagieren innerhalb einer Fünftelsekunde, wenn das Netz Unterstützung braucht.',
    ],
  },
  {
    on: [7, 16],
    cycle: 1,
    topic: 'shareholders',
    en: [
      'Training centre at Barqa welcomes 60 apprentices',
      'Solar and wind technicians are hard to find, so we train them ourselves. The centre at Barqa takes on 60 young people a year. All of them are offered a job when they pass.',
    ],
    ar: [
      'مركز التدريب في برقة يستقبل 60 متدربًا',
      'يصعب العثور على فنيي الطاقة الشمسية والرياح، ولذلك ندربهم بأنفسنا. ويستقبل المركز في برقة 60 شابًا وشابة سنويًا، ويُعرض العمل على كل من يجتاز التدريب.',
    ],
    de: [
      'Ausbildungszentrum Barqa begrüßt 60 Auszubildende',
      'Fachkräfte für Solar- und Windtechnik sind schwer zu finden, deshalb bilden wir sie selbst aus. Das Zentrum in Barqa nimmt jedes Jahr 60 junge Menschen auf. Wer die Prüfung besteht, erhält ein Stellenangebot.',
    ],
  },
  {
    on: [9, 24],
    cycle: 1,
    topic: 'projects',
    files: ['Rooftop programme at a glance.pdf'],
    en: [
      'Solar roofs for 240 schools and hospitals',
      '{company} and the region’s municipalities are founding a joint company that puts solar modules on public roofs. The first 40 buildings follow this winter.',
    ],
    ar: [
      'أسطح شمسية لـ240 مدرسة ومستشفى',
      'تؤسس {company} مع بلديات المنطقة شركة مشتركة لتركيب الألواح الشمسية على أسطح المباني العامة. وتُجهز أول 40 مبنى هذا الشتاء.',
    ],
    de: [
      'Solardächer für 240 Schulen und Krankenhäuser',
      '{company} und die Kommunen der Region gründen ein Gemeinschaftsunternehmen, das öffentliche Dächer mit Solarmodulen ausstattet. Die ersten 40 Gebäude folgen in diesem Winter.',
    ],
  },
  {
    on: [10, 20],
    cycle: 1,
    topic: 'shareholders',
    en: [
      'Credit rating raised by one notch',
      'Two rating agencies have raised the long-term rating of {company} to A. They name long contracts, punctual projects and a lower debt ratio as their reasons.',
    ],
    ar: [
      'رفع التصنيف الائتماني درجة واحدة',
      'رفعت وكالتا تصنيف التصنيف الطويل الأجل ل{company} إلى A، وعزتا ذلك إلى العقود الطويلة والالتزام بمواعيد المشاريع وتراجع نسبة الدين.',
    ],
    de: [
      'Kreditrating um eine Stufe angehoben',
      'Zwei Ratingagenturen haben das langfristige Rating von {company} auf A angehoben. Sie begründen dies mit langfristigen Verträgen, termingerechten Projekten und einem niedrigeren Verschuldungsgrad.',
    ],
  },
  {
    on: [12, 3],
    cycle: 1,
    topic: 'projects',
    en: [
      'Jabal Reeh: a record year before its end',
      'The wind farm at Jabal Reeh had produced 910 gigawatt hours by the end of November, more than in any whole year before. A strong monsoon and longer blades made the difference.',
    ],
    ar: [
      'جبل الريح: رقم قياسي قبل نهاية العام',
      'أنتجت مزرعة رياح جبل الريح 910 جيجاواط ساعة حتى نهاية نوفمبر، أكثر من أي عام كامل سابق. ويعود ذلك إلى رياح موسمية قوية وإلى الشفرات الأطول.',
    ],
    de: [
      'Jabal Reeh: Rekordjahr schon vor dem Jahresende',
      'Der Windpark Jabal Reeh hat bis Ende November 910 Gigawattstunden Strom erzeugt, mehr als in jedem ganzen Jahr zuvor. Den Ausschlag gaben ein starker Monsun und die längeren Rotorblätter.',
    ],
  },
];

import type { News } from '../company-news';

/** What happened at Noorvane Energy's sites and offices, each in one year of three */
export const projectNews: News[] = [
  // Plans and contracts
  {
    on: [1, 18],
    cycle: 2,
    topic: 'projects',
    en: [
      'Site chosen for the Al Sirwan solar park',
      'Noorvane Energy has secured 9 square kilometres of desert at Al Sirwan for a solar park of 400 megawatts. The site lies beside an existing power line and has more than 3,500 hours of sunshine a year.',
    ],
    ar: [
      'اختيار موقع محطة السروان الشمسية',
      'حصلت نورفان للطاقة على 9 كيلومترات مربعة من الصحراء في السروان لإقامة محطة شمسية بقدرة 400 ميغاواط. ويقع الموقع بمحاذاة خط كهرباء قائم، وتزيد ساعات سطوع الشمس فيه على 3500 ساعة سنويًا.',
    ],
  },
  {
    on: [3, 13],
    cycle: 2,
    topic: 'projects',
    files: ['Ras Tamira – environmental study.pdf'],
    en: [
      'Ras Tamira wind farm: environmental study completed',
      'Two years of counting birds and measuring wind are over. The independent study finds that the wind farm at Ras Tamira can be built if the turbines rest during the four weeks of the spring migration. Noorvane Energy will keep to that.',
    ],
    ar: [
      'مزرعة رياح رأس تميرة: اكتمال الدراسة البيئية',
      'انتهى عامان من إحصاء الطيور وقياس الرياح. وخلصت الدراسة المستقلة إلى إمكان إنشاء مزرعة الرياح في رأس تميرة على أن تتوقف التوربينات خلال أسابيع هجرة الربيع الأربعة. وستلتزم نورفان للطاقة بذلك.',
    ],
  },
  {
    on: [4, 25],
    cycle: 2,
    topic: 'shareholders',
    en: [
      'Noorvane Energy joins the Gulf Utilities 30 index',
      'The share of Noorvane Energy becomes part of the Gulf Utilities 30 index at the start of next month. Funds that follow the index will hold it from then on.',
    ],
    ar: [
      'انضمام نورفان للطاقة إلى مؤشر الخليج للمرافق 30',
      'ينضم سهم نورفان للطاقة إلى مؤشر الخليج للمرافق 30 مع بداية الشهر المقبل، وستحتفظ به الصناديق التي تتبع المؤشر اعتبارًا من ذلك التاريخ.',
    ],
  },
  {
    on: [6, 5],
    cycle: 2,
    topic: 'projects',
    en: [
      'Contract signed for the Khor Lesan desalination plant',
      'From the coast at Khor Lesan, Noorvane Energy will supply 180,000 cubic metres of drinking water a day, enough for 600,000 people. The plant runs on solar power by day and on stored power by night.',
    ],
    ar: [
      'توقيع عقد محطة خور لسان لتحلية المياه',
      'ستوفر نورفان للطاقة من ساحل خور لسان 180 ألف متر مكعب من مياه الشرب يوميًا، وهو ما يكفي 600 ألف نسمة. وتعمل المحطة بالطاقة الشمسية نهارًا وبالطاقة المخزنة ليلًا.',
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
  },
  {
    on: [9, 12],
    cycle: 2,
    topic: 'projects',
    en: [
      'Power for a smelter: supply contract over 15 years',
      'Gulf Metals will buy 900 gigawatt hours a year from Noorvane Energy, at a price that is fixed for the first five years. It is the largest contract with an industrial customer so far.',
    ],
    ar: [
      'كهرباء لمصهر: عقد توريد لمدة 15 عامًا',
      'ستشتري شركة معادن الخليج 900 غيغاواط ساعة سنويًا من نورفان للطاقة بسعر ثابت في السنوات الخمس الأولى. وهو أكبر عقد مع عميل صناعي حتى الآن.',
    ],
  },
  {
    on: [10, 24],
    cycle: 2,
    topic: 'shareholders',
    en: [
      'New Chief Operating Officer',
      'Huda Al Marzam takes over the running of all plants on 1 January. She has led the desalination business for six years and follows Karim Ansar, who retires after 28 years in the industry.',
    ],
    ar: [
      'رئيسة جديدة للعمليات',
      'تتولى هدى المرزم إدارة جميع المحطات اعتبارًا من 1 يناير. وقد قادت أعمال التحلية ست سنوات، وتخلف كريم أنصار الذي يتقاعد بعد 28 عامًا في القطاع.',
    ],
  },
  {
    on: [12, 4],
    cycle: 2,
    topic: 'shareholders',
    en: [
      'Depositary receipts start trading in London',
      'From today, investors can also buy into Noorvane Energy in London. One receipt stands for five shares and trades in US dollars.',
    ],
    ar: [
      'بدء تداول شهادات الإيداع في لندن',
      'يستطيع المستثمرون اعتبارًا من اليوم الاستثمار في نورفان للطاقة من لندن أيضًا. وتمثل كل شهادة خمسة أسهم وتُتداول بالدولار الأمريكي.',
    ],
  },
  // Building
  {
    on: [1, 16],
    cycle: 0,
    topic: 'projects',
    en: [
      'Work begins at Al Sirwan',
      'The first of 820,000 solar modules was set up today. Up to 1,400 people will work at the site, half of them from the region. Power is to flow within a year.',
    ],
    ar: [
      'انطلاق الأعمال في السروان',
      'رُكّب اليوم أول لوح من أصل 820 ألف لوح شمسي. وسيعمل في الموقع ما يصل إلى 1400 شخص نصفهم من أبناء المنطقة، ومن المقرر أن تتدفق الكهرباء خلال عام.',
    ],
  },
  {
    on: [3, 6],
    cycle: 0,
    topic: 'projects',
    en: [
      'Ras Tamira: the first turbine stands',
      'With a hub height of 130 metres, the first of 36 turbines now looks out over the cape at Ras Tamira. The next ones follow at a rate of one a week.',
    ],
    ar: [
      'رأس تميرة: انتصاب أول توربين',
      'بارتفاع 130 مترًا عند المحور، يطل أول توربين من أصل 36 على رأس تميرة. وتتبعه البقية بمعدل توربين واحد كل أسبوع.',
    ],
  },
  {
    on: [4, 9],
    cycle: 0,
    topic: 'shareholders',
    files: ['Terms of the green sukuk.pdf'],
    en: [
      'Green sukuk of USD 500 million, four times oversubscribed',
      'Noorvane Energy has placed its first green sukuk with investors from 19 countries. It runs for seven years and pays a profit rate of 4.65% a year. The proceeds go into the parks at Al Sirwan and Ras Tamira.',
    ],
    ar: [
      'صكوك خضراء بقيمة 500 مليون دولار تُغطى أربع مرات',
      'طرحت نورفان للطاقة أولى صكوكها الخضراء على مستثمرين من 19 دولة، لأجل سبع سنوات وبمعدل ربح سنوي قدره 4.65%. وتُخصص الحصيلة لمحطتي السروان ورأس تميرة.',
    ],
  },
  {
    on: [5, 27],
    cycle: 0,
    topic: 'projects',
    en: [
      'Solar cells that stand the heat',
      'Together with the Gulf Institute of Technology, Noorvane Energy is testing cells that lose less output on hot days. The first results are promising: 6% more power at 45 degrees.',
    ],
    ar: [
      'خلايا شمسية تتحمل الحر',
      'تختبر نورفان للطاقة مع معهد الخليج للتكنولوجيا خلايا يتراجع إنتاجها بدرجة أقل في الأيام الحارة. والنتائج الأولى مبشرة: كهرباء أكثر بنسبة 6% عند 45 درجة.',
    ],
  },
  {
    on: [7, 3],
    cycle: 0,
    topic: 'projects',
    en: [
      'Al Sirwan: half of the modules in place',
      'After less than six months, 410,000 modules stand in the desert at Al Sirwan. The work is three weeks ahead of plan; in the hot months it is done at night.',
    ],
    ar: [
      'السروان: اكتمال تركيب نصف الألواح',
      'بعد أقل من ستة أشهر، تنتصب 410 آلاف لوح في صحراء السروان. ويسبق العمل الجدول بثلاثة أسابيع، ويُنفذ ليلًا في الأشهر الحارة.',
    ],
  },
  {
    on: [9, 18],
    cycle: 0,
    topic: 'projects',
    en: [
      'Khor Lesan supplies its first drinking water',
      'The desalination plant at Khor Lesan has passed all tests and feeds the network since this morning. Full output will be reached in November.',
    ],
    ar: [
      'خور لسان تضخ أولى دفعات مياه الشرب',
      'اجتازت محطة التحلية في خور لسان جميع الاختبارات وتغذي الشبكة منذ صباح اليوم، وستبلغ كامل طاقتها في نوفمبر.',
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
  },
  {
    on: [11, 25],
    cycle: 0,
    topic: 'projects',
    en: [
      'A battery for the evening: 200 megawatt hours for Wadi Hamra',
      'When the sun has set, demand is at its highest. A battery store at Wadi Hamra will cover it for two hours. The order has been placed; the store goes live before next summer.',
    ],
    ar: [
      'بطارية لساعات المساء: 200 ميغاواط ساعة لوادي حمرا',
      'يبلغ الطلب ذروته بعد غروب الشمس، وستغطيه بطاريات وادي حمرا ساعتين. وقد صدر أمر التوريد، ويبدأ التشغيل قبل الصيف المقبل.',
    ],
  },
  // Running
  {
    on: [1, 22],
    cycle: 1,
    topic: 'projects',
    en: [
      'Al Sirwan delivers its first power',
      'At 11.42 this morning, the solar park at Al Sirwan went on the grid. It will supply 1.1 terawatt hours a year, as much as 130,000 households use.',
      '{photo}',
      'The park took 12 months to build, one less than planned, and stayed 4% below its budget.',
    ],
    ar: [
      'السروان تولد أولى دفعات الكهرباء',
      'في الساعة 11:42 من صباح اليوم رُبطت محطة السروان الشمسية بالشبكة. وستولد 1.1 تيراواط ساعة سنويًا، أي ما يستهلكه 130 ألف منزل.',
      '{photo}',
      'واستغرق البناء 12 شهرًا، أي أقل من المخطط بشهر، وبتكلفة أقل من الميزانية بنسبة 4%.',
    ],
  },
  {
    on: [2, 26],
    cycle: 1,
    topic: 'projects',
    en: [
      'Fresh water with a third less energy',
      'A pilot plant at Khor Lesan uses new membranes that need 2.3 kilowatt hours for a cubic metre of drinking water, a third less than before. If they last a year, the whole plant will be refitted.',
    ],
    ar: [
      'مياه عذبة بطاقة أقل بمقدار الثلث',
      'تستخدم محطة تجريبية في خور لسان أغشية جديدة تحتاج إلى 2.3 كيلوواط ساعة للمتر المكعب من مياه الشرب، أي أقل بالثلث مما سبق. وإذا صمدت عامًا فستُجهز بها المحطة كلها.',
    ],
  },
  {
    on: [4, 2],
    cycle: 1,
    topic: 'projects',
    en: [
      'Ras Tamira: 25 years of wind power sold',
      'The state’s power buyer takes all that the 36 turbines at Ras Tamira produce, at a fixed price, for 25 years. With this contract the last part of the park’s financing is in place.',
    ],
    ar: [
      'رأس تميرة: بيع طاقة الرياح لمدة 25 عامًا',
      'تشتري الجهة الحكومية المختصة كل ما تنتجه توربينات رأس تميرة الستة والثلاثون بسعر ثابت لمدة 25 عامًا. وبهذا العقد يكتمل تمويل المشروع.',
    ],
  },
  {
    on: [6, 4],
    cycle: 1,
    topic: 'projects',
    en: [
      'Wadi Hamra battery store ready for the summer',
      'The batteries at Wadi Hamra took over the evening peak for the first time yesterday. They hold 200 megawatt hours and answer within a fifth of a second when the grid needs support.',
    ],
    ar: [
      'بطاريات وادي حمرا جاهزة للصيف',
      'تولت بطاريات وادي حمرا أمس ذروة المساء لأول مرة. وتبلغ سعتها 200 ميغاواط ساعة، وتستجيب خلال خُمس ثانية حين تحتاج الشبكة إلى الدعم.',
    ],
  },
  {
    on: [7, 16],
    cycle: 1,
    topic: 'shareholders',
    en: [
      'Training centre opens its doors to 160 apprentices',
      'Solar and wind technicians are hard to find, so we train them ourselves. The new centre at Wadi Hamra takes on 160 young people a year. All of them are offered a job when they pass.',
    ],
    ar: [
      'مركز التدريب يفتح أبوابه أمام 160 متدربًا',
      'يصعب العثور على فنيي الطاقة الشمسية والرياح، ولذلك ندربهم بأنفسنا. ويستقبل المركز الجديد في وادي حمرا 160 شابًا وشابة سنويًا، ويُعرض العمل على كل من يجتاز التدريب.',
    ],
  },
  {
    on: [9, 24],
    cycle: 1,
    topic: 'projects',
    files: ['Rooftop programme at a glance.pdf'],
    en: [
      'Solar roofs for 240 schools and hospitals',
      'Noorvane Energy and the region’s municipalities are founding a joint company that puts solar modules on public roofs. The first 40 buildings follow this winter.',
    ],
    ar: [
      'أسطح شمسية لـ240 مدرسة ومستشفى',
      'تؤسس نورفان للطاقة مع بلديات المنطقة شركة مشتركة لتركيب الألواح الشمسية على أسطح المباني العامة. وتُجهز أول 40 مبنى هذا الشتاء.',
    ],
  },
  {
    on: [10, 20],
    cycle: 1,
    topic: 'shareholders',
    en: [
      'Credit rating raised by one notch',
      'Two rating agencies have raised the long-term rating of Noorvane Energy to A. They name long contracts, punctual projects and a lower debt ratio as their reasons.',
    ],
    ar: [
      'رفع التصنيف الائتماني درجة واحدة',
      'رفعت وكالتا تصنيف التصنيف الطويل الأجل لنورفان للطاقة إلى A، وعزتا ذلك إلى العقود الطويلة والالتزام بمواعيد المشاريع وتراجع نسبة الدين.',
    ],
  },
  {
    on: [12, 3],
    cycle: 1,
    topic: 'projects',
    en: [
      'Windy November: a record at Ras Tamira',
      'The wind farm at Ras Tamira produced 71 gigawatt hours in November, more than in any month before. On the 19th it covered the whole demand of the region for nine hours.',
    ],
    ar: [
      'نوفمبر عاصف: رقم قياسي في رأس تميرة',
      'أنتجت مزرعة رياح رأس تميرة 71 غيغاواط ساعة في نوفمبر، أكثر من أي شهر سابق. وفي اليوم التاسع عشر غطت طلب المنطقة كله تسع ساعات.',
    ],
  },
];

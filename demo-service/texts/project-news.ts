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
    de: [
      'Standort für den Solarpark Al Sirwan steht fest',
      'Noorvane Energy hat sich in Al Sirwan neun Quadratkilometer Wüste für einen Solarpark mit einer Leistung von 400 Megawatt gesichert. Das Gelände liegt an einer bestehenden Stromtrasse und verzeichnet mehr als 3.500 Sonnenstunden im Jahr.',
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
    de: [
      'Windpark Ras Tamira: Umweltstudie abgeschlossen',
      'Zwei Jahre lang wurden Vögel gezählt und Windgeschwindigkeiten gemessen. Nun kommt die unabhängige Studie zu dem Ergebnis, dass der Windpark Ras Tamira gebaut werden kann, sofern die Anlagen während der vier Wochen des Frühjahrszugs stillstehen. Noorvane Energy wird sich daran halten.',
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
    de: [
      'Noorvane Energy wird in den Gulf Utilities 30 aufgenommen',
      'Die Aktie von Noorvane Energy gehört ab Beginn des kommenden Monats dem Index Gulf Utilities 30 an. Fonds, die den Index abbilden, werden sie von diesem Zeitpunkt an halten.',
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
    de: [
      'Vertrag für die Entsalzungsanlage Khor Lesan unterzeichnet',
      'Noorvane Energy wird an der Küste von Khor Lesan täglich 180.000 Kubikmeter Trinkwasser gewinnen, genug für 600.000 Menschen. Tagsüber läuft die Anlage mit Solarstrom, nachts mit gespeicherter Energie.',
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
      'Gulf Metals will buy 900 gigawatt hours a year from Noorvane Energy, at a price that is fixed for the first five years. It is the largest contract with an industrial customer so far.',
    ],
    ar: [
      'كهرباء لمصهر: عقد توريد لمدة 15 عامًا',
      'ستشتري شركة معادن الخليج 900 غيغاواط ساعة سنويًا من نورفان للطاقة بسعر ثابت في السنوات الخمس الأولى. وهو أكبر عقد مع عميل صناعي حتى الآن.',
    ],
    de: [
      'Strom für eine Metallhütte: Liefervertrag über 15 Jahre',
      'Gulf Metals wird jährlich 900 Gigawattstunden Strom von Noorvane Energy beziehen; in den ersten fünf Jahren gilt ein Festpreis. Es ist der bislang größte Vertrag mit einem Industriekunden.',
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
    de: [
      'Neue Leitung des operativen Geschäfts',
      'Huda Al Marzam übernimmt zum 1. Januar als Chief Operating Officer die Verantwortung für alle Anlagen. Sie leitet seit sechs Jahren das Entsalzungsgeschäft und folgt auf Karim Ansar, der nach 28 Jahren in der Branche in den Ruhestand geht.',
    ],
  },
  {
    on: [12, 4],
    cycle: 2,
    topic: 'shareholders',
    en: [
      'London: room for twice as many depositary receipts',
      'More and more investors from abroad buy into Noorvane Energy in London. From today, depositary receipts may stand for up to 10% of all shares, twice as many as before. Each stands for ten shares and trades in US dollars.',
    ],
    ar: [
      'لندن: مضاعفة حجم برنامج شهادات الإيداع',
      'يتزايد إقبال المستثمرين الدوليين على نورفان للطاقة في لندن. واعتبارًا من اليوم يمكن أن تمثل شهادات الإيداع ما يصل إلى 10% من جميع الأسهم، أي ضعف النسبة السابقة. وتمثل كل شهادة عشرة أسهم وتُتداول بالدولار الأمريكي.',
    ],
    de: [
      'London: Programm für Hinterlegungsscheine verdoppelt',
      'Immer mehr internationale Investoren beteiligen sich in London an Noorvane Energy. Ab heute dürfen Hinterlegungsscheine (GDR) bis zu 10 % aller Aktien verbriefen, doppelt so viele wie bisher. Ein Hinterlegungsschein steht für zehn Aktien und wird in US-Dollar gehandelt.',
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
    de: [
      'Baubeginn in Al Sirwan',
      'Heute wurde das erste von 820.000 Solarmodulen montiert. Bis zu 1.400 Menschen werden auf der Baustelle arbeiten, die Hälfte von ihnen aus der Region. Innerhalb eines Jahres soll der erste Strom fließen.',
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
    de: [
      'Ras Tamira: Die erste Windenergieanlage steht',
      'Mit einer Nabenhöhe von 130 Metern überragt die erste von 36 Windenergieanlagen nun das Kap von Ras Tamira. Die weiteren folgen im Wochentakt.',
    ],
  },
  {
    on: [4, 9],
    cycle: 0,
    topic: 'shareholders',
    files: ['Terms of the green sukuk.pdf'],
    en: [
      'Green sukuk of USD 500 million, four times oversubscribed',
      'Noorvane Energy has placed its second green sukuk with investors from 19 countries. It runs for seven years and pays a profit rate of 4.65% a year. The proceeds go into the parks at Al Sirwan and Ras Tamira.',
    ],
    ar: [
      'صكوك خضراء بقيمة 500 مليون دولار تُغطى أربع مرات',
      'طرحت نورفان للطاقة إصدارها الثاني من الصكوك الخضراء على مستثمرين من 19 دولة، لأجل سبع سنوات وبمعدل ربح سنوي قدره 4.65%. وتُخصص الحصيلة لمحطتي السروان ورأس تميرة.',
    ],
    de: [
      'Grüner Sukuk über 500 Mio. USD vierfach überzeichnet',
      'Noorvane Energy hat einen zweiten grünen Sukuk bei Investoren aus 19 Ländern platziert. Er hat eine Laufzeit von sieben Jahren und eine Gewinnrate von 4,65 % pro Jahr. Der Erlös fließt in die Parks Al Sirwan und Ras Tamira.',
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
    de: [
      'Solarzellen, die der Hitze standhalten',
      'Gemeinsam mit dem Gulf Institute of Technology erprobt Noorvane Energy Solarzellen, die an heißen Tagen weniger Leistung verlieren. Die ersten Ergebnisse sind vielversprechend: 6 % mehr Strom bei 45 Grad.',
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
    de: [
      'Al Sirwan: Hälfte der Module montiert',
      'Nach weniger als sechs Monaten stehen in der Wüste von Al Sirwan 410.000 Module. Die Arbeiten liegen drei Wochen vor dem Zeitplan; in den heißen Monaten wird nachts gebaut.',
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
    de: [
      'Khor Lesan liefert das erste Trinkwasser',
      'Die Entsalzungsanlage Khor Lesan hat alle Prüfungen bestanden und speist seit heute Morgen ins Netz ein. Ihre volle Leistung erreicht sie im November.',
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
      'A battery for the evening: 200 megawatt hours for Wadi Hamra',
      'When the sun has set, demand is at its highest. A battery store at Wadi Hamra will cover it for two hours. The order has been placed; the store goes live before next summer.',
    ],
    ar: [
      'بطارية لساعات المساء: 200 ميغاواط ساعة لوادي حمرا',
      'يبلغ الطلب ذروته بعد غروب الشمس، وستغطيه بطاريات وادي حمرا ساعتين. وقد صدر أمر التوريد، ويبدأ التشغيل قبل الصيف المقبل.',
    ],
    de: [
      'Ein Speicher für den Abend: 200 Megawattstunden für Wadi Hamra',
      'Nach Sonnenuntergang ist der Strombedarf am höchsten. Ein Batteriespeicher in Wadi Hamra wird ihn künftig zwei Stunden lang decken. Der Auftrag ist vergeben, die Inbetriebnahme erfolgt vor dem nächsten Sommer.',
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
    de: [
      'Al Sirwan liefert den ersten Strom',
      'Heute um 11.42 Uhr ist der Solarpark Al Sirwan ans Netz gegangen. Er wird jährlich 1,1 Terawattstunden Strom erzeugen, so viel wie 130.000 Haushalte verbrauchen.',
      '{photo}',
      'Der Bau dauerte zwölf Monate, einen weniger als geplant, und blieb 4 % unter dem Budget.',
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
    de: [
      'Trinkwasser mit einem Drittel weniger Energie',
      'Eine Pilotanlage in Khor Lesan arbeitet mit neuen Membranen, die für einen Kubikmeter Trinkwasser 2,3 Kilowattstunden benötigen, ein Drittel weniger als bisher. Bewähren sie sich ein Jahr lang, wird die gesamte Anlage umgerüstet.',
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
    de: [
      'Ras Tamira: Windstrom für 25 Jahre verkauft',
      'Der staatliche Stromeinkäufer nimmt 25 Jahre lang zum Festpreis ab, was die 36 Windenergieanlagen in Ras Tamira erzeugen. Mit diesem Vertrag steht auch der letzte Teil der Finanzierung.',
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
    de: [
      'Batteriespeicher Wadi Hamra bereit für den Sommer',
      'Gestern haben die Batterien in Wadi Hamra erstmals die Abendspitze übernommen. Sie speichern 200 Megawattstunden und reagieren innerhalb einer Fünftelsekunde, wenn das Netz Unterstützung braucht.',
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
    de: [
      'Ausbildungszentrum öffnet für 160 Auszubildende',
      'Fachkräfte für Solar- und Windtechnik sind schwer zu finden, deshalb bilden wir sie selbst aus. Das neue Zentrum in Wadi Hamra nimmt jedes Jahr 160 junge Menschen auf. Wer die Prüfung besteht, erhält ein Stellenangebot.',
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
    de: [
      'Solardächer für 240 Schulen und Krankenhäuser',
      'Noorvane Energy und die Kommunen der Region gründen ein Gemeinschaftsunternehmen, das öffentliche Dächer mit Solarmodulen ausstattet. Die ersten 40 Gebäude folgen in diesem Winter.',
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
    de: [
      'Kreditrating um eine Stufe angehoben',
      'Zwei Ratingagenturen haben das langfristige Rating von Noorvane Energy auf A angehoben. Sie begründen dies mit langfristigen Verträgen, termingerechten Projekten und einem niedrigeren Verschuldungsgrad.',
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
    de: [
      'Windreicher November: Rekord in Ras Tamira',
      'Der Windpark Ras Tamira hat im November 71 Gigawattstunden Strom erzeugt, mehr als in jedem Monat zuvor. Am 19. November deckte er neun Stunden lang den gesamten Bedarf der Region.',
    ],
  },
];

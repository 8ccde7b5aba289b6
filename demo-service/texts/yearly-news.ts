import type { News } from '../company-news';

/**
 * Releases that every company publishes each year. Placeholders stand for figures, like "{revenue}", and for
 * texts of the company's story, like "{run}".
 */
export const yearlyNews: News[] = [
  {
    on: [1, 13],
    topic: 'shareholders',
    en: [
      'Financial calendar for {year}',
      'The Board of Directors of {company} has set the dates on which the company will report to its shareholders in {year}. All results are published before trading begins, followed by a call for investors and analysts.',
      'Every date is also kept in the calendar of this app, from where it can be taken over into your own.',
    ],
    ar: [
      'الأجندة المالية لعام {year}',
      'حدد مجلس إدارة {company} المواعيد التي ستعلن فيها الشركة نتائجها للمساهمين خلال عام {year}. وتُنشر جميع النتائج قبل بدء التداول، يعقبها اتصال مع المستثمرين والمحللين.',
      'وتجدون المواعيد كلها في أجندة هذا التطبيق، ويمكنكم نقلها منها إلى تقويمكم الخاص.',
    ],
    de: [
      'Finanzkalender {year}',
      'Der Verwaltungsrat von {company} hat die Termine der Finanzberichterstattung für {year} festgelegt. Alle Ergebnisse werden vor Handelsbeginn veröffentlicht und anschließend in einer Telefonkonferenz für Investoren und Analysten erläutert.',
      'Sie finden sämtliche Termine auch im Finanzkalender dieser App und können sie von dort in Ihren eigenen Kalender übernehmen.',
    ],
  },
  {
    on: [2, 12],
    topic: 'results',
    period: 'fy',
    files: ['Full-year results {last}.pdf', 'Presentation to investors.pdf'],
    en: [
      'Full-year results {last}: revenue up {growth}% to {revenue}',
      '{company} closed the {last} financial year with revenue of {revenue}, {growth}% more than in the year before. Net profit reached {profit}. {run}',
      '{table}',
      '{chart}',
      '{quote}',
      'For {year} the company expects revenue to grow by a {pace} single-digit percentage.',
    ],
    ar: [
      'نتائج عام {last}: نمو الإيرادات بنسبة {growth}% إلى {revenue}',
      'اختتمت {company} السنة المالية {last} بإيرادات بلغت {revenue}، بزيادة {growth}% عن العام السابق، ووصل صافي الربح إلى {profit}. {run}',
      '{table}',
      '{chart}',
      '{quote}',
      'وتتوقع الشركة أن تنمو إيراداتها في عام {year} بنسبة {pace} من خانة الآحاد.',
    ],
    de: [
      'Geschäftsjahr {last}: Umsatz steigt um {growth} % auf {revenue}',
      '{company} hat im Geschäftsjahr {last} einen Umsatz von {revenue} erzielt, {growth} % mehr als im Vorjahr. Der Nettogewinn belief sich auf {profit}. {run}',
      '{table}',
      '{chart}',
      '{quote}',
      'Für {year} erwartet das Unternehmen ein Umsatzwachstum im {pace} einstelligen Prozentbereich.',
    ],
  },
  {
    on: [2, 12],
    topic: 'shareholders',
    en: [
      'Board proposes a final dividend of {dividend} per share',
      'The Board of Directors will propose to the annual general meeting a final dividend of {dividend} per share for {last}. Together with the interim dividend of October, half of the net profit goes to the shareholders, in line with the dividend policy.',
    ],
    ar: [
      'مجلس الإدارة يوصي بتوزيع أرباح نهائية قدرها {dividend} للسهم',
      'يوصي مجلس الإدارة الجمعية العمومية السنوية بتوزيع أرباح نهائية قدرها {dividend} للسهم عن عام {last}. ومع الأرباح المرحلية الموزعة في أكتوبر يحصل المساهمون على نصف صافي الربح، بما يتفق مع سياسة توزيع الأرباح.',
    ],
    de: [
      'Verwaltungsrat schlägt Schlussdividende von {dividend} je Aktie vor',
      'Der Verwaltungsrat wird der ordentlichen Hauptversammlung für {last} eine Schlussdividende von {dividend} je Aktie vorschlagen. Zusammen mit der im Oktober gezahlten Zwischendividende wird damit die Hälfte des Nettogewinns ausgeschüttet, wie es die Dividendenpolitik vorsieht.',
    ],
  },
  {
    on: [2, 12],
    topic: 'results',
    files: ['Annual report {last}.pdf'],
    en: [
      'Annual report {last} published',
      'The annual report of {company} for {last} is available from today. Besides the audited financial statements it holds the reports on governance and sustainability.',
    ],
    ar: [
      'صدور التقرير السنوي لعام {last}',
      'أصبح التقرير السنوي لشركة {company} عن عام {last} متاحًا اعتبارًا من اليوم. ويضم إلى جانب القوائم المالية المدققة تقريري الحوكمة والاستدامة.',
    ],
    de: [
      'Geschäftsbericht {last} veröffentlicht',
      'Der Geschäftsbericht {last} von {company} ist ab heute verfügbar. Neben dem geprüften Jahresabschluss enthält er den Corporate-Governance-Bericht und den Nachhaltigkeitsbericht.',
    ],
  },
  {
    on: [3, 24],
    topic: 'shareholders',
    files: ['Agenda of the annual general meeting.pdf', 'Proxy form.pdf'],
    en: [
      'Invitation to the annual general meeting {year}',
      'The Board of Directors invites the shareholders of {company} to the annual general meeting on {meeting} {year} at 4 pm, at the company’s head office and by video.',
      '<ul><li>Shareholders entered in the register on {register} may vote.</li><li>Those who can’t attend may name a proxy with the enclosed form.</li><li>Questions that reach us a week before will be answered at the meeting.</li></ul>',
    ],
    ar: [
      'دعوة إلى الجمعية العمومية السنوية لعام {year}',
      'يدعو مجلس الإدارة مساهمي {company} إلى اجتماع الجمعية العمومية السنوية يوم {meeting} {year} الساعة الرابعة عصرًا، في المقر الرئيسي للشركة وعبر الاتصال المرئي.',
      '<ul><li>يحق التصويت للمساهمين المقيدين في السجل يوم {register}.</li><li>لمن يتعذر عليه الحضور أن يوكل غيره بالنموذج المرفق.</li><li>يُجاب في الاجتماع عن الأسئلة التي تصلنا قبل موعده بأسبوع.</li></ul>',
    ],
    de: [
      'Einladung zur ordentlichen Hauptversammlung {year}',
      'Der Verwaltungsrat lädt die Aktionärinnen und Aktionäre von {company} zur ordentlichen Hauptversammlung am {meeting} {year} um 16 Uhr ein. Sie findet am Sitz des Unternehmens statt und wird per Video übertragen.',
      '<ul><li>Stimmberechtigt ist, wer am {register} im Aktienregister eingetragen ist.</li><li>Wer nicht teilnehmen kann, kann mit dem beigefügten Formular eine Vollmacht erteilen.</li><li>Fragen, die uns bis eine Woche vor dem Termin erreichen, werden in der Versammlung beantwortet.</li></ul>',
    ],
  },
  {
    on: [4, 21],
    topic: 'shareholders',
    en: [
      'Shareholders approve the dividend for {last}',
      'The annual general meeting of {company} approved all items of the agenda, among them a final dividend of {dividend} per share. It will be paid on {payday} {year}. From {exday} on the share trades without the right to it.',
    ],
    ar: [
      'المساهمون يقرّون توزيعات أرباح عام {last}',
      'أقرت الجمعية العمومية السنوية لشركة {company} جميع بنود جدول الأعمال، ومنها توزيع أرباح نهائية قدرها {dividend} للسهم. وتُصرف الأرباح يوم {payday} {year}، ويُتداول السهم دون الحق فيها اعتبارًا من {exday}.',
    ],
    de: [
      'Hauptversammlung beschließt Dividende für {last}',
      'Die ordentliche Hauptversammlung von {company} hat allen Tagesordnungspunkten zugestimmt, darunter einer Schlussdividende von {dividend} je Aktie. Die Auszahlung erfolgt am {payday} {year}. Ab dem {exday} wird die Aktie ex Dividende gehandelt.',
    ],
  },
  {
    on: [5, 13],
    topic: 'results',
    period: 'q1',
    files: ['First-quarter results {year}.pdf'],
    en: [
      'First quarter {year}: revenue up {growth}%',
      'Revenue of {company} rose to {revenue} in the first three months of {year}, {growth}% above the first quarter of {last}. Net profit came to {profit}.',
      '{table}',
      'The outlook for the full year is unchanged.',
    ],
    ar: [
      'الربع الأول {year}: نمو الإيرادات بنسبة {growth}%',
      'ارتفعت إيرادات {company} إلى {revenue} في الأشهر الثلاثة الأولى من عام {year}، بزيادة {growth}% عن الربع الأول من عام {last}. وبلغ صافي الربح {profit}.',
      '{table}',
      'وتبقى التوقعات للعام كله دون تغيير.',
    ],
    de: [
      'Erstes Quartal {year}: Umsatz wächst um {growth} %',
      'Der Umsatz von {company} ist in den ersten drei Monaten {year} auf {revenue} gestiegen und lag damit um {growth} % über dem Vorjahresquartal. Der Nettogewinn betrug {profit}.',
      '{table}',
      'Der Ausblick für das Gesamtjahr bleibt unverändert.',
    ],
  },
  {
    on: [6, 17],
    topic: 'shareholders',
    files: ['Sustainability report {last}.pdf'],
    en: ['{footprintTitle}', '{footprint} The full report, checked by an independent auditor, is enclosed.'],
    ar: ['{footprintTitle}', '{footprint} ومرفق التقرير الكامل بعد أن راجعه مدقق مستقل.'],
    de: [
      '{footprintTitle}',
      '{footprint} Der vollständige, von unabhängiger Seite geprüfte Bericht ist beigefügt.',
    ],
  },
  {
    on: [8, 6],
    topic: 'results',
    period: 'h1',
    files: ['Half-year results {year}.pdf', 'Presentation to investors.pdf'],
    en: [
      'Half-year results {year}: net profit of {profit}',
      'In the first half of {year} {company} earned revenue of {revenue}, {growth}% more than a year ago. Net profit was {profit}.',
      '{table}',
      '{chart}',
      'The company confirms its outlook for the year. An interim dividend of {interim} per share will be paid in October.',
    ],
    ar: [
      'نتائج النصف الأول {year}: صافي ربح قدره {profit}',
      'حققت {company} في النصف الأول من عام {year} إيرادات بلغت {revenue}، بزيادة {growth}% عن الفترة نفسها من العام الماضي. وبلغ صافي الربح {profit}.',
      '{table}',
      '{chart}',
      'وتؤكد الشركة توقعاتها لهذا العام. وستُصرف في أكتوبر أرباح مرحلية قدرها {interim} للسهم.',
    ],
    de: [
      'Halbjahr {year}: Nettogewinn von {profit}',
      '{company} hat im ersten Halbjahr {year} einen Umsatz von {revenue} erwirtschaftet, {growth} % mehr als im Vorjahreszeitraum. Der Nettogewinn belief sich auf {profit}.',
      '{table}',
      '{chart}',
      'Das Unternehmen bestätigt seinen Ausblick für das Gesamtjahr. Im Oktober wird eine Zwischendividende von {interim} je Aktie gezahlt.',
    ],
  },
  {
    on: [9, 9],
    topic: 'shareholders',
    en: [
      'Capital markets day: register now',
      '{company} invites investors and analysts to its capital markets day on {markets} {year}. The management will speak about the projects of the next three years and how they will be paid for.',
      'Please register by e-mail to <a href="mailto:{mail}">{mail}</a>. The presentations will be published on the <a href="https://{site}/investors">investor pages</a> the same day.',
    ],
    ar: [
      'يوم أسواق المال: سجلوا الآن',
      'تدعو {company} المستثمرين والمحللين إلى يوم أسواق المال في {markets} {year}، حيث تتحدث الإدارة عن مشاريع السنوات الثلاث المقبلة وسبل تمويلها.',
      'يرجى التسجيل بالبريد الإلكتروني <a href="mailto:{mail}">{mail}</a>. وتُنشر العروض في اليوم نفسه على <a href="https://{site}/investors">صفحات المستثمرين</a>.',
    ],
    de: [
      'Kapitalmarkttag: jetzt anmelden',
      '{company} lädt Investoren und Analysten für den {markets} {year} zum Kapitalmarkttag ein. Das Management stellt die Projekte der kommenden drei Jahre und deren Finanzierung vor.',
      'Bitte melden Sie sich per E-Mail an <a href="mailto:{mail}">{mail}</a> an. Die Präsentationen werden noch am selben Tag auf den <a href="https://{site}/investors">Investor-Relations-Seiten</a> veröffentlicht.',
    ],
  },
  {
    on: [11, 5],
    topic: 'results',
    period: 'q3',
    isOnFeed: true,
    files: ['Nine-month results {year}.pdf'],
    en: [
      'Nine months {year}: {summerTitle}',
      '{summer} Revenue of the first nine months rose by {growth}% to {revenue}, net profit to {profit}.',
      '{table}',
      'The company now expects the full year to end at the upper edge of its outlook.',
    ],
    ar: [
      'تسعة أشهر من {year}: {summerTitle}',
      '{summer} وارتفعت إيرادات الأشهر التسعة الأولى بنسبة {growth}% إلى {revenue}، وبلغ صافي الربح {profit}.',
      '{table}',
      'وتتوقع الشركة الآن أن تنهي العام عند الحد الأعلى من توقعاتها.',
    ],
    de: [
      'Neun Monate {year}: {summerTitle}',
      '{summer} Der Umsatz der ersten neun Monate stieg um {growth} % auf {revenue}, der Nettogewinn auf {profit}.',
      '{table}',
      'Für das Gesamtjahr erwartet das Unternehmen nun ein Ergebnis am oberen Ende der Prognosespanne.',
    ],
  },
  {
    on: [12, 10],
    topic: 'shareholders',
    en: [
      'Investment programme for {next} approved',
      'The Board of Directors of {company} has approved investments of {investment} for {next}. {investments}',
    ],
    ar: [
      'اعتماد برنامج الاستثمار لعام {next}',
      'اعتمد مجلس إدارة {company} استثمارات بقيمة {investment} لعام {next}. {investments}',
    ],
    de: [
      'Investitionsprogramm {next} genehmigt',
      'Der Verwaltungsrat von {company} hat für {next} Investitionen in Höhe von {investment} genehmigt. {investments}',
    ],
  },
];

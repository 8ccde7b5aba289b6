import { randomUUID } from 'node:crypto';
import { chance } from '../market';
import { Content, type DemoRequest, type Route } from '../router';

const DAY = 86_400_000;

/** What a company tells its investors: the module that shows it, the English text and the Arabic one */
const TOPICS: [module: string, english: string, arabic: string][] = [
  ['pressreleases', '{0} connects the first 180 MW of its Liwa solar park', '{0} تربط أول 180 ميغاواط من محطة ليوا الشمسية بالشبكة'],
  ['pressreleases', '{0} signs a 25-year water purchase agreement', '{0} توقّع اتفاقية لشراء المياه لمدة 25 عامًا'],
  ['calendar', 'Reminder: results presentation tomorrow at 11:00', 'تذكير: عرض النتائج غدًا في الساعة 11:00'],
  ['pressreleases', '{0} raises its outlook for the year', '{0} ترفع توقعاتها للعام'],
  ['report', 'The new quarterly report is available', 'التقرير الفصلي الجديد متاح الآن'],
  ['pressreleases', 'Board of {0} proposes a higher dividend', 'مجلس إدارة {0} يقترح توزيعات أرباح أعلى'],
  ['calendar', 'The annual general meeting has a new date', 'موعد جديد للجمعية العمومية السنوية'],
  ['pressreleases', '{0} orders 42 turbines for its second wind farm', '{0} تطلب 42 توربينًا لمزرعة الرياح الثانية'],
]; // prettier-ignore

const COMPANIES: Record<string, [english: string, arabic: string] | undefined> = {
  'ae-noorvane': ['Noorvane Energy', 'نورفان للطاقة'],
};

/** One or two messages a day, the same for everybody, the last of today as soon as its time has come */
function messages(company: string, language: string, since: number, now = Date.now()) {
  const arabic = language.startsWith('ar');
  const [english, arabicName] = COMPANIES[company.toLowerCase()] ?? [company, company];
  const list = [];
  for (let day = Math.floor(since / DAY); day * DAY <= now; day++) {
    for (let turn = 0; turn < (chance(day, 5) < 0.3 ? 2 : 1); turn++) {
      const time = day * DAY + (5 + turn * 6) * 3_600_000 + Math.floor(chance(day, turn) * 240) * 60_000;
      if (time < since || time > now) continue;
      const [module, text, arabicText] = TOPICS[Math.floor(chance(day, turn, 7) * TOPICS.length)]!;
      const MsgId = day * 10 + turn;
      list.push({
        Id: MsgId,
        Title: (arabic ? arabicText : text).replace('{0}', arabic ? arabicName : english),
        JsonData: { module, MsgId, Id: MsgId },
        CreatedOn: new Date(time).toISOString(),
        Module: module,
      });
    }
  }
  return list;
}

interface Query {
  CompanyCode: string;
  Handle?: string;
  RegistrationId?: string;
  /** "20260305" */
  FromTime: string;
  Lang: string;
}

const query = ({ body }: DemoRequest) => JSON.parse(body) as Query;
const refused = () => new Content('application/json', '{"Message":"INVALID_REGISTRATION"}', 400);

/** Devices that have asked before; a new one gets the last four weeks, so that its inbox shows something */
const known = new Set<string>();

export const pushRoutes: Route[] = [
  [
    /^api\/v1\/nsregistration$/,
    (request) => {
      const { Handle, RegistrationId } = query(request);
      if (!Handle) return refused();
      if (request.method === 'POST') return randomUUID();
      return RegistrationId ? {} : refused();
    },
  ],
  [
    /^api\/v1\/nsmessage$/,
    (request) => {
      const { CompanyCode, RegistrationId, FromTime, Lang } = query(request);
      if (!RegistrationId) return refused();
      const isNew = !known.has(RegistrationId + Lang);
      known.add(RegistrationId + Lang);
      const since = Date.parse(FromTime.replace(/(\d{4})(\d\d)(\d\d)/, '$1-$2-$3'));
      return messages(CompanyCode, Lang, isNew ? Date.now() - 28 * DAY : since);
    },
  ],
];

import { companies } from '../companies';

type Texts = [english: string, arabic: string];

/** Facts that the app shows beside the prices of an instrument */
interface Facts {
  isin: string;
  list: Texts;
  industry: Texts;
  group: Texts;
  /** Number of listed shares, from which dividends and market value are calculated */
  shares: number;
  /** Number of unlisted shares, which count towards the market value too */
  unlisted?: number;
}

const mainMarket: Texts = ['Main Market', 'السوق الرئيسي'];
const noorvane = {
  list: mainMarket,
  industry: ['Renewable Electricity', 'الكهرباء المتجددة'] as Texts,
  group: ['Utilities', 'المرافق'] as Texts,
  // The unlisted fifth is held by the state
  shares: 2_600_000_000,
  unlisted: 650_000_000,
};
const newcomer = {
  ...noorvane,
  industry: ['General Industry', 'صناعات عامة'] as Texts,
  group: ['Industrial Goods', 'السلع الصناعية'] as Texts,
};
const bond = { ...noorvane, list: ['International Debt', 'الدين الدولي'] as Texts, shares: 0, unlisted: 0 };
const zuduz = {
  list: mainMarket,
  industry: ['Fuel Storage and Trade', 'تخزين الوقود وتجارته'] as Texts,
  group: ['Energy', 'الطاقة'] as Texts,
};

const FACTS: Record<number, Facts | undefined> = {
  40110: { ...noorvane, isin: 'AEN000711027' },
  // A depositary receipt stands for ten shares
  40111: {
    ...noorvane,
    isin: 'US65556T1079',
    shares: noorvane.shares / 10,
    unlisted: noorvane.unlisted / 10,
  },
  60301: { ...bond, isin: 'XS2514073321' },
  60302: { ...bond, isin: 'XS2690817749' },
  3071: {
    isin: 'AEK000308019',
    list: mainMarket,
    industry: ['Diversified Holdings', 'شركات قابضة متنوعة'],
    group: ['Financial Services', 'الخدمات المالية'],
    shares: 1_120_000_000,
  },
  7310: {
    isin: 'NO0010073108',
    list: mainMarket,
    industry: ['Passenger Shipping', 'النقل البحري للركاب'],
    group: ['Transport', 'النقل'],
    shares: 118_000_000,
  },
  5120: {
    isin: 'NL0010051206',
    list: mainMarket,
    industry: ['Ship Locks', 'أهوسة السفن'],
    group: ['Industrial Goods', 'السلع الصناعية'],
    shares: 24_000_000,
  },
  5401: { ...zuduz, isin: 'OM0000054011', shares: 380_000_000 },
  5402: { ...zuduz, isin: 'OM0000054029', shares: 20_000_000 },
};

const all = [...companies.values()];

/** Facts of an instrument. Shares without an entry above are as many as the showcase's. */
export function factsOf(id: number): Facts {
  const isShare = all.some(({ shares }) => shares.some(({ instrumentid }) => instrumentid === id));
  const listed = all.flatMap(({ shares, others }) => [...shares, ...others]);
  const isin = listed.find(({ instrumentid }) => instrumentid === id)?.isin ?? '';
  return FACTS[id] ?? { ...(isShare ? newcomer : bond), isin };
}

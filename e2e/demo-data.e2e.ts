import { currentTime } from '../demo-service/clock';
import { eventsOf } from '../demo-service/company-events';
import { releasesOf, workday } from '../demo-service/company-news';
import { currencies } from '../demo-service/currencies';
import { dividendsIn } from '../demo-service/dividends';
import { tickerRow } from '../demo-service/families/ticker';
import { findInstrument } from '../demo-service/instruments';
import { textOf } from '../demo-service/release-text';
import { reportsFor } from '../demo-service/reports';
import { fillCompanyWords, storyOf } from '../demo-service/stories/story';
import { mediaItems } from '../demo-service/texts/media';
import { yearlyNews } from '../demo-service/texts/yearly-news';
import { expect, test } from './app';

/** Words that only texts of this company may contain */
const OWN_WORDS: Record<string, RegExp> = {
  'ae-noorvane': /Noorvane|megawatt|gigawatt|turbine|desalinat|solar park|ميجاواط|توربين|Windenergie/i,
  'ae-kvt': /KVT|building materials|dairy|bakery|مواد البناء|Baustoff/i,
  'no-kestrow': /Kestrow|ferry|ferries|fjord|crossings|عبّار|Fähre/i,
  'om-zuduz': /ZUDUZ|Sohar|barge|tanks in|صحار|Bunkerschiff/i,
};
const companies = Object.keys(OWN_WORDS);
const otherCompaniesIn = (text: string, company: string): string[] =>
  companies.filter((other) => other !== company && OWN_WORDS[other]!.test(text));

/** Placeholders for figures in a text. Those for dates and names may differ between languages. */
const figuresIn = (texts: string[]) =>
  texts.map((text) => (text.match(/\{(?!company|year|last|next)\w+\}/g) ?? []).sort().join(' '));

test('a press release has the same figures in every language, and ids are unique', () => {
  for (const { en, ar, de } of [
    ...yearlyNews,
    ...[...companies, 'xx-new'].flatMap((company) => storyOf(company).news),
  ])
    for (const edition of [ar, de]) expect(figuresIn(edition), edition[0]).toEqual(figuresIn(en));
  const ids = companies.flatMap((company) =>
    (['en', 'ar', 'de'] as const).flatMap((language) => releasesOf(company, language).map(({ id }) => id)),
  );
  expect(new Set(ids).size).toBe(ids.length);
});

test('texts of a company never mention the business of another', () => {
  for (const company of [...companies, 'nl-tqv']) {
    const texts = (['en', 'ar', 'de'] as const).flatMap((language) =>
      releasesOf(company, language).map((release) => Object.values(textOf(release, '')).join(' ')),
    );
    for (const language of ['en', 'ar', 'de'] as const)
      texts.push(
        ...eventsOf(company, language).map((event) => JSON.stringify(event)),
        ...reportsFor(company, language).map((report) => JSON.stringify(report)),
        ...[1, 2, 3].map((category) => JSON.stringify(mediaItems(company, category, language))),
      );
    for (const text of texts) {
      expect(otherCompaniesIn(text, company), `${company}: ${text}`).toEqual([]);
      expect(text).not.toMatch(/\{\w+\}|undefined|NaN/);
    }
    expect(texts.join(' ')).toMatch(OWN_WORDS[company] ?? /TQV/);
  }
  const news = yearlyNews.flatMap(({ en, ar, de }) =>
    Object.entries({ en, ar, de }).map(([language, text]) =>
      fillCompanyWords(text.join(' '), 'xx-new', language as 'en' | 'ar' | 'de'),
    ),
  );
  for (const text of [...news, JSON.stringify(storyOf('xx-new'))])
    expect(otherCompaniesIn(text, 'xx-new'), text).toEqual([]);
});

test('events, films and reports come in German too', () => {
  const told = (company: string, language: 'en' | 'de') => [
    ...eventsOf(company, language).map(({ Title }) => Title),
    ...reportsFor(company, language).map(({ caption }) => caption),
    ...[1, 2, 3].flatMap((category) => mediaItems(company, category, language).map(({ Title }) => Title)),
  ];
  for (const company of companies) {
    const english = new Set(told(company, 'en'));
    const same = new Set(told(company, 'de').filter((text) => english.has(text)));
    // Names of forums and "Roadshow" are the same in both languages
    expect([...same].filter((text) => !/ Forum$|^Roadshow$/.test(text))).toEqual([]);
  }
});

test('a company’s results are released on the day that its calendar names', () => {
  for (const company of companies) {
    const released = releasesOf(company, 'en').filter(({ period }) => period);
    const today = new Date(currentTime()).toISOString().slice(0, 10);
    const due = eventsOf(company, 'en')
      .filter(({ type, EventDate }) => /results|report/.test(type) && EventDate < today)
      .map(({ EventDate }) => Number(EventDate.slice(0, 10).replaceAll('-', '')));
    expect(due, company).toEqual(released.map(({ date }) => date).reverse());
  }
});

interface Row {
  Id: number;
  Links?: string[];
}

test('every document of releases, disclosures and events is a PDF with pages', async ({ request }) => {
  const list = async <T>(path: string) =>
    (await (await request.get(`/service/api/v1/${path}`)).json()) as T[];
  const linksOf = async (company: string) => {
    const disclosures = await list<Row>(`regulatorydisclosures/${company}/en-gb/999/`);
    const links = disclosures.flatMap(({ Links = [] }) => Links);
    for (const { Id } of await list<Row>(`pressreleases/${company}/de-de/999/0`)) {
      const { Attachments } = (await (await request.get(`/service/api/v1/pressreleases/${Id}`)).json()) as {
        Attachments: { atId: number; atFileName: string }[];
      };
      for (const { atId, atFileName } of Attachments)
        links.push(
          atFileName.startsWith('http')
            ? atFileName
            : `/service/files/press-releases-attachments/${atId}/${atFileName}`,
        );
    }
    for (const { Id } of await list<Row>(`fincalendar/${company}/ar-ae/0/500`))
      for (const { Location } of await list<{ Location: string }>(`fincalendar/attachments/${Id}`))
        links.push(Location);
    return links;
  };
  for (const company of companies) {
    const links = await linksOf(company);
    expect(links.length).toBeGreaterThan(50);
    for (const link of links) {
      const answer = await request.get(link);
      const file = (await answer.body()).toString('latin1');
      expect(file, link).toMatch(/^%PDF[^]*\/Count [1-4]\//);
      expect(file, link).not.toMatch(/\b(undefined|NaN|Invalid Date)\b/);
      expect(otherCompaniesIn(file, company), link).toEqual([]);
    }
  }
});

test('a call on results was recorded on the day of their release', () => {
  for (const { Title, Date: date, Year } of mediaItems('ae-noorvane', 1, 'en')) {
    const days = yearlyNews
      .filter(({ period }) => period)
      .map(({ on }) => workday(Year, on).toLocaleDateString('en-GB', { timeZone: 'UTC' }));
    expect(days, Title).toContain(date);
  }
});

test('a price changes by the same percentage in each currency', () => {
  const share = findInstrument(40110)!;
  for (const currency of currencies) {
    const { Last, PrevClose, ChangePercentage } = tickerRow(share, currency);
    expect((Last / PrevClose - 1) * 100, currency).toBeCloseTo(ChangePercentage, 1);
  }
});

interface Series {
  SerieName: string;
  Unit: string;
  Data: { Key: string; Value: number }[];
}

test('results, dividends, prices and company pages agree', async ({ request }) => {
  const get = async <T>(path: string) => (await (await request.get(`/service/api/v1/${path}`)).json()) as T;
  const performance = (company: string, id: number) =>
    get<{ tLast: number; NumberOfShares: number; NumberOfUnlistedShares: number }>(
      `performancedata/${company}/${id}/en-gb`,
    );
  const last = async (company: string, name: string) => {
    const all = await get<Series[]>(`keyfinancials/${company}/en-gb/0`);
    const { Unit, Data } = all.find(({ SerieName }) => SerieName === name)!;
    return { unit: Unit, year: Number(Data.at(-1)!.Key), value: Data.at(-1)!.Value };
  };

  for (const [company, share, currency] of [
    ['ae-noorvane', 40110, 'AED'],
    ['ae-kvt', 3071, 'AED'],
    ['no-kestrow', 7310, 'NOK'],
    ['om-zuduz', 5401, 'OMR'],
  ] as const) {
    const profit = await last(company, 'Net profit');
    expect(profit.unit).toBe(`${currency} million`);
    const paid = dividendsIn(profit.year, share).at(-1)!.paid + dividendsIn(profit.year + 1, share)[0]!.paid;
    const { NumberOfShares, NumberOfUnlistedShares } = await performance(company, share);
    const shares = NumberOfShares + NumberOfUnlistedShares;
    // Companies pay out half of their profit. Dividends per share are rounded.
    expect((paid * shares) / profit.value / 1_000_000, company).toBeCloseTo(0.5, 1);
  }

  const [shares, receipts] = [
    await performance('ae-noorvane', 40110),
    await performance('ae-noorvane', 40111),
  ];
  const ratio = (receipts.tLast * receipts.NumberOfShares * 3.6725) / (shares.tLast * shares.NumberOfShares);
  expect(Math.abs(ratio - 1)).toBeLessThan(0.1);

  const { value: megawatts } = await last('ae-noorvane', 'Generating capacity');
  const about = await (await request.get('/service/company/ae-noorvane/dynamicabout/about_en.html')).text();
  expect(about).toContain(`${megawatts.toLocaleString('en')} megawatts`);
});

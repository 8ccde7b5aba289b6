import { releasesOf, workday } from '../demo-service/company-news';
import { dividendsIn } from '../demo-service/dividends';
import { mediaItems } from '../demo-service/texts/media';
import { projectNews } from '../demo-service/texts/project-news';
import { yearlyNews } from '../demo-service/texts/yearly-news';
import { expect, test } from './app';

/** Figures that a text is filled with; dates and names may be told another way */
const filled = (texts: string[]) =>
  texts.map((text) => (text.match(/\{(?!company|year|last|next)\w+\}/g) ?? []).sort().join(' '));

test('each press release says the same in every language, under an id of its own', () => {
  for (const { en, ar, de } of [...yearlyNews, ...projectNews])
    for (const edition of [ar, de]) expect(filled(edition), edition[0]).toEqual(filled(en));
  const companies = ['ae-noorvane', 'ae-kvt', 'no-kestrow', 'om-zuduz'];
  const ids = companies.flatMap((company) =>
    (['en', 'ar', 'de'] as const).flatMap((language) => releasesOf(company, language).map(({ id }) => id)),
  );
  expect(new Set(ids).size).toBe(ids.length);
});

interface Row {
  Id: number;
  Links?: string[];
}

test('every document of releases, disclosures and events has its pages', async ({ request }) => {
  const list = async <T>(path: string) =>
    (await (await request.get(`/service/api/v1/${path}`)).json()) as T[];
  const releases = await list<Row>('pressreleases/ae-noorvane/de-de/999/0');
  const disclosures = await list<Row>('regulatorydisclosures/ae-noorvane/en-gb/999/');
  const events = [
    ...(await list<Row>('fincalendar/ae-noorvane/ar-ae/0/500')),
    ...(await list<Row>('fincalendar/no-kestrow/en-gb/0/500')),
  ];
  const links = disclosures.flatMap(({ Links = [] }) => Links);
  for (const { Id } of releases) {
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
  for (const { Id } of events)
    for (const { Location } of await list<{ Location: string }>(`fincalendar/attachments/${Id}`))
      links.push(Location);
  expect(links.length).toBeGreaterThan(50);
  for (const link of links) {
    const answer = await request.get(link);
    const file = (await answer.body()).toString('latin1');
    expect(file, link).toMatch(/^%PDF[^]*\/Count [1-4]\//);
    expect(file, link).not.toMatch(/\b(undefined|NaN|Invalid Date)\b/);
  }
});

test('a call on results was recorded on the day of their release', () => {
  for (const { Title, Date: date, Year } of mediaItems(1, 'en')) {
    const days = yearlyNews
      .filter(({ period }) => period)
      .map(({ on }) => workday(Year, on).toLocaleDateString('en-GB', { timeZone: 'UTC' }));
    expect(days, Title).toContain(date);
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
    get<{ tLast: number; NumberOfShares: number }>(`performancedata/${company}/${id}/en-gb`);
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
    const { NumberOfShares } = await performance(company, share);
    // Half of it, but for amounts that are rounded
    expect((paid * NumberOfShares) / profit.value / 1_000_000, company).toBeCloseTo(0.5, 1);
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

import { releasesOf } from '../demo-service/company-news';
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

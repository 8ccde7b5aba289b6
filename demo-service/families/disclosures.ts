import { companies, languageOf } from '../company-news';
import { disclosuresOf, type Disclosure } from '../company-notices';
import { pdf } from '../pdf';
import { Content, notFound, serviceBase, type Route } from '../router';

function titleOf({ day, year, ...notice }: Disclosure, language: 'en' | 'ar'): string {
  const values: Record<string, string | number> = {
    year,
    last: year - 1,
    month: day.toLocaleDateString(language === 'ar' ? 'ar-AE' : 'en-GB', { month: 'long', timeZone: 'UTC' }),
  };
  return notice[language].replace(/\{(\w+)\}/g, (_, name: string) => String(values[name]));
}

function file(company: string, id: string, name: string) {
  const disclosure = disclosuresOf().find((entry) => entry.id === id && entry.files.includes(name));
  const issuer = companies[company]?.names.en;
  if (!disclosure || !issuer) return notFound();
  const date = disclosure.day.toLocaleDateString('en-GB', { dateStyle: 'long', timeZone: 'UTC' });
  const paragraphs = [
    `${issuer} publishes this document under the exchange’s rules on continuing obligations.`,
    'Shareholders who have questions reach the investor relations team on every working day.',
  ];
  const text = { header: `${issuer} · ${date} · ${name}`, title: titleOf(disclosure, 'en'), paragraphs };
  return new Content('application/pdf', pdf(text));
}

export const disclosureRoutes: Route[] = [
  [/^api\/v1\/regulatorydisclosures\/([^/]+)\/(?:(disclosures\w*)\/)?([\w-]+)\/(\d+)\/(\d{8})?$/i, (request, company = '', module = '', language = '', count, cursor) =>
    disclosuresOf()
      .filter(({ topic }) => !module.includes('_') || topic === module.split('_')[1])
      .filter(({ id }) => !cursor || id.replaceAll('-', '') < cursor)
      .slice(0, Number(count))
      .map((entry) => ({
        Title: titleOf(entry, languageOf(language)),
        PublishDate: `${entry.id}T08:30:00`,
        Description: '',
        Links: entry.files.map((name) => `${serviceBase(request)}files/disclosures/${company.toLowerCase()}/${entry.id}/${name}`),
      }))],
  [/^files\/disclosures\/([^/]+)\/([\d-]+)\/(.+)$/, (_, company = '', id = '', name = '') => file(company, id, name)],
]; // prettier-ignore

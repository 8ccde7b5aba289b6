import { languageOf } from '../company-news';
import { disclosuresOf, type Disclosure } from '../company-notices';
import { paper } from '../company-papers';
import { notFound, serviceBase, type Route } from '../router';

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
  if (!disclosure) return notFound();
  return paper(name, { company, day: disclosure.day, title: titleOf(disclosure, 'en') });
}

export const disclosureRoutes: Route[] = [
  [/^api\/v1\/regulatorydisclosures\/([^/]+)\/(?:(disclosures\w*)\/)?([\w-]+)\/(\d+)\/(\d{8})?$/i, (request, company = '', module = '', language = '', count, cursor) =>
    disclosuresOf()
      .filter(({ topic }) => !module.includes('_') || topic === module.split('_')[1])
      // Includes the cursor's own day, which the last page may have cut in two. The app removes duplicates.
      .filter(({ id }) => !cursor || id.slice(0, 10).replaceAll('-', '') <= cursor)
      .slice(0, Number(count))
      .map((entry) => ({
        Title: titleOf(entry, languageOf(language)),
        PublishDate: `${entry.id}:30:00`,
        Description: '',
        Links: entry.files.map((name) => `${serviceBase(request)}files/disclosures/${company.toLowerCase()}/${entry.id}/${name}`),
      }))],
  [/^files\/disclosures\/([^/]+)\/([\dT-]+)\/(.+)$/, (_, company = '', id = '', name = '') => file(company, id, name)],
]; // prettier-ignore

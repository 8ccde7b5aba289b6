import { newsLanguageOf, type NewsLanguage } from '../company-news';
import { disclosuresOf, type Disclosure } from '../company-notices';
import { paper } from '../company-papers';
import { notFound, serviceBase, type Route } from '../router';
import { wordsIn } from '../texts/german';
import { LOCALES } from '../texts/wording';

function titleOf({ day, year, ...notice }: Disclosure, language: NewsLanguage): string {
  const values: Record<string, string | number> = {
    year,
    last: year - 1,
    month: day.toLocaleDateString(LOCALES[language], { month: 'long', timeZone: 'UTC' }),
  };
  return wordsIn(notice, language).replace(/\{(\w+)\}/g, (_, name: string) => String(values[name]));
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
        Title: titleOf(entry, newsLanguageOf(language)),
        PublishDate: `${entry.id}:30:00`,
        Description: '',
        Links: entry.files.map((name) => `${serviceBase(request)}files/disclosures/${company.toLowerCase()}/${entry.id}/${name}`),
      }))],
  [/^files\/disclosures\/([^/]+)\/([\dT-]+)\/(.+)$/, (_, company = '', id = '', name = '') => file(company, id, name)],
]; // prettier-ignore

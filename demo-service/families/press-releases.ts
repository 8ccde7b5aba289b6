import { shareOf } from '../companies';
import { changeOn, findRelease, newsLanguageOf, releasesOf, type Release } from '../company-news';
import type { Period } from '../figures';
import { paper } from '../company-papers';
import { findInstrument } from '../instruments';
import { revenueChart, solarPark } from '../pictures';
import { plain, textOf } from '../release-text';
import { Content, notFound, serviceBase, type DemoRequest, type Route } from '../router';

const row = (release: Release, base: string) => ({
  Id: release.id,
  Title: textOf(release, base).title,
  DateNumeric: release.date,
  PriceChange: changeOn(shareOf(release.company), release.date),
  Attachment: (release.files?.length ?? 0) > 0,
  ...(release.isOnFeed && { prLink: `${base}newsfeed/${release.id}` }),
});

function contains(release: Release, words: string): boolean {
  const { title, body } = textOf(release, '');
  return [title, ...plain(body)].join(' ').toLowerCase().includes(words.toLowerCase());
}

/** "disclosures" are all releases that the exchange requires, which leaves out those about projects */
const isAbout = ({ topic }: Release, wanted: string): boolean =>
  wanted === 'disclosures' ? topic !== 'projects' : topic === wanted;

interface Page {
  company: string;
  /** "pressreleases_projects" lists one topic */
  module?: string;
  language: string;
  count: string;
  /** Date of the last release that the app has, 0 for the first page */
  cursor: string;
  /** Ids of the releases of that date that the app has */
  known?: string;
  keyword?: string;
}

function list(
  request: DemoRequest,
  { company, module = '', language, count, cursor, known = '', keyword = '' }: Page,
) {
  const topic = module.split('_')[1];
  const ids = known.split(',').map(Number);
  return releasesOf(company.toLowerCase(), newsLanguageOf(language))
    .filter((release) => !topic || isAbout(release, topic))
    .filter(({ id, date }) => !Number(cursor) || (date <= Number(cursor) && !ids.includes(id)))
    .filter((release) => !keyword || contains(release, keyword))
    .slice(0, Number(count))
    .map((release) => row(release, serviceBase(request)));
}

function detail(request: DemoRequest, id: string, shares = '') {
  const release = findRelease(Number(id));
  if (!release) return notFound();
  const base = serviceBase(request);
  return {
    ...row(release, base),
    Message: textOf(release, base).body,
    Attachments: (release.files ?? []).map((name) => ({
      atId: release.id,
      atFileName: release.isOnFeed ? `${base}newsfeed/${release.id}/${encodeURIComponent(name)}` : name,
    })),
    OwnShares1DChange: shares
      .split(',')
      .flatMap((share) => findInstrument(share) ?? [])
      .map((share) => ({ Ticker: share.ticker, ChangePro: changeOn(share.id, release.date) })),
  };
}

function attachment(id: string, name: string) {
  const release = findRelease(Number(id));
  if (!release?.files?.includes(name)) return notFound();
  const { title, body } = textOf({ ...release, language: 'en' }, '');
  const day = new Date(`${String(release.date).replace(/(....)(..)(..)/, '$1-$2-$3')}T00:00:00Z`);
  return paper(name, { company: release.company, day, title, text: plain(body) });
}

const picture = (text: string) => new Content('image/svg+xml', text);

export const pressReleaseRoutes: Route[] = [
  [/^api\/v1\/pressreleases\/(?:full\/)?(\d+)(?:\/([\d,]*))?$/, detail],
  [/^api\/v1\/pressreleases\/([^/]+)\/([\w-]+)\/(\d{8})\/(\d{8})$/, (request, company = '', language = '', from, to) =>
    releasesOf(company.toLowerCase(), newsLanguageOf(language))
      .filter(({ date }) => date >= Number(from) && date <= Number(to))
      .map((release) => row(release, serviceBase(request)))],
  [/^api\/v1\/pressreleases\/([^/]+)\/([\w-]+)\/(\d+)\/a\/(\d+)(?:\/([\d,]+))?$/, (request, company = '', language = '', count = '', cursor = '', known) =>
    list(request, { company, language, count, cursor, known, keyword: request.query.get('keyword') ?? '' })],
  // Behind a cursor stand the known ids, then the search text; behind 0 the search text alone
  [/^api\/v1\/pressreleases\/([^/]+)\/(?:(pressreleases\w*)\/)?([\w-]+)\/(\d+)\/(?:0|(\d+)(?:\/([\d,]+))?)(?:\/(.+))?$/, (request, company = '', module, language = '', count = '', cursor = '', known, keyword) =>
    list(request, { company, module, language, count, cursor, known, keyword })],
  [/^newsfeed\/(\d+)\/feed$/, detail],
  [/^newsfeed\/(\d+)\/(.+\.pdf)$/, (_, id = '', name = '') => attachment(id, name)],
  [/^files\/press-releases-attachments\/(\d+)\/(.+)$/, (_, id = '', name = '') => attachment(id, name)],
  [/^files\/pictures\/revenue-(\d{4})-(\w\w)\.svg$/, ({ query }, year, period) =>
    picture(revenueChart(query.get('company') ?? 'ae-noorvane', Number(year), period as Period, newsLanguageOf(query.get('language') ?? '')))],
  [/^files\/pictures\/solar-park\.svg$/, () => picture(solarPark())],
]; // prettier-ignore

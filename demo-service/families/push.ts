import { randomUUID } from 'node:crypto';
import { currentTime } from '../clock';
import { newsLanguageOf, releasesOf, type NewsLanguage } from '../company-news';
import { textOf } from '../release-text';
import { reportTag, reportsFor } from '../reports';
import { Content, parsed, type DemoRequest, type Route } from '../router';

interface Query {
  CompanyCode: string;
  Handle?: string;
  RegistrationId?: string;
  /** Requests messages from this day on: "20260305" */
  FromTime: string;
  Lang: string;
}

const query = ({ body }: DemoRequest) => parsed(body) as Query;
const refused = () => new Content('application/json', '{"Message":"INVALID_REGISTRATION"}', 400);

/** "2026-03-05T04:00:00Z": releases go out at eight in the morning, Abu Dhabi time */
const morningOf = (date: number): string => String(date).replace(/(\d{4})(\d\d)(\d\d)/, '$1-$2-$3T04:00:00Z');

/** Every press release is announced on the day it is published */
const releaseMessages = (company: string, language: NewsLanguage) =>
  releasesOf(company, language).map((release) => ({
    Id: release.id,
    Title: textOf(release, '').title,
    JsonData: { module: 'pressreleases', MsgId: release.id, Id: release.id },
    CreatedOn: morningOf(release.date),
    Module: 'pressreleases',
  }));

/** Hours since each report was announced, so that an inbox always has messages of different ages */
const AGES = [3, 50, 120, 300];

const reportMessages = (company: string, language: NewsLanguage) =>
  reportsFor(company, language)
    .filter(({ isOffered }) => isOffered)
    .slice(0, AGES.length)
    .map((report, index) => ({
      Id: index + 1,
      Title: [report.caption, report.year].filter(Boolean).join(' '),
      JsonData: {
        module: 'report',
        MsgId: index + 1,
        TabId: report.tab,
        FileName: report.name,
        ETag: reportTag(report),
      },
      CreatedOn: new Date(currentTime() - AGES[index]! * 3_600_000).toISOString(),
      Module: 'report',
    }));

const dayOf = ({ CreatedOn }: { CreatedOn: string }): number =>
  Number(CreatedOn.slice(0, 10).replaceAll('-', ''));

const messages = (company: string, language: string, since: number) =>
  [
    ...releaseMessages(company, newsLanguageOf(language)),
    ...reportMessages(company, newsLanguageOf(language)),
  ].filter((message) => dayOf(message) >= since);

/** Devices that have asked before. New ones get messages of one year more, or their inbox would be empty. */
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
      const device = RegistrationId + Lang;
      const since = known.has(device) ? Number(FromTime) : Number(FromTime) - 1_00_00;
      known.add(device);
      return messages(CompanyCode.toLowerCase(), Lang, since);
    },
  ],
];

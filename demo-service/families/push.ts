import { randomUUID } from 'node:crypto';
import { languageOf, releasesOf } from '../company-news';
import { textOf } from '../release-text';
import { Content, type DemoRequest, type Route } from '../router';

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

/** "2026-03-05T04:00:00Z": releases go out at eight in the morning, Abu Dhabi time */
const morningOf = (date: number): string => String(date).replace(/(\d{4})(\d\d)(\d\d)/, '$1-$2-$3T04:00:00Z');

/** Every press release is announced on the day it is published */
const messages = (company: string, language: string, since: number) =>
  releasesOf(company.toLowerCase(), languageOf(language))
    .filter(({ date }) => date >= since)
    .map((release) => ({
      Id: release.id,
      Title: textOf(release, '').title,
      JsonData: { module: 'pressreleases', MsgId: release.id, Id: release.id },
      CreatedOn: morningOf(release.date),
      Module: 'pressreleases',
    }));

/** Devices that have asked before; a new one gets a year of messages, so that its inbox shows something */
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
      return messages(CompanyCode, Lang, since);
    },
  ],
];

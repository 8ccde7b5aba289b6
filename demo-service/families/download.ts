import { newsLanguageOf } from '../company-news';
import { fileOf, reportsFor, reportTag, type Report } from '../reports';
import type { Route } from '../router';

const megabytes = (report: Report) => fileOf(report).length / 1_000_000;

const offered = (company = '', language = '') =>
  reportsFor(company, newsLanguageOf(language)).filter(({ isOffered }) => isOffered);

const item = (report: Report) => ({
  FileName: report.name,
  ETag: reportTag(report),
  FileSize: megabytes(report),
  Folder: report.folder,
});

/** Reports that new users are offered for their first download */
export const downloadRoutes: Route[] = [
  [/^api\/v1\/download\/totalsize\/([^/]+)\/([^/]+)$/, (_, company, language) =>
    offered(company, language).reduce((sum, report) => sum + megabytes(report), 0)],
  [/^api\/v1\/download\/([^/]+)\/([^/]+)$/, (_, company, language) => {
    const groups: Record<string, object[]> = {};
    for (const report of offered(company, language)) (groups[report.tab] ??= []).push(item(report));
    return { report: groups };
  }],
]; // prettier-ignore

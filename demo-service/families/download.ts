import { fileOf, findReport, reportsFor, tagOf, type Report } from '../reports';
import { Content, notFound, type Route } from '../router';

const megabytes = (report: Report) => fileOf(report).length / 1_000_000;

const item = (report: Report) => ({
  FileName: report.name,
  ETag: tagOf(fileOf(report)),
  FileSize: megabytes(report),
  Folder: report.folder,
});

/** The reports that a new user is offered to take along, and the file store that has them */
export const downloadRoutes: Route[] = [
  [/^api\/v1\/download\/totalsize\/([^/]+)\/[^/]+$/, (_, company = '') =>
    reportsFor(company).reduce((sum, report) => sum + megabytes(report), 0)],
  [/^api\/v1\/download\/([^/]+)\/[^/]+$/, (_, company = '') => {
    const groups: Record<string, object[]> = {};
    for (const report of reportsFor(company)) (groups[report.group] ??= []).push(item(report));
    return { report: groups };
  }],
  [/^files\/reports\/([^/]+)\/([^/]+)$/, (_, company = '', name = '') => {
    const report = findReport(company, name);
    return report ? new Content('application/pdf', fileOf(report)) : notFound();
  }],
]; // prettier-ignore

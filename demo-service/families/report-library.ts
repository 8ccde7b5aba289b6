import { newsLanguageOf } from '../company-news';
import { fileOf, findReport, reportsFor, reportTag, thumbnailOf } from '../reports';
import { Content, notFound, type Route } from '../router';

/** The tabs of a company's report library, and the file store with the reports and their thumbnails */
export const reportLibraryRoutes: Route[] = [
  [/^api\/v1\/documentlibrary\/([^/]+)\/([^/]+)\/report\/([^/]+)$/, (_, company = '', language = '', tab = '') =>
    reportsFor(company, newsLanguageOf(language))
      .filter((report) => report.tab === tab)
      .map((report) => ({ FileName: report.name, ETag: reportTag(report) }))],
  [/^files\/reports\/([^/]+)\/([^/]+)$/, (_, company = '', name = '') => {
    const report = findReport(company, name);
    return report ? new Content('application/pdf', fileOf(report)) : notFound();
  }],
  [/^files\/report-thumbnails\/([^/]+)\/([^/]+)_(?:63_90|86_125)(_land)?(?:_[23]x)?\.jpg$/, (_, company = '', name = '', land = '') => {
    const report = findReport(company, `${name}.pdf`);
    return report ? new Content('image/svg+xml', thumbnailOf(report, land !== '')) : notFound();
  }],
]; // prettier-ignore

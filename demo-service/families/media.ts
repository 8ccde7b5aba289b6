import path from 'node:path';
import { newsLanguageOf } from '../company-news';
import { file } from '../files';
import { tagOf } from '../reports';
import { notFound, serviceBase, type Route } from '../router';
import { categoriesOf, mediaItems } from '../texts/media';

const folder = path.resolve(import.meta.dirname, '../media');

/** Recorded calls and films by category. Several entries may use the same recording. */
export const mediaRoutes: Route[] = [
  [/^api\/v1\/media\/cat\/([^/]+)\/([^/]+)$/, (_, company = '', language = '') =>
    categoriesOf(company.toLowerCase(), newsLanguageOf(language))],
  [/^api\/v1\/media\/([^/]+)\/([^/]+)\/([^/]+)$/, (request, company = '', category = '', language = '') =>
    mediaItems(company.toLowerCase(), Number(category), newsLanguageOf(language)).map(({ name, recording, ...item }) => {
      const [base, type] = [encodeURIComponent(name), recording.split('.')[1]];
      return {
        ...item,
        FileName: `${serviceBase(request)}files/media/${recording}/${base}_${tagOf(name + recording)}.${type}`,
        FileNameWithNoETag: `${base}.${type}`,
        FileType: type,
      };
    })],
  [/^files\/media\/([\w-]+\.\w+)\/[^/]+$/, (_, recording) =>
    recording ? file(folder, recording) : notFound()],
]; // prettier-ignore

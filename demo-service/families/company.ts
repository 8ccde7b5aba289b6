import { existsSync } from 'node:fs';
import path from 'node:path';
import { companyOf, isNew, picturesCompanyOf } from '../companies';
import { file } from '../files';
import { Content, type Route } from '../router';
import { neutralPage } from '../texts/company-pages';

const folder = path.resolve(import.meta.dirname, '../company');

function thumbnail(company: string, image: string) {
  const pictures = `${picturesCompanyOf(company)}/menu-images`;
  const name = existsSync(path.join(folder, pictures, image)) ? image : 'image-default';
  return file(folder, `${pictures}/${name}/landscape.jpg`);
}

/** Pages exist in English and Arabic. Requests for another language get the English page. */
const written = (name: string): string =>
  existsSync(path.join(folder, name)) ? name : name.replace(/_[a-z]{2}(?=(_25)?\.html$)/, '_en');

/** Files of each company: static pages, pictures for the side menu and the media library */
export const companyRoutes: Route[] = [
  // One picture in portrait and one in landscape format serve all devices
  [/^company\/([^/]+)\/menu-images\/(?!thumbnails)([^/]+)\/([^/]+)\.jpg$/, (_, company = '', image = '', variant = '') =>
    file(folder, `${picturesCompanyOf(company)}/menu-images/${image}/${variant.includes('landscape') ? 'landscape' : 'portrait'}.jpg`)],
  [/^company\/([^/]+)\/menu-images\/(thumbnails\/.+)$/, (_, company = '', name) =>
    file(folder, `${picturesCompanyOf(company)}/menu-images/${name}`)],
  [/^company\/([^/]+)\/thumbnail\/([^/]+)\.jpg$/, (_, company = '', image = '') => thumbnail(company, image)],
  // Shared mails show the application's icon
  [/^company\/([^/]+)\/appicon\.png$/, (_, company = '') => file(companyOf(company).folder, 'icon.png')],
  [/^company\/([^/]+)\/(.+)$/, (_, company = '', name = '') =>
    isNew(company) && name.endsWith('.html')
      ? new Content('text/html; charset=utf-8', neutralPage(company, path.basename(name, '.html')))
      : file(folder, written(`${company}/${name}`))],
]; // prettier-ignore

import path from 'node:path';
import { modelOf } from '../companies';
import { file } from '../files';
import type { Route } from '../router';

const folder = path.resolve(import.meta.dirname, '../company');

/** What each company keeps on the service: static pages, the application's icon, pictures for the side menu and the media library */
export const companyRoutes: Route[] = [
  // One upright picture and one on its side stand for all kinds of devices
  [/^company\/([^/]+)\/menu-images\/(?!thumbnails)([^/]+)\/([^/]+)\.jpg$/, (_, company = '', image = '', variant = '') =>
    file(folder, `${modelOf(company)}/menu-images/${image}/${variant.includes('landscape') ? 'landscape' : 'portrait'}.jpg`)],
  [/^company\/([^/]+)\/thumbnail\/([^/]+)\.jpg$/, (_, company = '', image = '') =>
    file(folder, `${modelOf(company)}/menu-images/${image}/landscape.jpg`)],
  [/^company\/([^/]+)\/(.+)$/, (_, company = '', name = '') => file(folder, `${modelOf(company)}/${name}`)],
]; // prettier-ignore

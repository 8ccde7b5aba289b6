import path from 'node:path';
import { file } from '../files';
import type { Route } from '../router';

const folder = path.resolve(import.meta.dirname, '../company');

/** What each company keeps on the service: static pages, the application's icon */
export const companyRoutes: Route[] = [[/^company\/(.+)$/, (_, name = '') => file(folder, name)]];

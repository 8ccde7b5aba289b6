import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { picturesCompanyOf } from '../companies';
import { tagOf } from '../reports';
import type { Route } from '../router';

type Title = [english: string, arabic: string];
const EVENING: Title = ['Dunes in the evening', 'الكثبان مساءً'];

/** Titles by company and picture */
const TITLES: Record<string, Record<string, Title | undefined> | undefined> = {
  'ae-noorvane': {
    'image-default': ['Power and water', 'الطاقة والماء'],
    dunes: EVENING,
    solar: ['Barqa Solar Park', 'محطة برقة للطاقة الشمسية'],
    wind: ['Jabal Reeh Wind Farm', 'مزرعة رياح جبل الريح'],
  },
  'no-kestrow': { 'image-default': ['Lighthouse in the evening', 'منارة مساءً'] },
  'om-zuduz': { 'image-default': ['The port at night', 'الميناء ليلًا'] },
  'nl-tqv': { 'image-default': ['Lock in the evening', 'هويس في المساء'] },
  'ae-kvt': { 'image-default': EVENING, moonlight: ['Dunes by moonlight', 'الكثبان في ضوء القمر'] },
};

/** Pictures that users can choose as the side menu's background */
export const menuImageRoutes: Route[] = [
  [/^api\/v1\/menuimage\/([\w-]+)\/([\w-]+)$/, (_, company = '', language = '') => {
    const source = picturesCompanyOf(company.toLowerCase());
    const titles = TITLES[source];
    const folder = path.join(import.meta.dirname, '../company', source, 'menu-images');
    if (!existsSync(folder)) return [];
    const names = readdirSync(folder).filter((name) => name !== 'thumbnails');
    return names.map((name) => ({
      FileName: `${name}.jpg`,
      ETag: tagOf(readFileSync(path.join(folder, name, 'portrait.jpg'))),
      Title: titles?.[name]?.[language.startsWith('ar') ? 1 : 0] ?? '',
    }));
  }],
]; // prettier-ignore

// node tools/pictures.mjs [text]: redraws the app's pictures, all or those whose path contains the text.
// The icons in src/widgets/icons are drawn by hand; the white ones here are made from them.
import { mkdirSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { root } from './lib.mjs';
import { cropped, evening, harbour, lighthouse, lock, night } from './pictures/banners.mjs';
import { kestrow, kvt, noorvane, tqv, zuduz } from './pictures/brands.mjs';
import { icon, iconAt } from './pictures/icons.mjs';
import { prompts, updateNotice, welcome } from './pictures/illustrations.mjs';
import { drawPortrait, people } from './pictures/portraits.mjs';
import { close, draw, paint } from './pictures/studio.mjs';

const wanted = process.argv[2] ?? '';

function write(file, content) {
  mkdirSync(path.dirname(path.join(root, file)), { recursive: true });
  writeFileSync(path.join(root, file), content);
  console.log(`${file}  ${(content.length / 1000).toFixed(1)} kB`);
}

const images = 'src/assets/img';
const service = 'demo-service/company/ae-noorvane';
const menuImages = (company, name, drawn) => {
  const folder = `demo-service/company/${company}/menu-images`;
  return {
    [`${folder}/${name}/portrait.jpg`]: [drawn(750, 1334), 750, 1334, true],
    [`${folder}/${name}/landscape.jpg`]: [drawn(1334, 750), 1334, 750, true],
    [`${folder}/thumbnails/${name}.jpg`]: [drawn(750, 1334), 240, 426, true],
  };
};

// SVG files
const drawings = {
  [`${images}/home/home-login-icon.svg`]: icon('ios-velt-account', '#fff'),
  [`${images}/home/home-contact-us-icon.svg`]: icon('velt-mail', '#fff'),
  [`${images}/home/home-setting-icon.svg`]: icon('velt-settings-white', '#fff'),
  [`${images}/home/home-press-release-icon.svg`]: icon('megaphone', '#fff'),
  [`${images}/home/icon-pdf-white.svg`]: icon('pdf', '#fff'),
  [`${images}/home/burger-icon.svg`]: icon('velt-menu', '#fff'),
  'src/assets/icon/white-burger-icon.svg': icon('velt-menu', '#fff'),
  'src/assets/icon/home-expand-icon.svg':
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 15 10" fill="none" stroke="#fff" stroke-width="2" stroke-linecap="round" stroke-linejoin="round"><path d="m2 2 5.5 5.5L13 2"/></svg>',
  ...Object.fromEntries(
    Object.entries({
      calendar: 'velt-calendar',
      keyfinancials: 'velt-indices',
      pressreleases: 'velt-document',
      pressreleases_disclosures: 'megaphone',
      report: 'velt-big-download',
      sharegraph: 'velt-price-up',
    }).map(([module, name]) => [`src/assets/icon/zuduz-${module}-icon.svg`, icon(name, '#fff')]),
  ),
  'src/assets/icon/notification-permission-bell.svg': prompts.bell,
  'companies/showcase/logo.svg': noorvane.logo,
  'companies/showcase/logo-white.svg': noorvane.logoWhite,
  'companies/ae-kvt/logo.svg': kvt.logo,
  'companies/ae-kvt/logo-white.svg': kvt.logoWhite,
  ...Object.fromEntries(
    Object.entries(people).flatMap(([company, portraits]) =>
      Object.entries(portraits).map(([name, person]) => [
        `companies/${company}/${name}.svg`,
        drawPortrait(person),
      ]),
    ),
  ),
  'companies/kestrow/logo.svg': kestrow.logo,
  'companies/kestrow/logo-white.svg': kestrow.logoWhite,
  'companies/zuduz/logo.svg': zuduz.logo,
  'companies/zuduz/logo-white.svg': zuduz.logoWhite,
  'companies/nl-tqv/logo.svg': tqv.logo,
  'companies/nl-tqv/logo-white.svg': tqv.logoWhite,
};

// PNG files: a drawing, its width, and its height where it isn't square
const button = (name) => [
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 88 88">${iconAt(name, 44, 44, 56, '#fff')}</svg>`,
  88,
];
const pictures = {
  [`${images}/back.png`]: button('velt-back'),
  [`${images}/back-arabic.png`]: button('velt-forward'),
  [`${images}/share.png`]: button('velt-share'),
  [`${images}/android-back.png`]: button('arrow-back'),
  [`${images}/android-back-arabic.png`]: button('arrow-forward'),
  [`${images}/android-share.png`]: button('share-nodes'),
  [`${images}/update-popup-icon.png`]: [updateNotice, 480, 360],
  [`${images}/welcome/welcome_intro.png`]: [welcome.intro, 900],
  [`${images}/welcome/welcome_watchlist.png`]: [welcome.watchlist, 900],
  [`${images}/welcome/welcome_indices.png`]: [welcome.indices, 900],
  [`${images}/helpsignin/sync.png`]: [prompts.sync, 900, 540],
  [`${images}/permissions/alert.png`]: [prompts.notification, 720, 540],
  'companies/showcase/icon.png': [noorvane.icon, 1024],
  'companies/ae-kvt/icon.png': [kvt.icon, 1024],
  'companies/kestrow/icon.png': [kestrow.icon, 1024],
  'companies/nl-tqv/icon.png': [tqv.icon, 1024],
  'companies/zuduz/icon.png': [zuduz.icon, 1024],
  [`${images}/home/kestrow-banner.png`]: [lighthouse, 1170, 810],
  [`${images}/home/zol-kw-home-banner.jpg`]: [harbour, 1170, 660, true],
  ...menuImages('ae-kvt', 'image-default', evening),
  ...menuImages('ae-kvt', 'moonlight', night),
  ...menuImages('no-kestrow', 'image-default', (...size) => cropped(lighthouse, 'xMax', ...size, 0.3)),
  ...menuImages('om-zuduz', 'image-default', (...size) => cropped(harbour, 'xMid', ...size, 0.5)),
  ...menuImages('nl-tqv', 'image-default', (...size) => cropped(lock, 'xMid', ...size, 0.3)),
  'demo-service/company/thumbnail/default.png': [
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 180"><path fill="#e1ebee" d="M0 0h320v180H0z"/>${iconAt('velt-audio', 160, 90, 72, '#17697a')}</svg>`,
    320,
    180,
  ],
};

// Backgrounds of the side menu, by the names that the data service lists
const portrait = { width: 750, height: 1334 };
const landscape = { width: 1334, height: 750 };
const thumbnail = { width: 240, height: 426 };

for (const [file, drawing] of Object.entries(drawings)) if (file.includes(wanted)) write(file, drawing);
for (const [file, picture] of Object.entries(pictures)) {
  if (file.includes(wanted)) write(file, await draw(...picture));
}
for (const name of ['image-default', 'solar', 'wind', 'dunes']) {
  const folder = `${service}/menu-images`;
  const files = [
    `${folder}/${name}/portrait.jpg`,
    `${folder}/thumbnails/${name}.jpg`,
    `${folder}/${name}/landscape.jpg`,
  ];
  if (!files.some((file) => file.includes(wanted))) continue;
  const paintings = [...(await paint(name, [portrait, thumbnail])), ...(await paint(name, [landscape]))];
  files.forEach((file, index) => write(file, paintings[index]));
}
await close();

/*
 * Draws pictures as SVG text: a revenue chart, a desert landscape, a captcha and an app icon. Each
 * function builds its shapes as strings and hands them to one shared wrapper, whose viewBox equals
 * the pixel size, so coordinates count in pixels. Shapes drawn later cover earlier ones, so
 * backgrounds come first. The chart reads its numbers from `figuresOf`, and the captcha is the one
 * random picture.
 */
import { companyOf } from './companies';
import type { NewsLanguage } from './company-news';
import { figuresOf, type Period } from './figures';

const svg = (width: number, height: number, drawn: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" font-family="Helvetica, Arial, sans-serif" font-size="15">${drawn}</svg>`;

/** The revenue of five years as columns */
export function revenueChart(company: string, year: number, period: Period, language: NewsLanguage): string {
  const years = Array.from({ length: 5 }, (_, index) => year - 4 + index);
  const values = years.map((each) => figuresOf(company, each, period).revenue);
  // The highest year fills 190 units above the base at y 250, so its column starts at y 60. A year
  // with half that revenue gets 95 and starts at y 155, with its number 10 above.
  const highest = Math.max(...values);
  const columns = years.map((each, index) => {
    const height = (values[index]! / highest) * 190;
    // Columns are 80 wide with gaps of 30, so the fifth runs from 470 to 550 of 580.
    const left = 30 + index * 110;
    const color = each === year ? '#e8a33d' : companyOf(company).color;
    return (
      `<rect x="${left}" y="${250 - height}" width="80" height="${height}" rx="6" fill="${color}"/>` +
      `<text x="${left + 40}" y="${240 - height}" text-anchor="middle" fill="#17252a">${values[index]!.toLocaleString(language === 'de' ? 'de' : 'en')}</text>` +
      `<text x="${left + 40}" y="274" text-anchor="middle" fill="#5b6b71">${each}</text>`
    );
  });
  return svg(580, 290, `<rect width="580" height="290" rx="10" fill="#fff"/>${columns.join('')}`);
}

/** Rows of panels in the desert at sunrise */
export function solarPark(): string {
  const rows = Array.from({ length: 5 }, (_, row) => {
    // Row 0 starts at y 175 with size 34, row 4 at y 319 with size 90, so nearer rows look larger.
    const [top, size] = [175 + row * 24 + row * row * 3, 34 + row * 14];
    return Array.from({ length: 18 }, (_, index) => {
      const left = index * (size + 6) - row * 22;
      return `<path d="M${left} ${top + size * 0.42}l${size * 0.24}-${size * 0.42}h${size * 0.76}l-${size * 0.24} ${size * 0.42}z" fill="#0b3c49" stroke="#5fa3b3" stroke-width="1"/>`;
    }).join('');
  });
  const sky =
    '<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#f7d9a8"/><stop offset="1" stop-color="#f0a95b"/></linearGradient>';
  return svg(
    640,
    360,
    `<defs>${sky}</defs><rect width="640" height="360" fill="url(#sky)"/><circle cx="470" cy="120" r="38" fill="#fff3d6"/><path d="M0 165q160-45 320-12t320-22v229H0z" fill="#d9b27c"/>${rows.join('')}`,
  );
}

/** Captcha picture of some letters, as a data URL */
export function captchaPicture(letters: string): string {
  // Whole number around zero: a range of 10 gives -5 to 5.
  const random = (range: number) => Math.round((Math.random() - 0.5) * range);
  const drawn = Array.from(letters, (letter, index) => {
    // Centres lie at 28, 62, 96, 130 and 164, so five letters fit the width of 192.
    const [x, y] = [28 + index * 34, 42 + random(10)];
    return `<text x="${x}" y="${y}" transform="rotate(${random(40)} ${x} ${y - 10})" text-anchor="middle" font-size="30" font-weight="700" fill="#17697a">${letter}</text>`;
  });
  const lines = Array.from(
    { length: 4 },
    () =>
      `<path d="M0 ${30 + random(50)}q96 ${random(70)} 192 ${random(50)}" fill="none" stroke="#84949a" stroke-width="1.5"/>`,
  );
  const picture = svg(
    192,
    60,
    `<rect width="192" height="60" fill="#e1ebee"/>${lines.join('')}${drawn.join('')}`,
  );
  return `data:image/svg+xml;base64,${Buffer.from(picture).toString('base64')}`;
}

/**
 * An index beyond these seven gets the grey fallback in `appIcon`.
 */
const ICON_COLOURS = ['#0b3c49', '#17697a', '#00577d', '#5a3d7a', '#8a4b16', '#1b7f4b', '#a33a2c'];

/** The icon of an application: its first letter */
export const appIcon = (name: string, index: number): string =>
  svg(
    120,
    120,
    `<rect width="120" height="120" rx="26" fill="${ICON_COLOURS[index] ?? '#5b6b71'}"/><text x="60" y="82" text-anchor="middle" font-size="62" font-weight="700" fill="#fff">${/\w/.exec(name)?.[0] ?? ''}</text>`,
  );

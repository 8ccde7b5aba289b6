/*
 * Turns the text templates of a release into a title and HTML, and HTML back into plain lines for
 * PDF files. `textOf` sends each template of the release's language through `filled`, which looks
 * up the figures and dividends of the company and replaces words in braces. Tables and pictures
 * are such words too, so they arrive as finished markup inside the filled text. `plain` works on
 * that markup: it drops scripts first, then turns cells and list items into characters before it
 * removes the remaining tags.
 */
import { companyOf, shareOf } from './companies';
import { dayBefore, workday, type NewsLanguage, type Release } from './company-news';
import { dividendsIn } from './dividends';
import { figuresOf, type Figures } from './figures';
import { fillCompanyWords, mailOf } from './stories/story';
import { MARKETS_DAY, MEETING } from './texts/yearly-events';
import { LOCALES, millions, money } from './texts/wording';

/** Title and HTML text of a release, with the styled tables, pictures and links that authors send */
export function textOf(release: Release, base: string): { title: string; body: string } {
  // The first template is the title, the others are paragraphs.
  const [title, ...paragraphs] = release[release.language].map((text) => filled(text, release, base));
  // The test runs on filled text, so a paragraph that consists of `{table}` or `{chart}` already
  // starts with its own block tag and gets no second `<p>` around it.
  const body = paragraphs.map((text) => (/^<(table|ul|p)/.test(text) ? text : `<p>${text}</p>`));
  return { title: title!, body: body.join('\n') };
}

function filled(text: string, release: Release, base: string): string {
  const { language, period = 'fy' } = release;
  // Full-year figures belong to the year before the release: one of 2026 compares 2025 with 2024,
  // while a `q1` release of 2026 compares 2026 with 2025.
  const year = period === 'fy' ? release.year - 1 : release.year;
  const { names, site, color } = companyOf(release.company);
  const [now, before] = [year, year - 1].map((each) => figuresOf(release.company, each, period)) as [
    Figures,
    Figures,
  ];
  const dividends = dividendsIn(release.year, shareOf(release.company));
  // The first entry counts as final, the last as interim. With a single entry both are the same.
  const [final, interim] = [dividends[0]!, dividends.at(-1)!];
  const amount = (value: number) => millions(value, now.currency, language);
  // Functions, so that a text computes just the words it contains.
  const values: Record<string, () => string | number> = {
    company: () => names[language === 'ar' ? 'ar' : 'en'],
    year: () => release.year,
    last: () => release.year - 1,
    next: () => release.year + 1,
    revenue: () => amount(now.revenue),
    profit: () => amount(now.profit),
    growth: () => ((now.revenue / before.revenue - 1) * 100).toLocaleString(LOCALES[language], ONE_DIGIT),
    // In proportion to the profit, like the investments among the key figures
    investment: () => amount(Number((now.profit * 2.4).toPrecision(2))),
    dividend: () => money(final.paid, now.currency, language),
    interim: () => money(interim.paid, now.currency, language),
    exday: () => dayOf(final.exDay, language),
    payday: () => dayOf(final.payDay, language),
    meeting: () => dayOf(workday(release.year, MEETING), language),
    register: () => dayOf(dayBefore(release.year, MEETING), language),
    markets: () => dayOf(workday(release.year, MARKETS_DAY), language),
    table: () => table(now, before, year, language, color),
    // Uses the year of the figures, not of the release. The address ends up in an HTML attribute,
    // hence `&amp;`.
    chart: () =>
      picture(
        `${base}files/pictures/revenue-${year}-${period}.svg?language=${language}&amp;company=${release.company}`,
        release,
      ),
    site: () => site,
    mail: () => mailOf(release.company),
    photo: () => picture(`${base}files/pictures/solar-park.svg`, release),
  };
  // Company words come first, then the words in braces that are still there. An unknown name
  // becomes empty text, and inserted values are not searched again.
  const whole = fillCompanyWords(text, release.company, language).replace(/\{(\w+)\}/g, (_, name: string) =>
    String(values[name]?.() ?? ''),
  );
  if (language !== 'de') return whole;
  // Non-breaking spaces keep German units on the line of their number
  return whole.replace(/(?<=\d|Mio\.|Mrd\.) (?=%|Mio\.|Mrd\.|[A-Z]{3}\b)/g, '\u00a0');
}

const ONE_DIGIT = { minimumFractionDigits: 1, maximumFractionDigits: 1 };
/**
 * The percent style multiplies by 100 itself, so the table passes 0.052 for "+5.2%", while
 * `growth` above multiplies on its own.
 */
const PERCENT = { style: 'percent', signDisplay: 'always', ...ONE_DIGIT } as const;

/**
 * Reads the date in UTC, so the time zone of the machine can't shift it to a neighbouring day.
 */
const dayOf = (day: Date, language: NewsLanguage): string =>
  day.toLocaleDateString(LOCALES[language], { day: 'numeric', month: 'long', timeZone: 'UTC' });

/**
 * The order of `rows` must match the list of keys in `table`, which pairs them by index.
 */
const WORDS = {
  en: { change: 'Change', rows: ['Revenue', 'Net profit', 'Electricity (GWh)'], picture: 'Picture' },
  ar: { change: 'التغير', rows: ['الإيرادات', 'صافي الربح', 'الكهرباء (جيجاواط ساعة)'], picture: 'صورة' },
  de: { change: 'Änderung', rows: ['Umsatz', 'Nettogewinn', 'Strom (GWh)'], picture: 'Bild' },
}; // prettier-ignore

function table(now: Figures, before: Figures, year: number, language: NewsLanguage, color: string): string {
  const { change, rows } = WORDS[language];
  // Unit of the table: "AED million"
  const unit = millions(0, now.currency, language).replace(/0\s/, '');
  const line = 'padding:8px 10px;border-bottom:1px solid #dde5e8';
  const figure = `${line};text-align:end`;
  const body = rows.map((name, index) => {
    const key = (['revenue', 'profit', 'electricity'] as const)[index]!;
    const [value, former] = [now[key], before[key]];
    // A figure missing in either year drops the whole row, since no change could be calculated. A
    // zero is not missing.
    if (value === undefined || former === undefined) return '';
    return (
      `<tr><td style="${line}">${name}</td>` +
      `<td style="${figure};font-weight:600">${value.toLocaleString(LOCALES[language])}</td>` +
      `<td style="${figure}">${former.toLocaleString(LOCALES[language])}</td>` +
      `<td style="${figure};color:#1b7f4b"><bdi dir="ltr">${(value / former - 1).toLocaleString(LOCALES[language], PERCENT)}</bdi></td></tr>`
    );
  });
  // The unit heads the column of names at the start, the other heads stand at the end above their
  // numbers. Start and end follow the text direction, so Arabic tables are mirrored.
  const heads = [unit, year, year - 1, change].map(
    (text, index) => `<th style="padding:8px 10px;text-align:${index ? 'end' : 'start'}">${text}</th>`,
  );
  return (
    `<table style="width:100%;border-collapse:collapse"><thead style="background:${color};color:#fff">` +
    `<tr>${heads.join('')}</tr></thead><tbody>${body.join('')}</tbody></table>`
  );
}

/** Contains two harmless scripts. They set `window.releaseRan` if the app runs them, which tests check. */
const picture = (address: string, { id, language }: Release): string =>
  `<p style="text-align:center"><img src="${address}" alt="${WORDS[language].picture}" style="border-radius:8px" ` +
  `onload="window.releaseRan=${id}"></p><script>window.releaseRan=${id}</script>`;

/** Paragraphs of an HTML text for PDF files, with table rows like "| Revenue | 4,981" */
export const plain = (markup: string): string[] =>
  markup
    .replace(/<script>.*?<\/script>/g, '')
    .replace(/<tr>/g, '| ')
    .replace(/<\/(td|th)>(?=<t)/g, ' | ')
    .replace(/<li>/g, '• ')
    .split(/<\/(?:p|li|tr)>/)
    .map((part) => part.replace(/<[^>]*>/g, '').trim())
    .filter(Boolean);

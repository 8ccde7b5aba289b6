import { languageFileCode } from '../../common/helper/phrases';
import type { LocaleRecord } from '../../common/records';
import defaults from './default-settings.json';
import locales from './locales.json';

type Texts = Record<string, Record<string, string | string[]> | undefined>;
const textsIn = async (language: string): Promise<Texts> => {
  const file = (await import(`./lang/${languageFileCode(language)}.json`)) as { default: Texts };
  return file.default;
};

/** The texts reduced to what a translation keeps: keys, placeholders and markup */
const outline = (texts: Texts): Texts =>
  JSON.parse(JSON.stringify(texts), (_key, value: unknown) => {
    if (typeof value !== 'string') return value;
    const kept = value.match(/"\[\w+\]"|\[\w+\]|\{\w+\}|<[^>]+>|&\w+;|@/g) ?? [];
    return value.trim() ? kept.sort().join(' ') : 'no text';
  }) as Texts;

describe('the language files', () => {
  const others = defaults.common.language.map(({ value }) => value).filter((value) => value !== 'en-gb');

  it.each(others)('%s has the phrases of English', async (language) => {
    const [english, texts] = await Promise.all(['en-gb', language].map(textsIn));
    const expected: Texts = { ...outline(english!), Financial: {} };
    if (language !== 'ja-jp') delete expected['CurrencyCode'];
    if (language === 'ar-ae') delete expected['Disclaimer'];
    // In English the opening price and the command "open" are one word
    for (const section of ['Calendar', 'Report', 'Disclosures']) {
      if (texts![section]?.['Open']) expected[section] = { ...expected[section], Open: '' };
    }
    expect(outline(texts!)).toEqual(expected);
  });
});

it('knows how report files name each offered language', () => {
  const nameless = defaults.common.language.filter(({ reportCode }) => !/^[A-Z]{3}$/.test(reportCode));
  expect(nameless).toEqual([]);
});

describe('the locales file', () => {
  const cultures: [string, LocaleRecord][] = Object.entries(locales);

  it('has the culture of every offered language', () => {
    const missing = defaults.common.language.filter(({ value }) => !Object.hasOwn(locales, value));
    expect(missing).toEqual([]);
  });

  it('has only patterns that the app can read', () => {
    const known = 'd dd ddd dddd M MM MMM MMMM yy yyyy h hh H HH mm ss tt'.split(' ');
    const unknown = cultures.flatMap(([name, { dateformat }]) =>
      Object.values(dateformat)
        .flatMap((pattern) => pattern.replace(/'[^']*'/g, '').match(/([a-z])\1*/gi) ?? [])
        .filter((letters) => !known.includes(letters))
        .map((letters) => `${name}: ${letters}`),
    );
    expect(unknown).toEqual([]);
  });

  it('has only separators that the app can show', () => {
    const wrong = cultures.filter(([, { delimiters }]) => {
      const { decimal, thousands } = delimiters;
      return !/^[.,]$/.test(decimal) || !/^[.,'\u00a0]$/.test(thousands) || decimal === thousands;
    });
    expect(wrong).toEqual([]);
  });
});

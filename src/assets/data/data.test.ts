import type { LocaleRecord } from '../../common/records';
import defaults from './default-settings.json';
import ar from './lang/ar.json';
import da from './lang/da.json';
import de from './lang/de.json';
import en from './lang/en.json';
import es from './lang/es.json';
import fi from './lang/fi.json';
import fr from './lang/fr.json';
import is from './lang/is.json';
import italian from './lang/it.json';
import ja from './lang/ja.json';
import ko from './lang/ko.json';
import nb from './lang/nb.json';
import pt from './lang/pt.json';
import ru from './lang/ru.json';
import sv from './lang/sv.json';
import zhCn from './lang/zh-cn.json';
import zhTw from './lang/zh-tw.json';
import locales from './locales.json';

type Texts = Record<string, Record<string, string | string[]> | undefined>;
const translations: Record<string, Texts> = {
  ar, da, de, es, fi, fr, is, it: italian, ja, ko, nb, pt, ru, sv, 'zh-cn': zhCn, 'zh-tw': zhTw,
};

/** The texts reduced to what a translation keeps: keys, placeholders and markup */
const outline = (texts: Texts): Texts =>
  JSON.parse(JSON.stringify(texts), (_key, value: unknown) => {
    if (typeof value !== 'string') return value;
    const kept = value.match(/"\[\w+\]"|\[\w+\]|\{\w+\}|<[^>]+>|&\w+;|@/g) ?? [];
    return value.trim() ? kept.sort().join(' ') : 'no text';
  }) as Texts;

describe('the language files', () => {
  it.each(Object.entries(translations))('%s has the phrases of English', (code, texts) => {
    const expected: Texts = { ...outline(en), Financial: {} };
    if (code !== 'ja') delete expected['CurrencyCode'];
    if (code === 'ar') delete expected['Disclaimer'];
    // In English the opening price and the command "open" are one word
    for (const section of ['Calendar', 'Report', 'Disclosures']) {
      if (texts[section]?.['Open']) expected[section] = { ...expected[section], Open: '' };
    }
    expect(outline(texts)).toEqual(expected);
  });
});

describe('the locales file', () => {
  const cultures: [string, LocaleRecord][] = Object.entries(locales);

  it('has the culture of every offered language', () => {
    const offered = defaults.common.language.map(({ value }) => value);
    expect(Object.keys(locales)).toEqual(expect.arrayContaining(offered));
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

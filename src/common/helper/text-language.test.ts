import { GlobalVars } from '../global-vars';
import { getTextLanguage, getTextLanguageCode } from './phrases';

it.each([
  ['ar-AE', 'en-gb,ar-ae', 'ar-ae', 'ar'],
  ['ja-jp', 'ar-ae,en-gb', 'en-gb', 'en'],
  ['en-gb', 'fr-FR,de-de', 'fr-fr', 'fr'],
  ['zh-cn', 'en-gb,zh-cn', 'zh-cn', 'zh'],
  ['zh-tw', 'en-gb,zh-tw', 'zh-tw', 'zh', 'zh-tw'],
  ['zh-tw', 'en-gb,zh-cn', 'en-gb', 'en'],
  ['ar-ae', 'EN-GB, AR-AE', 'ar-ae', 'ar'],
  ['ar-ae', undefined, 'en-gb', 'en'],
  ['ar-ae', '', 'en-gb', 'en'],
])(
  'a reader of %s, with texts in %s, gets those in %s',
  (value, languages, language, code, keeping = code) => {
    const globals = new GlobalVars();
    globals.generalSettings.language.value = value;
    expect(getTextLanguage(globals, languages)).toBe(language);
    expect(getTextLanguageCode(globals, languages)).toBe(code);
    expect(getTextLanguageCode(globals, languages, true)).toBe(keeping);
  },
);

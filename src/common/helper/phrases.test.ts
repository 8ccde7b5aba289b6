import { GlobalVars } from '../global-vars';
import { getDisplayModuleName, getLanguageCode, getPhrase, withEasternDigits } from './phrases';

function withTexts(): GlobalVars {
  return Object.assign(new GlobalVars(), {
    configData: {
      translations: {
        'en-gb': {
          common: { pressreleases: 'Company Announcements', onlyhere: 'English wording' },
          report: {},
        },
        'ar-ae': { common: { calendar: '' } },
      },
      report: [
        { module: 'report', phraseid: null },
        { module: 'reportannual', phraseid: 'Report/AnnualReport' },
      ],
    },
    phrasesData: {
      Common: {
        ShareGraph: 'Share Graph',
        PressReleases: 'Press Releases',
        Calendar: 'Calendar',
        Report: 'Library',
      },
      Report: { AnnualReport: 'Annual Reports', Empty: '' },
    },
  });
}

describe('getPhrase', () => {
  it.each([
    ["the company's wording before the language file", 'pressreleases', undefined, 'Company Announcements'],
    ['a module key in lower case', 'sharegraph', undefined, 'Share Graph'],
    ['a wrong capital, which finds nothing', 'Sharegraph', undefined, ''],
    ['a section', 'AnnualReport', 'Report', 'Annual Reports'],
    ['"Common" when the section lacks the key', 'Calendar', 'Report', 'Calendar'],
    ['an empty text, which counts as one', 'Empty', 'Report', ''],
    ['an unknown section', 'Calendar', 'Nowhere', 'Calendar'],
    ['an unknown key', 'Nothing', undefined, ''],
  ])('finds %s', (_, key, section, text) => {
    expect(getPhrase(withTexts(), key, section)).toBe(text);
  });

  it("passes over an empty wording and falls back to the company's English one", () => {
    const globals = withTexts();
    globals.generalSettings.language.value = 'ar-AE';
    expect(getPhrase(globals, 'calendar')).toBe('Calendar');
    expect(getPhrase(globals, 'onlyhere')).toBe('English wording');
  });

  it('is empty, not an exception, before anything is loaded', () => {
    expect(getPhrase(new GlobalVars(), 'OK')).toBe('');
  });
});

it("takes a module's caption from the phrase that its configuration names", () => {
  expect(getDisplayModuleName(withTexts(), 'reportannual')).toBe('Annual Reports');
  expect(getDisplayModuleName(withTexts(), 'report')).toBe('Library');
});

it.each([
  ['en-us', 'en-gb'],
  ['pt-br', 'pt-pt'],
  ['zh-tw', 'zh-tw'],
  ['zh-hk', 'zh-cn'],
  ['zh-hant-tw', 'zh-tw'],
  ['nb-no', 'nb-no'],
  ['no', 'en-gb'],
  ['de', 'de-de'],
  ['nl-nl', 'en-gb'],
])('offers a device in %s the language %s', (device, language) => {
  expect(getLanguageCode(new GlobalVars().language, device)).toBe(language);
});

it('converts the digits of phrases, but not those of placeholders, tags and entities', () => {
  const file = {
    Common: { Delay: 'متأخرة 15 دقيقة', Note: '{0} <br id="1"/>&#160;52', Months: ['1', 'مايو'] },
  };
  expect(withEasternDigits(file)).toEqual({
    Common: { Delay: 'متأخرة ١٥ دقيقة', Note: '{0} <br id="1"/>&#160;٥٢', Months: ['١', 'مايو'] },
  });
});

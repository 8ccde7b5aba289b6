import { policyLanguage } from './policy-language';

it.each([
  [undefined, 'ar-ae', 'en-gb'],
  ['en-gb', 'ar-ae', 'en-gb'],
  ['en-GB,ar-AE', 'ar-ae', 'ar-ae'],
  ['ar-ae,de-de', 'fr-fr', 'ar-ae'],
])('of policies in %s a reader of %s gets the one in %s', (languages, chosen, policy) => {
  expect(policyLanguage(languages, chosen)).toBe(policy);
});

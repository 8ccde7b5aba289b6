import type { CompanySettings } from './records';
import { isDisabledOffline, messageTarget, moduleEntry, pageName, pageParams } from './modules';

const globals = (configData: CompanySettings = {}, companyCode = 'ae-noorvane') => ({
  configData,
  companyCode,
});

it.each([
  ['sharegraph', 'sharegraph'],
  ['report_archive', 'reports'],
  ['pressreleases_projects', 'pressreleases'],
  ['contact_ir', 'contacts'],
  ['calendar', 'calendar'],
  ['calendar', 'calendar25', { calendar: { version: '2.5' } }],
  ['calendar', 'calendarkestrow', { calendar: { version: 'kestrow' } }],
  ['calendar', 'calendartqv', {}, 'nl-tqv'],
])('finds the page of %s', (key, page, settings = {}, company?: string) => {
  expect(pageName(globals(settings, company), key)).toBe(page);
});

it("finds a key's parameters, offline state and message target", () => {
  expect(pageParams('dynamicabout')).toEqual({ module: 'dynamicabout' });
  expect(pageParams('sharegraph')).toBeUndefined();
  expect(['watchlist', 'sharegraph'].map((key) => isDisabledOffline({ isOnline: false }, key))).toEqual([
    true,
    false,
  ]);
  expect(isDisabledOffline({ isOnline: true }, 'watchlist')).toBe(false);
  expect(['ae-kvt_report', 'mediacalls', 'pressreleases', 'calendar', 'offer'].map(messageTarget)).toEqual([
    'PushMessageComponent',
    'media item',
    'detail-pressreleases',
    'calendar detail',
    undefined,
  ]);
});

it("finds a module's entry where its family has a list", () => {
  const entry = { module: 'pressreleases_projects', phraseid: 'Common/News' };
  expect(moduleEntry(globals({ pressreleases: { modules: [entry] } }), entry.module)).toBe(entry);
  expect(moduleEntry(globals({ contacts: [{ module: 'contact_ir' }] }), 'contact_ir')).toBeDefined();
  expect(moduleEntry(globals({ sharegraph: {} }), 'sharegraph')).toBeUndefined();
});

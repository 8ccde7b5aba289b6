import { GlobalVars } from '../global-vars';
import type { CompanySettings } from '../records';
import { pushTags } from './push-tags';

const languages = 'en-gb,ar-ae';
const pushmodules = ['report', 'calendar', 'pressreleases', 'pressreleases_cn', 'report_old', 'media'];
const configData: CompanySettings = {
  common: { pushmodules },
  media: { languages: null },
  report: [{ module: 'report', languages, tabs: [{ tabid: 'id_1' }, { tabid: 'id_2', languages: '' }] }],
  calendar: { languages },
  pressreleases: { languages, modules: [{ module: 'pressreleases_cn', languages: 'zh-cn,zh-tw' }] },
};
const on = { report: true, calendar: true, pressreleases: true };

it.each([
  ['en-gb', on, ['en-gb_report_id_1', 'en-gb_report_id_2', 'en-gb_calendar', 'en-gb_pressreleases', 'en-gb']],
  ['ar-AE', on, ['ar-ae_report_id_1', 'ar-ae_report_id_2', 'ar-ae_calendar', 'ar-ae_pressreleases', 'ar-ae']],
  ['zh-tw', on, ['en-gb_report_id_1', 'en-gb_report_id_2', 'en-gb_calendar', 'en-gb_pressreleases', 'zh']],
  ['zh-cn', { pressreleases_cn: true }, ['zh_pressreleases_cn', 'zh']],
  ['en-gb', { report: false, dividend: true, report_old: true }, ['en-gb']],
  ['ar-ae', { media: true }, ['en-gb_media', 'ar-ae']],
])('asks for what the user switched on, in %s: %j', (value, pushNotifications, tags) => {
  const globals = Object.assign(new GlobalVars(), { companyCode: 'ae-KVT', configData });
  Object.assign(globals.generalSettings, { language: { value }, pushNotifications });
  expect(pushTags(globals, '7F2A')).toEqual([...tags.map((tag) => `ae-kvt_${tag}`), 'uuid:7F2A']);
});

import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { BrowserDevice } from '../device/browser/browser-device';
import { Device } from '../device/device';
import { StaticContentService } from './static-content-service';

it.each([
  ['ar-AE', 'en-gb,ar-ae', 'ar'],
  ['ja-jp', 'ar-ae,en-gb', 'en'],
  ['en-gb', 'fr-FR,de-de', 'fr'],
  ['zh-cn', 'en-gb,zh-cn', 'zh'],
  ['zh-tw', 'en-gb,zh-tw', 'zh', 'zh-tw'],
  ['zh-tw', 'en-gb,zh-cn', 'en'],
])('names pages for a reader of %s, with texts in %s, by "%s"', (value, languages, name, keeping = name) => {
  TestBed.configureTestingModule({
    providers: [StaticContentService, { provide: Device, useClass: BrowserDevice }],
  });
  TestBed.inject(GlobalVars).generalSettings.language.value = value;
  const service = TestBed.inject(StaticContentService);
  expect(service.getPageLanguage(languages)).toBe(name);
  expect(service.getPageLanguage(languages, true)).toBe(keeping);
});

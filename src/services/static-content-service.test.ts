import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { KeyValueStore } from '../data/key-value-store';
import { Device } from '../device/device';
import { StaticContentService } from './static-content-service';

afterEach(() => vi.unstubAllGlobals());

it.each([
  ['<!DOCTYPE html><html><body>Welcome to our Wi-Fi</body></html>', []],
  ['\n<!-- portal -->\n<HTML><body>Welcome</body></HTML>', []],
  ['<!-- <html> --><h1>About us</h1><p>We make HTML.</p>', undefined],
  ['null', ''],
])('accepts fragments of HTML only, not whole pages: %s', async (text, instead) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', () => Promise.resolve(new Response(text)));
  TestBed.configureTestingModule({ providers: [StaticContentService, { provide: Device, useValue: {} }] });
  TestBed.inject(GlobalVars).companyCode = 'ae-kvt';
  const store = TestBed.inject(KeyValueStore);
  await store.remove('dynamicabout_about_en');
  const content = await TestBed.inject(StaticContentService).getStaticData('about_en', 'dynamicabout');
  expect(content).toEqual(instead ?? text);
  expect(await store.get('dynamicabout_about_en')).toEqual(
    instead === undefined ? expect.anything() : undefined,
  );
});

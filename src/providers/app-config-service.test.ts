import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import type { GeneralSettings } from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { Device } from '../device/device';
import { AppConfigService } from './app-config-service';
import { applyCompanySettings, mergeGeneralSettings } from './company-settings';

// Without IndexedDB, the store keeps its values in memory
const files = { exists: vi.fn(), makeFolder: () => Promise.resolve() };
beforeEach(() => {
  vi.spyOn(console, 'error').mockReturnValue();
  files.exists.mockResolvedValue(false);
  TestBed.configureTestingModule({ providers: [{ provide: Device, useValue: { files } }] });
});

async function storeWith(...keys: string[]): Promise<KeyValueStore> {
  const store = TestBed.inject(KeyValueStore);
  for (const key of keys) await store.set(key, key);
  return store;
}

describe('a new build', () => {
  const own = [
    'generalsettings',
    '__introduction_watchlist',
    '__introduction_indices',
    '__wellcomescreendonotshow',
    '_downloadqueue',
    '_downloadqueue_en-gb',
    'listPush_en-gb',
    'listPushFetched_en-gb',
    'report_downloading',
    'user',
    'profilesettings',
  ];

  it("clears old answers, but neither the user's own records nor the lists of downloaded reports", async () => {
    const kept = [...own, 'report_annual_ar-ae'];
    const store = await storeWith(
      ...kept,
      'ticker_',
      'locales',
      'pns_registrationId',
      'startedSignIn',
      'my_listPush_',
    );
    await TestBed.inject(AppConfigService).checkAppVersion('1700000000001');
    expect((await store.keys()).sort()).toEqual([...kept, 'buildversion'].sort());

    await store.set('ticker_', 1);
    await TestBed.inject(AppConfigService).checkAppVersion('1700000000001');
    expect(await store.get('ticker_')).toBe(1);
  });

  it('clears the secure storage of a fresh installation only', async () => {
    const store = await storeWith();
    const remove = vi.fn(() => Promise.resolve());
    Object.assign(TestBed.inject(GlobalVars), { secureStorage: { remove } });
    await TestBed.inject(AppConfigService).checkAppVersion('1700000000001');
    expect(remove).not.toHaveBeenCalled();
    vi.spyOn(store, 'isFresh').mockResolvedValue(true);
    // The system has cleared the web storage only
    files.exists.mockResolvedValueOnce(true);
    await TestBed.inject(AppConfigService).checkAppVersion('1700000000001');
    expect(remove).not.toHaveBeenCalled();
    await TestBed.inject(AppConfigService).checkAppVersion('1700000000001');
    expect(remove.mock.calls).toEqual([['user'], ['profilesettings']]);
  });

  it("drops plain copies of the user's records at every start with secure storage open", async () => {
    const store = await storeWith('user', 'profilesettings', 'ticker_');
    await store.set('buildversion', '1700000000001');
    Object.assign(TestBed.inject(GlobalVars), { secureStorage: {} });
    await TestBed.inject(AppConfigService).checkAppVersion('1700000000001');
    expect((await store.keys()).sort()).toEqual(['buildversion', 'ticker_']);
  });
});

it("lays the company's settings over the defaults and the user's over both", async () => {
  const files: Record<string, object> = {
    'assets/data/default-settings.json': {
      common: { serviceBaseUrl: 'https://data.example/ksa/', useEasternArabicNumbers: true },
      keyfinancials: { storageTTL: 7 },
    },
  };
  vi.stubGlobal('fetch', (path: string) => Promise.resolve(new Response(JSON.stringify(files[path]))));
  const globals = TestBed.inject(GlobalVars);
  await TestBed.inject(AppConfigService).getDefaultSettings();
  vi.unstubAllGlobals();
  expect(globals.keyfinancials).toEqual({ storageTTL: 7 });
  expect(globals.externalServiceUrl).toBe('https://data.example//api/v1/');

  applyCompanySettings(globals, {
    common: { useeasternarabicnumbers: false, watchlistindicesdisabled: true },
    keyfinancials: { showNotes: true },
    separator: { isDefault: false, decimal: ',', thousand: '.', name: 'Comma' },
    serviceBaseUrl: 'https://own.example/',
  });
  expect(globals).toMatchObject({
    useEasternArabicNumbers: false,
    enabledProfile: false,
    keyfinancials: { storageTTL: 7, showNotes: true },
    servicesUrl: 'https://own.example/api/v1/',
    externalServiceUrl: 'https://own.example/api/v1/',
  });

  applyCompanySettings(globals, {
    common: {
      instruments: [
        null,
        { instrumentid: '40110', marketid: '7', ticker: 2222, isprimarymarket: '1', isin: null },
      ],
      markets: [{ id: '7' }],
      indices: null,
      showconfirmdownload: null,
    },
    staticcontent: null,
    report: [null],
    sharegraph: { comparechartcolors: [null, '#0b3c49'], pricechartcolor: '', periods: [null, '1y'] },
    historicalprice: { instruments: [{ enddate: '2026-06-30T00:00:00' }] },
  } as never);
  expect(globals.configData).toStrictEqual({
    common: {
      instruments: [{ instrumentid: 40110, marketid: 7, ticker: '2222', isprimarymarket: 1 }],
      markets: [{ id: 7 }],
      showconfirmdownload: null,
    },
    report: [],
    // eslint-disable-next-line no-sparse-arrays -- The second colour stays the second
    sharegraph: { comparechartcolors: [, '#0b3c49'], periods: ['1y'] },
    historicalprice: { instruments: [{ enddate: '2026-06-30' }] },
  });

  const quickMenu = { isDefault: false } as GeneralSettings['quickMenu'];
  mergeGeneralSettings(globals, {
    currency: { isDefault: false, value: 'JPY' },
    timeFormat: undefined,
    quickMenu,
  });
  expect(globals.generalSettings.quickMenu).toEqual({ isDefault: false, customOrder: [], defaultOrder: [] });
  expect(globals.generalSettings).toMatchObject({
    currency: { value: 'JPY' },
    timeFormat: 'hh:MM',
    separator: { decimal: ',' },
  });
});

it('speaks a language that it has, whatever was chosen in an earlier build', () => {
  const languageAfter = (value: string) => {
    const globals = new GlobalVars();
    mergeGeneralSettings(globals, { language: { isDefault: false, value, name: '' } });
    return globals.generalSettings.language;
  };
  expect(languageAfter('tr-tr')).toMatchObject({ isDefault: true, value: 'en-gb' });
  expect(languageAfter('ar-ae')).toMatchObject({ isDefault: false, value: 'ar-ae' });
});

it('ignores stored settings of another type than the built-in ones', () => {
  const globals = new GlobalVars();
  mergeGeneralSettings(globals, {
    language: 'de-de',
    currency: { isDefault: 'no', value: 'JPY' },
    separator: [],
    pushNotifications: { calendar: true },
    isOpenAppFirstTime: false,
  });
  expect(globals.generalSettings).toMatchObject({
    language: { value: 'en-gb' },
    currency: { isDefault: true, value: 'JPY' },
    separator: { decimal: '.' },
    pushNotifications: { calendar: true },
    isOpenAppFirstTime: false,
  });
  mergeGeneralSettings(globals, 'damaged');
  expect(globals.generalSettings.currency.value).toBe('JPY');
});

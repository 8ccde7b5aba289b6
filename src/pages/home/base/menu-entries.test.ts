import type { GlobalVars } from '../../../common/global-vars';
import type { Helper } from '../../../helper/helper';
import type { ModuleDisplayConfig, ModuleMenuEntry } from '../../../common/records';
import { defaultQuickMenu, quickMenu, sideMenuEntries } from './menu-entries';

const page = (key: string) => `page of ${key}` as never;
const helper = {
  getDisplayModuleName: (key: string) => (key === 'reports' ? '' : key.toUpperCase()),
  getPhrase: (key: string, section: string) => `${section}/${key}`,
  getPage: (key: string) => (key === 'nowhere' ? null : page(key)),
} as unknown as Helper;

const globalsWith = (modules?: Record<string, ModuleDisplayConfig>, more = {}) =>
  ({
    configData: { common: { modules } },
    generalSettings: { quickMenu: { isDefault: true, customOrder: [], defaultOrder: [] } },
    ...more,
  }) as unknown as GlobalVars;

const reports = { mainmodule: 'Reports' };

describe('the side menu', () => {
  it('lists every module, whatever its flags, and folds groups', () => {
    const modules = {
      sharegraph: { phone: true },
      report: reports,
      nowhere: {},
      report_esg: reports,
    };
    expect(sideMenuEntries(globalsWith(modules), helper)).toEqual([
      {
        moduleName: 'sharegraph',
        displayName: 'SHAREGRAPH',
        component: page('sharegraph'),
        isStackModule: false,
      },
      {
        moduleName: 'reports',
        displayName: 'Reports',
        isStackModule: true,
        component: [
          { submoduleName: 'REPORT', module: 'report', subcomponent: page('report') },
          { submoduleName: 'REPORT_ESG', module: 'report_esg', subcomponent: page('report_esg') },
        ],
      },
      { moduleName: 'nowhere', displayName: 'NOWHERE', component: null, isStackModule: false },
    ]);
  });

  it('gives a group to the last module that brings tabs of its own', () => {
    const tabs = (tabid: string) => ({ ...reports, submodule: [{ displayname: 'Annual', tabid }] });
    const [group] = sideMenuEntries(globalsWith({ a: tabs('1'), b: reports, c: tabs('2') }), helper);
    expect(group?.component).toEqual([
      { submoduleName: 'Reports/Annual', module: 'c', subcomponent: page('c'), tabId: '2' },
    ]);
  });

  it('is empty for a company without modules', () => {
    expect(sideMenuEntries(globalsWith(), helper)).toEqual([]);
  });
});

describe('the quick menu', () => {
  const modules = {
    both: { phone: true, portrait: true, landscape: true },
    upright: { portrait: true },
    turned: { landscape: true },
    hidden: {},
  };
  const orientations = (entries: ModuleMenuEntry[]) =>
    entries.map(({ moduleName, orientation }) => `${moduleName} ${orientation}`);

  it('shows what the company has chosen for the device', () => {
    expect(orientations(defaultQuickMenu(globalsWith(modules, { isTablet: true }), helper))).toEqual([
      'both all',
      'upright portrait',
      'turned landscape',
    ]);
    expect(orientations(defaultQuickMenu(globalsWith(modules), helper))).toEqual(['both portrait']);
  });

  it("takes the user's own order, with captions and pages looked up anew", () => {
    const stored = ['a', 'b', 'c', 'd', 'e', 'reports'].map((moduleName) => ({
      moduleName,
      displayName: 'old',
    }));
    const globals = globalsWith({ report: reports }, { isTablet: true });
    const settings = globals.generalSettings.quickMenu;
    settings.defaultOrder = [{ moduleName: 'default', displayName: '' }];
    settings.customOrder = stored;
    const sideMenu = sideMenuEntries(globals, helper);
    expect(quickMenu(globals, helper, sideMenu)).toBe(settings.defaultOrder);

    settings.isDefault = false;
    const shown = quickMenu(globals, helper, sideMenu);
    expect(orientations(shown)).toEqual([
      'a all',
      'b all',
      'c all',
      'd all',
      'e portrait',
      'reports portrait',
    ]);
    expect(shown[0]).toMatchObject({ displayName: 'A', component: page('a') });
    expect(shown[5]).toMatchObject({ displayName: 'Reports', component: sideMenu[0]?.component });
  });
});

import type { GlobalVars } from '../../../common/global-vars';
import type { ModuleDisplayConfig, ModuleMenuEntry } from '../../../common/records';
import { defaultQuickMenu, quickMenu, sideMenuEntries } from './menu-entries';

const page = (name: string) => `page of ${name}` as never;
const phrasesData = {
  Common: {
    SHAREGRAPH: 'Share graph',
    REPORT: 'Annual reports',
    REPORT_ESG: 'Sustainability',
    NOWHERE: 'Nowhere',
    A: 'First',
  },
  Reports: { Annual: 'By year' },
};

const globalsWith = (modules?: Record<string, ModuleDisplayConfig>, more = {}) =>
  ({
    configData: { common: { modules } },
    phrasesData,
    root: { findPage: (name: string) => (name === 'nowhere' ? null : page(name)) },
    generalSettings: {
      language: { value: 'en-gb' },
      quickMenu: { isDefault: true, customOrder: [], defaultOrder: [] },
    },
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
    expect(sideMenuEntries(globalsWith(modules))).toEqual([
      {
        moduleName: 'sharegraph',
        displayName: 'Share graph',
        component: page('sharegraph'),
        isStackModule: false,
      },
      {
        moduleName: 'reports',
        displayName: 'Reports',
        isStackModule: true,
        component: [
          { submoduleName: 'Annual reports', module: 'report', subcomponent: page('reports') },
          { submoduleName: 'Sustainability', module: 'report_esg', subcomponent: page('reports') },
        ],
      },
      { moduleName: 'nowhere', displayName: 'Nowhere', component: null, isStackModule: false },
    ]);
  });

  it('gives a group to the last module that brings tabs of its own', () => {
    const tabs = (tabid: string) => ({ ...reports, submodule: [{ displayname: 'Annual', tabid }] });
    const [group] = sideMenuEntries(globalsWith({ a: tabs('1'), b: reports, c: tabs('2') }));
    expect(group?.component).toEqual([
      { submoduleName: 'By year', module: 'c', subcomponent: page('c'), tabId: '2' },
    ]);
  });

  it('is empty for a company without modules', () => {
    expect(sideMenuEntries(globalsWith())).toEqual([]);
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
    expect(orientations(defaultQuickMenu(globalsWith(modules, { isTablet: true })))).toEqual([
      'both all',
      'upright portrait',
      'turned landscape',
    ]);
    expect(orientations(defaultQuickMenu(globalsWith(modules)))).toEqual(['both portrait']);
  });

  it("takes the user's own order, with captions and pages looked up anew", () => {
    const keys = ['a', 'gone', 'sharegraph', 'report', 'report_esg', 'nowhere', 'reports'];
    const stored = keys.map((moduleName) => ({ moduleName, displayName: 'old' }));
    const globals = globalsWith({ report: reports }, { isTablet: true });
    const settings = globals.generalSettings.quickMenu;
    settings.defaultOrder = [{ moduleName: 'default', displayName: '' }];
    settings.customOrder = stored;
    const sideMenu = sideMenuEntries(globals);
    expect(quickMenu(globals, sideMenu)).toBe(settings.defaultOrder);

    settings.isDefault = false;
    const shown = quickMenu(globals, sideMenu);
    expect(orientations(shown)).toEqual([
      'a all',
      'sharegraph all',
      'report all',
      'report_esg all',
      'nowhere portrait',
      'reports portrait',
    ]);
    expect(shown[0]).toMatchObject({ displayName: 'First', component: page('a') });
    expect(shown[5]).toMatchObject({ displayName: 'Reports', component: sideMenu[0]?.component });

    globals.configData!.common!.hidequickmenusetting = true;
    expect(quickMenu(globals, sideMenu)).toBe(settings.defaultOrder);
  });
});

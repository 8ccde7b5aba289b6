import type { GlobalVars } from '../../../common/global-vars';
import { getPage } from '../../../common/helper/navigation';
import { getDisplayModuleName, getPhrase } from '../../../common/helper/phrases';
import type { ModuleDisplayConfig, ModuleMenuEntry, SubModuleEntry } from '../../../common/records';
import type { HomeMenu } from './home-options';

type Modules = [key: string, config: ModuleDisplayConfig][];

const modulesOf = ({ configData }: GlobalVars): Modules => Object.entries(configData?.common?.modules ?? {});

/** All modules of the company. A group is one entry with its members. */
export function sideMenuEntries(
  globals: GlobalVars,
  { isFlat, addsMembers, hasWrittenNames }: HomeMenu = {},
): ModuleMenuEntry[] {
  const entries: ModuleMenuEntry[] = [];
  for (const [key, { mainmodule: group, submodule = [] }] of modulesOf(globals)) {
    const [caption, page] = [getDisplayModuleName(globals, key), getPage(globals, key)];
    if (!group || isFlat) {
      entries.push({ moduleName: key, displayName: caption, component: page, isStackModule: false });
      continue;
    }
    const members: SubModuleEntry[] = submodule.map(({ displayname, tabid }) => ({
      submoduleName: hasWrittenNames ? displayname : getPhrase(globals, displayname, group),
      module: key,
      subcomponent: page,
      tabId: tabid,
    }));
    const known = entries.find((entry) => entry.isStackModule && entry.displayName === group);
    const others = (known?.component ?? []) as SubModuleEntry[];
    const own = members.length ? members : [{ submoduleName: caption, module: key, subcomponent: page }];
    const component = members.length && !addsMembers ? members : [...others, ...own];
    if (known) known.component = component;
    else
      entries.push({
        moduleName: group.toLowerCase(),
        displayName: group,
        component,
        isStackModule: true,
      });
  }
  return entries;
}

/** The modules that the company's settings put on the home for this kind of device */
export function defaultQuickMenu(globals: GlobalVars, { isForPhones }: HomeMenu = {}): ModuleMenuEntry[] {
  return modulesOf(globals).flatMap(([key, config]) => {
    const orientation =
      globals.isTablet && !isForPhones ? tabletOrientation(config) : config.phone ? 'portrait' : undefined;
    return orientation
      ? [
          {
            moduleName: key,
            displayName: getDisplayModuleName(globals, key),
            orientation,
            component: getPage(globals, key),
          },
        ]
      : [];
  });
}

function tabletOrientation({ portrait, landscape }: ModuleDisplayConfig): ModuleMenuEntry['orientation'] {
  if (portrait && landscape) return 'all';
  return portrait ? 'portrait' : landscape ? 'landscape' : undefined;
}

/**
 * The modules in the user's order, or else in the company's. Only the module keys of stored entries are used;
 * names and pages are looked up again.
 */
export function quickMenu(globals: GlobalVars, sideMenu: ModuleMenuEntry[]): ModuleMenuEntry[] {
  const { isDefault, customOrder, defaultOrder } = globals.generalSettings.quickMenu;
  // Without the page that offers both orders, nobody could return to the company's
  const isFixed = globals.configData?.common?.hidequickmenusetting;
  if (isDefault || isFixed || customOrder.length === 0) return defaultOrder;
  // Creates new objects, since the entries are shared with the default order
  const entries = customOrder.map(({ moduleName }) => {
    const group = sideMenu.find((other) => other.isStackModule && other.moduleName === moduleName);
    return {
      moduleName,
      displayName: getDisplayModuleName(globals, moduleName) || (group?.displayName ?? ''),
      component: group?.component ?? getPage(globals, moduleName),
    };
  });
  // An update of the app may have removed a module together with its name
  return entries
    .filter(({ displayName }) => displayName)
    .map((entry, index) => ({
      ...entry,
      orientation: globals.isTablet && index < 4 ? 'all' : 'portrait',
    }));
}

import type { Device } from '../../device/device';
import type { GlobalVars } from '../global-vars';
import type { ByLanguage, ModuleMenuEntry, PageLoader, SubModuleEntry } from '../records';
import { moduleEntry, pageName, pageParams } from '../modules';
import { parseUrl } from '../parse-url';
import { section } from '../section';
import { byLanguage } from './phrases';

/** The page of a module key, or null */
export const getPage = (globals: GlobalVars, key: string): PageLoader | null =>
  globals.root?.findPage(pageName(globals, key)) ?? null;

/**
 * Opens a menu entry: an external address in the system's browser, a page on the navigation stack, or the
 * menu of a group
 */
export async function goToModule(globals: GlobalVars, device: Device, entry: ModuleMenuEntry): Promise<void> {
  globals.homepage?.hideLeftMenu();
  if (Array.isArray(entry.component)) return openGroup(globals, entry.component);
  const address = outsideAddress(globals, entry.moduleName);
  if (address !== undefined) return openExternalLink(device, address);
  const page = typeof entry.component === 'function' ? entry.component : getPage(globals, entry.moduleName);
  if (page) await globals.root?.nav.push(page, pageParams(entry.moduleName), entry.moduleName);
}

async function openGroup({ root }: GlobalVars, modules: SubModuleEntry[]): Promise<void> {
  const menu = root?.findPage('NewHomeOverlayMenu');
  if (menu) await root?.nav.openModal(menu, { data: { modules } });
}

/** Whether a menu entry has a page, a group menu or an address to open */
export function canOpen(globals: GlobalVars, { moduleName, component }: ModuleMenuEntry): boolean {
  if (Array.isArray(component)) return !!globals.root?.findPage('NewHomeOverlayMenu');
  return !!component || !!outsideAddress(globals, moduleName);
}

/** A menu entry in the user's language */
export const menuCaption = ({ root }: GlobalVars, { moduleName, displayName }: ModuleMenuEntry): string =>
  root?.modulesDisplayName?.[moduleName] || displayName;

/** The external address of a module: "" when the company gave none, undefined when the module is a page */
function outsideAddress(globals: GlobalVars, module: string): string | undefined {
  if (module === 'contactTwitter') return moduleEntry(globals, module)?.url || '';
  const isOutside = module.toLowerCase().includes('exmodule') && globals.configData?.[module];
  if (isOutside) return getModuleAddress(globals, module);
  return getPage(globals, module) ? undefined : getModuleAddress(globals, module) || undefined;
}

/** The address in a module's settings; "" without one */
export function getModuleAddress(globals: GlobalVars, module: string): string {
  const { url } = section<{ url?: ByLanguage }>(globals, module) ?? {};
  return byLanguage(globals, url) || url?.['en-gb'] || '';
}

export async function goToSettings(globals: GlobalVars): Promise<void> {
  const page = getPage(globals, 'settings');
  globals.homepage?.hideLeftMenu();
  if (page) await globals.root?.nav.push(page, undefined, 'settings');
}

/** The page that the account button opens, or null */
export const accountPage = ({ root, user }: GlobalVars): PageLoader | null =>
  root?.findPage(user?.userName ? 'AccountInfoPage' : 'AccountPage') ?? null;

/** Opens the user's account, or the sign-in when nobody is signed in */
export async function goToAccount(globals: GlobalVars): Promise<void> {
  const page = accountPage(globals);
  globals.homepage?.hideLeftMenu();
  // Sets the flag `goToAccFromHome` only when the page opens, or the next sign-in elsewhere would end in the
  // settings
  if (!page || !globals.root || globals.root.nav.isOpening) return;
  globals.goToAccFromHome = !globals.user?.userName;
  await globals.root.nav.push(page, globals.user?.userName ? { module: 'home' } : undefined);
}

const OUTSIDE_SCHEMES = ['https:', 'http:', 'mailto:', 'tel:', 'market:', 'itms-apps:'];

/**
 * Opens an external address. Addresses come from companies and services, so only schemes for browser, mail,
 * phone and app stores are allowed.
 */
export function openExternalLink(device: Device, address: string): void {
  if (OUTSIDE_SCHEMES.includes(parseUrl(address)?.protocol ?? '')) device.links.openSystemBrowser(address);
}

/**
 * The decoded value of the last query parameter whose name begins with `name`, ignoring case; "" when there
 * is none. End `name` with "=" to match the whole name.
 */
export function getQueryString(address: string, name: string): string {
  let value = '';
  for (const [, parameter, text = ''] of address.matchAll(/[?&]([^=&#]*)(?:=([^&]*))?/g)) {
    if (`${parameter}=`.toLowerCase().startsWith(name.toLowerCase())) value = text;
  }
  try {
    return decodeURIComponent(value);
  } catch {
    return value;
  }
}

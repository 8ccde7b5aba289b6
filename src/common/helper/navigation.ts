import type { Device } from '../../device/device';
import type { GlobalVars } from '../global-vars';
import type { ByLanguage, ModuleMenuEntry, PageLoader, SubModuleEntry } from '../records';
import { moduleEntry, pageName, pageParams } from '../modules';
import { parseUrl } from '../parse-url';
import { section } from '../section';
import { byLanguage } from './phrases';

/** The page of a module key, null while there is none */
export const getPage = (globals: GlobalVars, key: string): PageLoader | null =>
  globals.root?.findPage(pageName(globals, key)) ?? null;

/** Opens a menu entry: an outside address in the system's browser, a page on the stack, a group's members */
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

/** Whether a menu entry leads anywhere */
export function canOpen(globals: GlobalVars, { moduleName, component }: ModuleMenuEntry): boolean {
  if (Array.isArray(component)) return !!globals.root?.findPage('NewHomeOverlayMenu');
  return !!component || !!outsideAddress(globals, moduleName);
}

/** A menu entry in the user's language */
export const menuCaption = ({ root }: GlobalVars, { moduleName, displayName }: ModuleMenuEntry): string =>
  root?.modulesDisplayName?.[moduleName] || displayName;

/** Where a module lies outside the application; "" when the company gave no address. Undefined for pages. */
function outsideAddress(globals: GlobalVars, module: string): string | undefined {
  if (module === 'contactTwitter') return moduleEntry(globals, module)?.url || '';
  const isOutside = module.toLowerCase().includes('exmodule') && globals.configData?.[module];
  if (isOutside) return getModuleAddress(globals, module);
  return getPage(globals, module) ? undefined : getModuleAddress(globals, module) || undefined;
}

/** The address that a company has set up for a module; "" without one */
export function getModuleAddress(globals: GlobalVars, module: string): string {
  const { url } = section<{ url?: ByLanguage }>(globals, module) ?? {};
  return byLanguage(globals, url) || url?.['en-gb'] || '';
}

export async function goToSettings(globals: GlobalVars): Promise<void> {
  const page = getPage(globals, 'settings');
  globals.homepage?.hideLeftMenu();
  if (page) await globals.root?.nav.push(page, undefined, 'settings');
}

/** The page behind the account button, or null while there is none */
export const accountPage = ({ root, user }: GlobalVars): PageLoader | null =>
  root?.findPage(user?.userName ? 'AccountInfoPage' : 'AccountPage') ?? null;

/** The user's account, or the way to one */
export async function goToAccount(globals: GlobalVars): Promise<void> {
  const page = accountPage(globals);
  globals.homepage?.hideLeftMenu();
  // What doesn't open leaves no mark: the next sign-in elsewhere would end in the settings
  if (!page || !globals.root || globals.root.nav.isOpening) return;
  globals.goToAccFromHome = !globals.user?.userName;
  await globals.root.nav.push(page, globals.user?.userName ? { module: 'home' } : undefined);
}

const OUTSIDE_SCHEMES = ['https:', 'http:', 'mailto:', 'tel:', 'market:', 'itms-apps:'];

/** Addresses come from companies and services: only schemes that lead to a browser, mail, phone or store open */
export function openExternalLink(device: Device, address: string): void {
  if (OUTSIDE_SCHEMES.includes(parseUrl(address)?.protocol ?? '')) device.links.openSystemBrowser(address);
}

/**
 * The decoded value of the last parameter whose name begins with `name`, in any case; "" when there is none. A name
 * that ends in "=" is taken as a whole.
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

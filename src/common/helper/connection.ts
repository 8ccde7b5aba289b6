import type { GlobalVars } from '../global-vars';

/** Modules that are of no use without a connection; their content is covered while offline */
export const OFFLINE_DISABLED_MODULES = [
  'historicalprice',
  'investmentcalculator',
  'watchlist',
  'indices',
  'profile',
  'notification',
];

export const isDisabledOffline = ({ isOnline }: Pick<GlobalVars, 'isOnline'>, module: string): boolean =>
  !isOnline && OFFLINE_DISABLED_MODULES.includes(module);

const PAGE_ON_SCREEN = '.ion-page:not(.ion-page-hidden):not(.ion-page-invisible)';

const lastOf = (selector: string, root: ParentNode = document): Element | undefined =>
  [...root.querySelectorAll(selector)].at(-1);

function append(parent: Element | null | undefined, cssClass: string, text = ''): void {
  if (!parent || parent.querySelector(`.${cssClass}`)) return;
  const block = document.createElement('div');
  block.className = cssClass;
  block.textContent = text;
  if (text) block.setAttribute('role', 'status');
  parent.append(block);
}

/** Puts the "No internet connection" banner on the page on screen, and covers a page that needs the connection */
export function createOffileMess(currentModule: string): void {
  const page = lastOf(`${PAGE_ON_SCREEN}:has(ion-header)`);
  if (!page) return;
  // Over all tabs, whichever is chosen next
  const tabs = page.closest('ion-tabs') ?? page.querySelector('ion-tabs');
  append(tabs ?? page.querySelector('ion-header'), 'offline-mess', 'No internet connection');
  if (OFFLINE_DISABLED_MODULES.includes(currentModule))
    append(tabs ?? lastOf('ion-content', page), 'offline-backdrop');
}

export function removeOffileMess(): void {
  document.querySelectorAll('.offline-mess, .offline-backdrop').forEach((block) => block.remove());
}

/** Says at the end of a calendar page's content that events have been added */
export function showCalendarMess(container: string, text: string): void {
  if (!document.querySelector('.calendar-mess'))
    append(document.querySelector(`.${container}`), 'calendar-mess', text);
}

export function hideCalendarMess(): void {
  document.querySelectorAll('.calendar-mess').forEach((block) => block.remove());
}

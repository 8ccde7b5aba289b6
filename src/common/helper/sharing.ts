import type { GlobalVars } from '../global-vars';
import { getPhrase } from './phrases';

/** A menu entry. `event` is the name of the page's method to call. */
export interface MenuOption<Operation extends string = string> {
  label: string;
  event: Operation;
}

export interface ShareButton<Operation extends string = string> extends MenuOption<Operation> {
  cssClass?: string;
  icon?: string;
}

/**
 * The ways to share. `setting` is the name in the company's `socialsharing`; `page` and `document` are the
 * page's methods for sharing a page or a document.
 */
const WAYS = [
  { setting: 'email', phrase: 'Mail', cssClass: 'share-email-btn', icon: 'velt-mail', page: 'sendViaEmail', document: 'shareAttachmentToEmail' },
  { setting: 'tweeter', phrase: 'Twitter', cssClass: 'share-tweet-btn', icon: 'velt-twitter', page: 'tweetThis', document: 'shareAttachmentToTweet' },
  { setting: 'whatsapp', phrase: 'WhatsApp', cssClass: 'share-whatsapp-btn', icon: 'velt-whatsapp', page: 'sendViaWhatsApp', document: 'shareAttachmentToWhatApp' },
  { setting: 'facebook', phrase: 'Facebook', cssClass: 'share-facebook-btn', icon: 'velt-facebook', page: 'sendViaFB', document: 'shareAttachmentToFacebook' },
] as const; // prettier-ignore

type PageWay = (typeof WAYS)[number]['page'];
/** A page with the methods for the four usual ways to share */
export type SharingPage = Record<PageWay, () => void>;
type DocumentWay = (typeof WAYS)[number]['document'];

/** The buttons for sharing a page's content */
export const getDefaultShareButton = (globals: GlobalVars): ShareButton<PageWay>[] =>
  WAYS.map(({ phrase, cssClass, icon, page }) => ({
    label: getPhrase(globals, phrase),
    cssClass,
    icon,
    event: page,
  }));

/**
 * The buttons for sharing a document, limited to the ways that the company allows. A list without any of them
 * allows all.
 */
export function getDocumentShareButtons(
  globals: GlobalVars,
  allowed = globals.configData?.common?.socialsharing ?? [],
): ShareButton<DocumentWay>[] {
  const ways = WAYS.filter(({ setting }) => allowed.includes(setting));
  return (ways.length > 0 ? ways : WAYS).map(({ phrase, cssClass, icon, document }) => ({
    label: getPhrase(globals, phrase),
    cssClass,
    icon,
    event: document,
  }));
}

/** The title 'Share "Annual report" via', or 'Share via' without a name */
export function getShareTitle(globals: GlobalVars, name = ''): string {
  const title = getPhrase(globals, 'ShareVia');
  return name ? title.replace('[name]', () => name) : title.replace(/ ?"\[name\]"/, '').trim();
}

/**
 * Closes the open menu; false when there is none. Close a modal below the menu only after this resolves: if
 * both close at once, the framework leaves the page hidden from screen readers.
 */
export async function closeMenus({ topActionSheet, topPopoverModal }: GlobalVars): Promise<boolean> {
  const closed = await Promise.all([topActionSheet?.close(), topPopoverModal?.close()]);
  return closed.includes(true);
}

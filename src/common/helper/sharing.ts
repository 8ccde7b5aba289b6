import type { GlobalVars } from '../global-vars';
import { getPhrase } from './phrases';
import { isolated } from './text-direction';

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
 * The ways to share. `setting` is the name in the company's `socialsharing`; `phrase` is the name below an icon,
 * `inList` the one in a list; `page` and `document` are the page's methods for sharing a page or a document.
 */
const WAYS = [
  { setting: 'email', phrase: 'Mail', inList: 'SendViaEmail', cssClass: 'share-email-btn', icon: 'velt-mail', page: 'sendViaEmail', document: 'shareAttachmentToEmail' },
  { setting: 'tweeter', phrase: 'Twitter', inList: 'TweetThis', cssClass: 'share-tweet-btn', icon: 'velt-twitter', page: 'tweetThis', document: 'shareAttachmentToTweet' },
  { setting: 'whatsapp', phrase: 'WhatsApp', inList: 'ShareViaWhatsapp', cssClass: 'share-whatsapp-btn', icon: 'velt-whatsapp', page: 'sendViaWhatsApp', document: 'shareAttachmentToWhatApp' },
  { setting: 'facebook', phrase: 'Facebook', inList: 'ShareOnFacebook', cssClass: 'share-facebook-btn', icon: 'velt-facebook', page: 'sendViaFB', document: 'shareAttachmentToFacebook' },
] as const; // prettier-ignore

type PageWay = (typeof WAYS)[number]['page'];
/** A page with the methods for the four usual ways to share */
export type SharingPage = Record<PageWay, () => void>;
type DocumentWay = (typeof WAYS)[number]['document'];

const iconOf = (globals: GlobalVars, { phrase, cssClass, icon }: (typeof WAYS)[number]) => ({
  label: getPhrase(globals, phrase),
  cssClass,
  icon,
});

/** The buttons for sharing a page's content */
export const getDefaultShareButton = (globals: GlobalVars): ShareButton<PageWay>[] =>
  WAYS.map((way) => ({ ...iconOf(globals, way), event: way.page }));

/** The same as entries of a list */
export const shareEntries = (globals: GlobalVars): MenuOption<PageWay>[] =>
  WAYS.map(({ inList, page }) => ({ label: getPhrase(globals, inList), event: page }));

/**
 * The buttons for sharing a document, limited to the ways that the company allows. A list without any of them
 * allows all.
 */
export function getDocumentShareButtons(
  globals: GlobalVars,
  allowed = globals.configData?.common?.socialsharing ?? [],
): ShareButton<DocumentWay>[] {
  const ways = WAYS.filter(({ setting }) => allowed.includes(setting));
  return (ways.length > 0 ? ways : WAYS).map((way) => ({ ...iconOf(globals, way), event: way.document }));
}

/** The title 'Share "Annual report" via', or 'Share via' without a name */
export function getShareTitle(globals: GlobalVars, name = ''): string {
  const title = getPhrase(globals, 'ShareVia');
  return name
    ? title.replace('[name]', () => isolated(globals, name))
    : title.replace(/ ?"\[name\]"/, '').trim();
}

/**
 * Closes the open menu; false when there is none. Close a modal below the menu only after this resolves: if
 * both close at once, the framework leaves the page hidden from screen readers.
 */
export async function closeMenus({ topActionSheet, topPopoverModal }: GlobalVars): Promise<boolean> {
  const closed = await Promise.all([topActionSheet?.close(), topPopoverModal?.close()]);
  return closed.includes(true);
}

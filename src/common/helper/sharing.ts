import type { GlobalVars } from '../global-vars';
import { getPhrase } from './phrases';

/** An entry of a menu; `event` names the operation of the page that it calls */
export interface MenuOption<Operation extends string = string> {
  label: string;
  event: Operation;
}

export interface ShareButton<Operation extends string = string> extends MenuOption<Operation> {
  cssClass?: string;
  icon?: string;
}

/** `setting`: the way's word in the company's `socialsharing`; `page` and `document`: what the page calls it */
const WAYS = [
  { setting: 'email', phrase: 'Mail', cssClass: 'share-email-btn', icon: 'velt-mail', page: 'sendViaEmail', document: 'shareAttachmentToEmail' },
  { setting: 'tweeter', phrase: 'Twitter', cssClass: 'share-tweet-btn', icon: 'velt-twitter', page: 'tweetThis', document: 'shareAttachmentToTweet' },
  { setting: 'whatsapp', phrase: 'WhatsApp', cssClass: 'share-whatsapp-btn', icon: 'velt-whatsapp', page: 'sendViaWhatsApp', document: 'shareAttachmentToWhatApp' },
  { setting: 'facebook', phrase: 'Facebook', cssClass: 'share-facebook-btn', icon: 'velt-facebook', page: 'sendViaFB', document: 'shareAttachmentToFacebook' },
] as const; // prettier-ignore

type PageWay = (typeof WAYS)[number]['page'];
/** Whoever offers the four usual ways */
export type SharingPage = Record<PageWay, () => void>;
type DocumentWay = (typeof WAYS)[number]['document'];

/** The buttons that share what a page shows */
export const getDefaultShareButton = (globals: GlobalVars): ShareButton<PageWay>[] =>
  WAYS.map(({ phrase, cssClass, icon, page }) => ({
    label: getPhrase(globals, phrase),
    cssClass,
    icon,
    event: page,
  }));

/** The buttons that share a document of a page, by the ways that the company allows; none named allows all */
export function getDocumentShareButtons(
  globals: GlobalVars,
  allowed = globals.configData?.common?.socialsharing ?? [],
): ShareButton<DocumentWay>[] {
  return WAYS.filter(({ setting }) => allowed.length === 0 || allowed.includes(setting)).map(
    ({ phrase, cssClass, icon, document }) => ({
      label: getPhrase(globals, phrase),
      cssClass,
      icon,
      event: document,
    }),
  );
}

/** 'Share "Annual report" via'; 'Share via' without a name */
export function getShareTitle(globals: GlobalVars, name = ''): string {
  const title = getPhrase(globals, 'ShareVia');
  return name ? title.replace('[name]', () => name) : title.replace(/ ?"\[name\]"/, '').trim();
}

/**
 * Closes the menu that is open; false when there is none. What lies below it has to close after it: of two that close at
 * once the framework would leave the page hidden from screen readers.
 */
export async function closeMenus({ topActionSheet, topPopoverModal }: GlobalVars): Promise<boolean> {
  const closed = await Promise.all([topActionSheet?.close(), topPopoverModal?.close()]);
  return closed.includes(true);
}

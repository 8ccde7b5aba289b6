import type { GlobalVars } from '../global-vars';
import type { PopoverLook, Popovers } from '../live-references';
import { callPage, type OperationOf } from './call-page';
import { getPhrase } from './phrases';
import {
  getDefaultShareButton,
  getShareTitle,
  type MenuOption,
  type ShareButton,
  type SharingPage,
} from './sharing';

/** The menu beside what was tapped lies above this file: it comes by name, like a page */
const OPTIONS_MENU = 'OptionsMenuComponent';

/** The usual ways to share, as the platform has it. Icons go by name: `Helper` brings them. */
export async function showSharePopup(
  globals: GlobalVars,
  popovers: Popovers,
  page: SharingPage,
  anchor: Event | undefined,
  title: string,
): Promise<void> {
  if (globals.isIOS) return showShareList(globals, popovers, page, anchor);
  const mailAndTwitter = getDefaultShareButton(globals).slice(0, 2);
  if (!globals.isTablet) await showDynamicSharePopup(globals, page, title, mailAndTwitter);
}

/** The ways to share by name: beside the button on a tablet, from below on a phone */
export async function showShareList(
  globals: GlobalVars,
  popovers: Popovers,
  page: SharingPage,
  anchor: Event | undefined,
): Promise<void> {
  const cancel = getPhrase(globals, 'Cancel');
  const buttons = [
    { label: getPhrase(globals, 'SendViaEmail'), event: 'sendViaEmail' },
    { label: getPhrase(globals, 'TweetThis'), event: 'tweetThis' },
    { label: getPhrase(globals, 'ShareViaWhatsapp'), event: 'sendViaWhatsApp' },
    { label: getPhrase(globals, 'ShareOnFacebook'), event: 'sendViaFB' },
  ];
  if (!globals.isTablet) return openSheet(globals, page, { buttons, cancel });
  const params = { scope: page, buttons: [...buttons, { label: cancel, event: '' }] };
  const look = { cssClass: 'velt-share-popover', label: getShareTitle(globals) };
  await openMenu(globals, popovers, params, anchor, look);
}

/** The given ways to share, else the four usual ones, side by side with their icons */
export async function showDynamicSharePopup<P>(
  globals: GlobalVars,
  page: P,
  title: string,
  buttons: ShareButton<OperationOf<P>>[],
  cancel?: string,
): Promise<void> {
  const shown: ShareButton[] = buttons.length > 0 ? buttons : getDefaultShareButton(globals);
  const cssClass = `velt-share-popup buttons-${shown.length}`;
  await openSheet(globals, page, { title, cssClass, buttons: shown, cancel });
}

interface Sheet {
  title?: string;
  cssClass?: string;
  buttons: ShareButton[];
  /** Text of a button that only closes */
  cancel?: string;
}

let isOpening = false;

/**
 * A second tap, before the first one's sheet is there, opens nothing. The page hears of the choice when the sheet is
 * gone, and so only once.
 */
async function openSheet(globals: GlobalVars, page: unknown, look: Sheet): Promise<void> {
  if (isOpening) return;
  isOpening = true;
  let closed: Promise<{ data?: string }>;
  try {
    const { actionSheetController } = await import('./overlays');
    const sheet = await actionSheetController.create({
      header: look.title || undefined,
      htmlAttributes: look.title ? {} : { 'aria-label': getShareTitle(globals) },
      cssClass: look.cssClass,
      buttons: [
        ...look.buttons.map(({ label, cssClass, icon, event }) => ({
          text: label,
          cssClass,
          icon,
          data: event,
        })),
        ...(look.cancel ? [{ text: look.cancel, role: 'cancel' }] : []),
      ],
    });
    globals.topActionSheet = { close: () => sheet.dismiss() };
    closed = sheet.onDidDismiss<string>();
    await sheet.present();
  } finally {
    isOpening = false;
  }
  callPage(page, (await closed).data);
}

/** A few actions beside the control that was tapped */
export async function openOptionsMenu<P>(
  globals: GlobalVars,
  popovers: Popovers,
  page: P,
  anchor: Event,
  buttons: MenuOption<OperationOf<P>>[],
  cssClass = '',
): Promise<void> {
  const params = { scope: page, buttons };
  const look = {
    cssClass: `velt-options-menu ${cssClass}`.trim(),
    label: buttons.map(({ label }) => label).join(', '),
  };
  await openMenu(globals, popovers, params, anchor, look);
}

async function openMenu(
  { root }: GlobalVars,
  popovers: Popovers,
  params: Record<string, unknown>,
  anchor: Event | undefined,
  look: PopoverLook,
): Promise<void> {
  const menu = root?.findPage(OPTIONS_MENU);
  if (menu) await popovers.openPopover(menu, params, anchor, look);
}

import type { GlobalVars } from '../global-vars';
import type { PopoverLook, Popovers } from '../live-references';
import { callPage, type OperationOf } from './call-page';
import { getPhrase } from './phrases';
import {
  getDefaultShareButton,
  getShareTitle,
  shareEntries,
  type MenuOption,
  type ShareButton,
  type SharingPage,
} from './sharing';

/** Name of the menu component in the page table. Code below the pages can't import it. */
const OPTIONS_MENU = 'OptionsMenuComponent';

/**
 * Shows the usual ways to share: a list on iOS, icons for mail and Twitter on Android phones, nothing on
 * Android tablets. `Helper` has loaded the icons.
 */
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

/** Shows the ways to share as a list: beside the button on a tablet, from below on a phone */
export async function showShareList(
  globals: GlobalVars,
  popovers: Popovers,
  page: SharingPage,
  anchor: Event | undefined,
): Promise<void> {
  const cancel = getPhrase(globals, 'Cancel');
  const buttons = shareEntries(globals);
  if (!globals.isTablet) return openSheet(globals, page, { buttons, cancel });
  const params = { scope: page, buttons: [...buttons, { label: cancel, event: '' }] };
  const look = { cssClass: 'velt-share-popover', label: getShareTitle(globals) };
  await openMenu(globals, popovers, params, anchor, look);
}

/** Shows ways to share as a row of icons: the given buttons, or the four usual ones */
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
  /** Label of the cancel button */
  cancel?: string;
}

let isOpening = false;

/**
 * Opens an action sheet and calls the page's operation after it has closed. A second tap while the sheet is
 * opening does nothing.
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

/** Opens a menu beside the control that was tapped */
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

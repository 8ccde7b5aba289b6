import type { AlertButton } from '@ionic/core';
import type { GlobalVars } from '../global-vars';
import { getPhrase } from './phrases';

const overlays = () => import('./overlays');

/** A page that shows a spinner keeps in its field `loading` what ends it */
export interface LoadingPage {
  loading?: () => void;
}

/** What ends the spinners of all pages */
const spinners = new Set<() => void>();

/** Most answers are there before a spinner could be seen; one that flashes up only disturbs */
const SPINNER_DELAY = 300;

let isQuiet = false;

/**
 * For what is asked for again by itself, while its page says what is missing: a spinner would lie above whatever the
 * user has opened since, and close the keyboard there
 */
export function withoutSpinner<T>(ask: () => T): T {
  isQuiet = true;
  try {
    return ask();
  } finally {
    isQuiet = false;
  }
}

export function showLoading(globals: GlobalVars, page: LoadingPage, cssClass = 'loading-phone'): void {
  hideLoading(page);
  if (isQuiet) return;
  let isOver = false;
  let element: HTMLIonLoadingElement | undefined;
  const timer = setTimeout(() => void present(), SPINNER_DELAY);
  page.loading = () => {
    isOver = true;
    clearTimeout(timer);
    void element?.dismiss();
  };
  spinners.add(page.loading);

  async function present(): Promise<void> {
    const { loadingController } = await overlays();
    const spinner = globals.isIOS ? 'lines' : 'crescent';
    const loading = await loadingController.create({
      showBackdrop: false,
      spinner,
      cssClass,
      htmlAttributes: { 'aria-label': getPhrase(globals, 'Loading', 'Report') },
    });
    if (isOver) return loading.remove();
    element = loading;
    await element.present();
    // Ended while it came up
    if (isOver) await element.dismiss();
  }
}

export function hideLoading(page: LoadingPage): void {
  if (!page.loading) return;
  page.loading();
  spinners.delete(page.loading);
  page.loading = undefined;
}

/** For a change of page: who waited on the old one no longer does */
export function hideAllLoading(): void {
  for (const end of spinners) end();
  spinners.clear();
}

const rtlClass = (globals: GlobalVars) => (globals.isArabic ? 'rtlAlert' : '');

interface Dialog {
  text: string;
  /** Only its buttons close it */
  insists: boolean;
  /** The user who was signed in when it came up */
  user?: string;
  alert?: HTMLIonAlertElement;
}

/** Those on screen, the last on top */
const dialogs: Dialog[] = [];

/** For the back key, which closes what a tap beside it would close; false when there is nothing but the page */
export function closeDialog(): boolean {
  const top = dialogs.at(-1);
  if (top && !top.insists) void top.alert?.dismiss(undefined, 'backdrop');
  return top !== undefined;
}

/**
 * Answers with the role of the button that closed it. What repeats itself while the user is away is said once, and two
 * quick taps ask once.
 */
async function show(
  globals: GlobalVars,
  title: string,
  message: string,
  buttons: AlertButton[],
  insists = false,
): Promise<string | undefined> {
  const text = `${title}\n${message}`;
  if (dialogs.some((other) => other.text === text)) return undefined;
  const dialog: Dialog = { text, insists, user: globals.user?.userName };
  dialogs.push(dialog);
  try {
    const { alertController } = await overlays();
    dialog.alert = await alertController.create({
      header: title || undefined,
      message,
      cssClass: rtlClass(globals),
      backdropDismiss: !insists,
      buttons,
    });
    // Listened for from the start: a tap may close it as soon as it is there
    const closing = dialog.alert.onWillDismiss();
    await dialog.alert.present();
    return (await closing).role;
  } finally {
    dialogs.splice(dialogs.indexOf(dialog), 1);
  }
}

/** Hears that its alert was closed */
export interface AlertPage {
  closeAlert(): unknown;
}

/** Goes on when its question was answered with the second button */
export interface ConfirmPage {
  closeConfirm(): unknown;
}

/** An alert with one button, which calls `closeAlert` of the page; null for a page that needn't hear of it */
export async function createAlert(
  globals: GlobalVars,
  page: AlertPage | null,
  title: string,
  text: string,
): Promise<void> {
  const close = () => void page?.closeAlert();
  await show(globals, title, text, [{ text: getPhrase(globals, 'OK'), role: 'cancel', handler: close }]);
}

export interface Question {
  title: string;
  text: string;
  cancel: string;
  ok: string;
}

/**
 * A question; true when its second button was tapped. Backdrop and back key close it too, unless it insists. The answer
 * counts for the user whom it was put to: a link may sign in somebody else meanwhile.
 */
export async function confirm(
  globals: GlobalVars,
  { title, text, cancel, ok }: Question,
  insists = false,
): Promise<boolean> {
  const buttons = [
    { text: cancel, role: 'cancel' },
    { text: ok, role: 'ok' },
  ];
  const user = globals.user?.userName;
  const isAgreed = (await show(globals, title, text, buttons, insists)) === 'ok';
  return isAgreed && (!user || user === globals.user?.userName);
}

/** Closes what was said to a signed-in user, after a sign-out: the next user isn't the one to answer it */
export function closeUserDialogs(): void {
  for (const { user, alert } of dialogs) if (user) void alert?.dismiss();
}

/** A question that only its buttons close; the second calls `closeConfirm` of the page */
export async function createConfirm(
  globals: GlobalVars,
  page: ConfirmPage,
  question: Question,
): Promise<void> {
  if (await confirm(globals, question, true)) page.closeConfirm();
}

/** Lets the user pick one of several; answers with its place in the list, undefined when nothing was picked */
export async function choose(
  globals: GlobalVars,
  title: string,
  labels: string[],
): Promise<number | undefined> {
  const { actionSheetController } = await overlays();
  const sheet = await actionSheetController.create({
    header: title,
    buttons: [
      ...labels.map((text, index) => ({ text, data: index })),
      { text: getPhrase(globals, 'Cancel'), role: 'cancel' },
    ],
  });
  globals.topActionSheet = { close: () => sheet.dismiss() };
  await sheet.present();
  const { data } = await sheet.onDidDismiss<number>();
  return data;
}

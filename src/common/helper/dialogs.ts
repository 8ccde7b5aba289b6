import type { AlertButton, AlertInput } from '@ionic/core';
import type { GlobalVars } from '../global-vars';
import { getPhrase } from './phrases';

const overlays = () => import('./overlays');

/** A page with a loading spinner. `loading` closes the spinner while it is open. */
export interface LoadingPage {
  loading?: () => void;
}

/** Functions that close the open spinners of all pages */
const spinners = new Set<() => void>();

/** Milliseconds. Most answers arrive earlier, and a spinner that only flashes up would distract. */
const SPINNER_DELAY = 300;

let isQuiet = false;

/**
 * Runs a load without a spinner, for automatic retries. A spinner would cover the page that the user has
 * opened since, and close the keyboard there.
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
    // The load ended while the spinner was opening
    if (isOver) await element.dismiss();
  }
}

export function hideLoading(page: LoadingPage): void {
  if (!page.loading) return;
  page.loading();
  spinners.delete(page.loading);
  page.loading = undefined;
}

/** Closes all spinners when the user moves to another page */
export function hideAllLoading(): void {
  for (const end of spinners) end();
  spinners.clear();
}

const rtlClass = (globals: GlobalVars) => (globals.isArabic ? 'rtlAlert' : '');

interface Dialog {
  text: string;
  /** Only the buttons close the dialog, not a tap beside it or the back key */
  mustAnswer: boolean;
  /** Name of the user who was signed in when the dialog opened */
  user?: string;
  alert?: HTMLIonAlertElement;
  /** Closed before it was on screen */
  isUnwanted?: boolean;
}

/** The open dialogs, the topmost last */
const dialogs: Dialog[] = [];

/** Handles the back key: closes the top dialog if a tap beside it would. False when no dialog is open. */
export function closeDialog(): boolean {
  const top = dialogs.at(-1);
  if (top && !top.mustAnswer) void top.alert?.dismiss(undefined, 'backdrop');
  return top !== undefined;
}

/**
 * Shows an alert and returns the role of the button that closed it. An alert with the same text isn't opened
 * twice, so two quick taps ask once, and a repeated message shows once.
 */
async function show(
  globals: GlobalVars,
  title: string,
  message: string,
  buttons: AlertButton[],
  mustAnswer = false,
  inputs: AlertInput[] = [],
): Promise<string | undefined> {
  const text = `${title}\n${message}`;
  if (dialogs.some((other) => other.text === text)) return undefined;
  const dialog: Dialog = { text, mustAnswer, user: globals.user?.userName };
  dialogs.push(dialog);
  try {
    const { alertController } = await overlays();
    dialog.alert = await alertController.create({
      header: title || undefined,
      message,
      cssClass: rtlClass(globals),
      backdropDismiss: !mustAnswer,
      inputs,
      buttons,
    });
    if (dialog.isUnwanted) {
      dialog.alert.remove();
      return undefined;
    }
    // Subscribes before `present`, because a tap may close the alert as soon as it is visible
    const closing = dialog.alert.onWillDismiss();
    await dialog.alert.present();
    dialog.alert.querySelector('input')?.focus();
    return (await closing).role;
  } finally {
    dialogs.splice(dialogs.indexOf(dialog), 1);
  }
}

/** A page that is called when its alert has closed */
export interface AlertPage {
  closeAlert(): unknown;
}

/** A page that is called when the user has agreed to its question */
export interface ConfirmPage {
  closeConfirm(): unknown;
}

/** An alert with one button, which calls `closeAlert` of the page. Pass null when no page needs the call. */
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
 * Asks a question; true when the user taps the second button. A tap outside and the back key cancel it,
 * unless `mustAnswer` is set. An answer only counts if the same user is still signed in: a tap while the dialog
 * opens is handled once it is open, and a link may sign in somebody else meanwhile.
 */
export async function confirm(
  globals: GlobalVars,
  { title, text, cancel, ok }: Question,
  mustAnswer = false,
): Promise<boolean> {
  const buttons = [
    { text: cancel, role: 'cancel' },
    { text: ok, role: 'ok' },
  ];
  const user = globals.user?.userName;
  const isAgreed = (await show(globals, title, text, buttons, mustAnswer)) === 'ok';
  return isAgreed && (!user || user === globals.user?.userName);
}

/** Asks for a password, of a locked document for example; undefined when the user cancels */
export async function askPassword(globals: GlobalVars): Promise<string | undefined> {
  const title = getPhrase(globals, 'Password', 'Settings');
  let password: string | undefined;
  const accept = (values: { password: string }) => void (password = values.password);
  const buttons = [
    { text: getPhrase(globals, 'Cancel'), role: 'cancel' },
    { text: getPhrase(globals, 'OK'), role: 'ok', handler: accept },
  ];
  const attributes = {
    'aria-label': title,
    autocomplete: 'off',
    onKeydown: ({ key, target }: KeyboardEvent) => {
      const dialog = (target as Element).closest('ion-alert');
      if (key === 'Enter') dialog?.querySelector<HTMLElement>('.alert-button-role-ok')?.click();
    },
  };
  await show(globals, title, '', buttons, false, [{ name: 'password', type: 'password', attributes }]);
  return password;
}

/** Closes all dialogs unanswered, so that they don't cover what a message or a link opens */
export async function closeDialogs(): Promise<void> {
  for (const dialog of dialogs) dialog.isUnwanted = true;
  await Promise.all([...document.querySelectorAll('ion-alert')].map((alert) => alert.dismiss()));
}

/** Closes the dialogs of the signed-in user after a sign-out, so that the next user doesn't answer them */
export function closeUserDialogs(): void {
  for (const dialog of dialogs.filter(({ user }) => user)) {
    dialog.isUnwanted = true;
    void dialog.alert?.dismiss();
  }
}

/** Asks a question that only its buttons close. The second button calls `closeConfirm` of the page. */
export async function createConfirm(
  globals: GlobalVars,
  page: ConfirmPage,
  question: Question,
): Promise<void> {
  if (await confirm(globals, question, true)) page.closeConfirm();
}

/** Lets the user pick an entry from a list; returns its index, or undefined when the user cancels */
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

import type { GlobalVars } from '../global-vars';
import { callPage } from './call-page';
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

/** Texts of the alerts on screen: what repeats itself while the user is away is said once */
const shown = new Set<string>();

/** An alert with one button, which calls `closeAlert` of the page */
export async function createAlert(
  globals: GlobalVars,
  page: unknown,
  title: string,
  text: string,
): Promise<void> {
  const said = `${title}\n${text}`;
  if (shown.has(said)) return;
  shown.add(said);
  const { alertController } = await overlays();
  const alert = await alertController.create({
    header: title || undefined,
    message: text,
    cssClass: rtlClass(globals),
    buttons: [
      { text: getPhrase(globals, 'OK'), role: 'cancel', handler: () => callPage(page, 'closeAlert') },
    ],
  });
  await alert.present();
  await alert.onDidDismiss();
  shown.delete(said);
}

export interface Question {
  title: string;
  text: string;
  cancel: string;
  ok: string;
}

/** The question on screen, if it can go unanswered */
let question: HTMLIonAlertElement | undefined;

/** For the back key; false when there is no question to close */
export function closeQuestion(): boolean {
  void question?.dismiss();
  return question !== undefined;
}

/** A question; true when its second button was tapped. Backdrop and back key close it too, unless it insists. */
export async function confirm(
  globals: GlobalVars,
  { title, text, cancel, ok }: Question,
  insists = false,
): Promise<boolean> {
  const { alertController } = await overlays();
  const alert = await alertController.create({
    header: title || undefined,
    message: text,
    cssClass: rtlClass(globals),
    backdropDismiss: !insists,
    buttons: [
      { text: cancel, role: 'cancel' },
      { text: ok, role: 'ok' },
    ],
  });
  if (!insists) question = alert;
  await alert.present();
  const { role } = await alert.onWillDismiss();
  if (question === alert) question = undefined;
  return role === 'ok';
}

/** A question that only its buttons close; the second calls `closeConfirm` of the page */
export async function createConfirm(globals: GlobalVars, page: unknown, question: Question): Promise<void> {
  if (await confirm(globals, question, true)) callPage(page, 'closeConfirm');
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

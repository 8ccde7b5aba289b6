/** A signal that aborts when the user leaves the present page */
export function pageLeft(): AbortSignal {
  const page = [...document.querySelectorAll('ion-nav > .ion-page:not(.ion-page-hidden)')].at(-1);
  const leaving = new AbortController();
  page?.addEventListener('ionViewWillLeave', () => leaving.abort(), { once: true });
  return leaving.signal;
}

/** Aborted as soon as the user leaves the page that is on screen now */
export function pageLeft(): AbortSignal {
  const page = [...document.querySelectorAll('ion-nav > .ion-page:not(.ion-page-hidden)')].at(-1);
  const leaving = new AbortController();
  page?.addEventListener('ionViewWillLeave', () => leaving.abort(), { once: true });
  return leaving.signal;
}

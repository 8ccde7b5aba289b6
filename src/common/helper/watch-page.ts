/** Tells from now on whether the user has left the page that is on screen */
export function watchPage(): () => boolean {
  const page = [...document.querySelectorAll('ion-nav > .ion-page:not(.ion-page-hidden)')].at(-1);
  let isLeft = false;
  page?.addEventListener('ionViewWillLeave', () => (isLeft = true), { once: true });
  return () => isLeft;
}

import type { PageLoader } from '../common/records';

const staticContent: PageLoader = () =>
  import('../pages/static-content/static-content-page').then((file) => file.StaticContentPage);

/** Page-table name to page. A page's chunk is fetched when the page is first opened. */
export const appPages: Record<string, PageLoader | undefined> = {
  directors: staticContent,
  creditratings: staticContent,
  dynamicabout: staticContent,
  dynamiccontact: staticContent,
  dynamiccontent: staticContent,
  disclaimer: () => import('../pages/disclaimer/disclaimer-page').then((file) => file.DisclaimerPage),
  ConfirmDownloadPage: () =>
    import('../pages/reports/confirm-download-page').then((file) => file.ConfirmDownloadPage),
  pressreleases: () =>
    import('../pages/press-releases/press-releases-page').then((file) => file.PressReleasesPage),
  'detail-pressreleases': () =>
    import('../pages/press-releases/press-releases-detail-page').then((file) => file.PressReleasesDetailPage),
  disclosures: () => import('../pages/disclosures/disclosures-page').then((file) => file.DisclosuresPage),
};

/** The homes by the name that the company settings give; any other name opens `HomePage` */
const homes: Record<string, PageLoader | undefined> = {
  HomePage: () => import('../pages/home/home-page').then((file) => file.HomePage),
};

export const homeOf = (name: string | undefined): PageLoader => homes[name ?? ''] ?? homes['HomePage']!;

import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../../common/global-vars';
import type { RootView } from '../../common/live-references';
import type { PageLoader } from '../../common/records';
import { Device } from '../../device/device';
import { BrowserDevice } from '../../device/browser/browser-device';
import { PageStack } from '../../providers/page-stack';
import { WalkthroughPage } from './walkthrough-page';

const pages: Record<string, PageLoader> = {
  signin: () => Promise.reject(new Error('sign-in')),
  WatchlistWelcomePage: () => Promise.reject(new Error('list')),
};

// The test environment has no layout
vi.stubGlobal(
  'ResizeObserver',
  class {
    observe = (): void => undefined;
    disconnect = (): void => undefined;
  },
);

/**
 * Double-taps a button of the walkthrough. `signIn` is the dismiss data of the sign-in modal. Returns the
 * modals that opened.
 */
async function tap(button: string, signIn?: object): Promise<[string, object][]> {
  const opened: [string, object][] = [];
  const openModal = (page: PageLoader, params: object) => {
    const name = Object.keys(pages).find((key) => pages[key] === page)!;
    opened.push([name, params]);
    return Promise.resolve({ data: name === 'signin' ? signIn : undefined });
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: Device, useClass: BrowserDevice },
      { provide: PageStack, useValue: { openModal } },
    ],
  });
  const globals = TestBed.inject(GlobalVars);
  globals.configData = {};
  globals.root = { findPage: (name: string) => pages[name] ?? null } as RootView;
  const fixture = TestBed.createComponent(WalkthroughPage);
  fixture.detectChanges();
  const tapped = (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>(button)!;
  tapped.click();
  tapped.click();
  await fixture.whenStable();
  return opened;
}

const signIn = ['signin', { modal: true, module: 'welcomePage' }];
const watchlist = 'section:nth-of-type(2) .button';
const indices = 'section:nth-of-type(3) .button';

it.each([
  ['Skip', '.skip-button', undefined, [signIn]],
  [
    'a list after signing in',
    watchlist,
    undefined,
    [signIn, ['WatchlistWelcomePage', { module: 'WatchList' }]],
  ],
  [
    'the indices after signing in',
    indices,
    undefined,
    [signIn, ['WatchlistWelcomePage', { module: 'Indices' }]],
  ],
  ['a list without signing in', watchlist, { cancelSignin: true }, [signIn]],
  ['a list and then the back key', watchlist, { isModalClose: true }, [signIn]],
])('opens one modal after the other: %s', async (_, button, outcome, expected) => {
  expect(await tap(button, outcome)).toEqual(expected);
});

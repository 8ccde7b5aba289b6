import {
  test as base,
  expect,
  type BrowserContext,
  type Locator,
  type Page,
  type Route,
} from '@playwright/test';
import { randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import path from 'node:path';
import { currentTime } from '../demo-service/clock';
import { tokenFor } from '../demo-service/families/accounts';
import type { Switch } from '../demo-service/switches';
import type { GlobalVars } from '../src/common/global-vars';
import type { AlertPage, ConfirmPage } from '../src/common/helper/dialogs';
import type { SharingPage } from '../src/common/helper/sharing';
import type { SimulatedDevice } from '../src/device/simulated/simulated-device';
import type { Helper } from '../src/helper/helper';
import type { PageStack } from '../src/providers/page-stack';
import { moveDate } from './move-date';
import { screens } from './screens';

// Users of the demo service. Only Layla can sign in with the password; tests start as the others.

/** Watchlist: KVT, SHWP, QMRA, TDWL, VNDR and MZHP. Indices: GU30, ADG and WUT. */
export const layla = 'layla.haddad@mail.example';
/** Watchlist: NRVG, which is a share of the company itself, RIGL and MRSN. Indices: WUT, switched off. */
export const omar = 'omar.nasser@mail.example';
/** Both lists are empty and switched off */
export const noah = 'noah.lind@mail.example';
export const password = 'Rimal2028!';

type JsonObject = { [key: string]: unknown };

/** Keys of all modules that a company has, so that tests include new modules by themselves */
export function modulesOf(company: string): string[] {
  const { common } = JSON.parse(readFileSync(`companies/${company}/settings.json`, 'utf8')) as {
    common: { modules: object };
  };
  return Object.keys(common.modules);
}
export const showcaseModules = modulesOf('showcase');

/** The app's root component, with the fields that tests use */
interface Root {
  helper: Helper;
  globals: GlobalVars;
  nav: PageStack;
}

declare global {
  interface Window {
    /** Set when the address contains `appRoot` */
    appRoot?: Root;
    /** Set when the address contains `device` */
    simulatedPhone: SimulatedDevice;
  }
}

export interface Point {
  x: number;
  y: number;
}

/** How `app.open()` starts the app. Without options: the showcase company in a browser, in English. */
export interface StartOptions {
  /**
   * A simulated phone: "iphone", "iphonex", "ipad", "android", "android-old" or "android-tablet". Without it
   * the app runs as in a browser. All but "android" and "android-old" set the screen size too.
   */
  device?: string;
  /** Further settings of the simulated phone: { secure: 'no', certificate: 'refused', language: 'de-DE' } */
  phone?: Record<string, string>;
  /** The language chosen in the app's settings: "ar-ae" */
  language?: string;
  /** E-mail address of a user who is already signed in */
  user?: string;
  /** Folder name below companies/ */
  company?: string;
  /** Changes to the company's settings.json. Objects are merged, lists are replaced. */
  settings?: JsonObject;
  /** Changes to default-settings.json, merged in the same way */
  defaults?: JsonObject;
  /** Values in the app's key-value store before the start, by key */
  stored?: JsonObject;
  /** Date and time of the device at the start. `app.page.clock` can move the time only if this is set. */
  now?: string | number;
}

/** Responses that `app.hold()` keeps back */
export interface HeldAnswers {
  /** Number of requests held back so far */
  readonly waiting: number;
  /** Delivers all responses and gives the app 100 ms to show them */
  release(): Promise<void>;
}

/** Arguments for the code that `app.runAfterTap()` runs */
export interface TapContext {
  helper: Helper;
  /** Stands in for the page that calls `Helper`. Accepts every operation and records its name. */
  page: SharingPage & AlertPage & ConfirmPage & Record<string, () => void>;
  tap: Event;
}

/**
 * Starts the app and controls it in a test, together with the simulated phone and the demo service.
 * Playwright's own page is `app.page`.
 */
export class App {
  constructor(
    readonly page: Page,
    private readonly context: BrowserContext,
    /** Separates the demo service's switches and log from those of parallel tests */
    private readonly session: string,
  ) {
    page.on('request', () => this.requestCount++);
  }

  /** All requests of the page, for files and for data */
  private requestCount = 0;

  /** Set once the pages have the tests' date. A second start would move it again. */
  private dateMoved?: Promise<unknown>;

  // Start and code inside the app

  /** Opens the app. The home page may still be loading afterwards, see `settled()`. */
  async open(start: StartOptions = {}): Promise<void> {
    const { device, phone = {}, language, user, company, settings, defaults, stored = {}, now } = start;
    await this.setCookie('demo-session', this.session);
    const screen = /ipad|tablet/.test(device ?? '') ? 'tablet' : /iphone/.test(device ?? '') && 'phone';
    if (screen) await this.page.setViewportSize(screens[screen]);
    if (company) await this.setCookie('demo-company', company);
    if (settings || device) {
      // The first download's dialog would cover a phone's home page. Its own tests switch it on again.
      const changes = merged({ common: { showconfirmdownload: false } }, settings ?? {});
      await this.changePackagedFile(
        'company/settings.json',
        `companies/${company ?? 'showcase'}/settings.json`,
        changes,
      );
    }
    const defaultsFile = 'data/default-settings.json';
    if (defaults) await this.changePackagedFile(defaultsFile, `src/assets/${defaultsFile}`, defaults);
    if (now) await this.page.clock.install({ time: now });
    else await (this.dateMoved ??= this.page.addInitScript(moveDate, currentTime() - Date.now()));
    const chosen = language && {
      generalsettings: { language: { isDefault: false, value: language, name: '' } },
    };
    const signedIn = user && {
      user: JSON.stringify({ access_token: tokenFor(user), userName: user }),
    };
    const values = { ...chosen, ...signedIn, ...stored };
    if (Object.keys(values).length) await this.fillStore(values);

    const address = new URLSearchParams({
      appRoot: '',
      'ionic:animated': 'false',
      ...(device && { device }),
      // Without secure storage a phone reads the signed-in user from the key-value store
      ...(user && { secure: 'no' }),
      ...phone,
    });
    await this.page.goto(`/?${address.toString()}`);
    if (user) await this.page.waitForFunction(() => window.appRoot?.globals.user);
  }

  /** Waits until the home page has loaded and the page has sent no request for 400 ms */
  async settled(): Promise<void> {
    await this.waitForHome();
    let before = -1;
    await expect(() => {
      const isQuiet = before === this.requestCount;
      before = this.requestCount;
      expect(isQuiet).toBe(true);
    }).toPass({ intervals: [400] });
  }

  /**
   * Runs a function inside the app's page: `app.run(({ globals }) => globals.currentModule)`. The function
   * can't use variables of the test, except the one passed as `value`.
   */
  async run<Result, Value = undefined>(
    action: (root: Root, value: Value) => Result | Promise<Result>,
    value?: Value,
  ): Promise<Result> {
    const root = await this.page.waitForFunction(() => window.appRoot);
    return root.evaluate<Result, Value>(action as never, value as Value);
  }

  /** Calls an operation of `Helper` without waiting for its result */
  async callHelper(operation: keyof Helper, ...values: unknown[]): Promise<void> {
    await this.run(
      ({ helper }, [name, given]) => void (helper[name] as (...all: unknown[]) => unknown)(...given),
      [operation, values] as const,
    );
  }

  /**
   * Adds a button, taps it and then calls `Helper` as a page's click handler does, with the event of a real
   * tap: `app.runAfterTap(({ helper, page }) => helper.createAlert(page, 'Title', 'Text'))`. Returns a
   * function that reads which operations of the page `Helper` has called so far.
   */
  async runAfterTap(
    action: (context: TapContext, value: string) => void,
    value = '',
  ): Promise<() => Promise<string[]>> {
    await expect(this.top.locator('ion-content').first()).toBeVisible();
    const tapped = this.page.evaluateHandle(() => {
      const { helper } = window.appRoot!;
      const called: string[] = [];
      const page = new Proxy({} as TapContext['page'], { get: (_, name) => () => called.push(String(name)) });
      const button = document.createElement('button');
      button.textContent = 'Tap';
      button.style.cssText = 'position: fixed; inset-block-start: 4px; inset-inline-end: 4px; z-index: 9';
      document.querySelector('ion-app')!.append(button);
      return new Promise<TapContext & { called: string[] }>((resolve) => {
        button.onclick = (tap) => {
          button.remove();
          resolve({ helper, page, tap, called });
        };
      });
    });
    await this.page.getByRole('button', { name: 'Tap', exact: true }).click();
    const context = await tapped;
    await context.evaluate(action, value);
    return () => context.evaluate(({ called }) => called);
  }

  // Navigation

  /** Opens a module by its key, as its menu entry does: `app.openModule('sharegraph')` */
  async openModule(module: string): Promise<void> {
    await this.waitForHome();
    await this.run(async ({ helper }, moduleName) => {
      if (!helper.getPage(moduleName)) throw new Error(`There is no page for the module ${moduleName}`);
      const nav = document.querySelector('ion-nav')!;
      const opened = new Promise((resolve) => {
        nav.addEventListener('ionNavDidChange', resolve, { once: true });
      });
      helper.goToModule({ moduleName, displayName: '' });
      await opened;
    }, module);
  }

  /** Opens a page by its name in the page table: `app.openPage('DisclaimerPage')` */
  async openPage(name: string, params: JsonObject = {}): Promise<void> {
    await this.waitForHome();
    await this.run(
      async ({ globals, nav }, [page, values]) => {
        const loader = globals.root!.findPage(page);
        if (!loader) throw new Error(`The page table has no row for ${page}`);
        await nav.push(loader, values);
      },
      [name, params] as const,
    );
  }

  /**
   * Opens a page of the page table as a modal. Resolves when the modal has closed, with the data that it was
   * dismissed with. So don't await it before the test has closed the modal.
   */
  async openModal(name: string, params: JsonObject = {}): Promise<unknown> {
    await this.waitForHome();
    return this.run(
      async ({ globals, nav }, [modal, values]) =>
        (await nav.openModal(globals.root!.findPage(modal)!, values))?.data,
      [name, params] as const,
    );
  }

  /** Goes back to the page below */
  async goBack(): Promise<void> {
    await this.run(({ nav }) => nav.pop());
  }

  /** Changes fields of `GlobalVars` on another page, as the settings pages do, and goes back */
  async changeGlobals(changes: JsonObject): Promise<void> {
    await this.openPage('DisclaimerPage');
    await this.run(({ globals }, values) => {
      const fields = globals as never as JsonObject;
      for (const [name, value] of Object.entries(values)) {
        if (typeof fields[name] === 'object') Object.assign(fields[name] as JsonObject, value);
        else fields[name] = value;
      }
    }, changes);
    await this.goBack();
  }

  /** Changes the language to "ar-ae", for example, and returns to the page, without the settings pages */
  async changeLanguage(value: string): Promise<void> {
    await this.changeGlobals({
      generalSettings: { language: { isDefault: false, value, name: '' } },
    });
  }

  // Elements of the visible page

  /** Whether the screen is a tablet's. Tests with "@tablet" in their title run on both screen sizes. */
  get isTablet(): boolean {
    return this.page.viewportSize()!.width === screens.tablet.width;
  }

  /** The visible page. Pages below it stay in the document, so locators start here. */
  get top(): Locator {
    return this.page.locator('.ion-page:not(.ion-page-hidden):not(ion-app):not(ion-nav)').last();
  }

  /** The button with exactly this name on the visible page */
  button(name: string | RegExp): Locator {
    return this.top.getByRole('button', { name, exact: true });
  }

  /** The first button whose name contains this text, such as a row of a list */
  row(name: string | RegExp): Locator {
    return this.top.getByRole('button', { name }).first();
  }

  /** The first share's price on the home page */
  get homePrice(): Locator {
    return this.top.locator('.last').first();
  }

  /** The sign beside a price on the home page that shows whether its market trades */
  marketSign(state: 'open' | 'closed'): Locator {
    return this.top.getByRole('img', { name: `Market ${state}` }).first();
  }

  /** The chart on the visible page. Its accessible name contains the lines and their values. */
  get chart(): Locator {
    return this.top.locator('app-chart').getByRole('img');
  }

  /** Titles in a list of releases or disclosures */
  get rowTitles(): Locator {
    return this.top.locator('li button .title');
  }

  /** Tickers in a watchlist, a list of indices or their search */
  get tickers(): Locator {
    return this.top.locator('app-instrument b');
  }

  get documentViewer(): Locator {
    return this.page.locator('app-document-viewer');
  }

  async expectTitle(title: string): Promise<void> {
    await expect(this.top.locator('ion-title')).toHaveText(title);
  }

  /** Checks the whole screen for accessibility problems, with axe */
  async expectAccessible(): Promise<void> {
    // A tapped button has too little contrast for a moment
    await expect(this.page.locator('.ion-activated')).toHaveCount(0);
    // Evaluated, since the page's content security policy blocks added script tags
    await this.page.evaluate(
      await readFile(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8'),
    );
    const problems = await this.page.evaluate(async () => {
      // Elements that still fade in have too little contrast
      const fading = document
        .getAnimations()
        .filter(
          ({ playState, effect }) =>
            playState === 'running' && effect?.getComputedTiming().endTime !== Infinity,
        );
      await Promise.allSettled(fading.map(({ finished }) => finished));
      const { axe } = window as never as { axe: typeof import('axe-core') };
      const { violations } = await axe.run(document, { rules: { 'meta-viewport': { enabled: false } } });
      return violations.map(
        ({ id, nodes }) => `${id}: ${nodes.map((node) => node.html.slice(0, 160)).join(' | ')}`,
      );
    });
    expect(problems).toEqual([]);
  }

  // Gestures and forms

  /** Drags a finger across the screen */
  async drag(from: Point, to: Point): Promise<void> {
    const session = await this.context.newCDPSession(this.page);
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) =>
      session.send('Input.dispatchTouchEvent', { type, touchPoints });
    const steps = 12;
    const between = (start: number, end: number, step: number) => start + ((end - start) * step) / steps;
    await touch('touchStart', from);
    for (let step = 1; step <= steps; step++)
      await touch('touchMove', { x: between(from.x, to.x, step), y: between(from.y, to.y, step) });
    // A finger that lifts while moving starts a momentum scroll, and the next tap would only stop that scroll
    await this.page.waitForTimeout(100);
    await touch('touchMove', to);
    await touch('touchEnd');
    await session.detach();
  }

  /** Pulls a page down, which loads its content again */
  async pullDown(): Promise<void> {
    await this.drag({ x: 180, y: 300 }, { x: 180, y: 600 });
  }

  /** Scrolls a list that loads page by page, until it has `count` rows */
  async scrollToEnd(rows: Locator, count: number): Promise<void> {
    await expect(async () => {
      await rows.last().scrollIntoViewIfNeeded();
      expect(await rows.count()).toBe(count);
    }).toPass();
  }

  /** Drags a row of an editable list by its handle to the place of another row */
  async moveRow(from: number, to: number): Promise<void> {
    const handle = async (index: number) => {
      const box = (await this.top.locator('ion-reorder').nth(index).boundingBox())!;
      return { x: box.x + 20, y: box.y + 20 };
    };
    await this.drag(await handle(from), await handle(to));
  }

  /** Fills in the sign-in form, which has to be open, and sends it */
  async signIn(email = layla): Promise<void> {
    await this.top.getByLabel('Email', { exact: true }).fill(email);
    await this.top.getByLabel('Password', { exact: true }).fill(password);
    await this.button('Sign In').tap();
  }

  /** Signs in through a provider's page in a browser tab, which returns to the app by a link */
  async signInByLink(email: string): Promise<void> {
    await this.run(({ helper }) => helper.openBrowserTab('', 'Google'));
    await expect.poll(() => this.stored('startedSignIn')).toBeTruthy();
    const token = `access_token=${tokenFor(email)}&userName=${encodeURIComponent(email)}`;
    await this.raise('link', `example.orbesk.app://externallogin/success?${token}`);
    await expect.poll(() => this.run(({ globals }) => globals.user?.userName)).toBe(email);
  }

  // Demo service

  /**
   * Makes the demo service fail, wait or send another text for certain paths, in this test only:
   * `app.serviceShould({ path: 'ticker/', status: 500 })`. Each call replaces the switches of the last one,
   * so `app.serviceShould()` brings the normal answers back.
   */
  async serviceShould(...switches: Switch[]): Promise<void> {
    await this.setCookie('demo-session', this.session);
    await this.context.request.post('/service/demo/switches', { data: switches });
  }

  /** Requests to the demo service so far whose line contains `part`: "GET api/v1/ticker/ae-noorvane/" */
  async requests(part = ''): Promise<string[]> {
    const answer = await this.context.request.get('/service/demo/log');
    return ((await answer.json()) as string[]).filter((line) => line.includes(part));
  }

  /**
   * Keeps back the responses to all requests whose address contains `part`, until `release()`. Works for data
   * and for files such as "/lang/de.json" or ".js".
   */
  async hold(part: string): Promise<HeldAnswers> {
    const matches = (address: URL) => address.href.includes(part);
    const answers: Promise<void>[] = [];
    let releaseAll = () => {};
    const released = new Promise<void>((resolve) => (releaseAll = resolve));
    const answer = async (route: Route) => {
      const response = await route.fetch();
      await released;
      // Fails if the app has cancelled the request meanwhile
      await route.fulfill({ response }).catch(() => undefined);
    };
    await this.page.route(matches, (route) => {
      answers.push(answer(route));
      return answers.at(-1);
    });
    return {
      get waiting() {
        return answers.length;
      },
      release: async () => {
        releaseAll();
        await Promise.all(answers);
        await this.page.unroute(matches);
        await this.page.waitForTimeout(100);
      },
    };
  }

  // Simulated phone

  /** Calls of the app to the simulated phone, with their arguments: `app.phoneCalls('system browser')` */
  async phoneCalls(what: string): Promise<unknown[]> {
    // The phone is created by the app's code, which may still load
    await this.page.waitForFunction(() => 'simulatedPhone' in window);
    return this.page.evaluate(
      (name) => window.simulatedPhone.calls.filter((call) => call.what === name).map((call) => call.with),
      what,
    );
  }

  /**
   * Raises an event of the simulated phone: "back", "resume", "link", "online", "push".
   * `SimulatedDevice.raise` lists all of them with their values.
   */
  raise(event: string, value?: unknown): Promise<void> {
    return this.page.evaluate(([name, details]) => window.simulatedPhone.raise(name, details), [
      event,
      value,
    ] as const);
  }

  /** Registers the phone for push messages, so that `raise('push', …)` reaches the app */
  async registerForPush(): Promise<void> {
    await this.callHelper('callregisterPushNotificationsFunction');
    await expect.poll(() => this.phoneCalls('push registration')).not.toEqual([]);
  }

  /** Cuts the simulated phone's connection. Requests to the service fail too; packaged files still load. */
  async disconnect(): Promise<void> {
    await this.page.route('**/service/**', (route) => route.abort('internetdisconnected'));
    await this.raise('online', false);
  }

  async reconnect(): Promise<void> {
    await this.page.unroute('**/service/**');
    await this.raise('online', true);
  }

  /**
   * Puts the app into the background for ten minutes, where timers keep running as on Android, and returns
   * the requests made meanwhile. The test has to start with `now`.
   */
  async requestsInBackground(): Promise<string[]> {
    const hide = (hidden: boolean) =>
      this.page.evaluate(
        (value) => Object.defineProperty(document, 'hidden', { value, configurable: true }),
        hidden,
      );
    await hide(true);
    const before = await this.requests();
    await this.page.clock.runFor(600_000);
    const after = await this.requests();
    await hide(false);
    return after.slice(before.length);
  }

  // The app's key-value store

  /** Reads a value of the app's key-value store */
  stored(key: string): Promise<unknown> {
    return this.page.evaluate(
      (name) =>
        new Promise((resolve, reject) => {
          const opening = indexedDB.open('orbesk-app');
          opening.onerror = () => reject(new Error('No store'));
          opening.onsuccess = () => {
            const reading = opening.result.transaction('values').objectStore('values').get(name);
            reading.onsuccess = () => resolve(reading.result);
          };
        }),
      key,
    );
  }

  /** The signed-in user's record in the key-value store, or null */
  async storedUser(): Promise<unknown> {
    return JSON.parse(((await this.stored('user')) ?? 'null') as string) as unknown;
  }

  /** Waits until the home page has been entered and the menus have their texts */
  private async waitForHome(): Promise<void> {
    await this.page.waitForFunction(() => {
      const { currentModule, root } = window.appRoot?.globals ?? {};
      return currentModule && root?.leftMenuModules;
    });
  }

  /** Writes to the key-value store before the app starts */
  private async fillStore(values: JsonObject): Promise<void> {
    await this.page.goto('/assets/company/base.json');
    // The first start of a new build clears most of the store, so the store needs this build's version
    const shell = await (await this.context.request.get('/')).text();
    const version = /buildVersion\s*=\s*['"](\d+)/.exec(shell)?.[1];
    await this.page.evaluate(
      (entries) =>
        new Promise<void>((resolve, reject) => {
          const opening = indexedDB.open('orbesk-app');
          opening.onupgradeneeded = () => opening.result.createObjectStore('values');
          opening.onerror = () => reject(new Error('No store'));
          opening.onsuccess = () => {
            const writing = opening.result.transaction('values', 'readwrite');
            for (const [key, value] of Object.entries(entries)) writing.objectStore('values').put(value, key);
            writing.oncomplete = () => {
              opening.result.close();
              resolve();
            };
          };
        }),
      { buildversion: version, ...values },
    );
  }

  private async setCookie(name: string, value: string): Promise<void> {
    await this.context.addCookies([{ name, value, url: base.info().project.use.baseURL }]);
  }

  /**
   * Merges changes into a packaged JSON file. Reads the file from the folder, since a request could meet a
   * connection that the server is just closing, and delay the start.
   */
  private async changePackagedFile(address: string, file: string, changes: JsonObject): Promise<void> {
    const packaged = JSON.parse(
      await readFile(path.join(import.meta.dirname, '..', file), 'utf8'),
    ) as JsonObject;
    await this.page.route(`**/assets/${address}`, (route) =>
      route.fulfill({ json: merged(packaged, changes) }),
    );
  }
}

const isObject = (value: unknown): value is JsonObject =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const merged = (original: JsonObject, changes: JsonObject): JsonObject => ({
  ...original,
  ...Object.fromEntries(
    Object.entries(changes).map(([key, value]) => {
      const old = original[key];
      return [key, isObject(old) && isObject(value) ? merged(old, value) : value];
    }),
  ),
});

/**
 * Playwright's `test` with the fixture `app`. A test fails on every uncaught error, and on errors in event
 * handlers of the app: Angular catches those and logs them as "ERROR …". Other console messages are allowed,
 * since failed requests write some too.
 */
export const test = base.extend<{ app: App }>({
  app: async ({ page, context }, use) => {
    const errors: string[] = [];
    context.on('weberror', (error) => errors.push(error.error().message));
    context.on('console', (message) => {
      if (message.type() === 'error' && message.text().startsWith('ERROR ')) errors.push(message.text());
    });
    // A new session for each run, since the service may still have the last run's switches and log
    await use(new App(page, context, randomUUID()));
    expect(errors, 'errors that nobody caught').toEqual([]);
  },
});

export { expect } from '@playwright/test';

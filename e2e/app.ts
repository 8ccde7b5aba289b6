import {
  test as base,
  expect,
  type BrowserContext,
  type Locator,
  type Page,
  type Route,
} from '@playwright/test';
import { randomUUID } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import path from 'node:path';
import { tokenFor } from '../demo-service/families/accounts';
import type { Switch } from '../demo-service/switches';
import type { GlobalVars } from '../src/common/global-vars';
import type { AlertPage, ConfirmPage } from '../src/common/helper/dialogs';
import type { SharingPage } from '../src/common/helper/sharing';
import type { Helper } from '../src/helper/helper';
import type { PageStack } from '../src/providers/page-stack';
import { screens } from './screens';

type Tree = { [key: string]: unknown };

/** What tests use of the root component */
interface Root {
  helper: Helper;
  globals: GlobalVars;
  nav: PageStack;
}

declare global {
  interface Window {
    appRoot?: Root;
  }
}

export interface Point {
  x: number;
  y: number;
}

export interface Start {
  /**
   * A simulated phone ("iphone", "iphonex", "ipad", "android", "android-old", "android-tablet"); else the browser.
   * iPhones and tablets bring their own screen, the others have that of the project.
   */
  device?: string;
  /** Further settings of the simulated phone: { secure: 'no', certificate: 'refused', language: 'de-DE' } */
  phone?: Record<string, string>;
  /** The language that the user chose: "ar-ae" */
  language?: string;
  /** The e-mail address of a user who is signed in since the last run, on a simulated phone */
  user?: string;
  /** Folder below companies/ */
  company?: string;
  /** Laid over the company's settings, record by record; a list replaces a list */
  settings?: Tree;
  /** Laid over the defaults file */
  defaults?: Tree;
  /** What the key-value store holds before the start */
  stored?: Tree;
  /** The date and time of the start, by the device's clock */
  now?: string;
}

/** Answers that a test keeps back */
export interface HeldAnswers {
  /** How many requests wait for theirs */
  readonly waiting: number;
  /** Lets them come, and resolves once the app has had the time to show them */
  release(): Promise<void>;
}

/** What a page has when something on it is tapped */
export interface Tap {
  helper: Helper;
  /** Has every operation that a menu may call */
  page: SharingPage & AlertPage & ConfirmPage & Record<string, () => void>;
  tap: Event;
}

/** The application as a test sees it: started as a device, a language and a company, with a hand on the service */
export class App {
  constructor(
    readonly page: Page,
    private readonly context: BrowserContext,
    private readonly session: string,
  ) {
    page.on('request', () => this.fetched++);
  }

  /** Files and answers that the page has asked for */
  private fetched = 0;

  async open(start: Start = {}): Promise<void> {
    const { device, phone = {}, language, user, company, settings, defaults, stored = {}, now } = start;
    await this.cookie('demo-session', this.session);
    const screen = /ipad|tablet/.test(device ?? '') ? 'tablet' : /iphone/.test(device ?? '') && 'phone';
    if (screen) await this.page.setViewportSize(screens[screen]);
    if (company) await this.cookie('demo-company', company);
    if (settings || device) {
      // On phones the first download would lie above the home; the tests that are about it ask for it
      const changes = merged({ common: { showconfirmdownload: false } }, settings ?? {});
      await this.layOver(
        'company/settings.json',
        `companies/${company ?? 'showcase'}/settings.json`,
        changes,
      );
    }
    const defaultsFile = 'data/default-settings.json';
    if (defaults) await this.layOver(defaultsFile, `src/assets/${defaultsFile}`, defaults);
    if (now) await this.page.clock.install({ time: now });
    const chosen = language && {
      generalsettings: { language: { isDefault: false, value: language, name: '' } },
    };
    const signedIn = user && {
      user: JSON.stringify({ access_token: tokenFor(user), userName: user }),
    };
    const values = { ...chosen, ...signedIn, ...stored };
    if (Object.keys(values).length) await this.store(values);

    const address = new URLSearchParams({
      appRoot: '',
      'ionic:animated': 'false',
      ...(device && { device }),
      ...(user && { secure: 'no' }),
      ...phone,
    });
    await this.page.goto(`/?${address.toString()}`);
    if (user) await this.page.waitForFunction(() => window.appRoot?.globals.user);
  }

  /** Calls a function inside the app, with its root component at hand: `app.run(({ globals }) => …)` */
  async run<Result, Value = undefined>(
    action: (root: Root, value: Value) => Result | Promise<Result>,
    value?: Value,
  ): Promise<Result> {
    const root = await this.page.waitForFunction(() => window.appRoot);
    return root.evaluate<Result, Value>(action as never, value as Value);
  }

  /** Opens a module as its menu entry does: `app.openModule('sharegraph')` */
  async openModule(module: string): Promise<void> {
    await this.homeIsUp();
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
  async openPage(name: string, params: Tree = {}): Promise<void> {
    await this.homeIsUp();
    await this.run(
      async ({ globals, nav }, [page, values]) => {
        const loader = globals.root!.findPage(page);
        if (!loader) throw new Error(`The page table has no row for ${page}`);
        await nav.push(loader, values);
      },
      [name, params] as const,
    );
  }

  /** Opens a page of the page table as a modal and resolves with its dismiss data once it has closed */
  async openModal(name: string, params: Tree = {}): Promise<unknown> {
    await this.homeIsUp();
    return this.run(
      async ({ globals, nav }, [modal, values]) =>
        (await nav.openModal(globals.root!.findPage(modal)!, values))?.data,
      [name, params] as const,
    );
  }

  /** Moves a finger across the screen */
  async drag(from: Point, to: Point): Promise<void> {
    const session = await this.context.newCDPSession(this.page);
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) =>
      session.send('Input.dispatchTouchEvent', { type, touchPoints });
    const steps = 12;
    const between = (start: number, end: number, step: number) => start + ((end - start) * step) / steps;
    await touch('touchStart', from);
    for (let step = 1; step <= steps; step++)
      await touch('touchMove', { x: between(from.x, to.x, step), y: between(from.y, to.y, step) });
    // What is let go while it moves goes on by itself, and takes the next tap for a hand that stops it
    await this.page.waitForTimeout(100);
    await touch('touchMove', to);
    await touch('touchEnd');
    await session.detach();
  }

  /** Goes back to the page below */
  async goBack(): Promise<void> {
    await this.run(({ nav }) => nav.pop());
  }

  /** Goes to another page, changes the global state there as the settings pages do, and comes back */
  async comeBackWith(changes: Tree): Promise<void> {
    await this.openPage('DisclaimerPage');
    await this.run(({ globals }, values) => {
      const fields = globals as never as Tree;
      for (const [name, value] of Object.entries(values)) {
        if (typeof fields[name] === 'object') Object.assign(fields[name] as Tree, value);
        else fields[name] = value;
      }
    }, changes);
    await this.goBack();
  }

  /** Calls an operation of `Helper`, as a page does */
  async helper(operation: keyof Helper, ...values: unknown[]): Promise<void> {
    await this.run(
      ({ helper }, [name, given]) => void (helper[name] as (...all: unknown[]) => unknown)(...given),
      [operation, values] as const,
    );
  }

  /** The user comes back to the home from choosing another language */
  async changeLanguage(value: string): Promise<void> {
    await this.comeBackWith({
      generalSettings: { language: { isDefault: false, value, name: '' } },
    });
  }

  /** Its texts and menus are there, and it has entered */
  private async homeIsUp(): Promise<void> {
    await this.page.waitForFunction(() => {
      const { currentModule, root } = window.appRoot?.globals ?? {};
      return currentModule && root?.leftMenuModules;
    });
  }

  /** For tests tagged "@tablet", which run on a phone's screen and on a tablet's */
  get isTablet(): boolean {
    return this.page.viewportSize()!.width === screens.tablet.width;
  }

  /** The page on top; covered pages stay in the document */
  get top(): Locator {
    return this.page.locator('.ion-page:not(.ion-page-hidden):not(ion-app):not(ion-nav)').last();
  }

  /** What the data service does to this test's requests: fail, answer late, answer something else */
  async serviceShould(...switches: Switch[]): Promise<void> {
    await this.cookie('demo-session', this.session);
    await this.context.request.post('/service/demo/switches', { data: switches });
  }

  /** What this test asked the data service: "GET api/v1/ticker/ae-noorvane/" */
  async requests(part = ''): Promise<string[]> {
    const answer = await this.context.request.get('/service/demo/log');
    return ((await answer.json()) as string[]).filter((line) => line.includes(part));
  }

  /** Keeps back what the service has to say to requests whose address contains `part` */
  async hold(part: string): Promise<HeldAnswers> {
    const matches = (address: URL) => address.href.includes(part);
    const answers: Promise<void>[] = [];
    let letGo = () => {};
    const released = new Promise<void>((resolve) => (letGo = resolve));
    const answer = async (route: Route) => {
      const response = await route.fetch();
      await released;
      // Nobody takes it where the app has given up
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
        letGo();
        await Promise.all(answers);
        await this.page.unroute(matches);
        await this.page.waitForTimeout(100);
      },
    };
  }

  /** The home is up, and nothing has been fetched for a moment, code neither */
  async settled(): Promise<void> {
    await this.homeIsUp();
    let before = -1;
    await expect(() => {
      const isQuiet = before === this.fetched;
      before = this.fetched;
      expect(isQuiet).toBe(true);
    }).toPass({ intervals: [400] });
  }

  /** What was asked of the simulated phone, "system browser" or "e-mail" for example */
  async phoneCalls(what: string): Promise<unknown[]> {
    // On a busy machine the page is there before the phone
    await this.page.waitForFunction(() => 'simulatedPhone' in window);
    return this.page.evaluate((name) => {
      const { calls } = (window as never as { simulatedPhone: { calls: { what: string; with: unknown }[] } })
        .simulatedPhone;
      return calls.filter((call) => call.what === name).map((call) => call.with);
    }, what);
  }

  /** Plays an event of the simulated phone: "back", "resume", "link", "online", "push" */
  raise(event: string, value?: unknown): Promise<void> {
    return this.page.evaluate(
      ([name, details]) =>
        (
          window as never as { simulatedPhone: { raise(name: unknown, value: unknown): void } }
        ).simulatedPhone.raise(name, details),
      [event, value],
    );
  }

  /** Ten minutes behind another application, while timers run on as on Android. Answers with what was asked for then. */
  async inBackground(): Promise<string[]> {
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

  /** The simulated phone loses its connection; what comes with the build is still there */
  async disconnect(): Promise<void> {
    await this.page.route('**/service/**', (route) => route.abort('internetdisconnected'));
    await this.raise('online', false);
  }

  async reconnect(): Promise<void> {
    await this.page.unroute('**/service/**');
    await this.raise('online', true);
  }

  /**
   * Taps a button of its own on the screen and hands over what a page has then: the application's Helper, the tap,
   * and as itself an object with every operation. Answers with the operations that get called on it.
   */
  async tap(ask: (at: Tap, value: string) => void, value = ''): Promise<() => Promise<string[]>> {
    await expect(this.top.locator('ion-content').first()).toBeVisible();
    const tapped = this.page.evaluateHandle(() => {
      const { helper } = window.appRoot!;
      const called: string[] = [];
      const page = new Proxy({} as Tap['page'], { get: (_, name) => () => called.push(String(name)) });
      const button = document.createElement('button');
      button.textContent = 'Tap';
      button.style.cssText = 'position: fixed; inset-block-start: 4px; inset-inline-end: 4px; z-index: 9';
      document.querySelector('ion-app')!.append(button);
      return new Promise<Tap & { called: string[] }>((resolve) => {
        button.onclick = (tap) => {
          button.remove();
          resolve({ helper, page, tap, called });
        };
      });
    });
    await this.page.getByRole('button', { name: 'Tap', exact: true }).click();
    const at = await tapped;
    await at.evaluate(ask, value);
    return () => at.evaluate(({ called }) => called);
  }

  /** Nothing on screen that keeps a reader out */
  async expectAccessible(): Promise<void> {
    // A button that was tapped stays pale for a moment
    await expect(this.page.locator('.ion-activated')).toHaveCount(0);
    // The page lets no script in that didn't come with the build
    await this.page.evaluate(
      await readFile(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8'),
    );
    const problems = await this.page.evaluate(async () => {
      // What still fades in has too little contrast for a moment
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

  /** Reads the key-value store */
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

  private async store(values: Tree): Promise<void> {
    await this.page.goto('/assets/company/base.json');
    // Without the stamp this would be the first start of a new build, which clears most of the store
    const shell = await (await this.context.request.get('/')).text();
    const stamp = /buildVersion\s*=\s*['"](\d+)/.exec(shell)?.[1];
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
      { buildversion: stamp, ...values },
    );
  }

  private async cookie(name: string, value: string): Promise<void> {
    await this.context.addCookies([{ name, value, url: base.info().project.use.baseURL }]);
  }

  /** Read from the folder, not fetched: a connection that the server has just given up would hold the start up */
  private async layOver(address: string, file: string, changes: Tree): Promise<void> {
    const packaged = JSON.parse(await readFile(path.join(import.meta.dirname, '..', file), 'utf8')) as Tree;
    await this.page.route(`**/assets/${address}`, (route) =>
      route.fulfill({ json: merged(packaged, changes) }),
    );
  }
}

const isTree = (value: unknown): value is Tree =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const merged = (tree: Tree, changes: Tree): Tree => ({
  ...tree,
  ...Object.fromEntries(
    Object.entries(changes).map(([key, value]) => {
      const old = tree[key];
      return [key, isTree(old) && isTree(value) ? merged(old, value) : value];
    }),
  ),
});

/**
 * An error that nobody caught fails the test, and so does one in a handler of the app: the framework catches those
 * and writes them down as "ERROR …". Other messages on the console are the app's and the browser's own, about a
 * request that failed for example.
 */
export const test = base.extend<{ app: App }>({
  app: async ({ page, context }, use) => {
    const errors: string[] = [];
    context.on('weberror', (error) => errors.push(error.error().message));
    context.on('console', (message) => {
      if (message.type() === 'error' && message.text().startsWith('ERROR ')) errors.push(message.text());
    });
    // A name of its own in each run: the service may still know the last one's
    await use(new App(page, context, randomUUID()));
    expect(errors, 'errors that nobody caught').toEqual([]);
  },
});

export { expect } from '@playwright/test';

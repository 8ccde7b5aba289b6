import { test as base, expect, type BrowserContext, type Locator, type Page } from '@playwright/test';
import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import path from 'node:path';
import type { Switch } from '../demo-service/switches';
import type { Helper } from '../src/helper/helper';

type Tree = { [key: string]: unknown };

/** What tests use of the root component */
interface Root {
  helper: Record<string, (...values: unknown[]) => unknown>;
  globals: {
    phrasesData?: unknown;
    currentModule: string;
    generalSettings: { language: object };
    changedLanguage: boolean;
    homepage: { ionViewWillEnter(): void };
    root: { findPage(name: string): unknown };
  };
  nav: {
    push(page: unknown): Promise<void>;
    pop(): Promise<void>;
    openModal(page: unknown, params: Tree): Promise<unknown>;
  };
}

export interface Start {
  /** A simulated phone ("iphone", "iphonex", "ipad", "android", "android-old", "android-tablet"); else the browser */
  device?: string;
  /** Further settings of the simulated phone: { secure: 'no', certificate: 'refused', language: 'de-DE' } */
  phone?: Record<string, string>;
  /** The language that the user chose: "ar-ae" */
  language?: string;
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

/** What a page has when something on it is tapped */
export interface Tap {
  helper: Helper;
  page: object;
  tap: Event;
}

/** The application as a test sees it: started as a device, a language and a company, with a hand on the service */
export class App {
  constructor(
    readonly page: Page,
    private readonly context: BrowserContext,
    private readonly session: string,
  ) {}

  async open(start: Start = {}): Promise<void> {
    const { device, phone = {}, language, company, settings, defaults, stored = {}, now } = start;
    await this.cookie('demo-session', this.session);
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
    await this.showRoot();
    const chosen = language && {
      generalsettings: { language: { isDefault: false, value: language, name: '' } },
    };
    if (chosen || Object.keys(stored).length) await this.store({ ...chosen, ...stored });

    const address = new URLSearchParams({ 'ionic:animated': 'false', ...(device && { device }), ...phone });
    await this.page.goto(`/?${address.toString()}`);
  }

  /** Opens a module's page as its menu entry does: `app.openModule('sharegraph')` */
  async openModule(module: string): Promise<void> {
    await this.homeIsUp();
    await this.page.evaluate(async (moduleName) => {
      const { globals, nav } = (window as { appRoot?: Root }).appRoot!;
      // "pressreleases_projects" is one of several lists on the same page
      const page = globals.root.findPage(moduleName) ?? globals.root.findPage(moduleName.split('_')[0]!);
      if (!page) throw new Error(`The page table has no row for ${moduleName}`);
      globals.currentModule = moduleName;
      await nav.push(page);
    }, module);
  }

  /** Goes to another page, changes the global state there as the settings pages do, and comes back to the home */
  async comeBackWith(changes: Tree): Promise<void> {
    await this.openModule('DisclaimerPage');
    await this.page.evaluate(async (values) => {
      const { globals, nav } = (window as { appRoot?: Root }).appRoot!;
      for (const [name, value] of Object.entries(values)) {
        const field = (globals as never as Tree)[name];
        if (typeof field === 'object') Object.assign(field as Tree, value);
        else (globals as never as Tree)[name] = value;
      }
      await nav.pop();
    }, changes);
  }

  /** Calls an operation of `Helper`, as a page does */
  async helper(operation: string, ...values: unknown[]): Promise<void> {
    await this.page.evaluate(
      ([name, ...given]) => void (window as { appRoot?: Root }).appRoot!.helper[name as string]!(...given),
      [operation, ...values],
    );
  }

  /** The user comes back to the home from choosing another language */
  async changeLanguage(value: string): Promise<void> {
    await this.page.evaluate((language) => {
      const { globals } = (window as { appRoot?: Root }).appRoot!;
      globals.generalSettings.language = { isDefault: false, value: language, name: '' };
      globals.changedLanguage = true;
      globals.homepage.ionViewWillEnter();
    }, value);
  }

  /** Opens a page of the page table as a modal and resolves with its dismiss data once it has closed */
  async openModal(name: string, params: Tree = {}): Promise<unknown> {
    await this.homeIsUp();
    return this.page.evaluate(
      ([modal, values]) => {
        const { globals, nav } = (window as { appRoot?: Root }).appRoot!;
        return nav.openModal(globals.root.findPage(modal), values);
      },
      [name, params] as const,
    );
  }

  /** Its texts are there, and it has entered: until then it would take the module on screen for its own */
  private async homeIsUp(): Promise<void> {
    await this.page.waitForFunction(() => {
      const { phrasesData, currentModule } = (window as { appRoot?: Root }).appRoot?.globals ?? {};
      return phrasesData && currentModule;
    });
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

  /** What was asked of the simulated phone, "system browser" or "e-mail" for example */
  phoneCalls(what: string): Promise<unknown[]> {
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

  /**
   * Taps a button of its own on the screen and hands over what a page has then: the application's Helper, the tap,
   * and as itself an object with every operation. Answers with the operations that get called on it.
   */
  async tap(ask: (at: Tap, value: string) => void, value = ''): Promise<() => Promise<string[]>> {
    await expect(this.top.locator('ion-content').first()).toBeVisible();
    const tapped = this.page.evaluateHandle(() => {
      type Injector = { records: Map<unknown, { value: unknown } | null> };
      const nav = document.querySelector('ion-nav') as never as {
        delegate: { environmentInjector: Injector };
      };
      const services = [...nav.delegate.environmentInjector.records.values()].map((record) => record?.value);
      const helper = services.find((service) => (service as Helper | undefined)?.showSharePopup) as Helper;
      const called: string[] = [];
      const page = new Proxy({}, { get: (_, name) => () => called.push(String(name)) });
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
    await this.page.addScriptTag({ path: createRequire(import.meta.url).resolve('axe-core/axe.min.js') });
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

  /** The built app keeps its root component to itself; a test gets it as `appRoot` */
  private async showRoot(): Promise<void> {
    await this.page.route('**/main-*.js', async (route) => {
      const answer = await route.fetch();
      const code = (await answer.text()).replace(/\.root=this\b/, '.root=window.appRoot=this');
      await route.fulfill({ response: answer, body: code });
    });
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

/** Every test's console stays clean: an error that nobody caught fails the test */
export const test = base.extend<{ app: App }>({
  app: async ({ page, context }, use, info) => {
    const errors: string[] = [];
    page.on('pageerror', (error) => errors.push(error.message));
    await use(new App(page, context, `${info.testId}-${info.retry}`));
    expect(errors, 'errors that nobody caught').toEqual([]);
  },
});

export { expect } from '@playwright/test';

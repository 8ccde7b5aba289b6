import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import type { PageClass } from './page-stack';

/**
 * Remembers the module key that each page was opened with. `currentModule` of the global state is the key of
 * the page on screen. It is set just before that page is created, and pages only read it.
 */
@Injectable({ providedIn: 'root' })
export class ModuleKeys {
  private readonly globals = inject(GlobalVars);
  private readonly keys = new WeakMap<Element, string>();
  /** Keys of pages that are still opening, found by the page's parameters */
  private readonly wanted = new WeakMap<object, string>();
  private pageOnScreen?: Element;

  /** The module key that a page or a part of it belongs to */
  of(element: Element): string {
    return this.keys.get(element.closest('.ion-page') ?? element) ?? this.globals.currentModule;
  }

  /** For pages whose tabs count as modules of their own. `page` is the host element. */
  change(page: Element, key: string): void {
    const isOnScreen = !this.keys.has(page) || this.pageOnScreen === page;
    this.keys.set(page, key);
    if (isOnScreen) this.globals.currentModule = key;
  }

  /** Reserves a key for the page that opens with these parameters */
  want(params: object, key: string): void {
    this.wanted.set(params, key);
  }

  /** Sets the key before the framework creates a page, since the page reads it meanwhile and may change it */
  keepFor(nav: HTMLIonNavElement): void {
    const { delegate } = nav;
    if (!delegate) return;
    nav.delegate = {
      attachViewToDom: async (container, component, params?: object, cssClasses?) => {
        const key = (params && this.wanted.get(params)) ?? (component as PageClass).moduleKey;
        if (key !== undefined) this.globals.currentModule = key;
        const creating = delegate.attachViewToDom(container, component, params, cssClasses);
        const chosen = this.globals.currentModule;
        const page = await creating;
        if (!this.keys.has(page)) this.keys.set(page, chosen);
        return page;
      },
      removeViewFromDom: (container, component) => delegate.removeViewFromDom(container, component),
    };
  }

  /** Gives a page without a key that of the module on screen */
  adopt(page: Element): void {
    if (!this.keys.has(page)) this.keys.set(page, this.globals.currentModule);
  }

  /**
   * Takes over the key of the page that is now on top. `page` is undefined while a modal's page isn't created
   * yet.
   */
  show(page: Element | undefined, key = page && this.keys.get(page)): void {
    this.pageOnScreen = page;
    if (key !== undefined) this.globals.currentModule = key;
  }
}

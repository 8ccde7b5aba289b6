import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import type { PageClass } from './page-stack';

/**
 * Each page keeps the module key that it was opened with. `currentModule` of the global state is the key of the page
 * on screen, from just before that page is created; pages read it only.
 */
@Injectable({ providedIn: 'root' })
export class ModuleKeys {
  private readonly globals = inject(GlobalVars);
  private readonly keys = new WeakMap<Element, string>();
  /** By the parameters of a page that is on its way */
  private readonly wanted = new WeakMap<object, string>();
  private pageOnScreen?: Element;

  /** The module key that a page or a part of it belongs to */
  of(element: Element): string {
    return this.keys.get(element.closest('.ion-page') ?? element) ?? this.globals.currentModule;
  }

  /** For a page whose tabs count as modules of their own: `page` is its element */
  change(page: Element, key: string): void {
    const isOnScreen = !this.keys.has(page) || this.pageOnScreen === page;
    this.keys.set(page, key);
    if (isOnScreen) this.globals.currentModule = key;
  }

  /** The page that opens with these parameters gets this key */
  want(params: object, key: string): void {
    this.wanted.set(params, key);
  }

  /** A page reads its key while it is being created, and may choose another then */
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

  /** Pages that open without a key belong to the module on screen */
  adopt(page: Element): void {
    if (!this.keys.has(page)) this.keys.set(page, this.globals.currentModule);
  }

  /** Another page is on top; none while a modal's page has yet to be made, which may bring its own `key` */
  show(page: Element | undefined, key = page && this.keys.get(page)): void {
    this.pageOnScreen = page;
    if (key !== undefined) this.globals.currentModule = key;
  }
}

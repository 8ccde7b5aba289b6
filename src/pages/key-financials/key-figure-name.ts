import { Component, DestroyRef, ElementRef, inject, input, linkedSignal, viewChild } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { getServiceLanguage } from '../../common/helper/phrases';

const SHOWN_FOR = 2000;

/** Name of a key figure, cut after two lines. A tap shows all of it for two seconds. */
@Component({
  selector: 'app-key-figure-name',
  template: `
    <button #text type="button" dir="auto" (click)="showAll()">{{ name() }}</button>
    @if (isOpen()) {
      <span class="bubble" dir="auto" role="status">{{ name() }}</span>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      min-width: 0;
    }

    button {
      display: -webkit-box;
      width: 100%;
      min-height: var(--touch);
      padding: 0;
      overflow: hidden;
      border: 0;
      background: none;
      color: inherit;
      font: inherit;
      line-height: normal;
      text-align: inherit;
      -webkit-box-orient: vertical;
      -webkit-box-pack: center;
      -webkit-line-clamp: 2;
    }

    .bubble {
      position: absolute;
      inset: calc(100% + 8px) 0 auto;
      z-index: 2;
      padding: var(--space-3);
      border-radius: var(--radius-sm);
      background: var(--color-surface);
      box-shadow: 0 4px 16px rgb(0 0 0 / 30%);
      color: var(--color-text);
      font-size: var(--text-sm);
      font-weight: 400;
    }
  `,
  host: { '[attr.lang]': 'language' },
})
export class KeyFigureName {
  readonly name = input.required<string>();
  /** Closes when the name changes */
  protected readonly isOpen = linkedSignal({ source: this.name, computation: () => false });
  protected readonly language = getServiceLanguage(inject(GlobalVars), 'keyfinancials');
  private readonly text = viewChild.required<ElementRef<HTMLElement>>('text');
  private closing?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.closing));
  }

  protected showAll(): void {
    const { scrollHeight, clientHeight } = this.text().nativeElement;
    if (scrollHeight <= clientHeight + 1 || this.isOpen()) return;
    clearTimeout(this.closing);
    this.isOpen.set(true);
    this.closing = setTimeout(() => this.isOpen.set(false), SHOWN_FOR);
  }
}

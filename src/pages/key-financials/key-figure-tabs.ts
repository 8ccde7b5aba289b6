import { Component, input, output } from '@angular/core';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { figuresOf, type KeyFigures, type KeyFinancialTab } from './key-figures';

/** Tabs below the title, in the company's colour. Tabs without figures are disabled. */
@Component({
  selector: 'app-key-figure-tabs',
  imports: [ScrollTabComponent],
  template: `
    <app-scroll-tab
      idField="id"
      nameField="displayName"
      look="underlined"
      [data]="tabs()"
      [currentId]="current().id"
      [hasHalves]="tabs().length < 3"
      [isDisabled]="isDisabled"
      (selectedTab)="choose($event)"
    />
  `,
  styles: `
    app-scroll-tab {
      background: var(--color-brand);
      --tab-color: var(--color-on-brand-muted);
      --tab-active: var(--color-on-brand);
    }
  `,
})
export class KeyFigureTabs {
  readonly tabs = input.required<KeyFinancialTab[]>();
  readonly current = input.required<KeyFinancialTab>();
  /** Undefined while loading */
  readonly figures = input.required<KeyFigures | undefined>();
  readonly chosen = output<KeyFinancialTab>();

  protected readonly isDisabled = (tab: KeyFinancialTab): boolean => {
    const figures = this.figures();
    return !!figures && figuresOf(tab, figures).length === 0;
  };

  protected choose(tab: KeyFinancialTab): void {
    if (tab !== this.current()) this.chosen.emit(tab);
  }
}

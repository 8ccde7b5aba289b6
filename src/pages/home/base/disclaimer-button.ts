import { Component, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import type { PageLoader } from '../../../common/records';
import { Helper } from '../../../helper/helper';
import { PageStack } from '../../../providers/page-stack';

/**
 * Opens the welcome message, which contains the disclaimer for the prices. Only for companies whose settings
 * ask for it.
 */
@Component({
  selector: 'app-disclaimer-button',
  template: `
    @if (page) {
      <button type="button" class="disclaimer" (click)="open()">{{ helper.getPhrase('Disclaimer') }}</button>
    }
  `,
  styles: `
    .disclaimer {
      min-height: var(--touch);
      padding: 0;
      border: 0;
      background: none;
      color: var(--color-accent);
      font: 500 var(--text-xs) var(--font);
    }
  `,
})
export class DisclaimerButton {
  private readonly globals = inject(GlobalVars);
  private readonly pages = inject(PageStack);
  protected readonly helper = inject(Helper);

  protected get page(): PageLoader | null | undefined {
    const isShown = this.globals.configData?.common?.showdisclaimer;
    return isShown ? this.globals.root?.findPage('WellcomePage') : null;
  }

  protected open(): void {
    if (this.page) void this.pages.openModal(this.page);
  }
}

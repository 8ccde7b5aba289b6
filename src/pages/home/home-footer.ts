import { Component, inject } from '@angular/core';
import { escapeHtml } from '../../common/escape-html';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { Markup } from '../../widgets/markup/markup';

/** Footer "© 2026 Supplied by …" with a link to the maker's site */
@Component({
  selector: 'app-home-footer',
  imports: [Markup],
  template: `<app-markup packaged [html]="text" (follow)="openMakerSite()" />`,
  styles: `
    :host {
      display: block;
      margin: var(--space-5) var(--space-4);
      color: var(--color-muted);
      font-size: var(--text-sm);
      text-align: center;
    }
  `,
})
export class HomeFooter {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);

  protected get text(): string {
    const name = escapeHtml(this.globals.makerSiteName);
    return this.helper
      .getPhrase('SuppliedBy')
      .replace('{0}', this.helper.convertToArabic(new Date().getFullYear()))
      .replace('[makersitename]', () => `<a id="btn_linktosetting" class="ui-link">${name}</a>`);
  }

  protected openMakerSite(): void {
    const { makerSiteUrl } = this.globals;
    this.helper.openExternalLink(`${makerSiteUrl}?selectlanguage=${this.helper.getLanguageName()}`);
  }
}

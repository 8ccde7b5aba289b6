import { Component, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { Markup } from '../../widgets/markup/markup';

/** Link below a list to the source and delay of its prices */
@Component({
  selector: 'app-provider-note',
  imports: [Markup],
  template: '<app-markup packaged [html]="note" (follow)="openDisclaimerLink()" />',
  styles: `
    app-markup {
      margin: 0 var(--space-6);
      color: var(--color-muted);
      font-size: var(--text-sm);
    }
  `,
})
export class ProviderNote {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);

  protected readonly note = this.text('DataProvider').replace(
    '{0}',
    () => `<a>${this.text('DisclaimerSection')}</a>`,
  );

  private text(key: string): string {
    return this.helper.getPhrase(key, 'Settings');
  }

  protected openDisclaimerLink(): void {
    const { makerSiteUrl, makerSitePageSuffix, generalSettings } = this.globals;
    const { value } = generalSettings.language;
    this.helper.openExternalLink(`${makerSiteUrl}disclaimer/${value}${makerSitePageSuffix}`);
  }
}

import { Component, inject } from '@angular/core';
import { escapeHtml } from '../../common/escape-html';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { Markup } from '../../widgets/markup/markup';

/** Links to disclaimer and terms of service, build number, and maker */
@Component({
  selector: 'app-settings-footer',
  imports: [Markup],
  template: `
    @if (globals.configData?.common?.disclaimer) {
      <app-markup packaged [html]="helper.getConfigData('common', 'disclaimer', true)" />
    }
    <p>{{ helper.getPhrase('build') }} {{ globals.builds[0]?.version }}</p>
    <div class="maker">
      <app-markup packaged dir="auto" [html]="maker" />
      <span aria-hidden="true">|</span>
      <button type="button" (click)="showTerm()">{{ helper.getPhrase('TermsofService') }}</button>
    </div>
    <app-markup packaged [html]="helper.getPhrase('Copyright', 'Settings')" />
  `,
  styleUrl: './settings-footer.scss',
})
export class SettingsFooter {
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);

  protected get maker(): string {
    const name = escapeHtml(this.globals.makerSiteName);
    return this.helper.getPhrase('FooterText', 'Settings').replace('[makersitename]', () => name);
  }

  protected showTerm(): void {
    const { legalTermsUrl, generalSettings } = this.globals;
    this.helper.openExternalLink(`${legalTermsUrl}?lang=${generalSettings.language.value}`);
  }
}

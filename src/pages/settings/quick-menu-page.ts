import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { PageStack } from '../../providers/page-stack';
import { PageHeader } from '../../widgets/page-header/page-header';
import { QuickMenu } from '../../widgets/quick-menu/quick-menu';
import { SettingRows, type SettingRow } from '../../widgets/setting-rows/setting-rows';

const sortMenuPage = () => import('./sort-menu-page').then((file) => file.SortMenuPage);

/** Shows the home's quick menu, and leads to the page that changes its order */
@Component({
  selector: 'page-setting-quickmenu',
  imports: [IonContent, PageHeader, QuickMenu, SettingRows],
  template: `
    <ion-header [pageTitle]="text('QuickMenu')" />
    <ion-content>
      <div class="settings">
        <p class="note">{{ text('QuickMenuNote') }}</p>
        @if (globals.homepage?.modules; as modules) {
          <app-quick-menu isPicture [modules]="modules" />
        }
        <h2 class="caption">{{ text('QuickMenuView') }}</h2>
        <app-setting-rows [rows]="[order]" />
      </div>
    </ion-content>
  `,
  styleUrl: '../../widgets/setting-rows/settings.scss',
})
export class QuickMenuPage {
  protected readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly pages = inject(PageStack);

  protected text = (key: string): string => this.helper.getPhrase(key, 'Settings');

  protected get order(): SettingRow {
    const { isDefault } = this.globals.generalSettings.quickMenu;
    return {
      label: this.text('SortOrder'),
      value: this.text(isDefault ? 'Default' : 'Custom'),
      open: () => void this.pages.push(sortMenuPage),
    };
  }
}

import { Component, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { Helper } from '../helper/helper';
import { AccountButton } from '../widgets/account-button/account-button';
import { Icon } from '../widgets/icons/icon';
import { veltSettingsWhite } from '../widgets/icons/icons';
import { ModuleList } from '../widgets/module-list/module-list';

/** Content of the side menu: account, company logo, modules and settings */
@Component({
  selector: 'app-side-menu-panel',
  imports: [AccountButton, Icon, ModuleList],
  templateUrl: './side-menu-panel.html',
  styleUrl: './side-menu-panel.scss',
})
export class SideMenuPanel {
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly icons = { veltSettingsWhite };
  protected readonly hasSettings = this.helper.getPage('settings') !== null;
}

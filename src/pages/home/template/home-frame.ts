import { Component, booleanAttribute, inject, input } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Helper } from '../../../helper/helper';
import { AccountButton } from '../../../widgets/account-button/account-button';
import { ModuleList } from '../../../widgets/module-list/module-list';
import { OfflineNote } from '../../../widgets/page-header/offline-note';

/**
 * What the template homes have in common: the company's logo, its modules, the settings and the account over the
 * picture that the user has chosen. Only the modules scroll. Content marked `above` stands over them, other below.
 */
@Component({
  selector: 'app-home-frame',
  imports: [AccountButton, ModuleList, OfflineNote],
  templateUrl: './home-frame.html',
  styleUrl: './home-frame.scss',
})
export class HomeFrame {
  /** The logo leads to the company's site, where it has named one */
  readonly hasLink = input(false, { transform: booleanAttribute });

  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);

  protected get site(): string {
    return (this.hasLink() && this.globals.configData?.HomepageURL) || '';
  }

  protected get companyName(): string {
    return this.helper.getConfigData('common', 'companyname', true);
  }
}

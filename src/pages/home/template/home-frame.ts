import { Component, booleanAttribute, inject, input } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Helper } from '../../../helper/helper';
import { AccountButton } from '../../../widgets/account-button/account-button';
import { ModuleList } from '../../../widgets/module-list/module-list';
import { OfflineNote } from '../../../widgets/page-header/offline-note';

/**
 * Common frame of the template homes: logo, account button and modules in front of the user's background
 * picture. Only the modules scroll. Content with the attribute `above` is placed above them, other content
 * below.
 */
@Component({
  selector: 'app-home-frame',
  imports: [AccountButton, ModuleList, OfflineNote],
  templateUrl: './home-frame.html',
  styleUrl: './home-frame.scss',
})
export class HomeFrame {
  /** Links the logo to the company's site, if the settings have its address */
  readonly hasLink = input(false, { transform: booleanAttribute });

  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);

  protected get site(): string {
    return (this.hasLink() && this.globals.configData?.HomepageURL) || '';
  }

  protected get companyName(): string {
    return this.helper.getCompanyName();
  }
}

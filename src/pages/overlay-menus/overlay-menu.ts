import { Component, computed, inject, input } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { accountPage, goToAccount } from '../../common/helper/navigation';
import { getPhrase } from '../../common/helper/phrases';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';
import { PageStack } from '../../providers/page-stack';

export interface OverlayMenuItem {
  /** Caption in the user's language */
  name: string;
  /** URL of a packaged picture */
  iconSource: string;
  /** Key of the module. Empty for the user's account. */
  moduleName: string;
}

/** Menu above the home with entries that the home defines, each with an icon */
@Component({
  selector: 'page-overlaymenu',
  templateUrl: './overlay-menu.html',
  styleUrl: './overlay-menus.scss',
})
export class OverlayMenu {
  static readonly modalLook = (globals: GlobalVars) => ({
    cssClass: 'see-through undimmed',
    label: getPhrase(globals, 'Menu'),
  });

  private readonly globals = inject(GlobalVars);
  private readonly pages = inject(PageStack);
  protected readonly close: CloseModal<{ isModalClose: true }> = modalCloser();
  protected readonly helper = inject(Helper);

  readonly data = input.required<{ modules: OverlayMenuItem[] }>();
  protected readonly modalArray = computed(() =>
    this.data().modules.filter(({ moduleName }) =>
      moduleName ? this.helper.getPage(moduleName) : accountPage(this.globals),
    ),
  );

  protected async handleNavigate({ moduleName }: OverlayMenuItem): Promise<void> {
    await this.close({ isModalClose: true });
    if (!moduleName) return goToAccount(this.globals);
    const page = this.helper.getPage(moduleName);
    // Both report pages belong to the module "report"
    const module = moduleName === 'presentationReports' ? 'report' : moduleName;
    if (page) await this.pages.push(page, undefined, module);
  }
}

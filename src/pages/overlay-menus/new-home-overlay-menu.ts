import { Component, computed, inject, input } from '@angular/core';
import type { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { getPhrase } from '../../common/helper/phrases';
import { pageParams } from '../../common/modules';
import type { SubModuleEntry } from '../../common/records';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';
import { PageStack } from '../../providers/page-stack';

const MOST_ENTRIES = 8;

/** Menu above the home with the modules of a group */
@Component({
  selector: 'page-newhomeoverlaymenu',
  templateUrl: './new-home-overlay-menu.html',
  styleUrl: './overlay-menus.scss',
})
export class NewHomeOverlayMenu {
  static readonly modalLook = (globals: GlobalVars) => ({
    cssClass: 'see-through',
    label: getPhrase(globals, 'Menu'),
  });

  private readonly pages = inject(PageStack);
  protected readonly close: CloseModal<{ isModalClose: true }> = modalCloser();
  protected readonly helper = inject(Helper);

  readonly data = input.required<{ modules: SubModuleEntry[] }>();
  protected readonly modalArray = computed(() =>
    this.data()
      .modules.filter((entry) => entry.subcomponent ?? this.helper.getModuleAddress(entry.module))
      .slice(0, MOST_ENTRIES),
  );

  protected async handleNavigate({ module, subcomponent, tabId }: SubModuleEntry): Promise<void> {
    if (!subcomponent) this.helper.openExternalLink(this.helper.getModuleAddress(module));
    await this.close({ isModalClose: true });
    if (subcomponent)
      await this.pages.push(subcomponent, { ...pageParams(module), ...(tabId && { tabId }) }, module);
  }
}

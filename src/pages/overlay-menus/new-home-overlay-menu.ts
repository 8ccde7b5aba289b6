import { Component, ElementRef, computed, inject, input } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { getPhrase } from '../../common/helper/phrases';
import type { SubModuleEntry } from '../../common/records';
import { PageStack } from '../../providers/page-stack';

const MOST_ENTRIES = 8;

/** The members of a module group, in a sheet above the home */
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

  private readonly globals = inject(GlobalVars);
  private readonly pages = inject(PageStack);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly helper = inject(Helper);

  readonly data = input.required<{ modules: SubModuleEntry[] }>();
  protected readonly modalArray = computed(() =>
    this.data()
      .modules.filter((entry) => entry.subcomponent ?? this.helper.getModuleAddress(entry.module))
      .slice(0, MOST_ENTRIES),
  );

  protected async handleNavigate({ module, subcomponent, tabId }: SubModuleEntry): Promise<void> {
    if (subcomponent) {
      this.globals.currentModule = module;
      await this.pages.push(subcomponent, tabId ? { tabId, module } : { module });
    } else {
      // The home stays on screen, and the current module with it
      this.helper.openExternalLink(this.helper.getModuleAddress(module));
    }
    this.close();
  }

  protected close(): void {
    void this.host.closest('ion-modal')?.dismiss({ isModalClose: true });
  }
}

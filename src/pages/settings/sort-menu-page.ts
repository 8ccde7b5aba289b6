import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonReorder } from '@ionic/angular/ion-reorder';
import { IonReorderGroup } from '@ionic/angular/ion-reorder-group';
import { GlobalVars } from '../../common/global-vars';
import { menuCaption } from '../../common/helper/navigation';
import type { ModuleMenuEntry } from '../../common/records';
import { Helper } from '../../helper/helper';
import { PageHeader } from '../../widgets/page-header/page-header';
import { RowHandle, type Move } from '../../widgets/setting-rows/row-handle';
import { ChoiceList } from './choice-list';

/**
 * Switches between the company's quick menu and the user's own. Each change is stored and applied at once.
 */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- companies' style sheets know it by this name
  selector: 'sort-menu',
  imports: [ChoiceList, IonContent, IonReorder, IonReorderGroup, PageHeader, RowHandle],
  templateUrl: './sort-menu-page.html',
  styleUrls: [
    '../../widgets/setting-rows/settings.scss',
    '../../widgets/setting-rows/sortable-rows.scss',
    './sort-menu-page.scss',
  ],
})
export class SortMenuPage {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly settings = this.globals.generalSettings.quickMenu;

  protected currentSelected = this.settings.isDefault ? 'default' : 'custom';
  /** Number of entries in the quick menu */
  protected readonly noOfItem = this.globals.isTablet ? 7 : 5;
  /** All possible entries. Those in the quick menu come first. */
  protected modules = this.getAllModule();
  protected readonly choices = [
    { value: 'default', label: this.text('Default') },
    { value: 'custom', label: this.text('Custom') },
  ];

  protected text(key: string): string {
    return this.helper.getPhrase(key, 'Settings');
  }

  protected caption = (entry: ModuleMenuEntry): string => menuCaption(this.globals, entry);

  protected radioChange(value: string): void {
    this.currentSelected = value;
    this.settings.isDefault = value === 'default';
    this.setCustomQuickMenu();
  }

  protected reorderItems({ from, to, complete }: Move): void {
    // Cancels the framework's own reordering: Angular renders the new order, and both together would misplace
    // rows
    complete?.(false);
    const modules = [...this.modules];
    modules.splice(to, 0, ...modules.splice(from, 1));
    this.modules = modules;
    this.setCustomQuickMenu();
  }

  /** The user's order is kept while the company's is in use */
  private setCustomQuickMenu(): void {
    if (!this.settings.isDefault) this.settings.customOrder = this.modules.slice(0, this.noOfItem);
    this.globals.homepage?.buildMenus();
  }

  /** Stored entries lack their page loaders, so they are taken from the side menu's entries */
  private getAllModule(): ModuleMenuEntry[] {
    const { customOrder, defaultOrder } = this.settings;
    const sideMenu = this.globals.root?.leftMenuModules ?? [];
    const order = customOrder.length > 0 ? customOrder : defaultOrder;
    const byName = new Map([...order, ...sideMenu].map((entry) => [entry.moduleName, entry]));
    // An update of the app may have removed a module together with its name
    const hasName = (entry: ModuleMenuEntry) =>
      sideMenu.includes(entry) || !!this.helper.getDisplayModuleName(entry.moduleName);
    return [...byName.values()]
      .map((entry) =>
        sideMenu.includes(entry) ? entry : { ...entry, component: this.helper.getPage(entry.moduleName) },
      )
      .filter((entry) => hasName(entry) && this.helper.canOpen(entry));
  }
}

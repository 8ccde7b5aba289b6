import { Component, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import type { ModuleMenuEntry } from '../../common/records';
import { veltSettingsBlack } from '../../widgets/icons/icons';
import { Markup } from '../../widgets/markup/markup';

/** The modules that the user or the company wants at hand, and the settings */
@Component({
  selector: 'app-quick-menu',
  imports: [IonIcon, Markup],
  templateUrl: './quick-menu.html',
  styleUrl: './quick-menu.scss',
})
export class QuickMenu {
  readonly modules = input.required<ModuleMenuEntry[]>();
  protected readonly helper = inject(Helper);
  private readonly globals = inject(GlobalVars);

  constructor() {
    addIcons({ veltSettingsBlack });
  }

  protected get openable(): ModuleMenuEntry[] {
    return this.modules().filter((entry) => this.helper.canOpen(entry));
  }

  protected caption = ({ moduleName, displayName }: ModuleMenuEntry): string =>
    this.globals.root?.modulesDisplayName?.[moduleName] || displayName;
}

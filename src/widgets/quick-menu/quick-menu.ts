import { Component, booleanAttribute, inject, input, output } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { canOpen, menuCaption } from '../../common/helper/navigation';
import { getPhrase } from '../../common/helper/phrases';
import { isDisabledOffline } from '../../common/modules';
import type { ModuleMenuEntry } from '../../common/records';
import { Icon } from '../icons/icon';
import { veltSettingsBlack } from '../icons/icons';
import { TileCaption } from '../tile-caption/tile-caption';

/** The home's shortcuts: chosen modules and the settings. With `isPicture` it is only a preview. */
@Component({
  selector: 'app-quick-menu',
  imports: [Icon, TileCaption],
  templateUrl: './quick-menu.html',
  styleUrl: './quick-menu.scss',
})
export class QuickMenu {
  readonly modules = input.required<ModuleMenuEntry[]>();
  readonly isPicture = input(false, { transform: booleanAttribute });
  readonly open = output<ModuleMenuEntry>();
  readonly openSettings = output();
  private readonly globals = inject(GlobalVars);
  protected readonly icons = { veltSettingsBlack };
  protected readonly hasSettings = !!this.globals.root?.findPage('settings');

  protected get openable(): ModuleMenuEntry[] {
    return this.modules().filter((entry) => canOpen(this.globals, entry));
  }

  protected get settings(): string {
    return getPhrase(this.globals, 'Settings');
  }

  protected caption = (entry: ModuleMenuEntry): string => menuCaption(this.globals, entry);

  /** Phones' modules show in each orientation: small tablets and unfolded phones can be turned too */
  protected orientation = ({ orientation }: ModuleMenuEntry): ModuleMenuEntry['orientation'] =>
    !this.globals.isTablet || this.globals.homepage?.options.menu?.isForPhones ? 'all' : orientation;

  protected isDisabled = ({ moduleName }: ModuleMenuEntry): boolean =>
    !this.isPicture() && isDisabledOffline(this.globals, moduleName);
}

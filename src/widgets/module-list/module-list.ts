import { Component, computed, inject, input, output } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { isDisabledOffline } from '../../common/modules';
import { canOpen, menuCaption } from '../../common/helper/navigation';
import { getPhrase } from '../../common/helper/phrases';
import type { ModuleMenuEntry } from '../../common/records';
import { FormatNumberPipe } from '../format-number-pipe';
import { TileCaption } from '../tile-caption/tile-caption';

/** A list of all modules, with the number of unread messages and a link to the settings */
@Component({
  selector: 'app-module-list',
  imports: [FormatNumberPipe, TileCaption],
  templateUrl: './module-list.html',
  styleUrl: './module-list.scss',
})
export class ModuleList {
  readonly entries = input.required<ModuleMenuEntry[]>();
  readonly open = output<ModuleMenuEntry>();
  readonly openSettings = output();

  protected readonly globals = inject(GlobalVars);
  protected readonly openable = computed(() =>
    this.entries().filter((entry) => canOpen(this.globals, entry)),
  );
  protected readonly hasSettings = !!this.globals.root?.findPage('settings');

  protected caption = (entry: ModuleMenuEntry): string => menuCaption(this.globals, entry);

  protected isDisabled = ({ moduleName }: ModuleMenuEntry): boolean =>
    isDisabledOffline(this.globals, moduleName);

  protected get settings(): string {
    return getPhrase(this.globals, 'Settings');
  }
}

import { Component, inject, input } from '@angular/core';
import { PopoverController } from '@ionic/angular/popover-controller';
import { callPage } from '../../common/helper/call-page';
import type { MenuOption } from '../../common/helper/sharing';

/** A menu beside the tapped element. Each entry closes it and calls an operation of the page by name. */
@Component({
  selector: 'app-options-menu',
  template: `
    @for (option of buttons(); track $index) {
      <button type="button" (click)="onClick(option.event)">{{ option.label }}</button>
    }
  `,
  styleUrl: './options-menu-component.scss',
})
export class OptionsMenuComponent {
  private readonly popovers = inject(PopoverController);
  readonly scope = input<unknown>();
  readonly buttons = input<MenuOption[]>([]);

  /**
   * Closes the menu before the operation opens another overlay: if both overlap, the page stays hidden from
   * screen readers. `dismiss` returns false for a second tap.
   */
  protected async onClick(event: string): Promise<void> {
    if (await this.popovers.dismiss()) callPage(this.scope(), event);
  }
}

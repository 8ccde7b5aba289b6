import { Component, inject, input } from '@angular/core';
import { PopoverController } from '@ionic/angular/popover-controller';
import { callPage } from '../../common/helper/call-page';
import type { MenuOption } from '../../common/helper/sharing';

/** A few actions beside what was tapped. Each closes the menu and calls its operation of the page that opened it. */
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
   * What comes next waits: overlays that pass each other leave the page hidden from screen readers. A second tap finds
   * the menu closing.
   */
  protected async onClick(event: string): Promise<void> {
    if (await this.popovers.dismiss()) callPage(this.scope(), event);
  }
}

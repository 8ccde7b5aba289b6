import { Component, computed, input } from '@angular/core';

/**
 * Shows an icon from `icons.ts` in the colour of the text. Icons of the framework's own set need `ion-icon`,
 * which has the styles for their outlines.
 */
@Component({
  selector: 'app-icon',
  template: '',
  styles: `
    :host {
      display: block;
      width: 1em;
      height: 1em;
      background: currentColor;
      mask: var(--picture) center / contain no-repeat;
    }
  `,
  host: { 'aria-hidden': 'true', '[style.--picture]': 'picture()' },
})
export class Icon {
  readonly svg = input.required<string>();
  protected readonly picture = computed(() => `url('${this.svg().trim()}')`);
}

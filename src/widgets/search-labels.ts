import { Directive, ElementRef, afterRenderEffect, inject, input } from '@angular/core';

/**
 * Labels of search fields for screen readers, since the framework's own are always English. The field gets
 * the text of its placeholder, the clear button `clearText`: `<ion-searchbar [clearText]="…" />`
 */
@Directive({ selector: 'ion-searchbar[clearText]' })
export class SearchLabels {
  readonly placeholder = input('');
  readonly clearText = input.required<string>();

  constructor() {
    const field = inject<ElementRef<HTMLIonSearchbarElement>>(ElementRef).nativeElement;
    afterRenderEffect(() => {
      const [text, clear] = [this.placeholder(), this.clearText()];
      // Resolves when the field's elements exist
      void field.getInputElement().then((element) => {
        element.setAttribute('aria-label', text);
        field.querySelector('.searchbar-clear-button')?.setAttribute('aria-label', clear);
      });
    });
  }
}

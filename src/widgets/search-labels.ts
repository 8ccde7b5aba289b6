import { Directive, ElementRef, afterRenderEffect, inject, input } from '@angular/core';

/**
 * The framework's search field calls its parts "search text" and "reset" in every language. Its text takes the
 * placeholder's words instead, its clear button those given: `<ion-searchbar [clearText]="…" />`
 */
@Directive({ selector: 'ion-searchbar[clearText]' })
export class SearchLabels {
  readonly placeholder = input('');
  readonly clearText = input.required<string>();

  constructor() {
    const field = inject<ElementRef<HTMLIonSearchbarElement>>(ElementRef).nativeElement;
    afterRenderEffect(() => {
      const [text, clear] = [this.placeholder(), this.clearText()];
      // Resolves once the parts are there
      void field.getInputElement().then((element) => {
        element.setAttribute('aria-label', text);
        field.querySelector('.searchbar-clear-button')?.setAttribute('aria-label', clear);
      });
    });
  }
}

import { Component, ElementRef, afterNextRender, inject, input, viewChild } from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';
import { PageStack } from './page-stack';

/** Content of a modal with a navigation stack of its own: its first page, and the pages opened from there */
@Component({
  selector: 'app-modal-stack',
  imports: [IonNav],
  template: '<ion-nav #nav />',
})
export class ModalStack {
  readonly page = input.required<new (...args: never[]) => object>();
  readonly params = input<Record<string, unknown>>({});
  private readonly nav = viewChild.required(IonNav);
  private readonly element = viewChild.required<IonNav, ElementRef<HTMLIonNavElement>>(IonNav, {
    read: ElementRef,
  });

  constructor() {
    const pages = inject(PageStack);
    afterNextRender(() => {
      pages.attach(this.nav(), this.element().nativeElement);
      void this.nav().setRoot(this.page(), this.params(), { animated: false });
    });
  }
}

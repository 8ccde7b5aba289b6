import { Component, ElementRef, afterNextRender, inject, input, viewChild } from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';
import { PageStack } from './page-stack';

/** What a modal holds that has a stack of its own: its page, and above it those that are opened from there */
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

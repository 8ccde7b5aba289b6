import {
  Component,
  DestroyRef,
  ElementRef,
  NgZone,
  afterRenderEffect,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { defineCustomElement } from '@ionic/core/components/ion-header.js';
import { Icon } from '../icons/icon';
import { withBreaks } from '../word-breaks';
import { OfflineNote } from './offline-note';

defineCustomElement();

/**
 * The header of a page: the way back, the title, and the page's own buttons at both ends. What else it holds, a strip
 * of tabs for example, stands below. It is the framework's own element, which has to be a direct child of the page.
 *
 *     <ion-header [pageTitle]="title">
 *       <ion-button end (click)="search()">…</ion-button>
 *       <app-scroll-tab … />
 *     </ion-header>
 */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- the framework's transitions look for its header
  selector: 'ion-header[pageTitle]',
  imports: [Icon, IonBackButton, IonButtons, IonTitle, IonToolbar, OfflineNote],
  templateUrl: './page-header.html',
  styleUrl: './page-header.scss',
})
export class PageHeader {
  readonly pageTitle = input.required<string>();
  /** Before the title: what kind of list it is, for example */
  readonly icon = input<string>();
  /** Off while something else takes the place of title and buttons, a search field for example */
  readonly hasBar = input(true);
  /** Off on pages that are left by "Cancel" or "Done" */
  readonly hasBack = input(true);
  /** What the way back does on a screen that is no page of a stack */
  readonly back = input<() => void>();
  protected readonly withBreaks = withBreaks;
  private readonly title = viewChild<ElementRef<HTMLElement>>('title');
  private readonly start = viewChild<IonButtons, ElementRef<HTMLElement>>('start', { read: ElementRef });
  /** The page's own buttons, which may be words */
  private readonly end = viewChild<IonButtons, ElementRef<HTMLElement>>('end', { read: ElementRef });
  private readonly width = signal(0);
  private readonly startWidth = signal(0);
  private readonly endWidth = signal(0);

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const resizing = new ResizeObserver(() => {
      this.width.set(host.clientWidth);
      this.startWidth.set(widthOf(this.start()));
      this.endWidth.set(widthOf(this.end()));
    });
    inject(NgZone).runOutsideAngular(() => resizing.observe(host));
    afterRenderEffect(() => {
      for (const buttons of [this.start(), this.end()]) if (buttons) resizing.observe(buttons.nativeElement);
    });
    inject(DestroyRef).onDestroy(() => resizing.disconnect());

    afterRenderEffect(() => {
      this.pageTitle();
      this.startWidth();
      const title = this.title()?.nativeElement;
      if (!title || !this.width()) return;
      const text = document.createRange();
      text.selectNodeContents(title);
      // In fractions of a pixel: `scrollWidth` rounds, and a title that lacks a third of one loses three letters
      const isCut = () => text.getBoundingClientRect().width > title.getBoundingClientRect().width;
      // Measured with room and classes in place, before anything is painted
      host.style.setProperty('--end', `${this.endWidth()}px`);
      host.classList.remove('tight', 'small', 'wrapped');
      host.style.setProperty('--start', `${widthOf(this.start())}px`);
      // A long title gets the room of the word "Back" first, then smaller letters, then a second line
      for (const step of this.hasBack() ? ['tight', 'small', 'wrapped'] : ['small', 'wrapped'])
        if (isCut()) host.classList.add(step);
    });
  }
}

const widthOf = (buttons?: ElementRef<HTMLElement>): number => buttons?.nativeElement.offsetWidth ?? 0;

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
 * The header of a page: back button, title, and the page's own buttons at both ends. Other content, like
 * tabs, stands below. The selector is the framework's element, which has to be a direct child of the page.
 *
 *     <ion-header [pageTitle]="title">
 *       <ion-button end (click)="search()">…</ion-button>
 *       <app-scroll-tab … />
 *     </ion-header>
 */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- the framework's transitions need `ion-header`
  selector: 'ion-header[pageTitle]',
  imports: [Icon, IonBackButton, IonButtons, IonTitle, IonToolbar, OfflineNote],
  templateUrl: './page-header.html',
  styleUrl: './page-header.scss',
})
export class PageHeader {
  readonly pageTitle = input.required<string>();
  /** An icon before the title */
  readonly icon = input<string>();
  /** Hides title and buttons, for example while a search field replaces them */
  readonly hasBar = input(true);
  /** Hides the back button on pages that have "Cancel" and "Done" */
  readonly hasBack = input(true);
  /** Action of the back button in modals, which aren't part of the page stack */
  readonly back = input<() => void>();
  protected readonly withBreaks = withBreaks;
  private readonly title = viewChild<ElementRef<HTMLElement>>('title');
  private readonly start = viewChild<IonButtons, ElementRef<HTMLElement>>('start', { read: ElementRef });
  /** The page's own buttons, which may have texts */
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
      // Not `scrollWidth`, which rounds: a title that is a third of a pixel too wide is cut by three letters
      const isCut = () => text.getBoundingClientRect().width > title.getBoundingClientRect().width;
      // Runs before the browser paints, so that the title doesn't change its size on screen
      host.style.setProperty('--end', `${this.endWidth()}px`);
      host.classList.remove('tight', 'small', 'wrapped');
      host.style.setProperty('--start', `${widthOf(this.start())}px`);
      // A long title first gets the space of the text "Back", then a smaller font, then a second line
      for (const step of this.hasBack() ? ['tight', 'small', 'wrapped'] : ['small', 'wrapped'])
        if (isCut()) host.classList.add(step);
    });
  }
}

const widthOf = (buttons?: ElementRef<HTMLElement>): number => buttons?.nativeElement.offsetWidth ?? 0;

import { NgTemplateOutlet } from '@angular/common';
import { Component, TemplateRef, contentChild, input } from '@angular/core';
import { IonInfiniteScroll } from '@ionic/angular/ion-infinite-scroll';
import { IonInfiniteScrollContent } from '@ionic/angular/ion-infinite-scroll-content';
import { NoData } from '../no-data/no-data';
import type { PagedList } from './paged-list';

/**
 * Shows a `PagedList`. The page provides the template of a row:
 * `<app-grouped-list [list]="events"><ng-template let-event><button>…</button></ng-template></app-grouped-list>`
 */
@Component({
  selector: 'app-grouped-list',
  imports: [IonInfiniteScroll, IonInfiniteScrollContent, NgTemplateOutlet, NoData],
  templateUrl: './grouped-list.html',
  host: { class: 'grouped-list' },
})
export class GroupedList<T> {
  readonly list = input.required<PagedList<T>>();
  /** The page's message for an empty list */
  readonly emptyText = input('');
  /** The page's icon above that message */
  readonly emptyIcon = input<string>();
  protected readonly row = contentChild.required<TemplateRef<{ $implicit: T }>>(TemplateRef);

  /** `complete` hides the spinner at the end of the list */
  protected async loadMore(end: IonInfiniteScroll): Promise<void> {
    await this.list().more();
    await end.complete();
  }
}

import { NgTemplateOutlet } from '@angular/common';
import { Component, TemplateRef, contentChild, input } from '@angular/core';
import { IonInfiniteScroll } from '@ionic/angular/ion-infinite-scroll';
import { IonInfiniteScrollContent } from '@ionic/angular/ion-infinite-scroll-content';
import { NoData } from '../no-data/no-data';
import type { PagedList } from './paged-list';

/**
 * A `PagedList` on screen. The page gives the button of a row:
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
  /** What the page says when there are no rows */
  readonly emptyText = input('');
  /** The page's own icon for that */
  readonly emptyIcon = input<string>();
  protected readonly row = contentChild.required<TemplateRef<{ $implicit: T }>>(TemplateRef);

  /** The spinner at the end stays until the rows are there */
  protected async loadMore(end: IonInfiniteScroll): Promise<void> {
    await this.list().more();
    await end.complete();
  }
}

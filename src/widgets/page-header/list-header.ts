import { Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import type { ListType } from '../../common/records';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';
import { Icon } from '../icons/icon';
import { veltClose, veltIndices, veltWatchlist } from '../icons/icons';
import { PageHeader } from './page-header';

/** The header of modals with the user's watchlist or indices: `<app-list-header [type]="type()" />` */
@Component({
  selector: 'app-list-header',
  imports: [Icon, IonButton, PageHeader],
  template: `
    <ion-header
      [pageTitle]="phrase(type() === 'watchlist' ? 'Watchlist' : 'Indices')"
      [icon]="type() === 'watchlist' ? icons.veltWatchlist : icons.veltIndices"
      [hasBack]="false"
    >
      <ion-button end [attr.aria-label]="phrase('Cancel')" (click)="close()">
        <app-icon slot="icon-only" [svg]="icons.veltClose" />
      </ion-button>
    </ion-header>
  `,
})
export class ListHeader {
  readonly type = input.required<ListType>();

  private readonly globals = inject(GlobalVars);
  protected readonly close: CloseModal = modalCloser();
  protected readonly icons = { veltClose, veltIndices, veltWatchlist };
  protected phrase = (key: string): string => getPhrase(this.globals, key);
}

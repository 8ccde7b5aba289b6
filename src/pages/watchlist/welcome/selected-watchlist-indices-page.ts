import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import type { ProfileInstrument } from '../../../common/records';
import { PageHeader } from '../../../widgets/page-header/page-header';
import { Instrument } from '../instrument';
import { ProviderNote } from '../provider-note';
import { WelcomeScreen } from './welcome-screen';

/** The user's current list, read-only */
@Component({
  selector: 'page-selected-watchlist-indices',
  imports: [Instrument, IonContent, PageHeader, ProviderNote],
  template: `
    <ion-header [pageTitle]="entriesName" />
    <ion-content>
      <div class="settings">
        <ul class="list">
          @for (item of data(); track $index) {
            <li><app-instrument [item]="item" [type]="type()" /></li>
          }
        </ul>
        <app-provider-note />
      </div>
    </ion-content>
  `,
  styles: `
    app-instrument {
      padding: var(--space-2) var(--space-4);
    }
  `,
  styleUrl: '../../../widgets/setting-rows/settings.scss',
})
export class SelectedWatchListIndicesPage extends WelcomeScreen {
  readonly data = input<ProfileInstrument[] | null>();
}

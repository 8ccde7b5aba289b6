import { Component, inject } from '@angular/core';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import type { BondConfig } from '../../common/records';
import { PageStack } from '../../providers/page-stack';
import { veltForward } from '../../widgets/icons/icons';

/** The company's bonds. Each opens in the share graph. */
@Component({
  selector: 'page-bondgraph',
  imports: [IonBackButton, IonButtons, IonContent, IonHeader, IonIcon, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button /></ion-buttons>
        <ion-title>{{ helper.getPhrase('bondgraph') }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="bondGraph-content">
      <div class="card">
        @for (bond of listBondGraph; track bond.instrumentid) {
          <button type="button" (click)="viewInDetail(bond)">
            <span class="intrument-name" dir="auto">{{ helper.getConfigValueByLang(bond.name) }}</span>
            <ion-icon name="velt-forward" flip-rtl aria-hidden="true" />
          </button>
        }
      </div>
      <p class="legend">
        <span dir="auto">(C) - Convertible</span>
        <span dir="auto">(S) - Sukuk</span>
      </p>
    </ion-content>
  `,
  styleUrl: './bond-graph-page.scss',
})
export class BondGraphPage {
  private readonly globals = inject(GlobalVars);
  private readonly pages = inject(PageStack);
  protected readonly helper = inject(Helper);
  protected readonly listBondGraph = this.globals.configData?.bondgraph?.instruments ?? [];

  constructor() {
    addIcons({ veltForward });
  }

  ionViewDidEnter(): void {
    this.helper.checkAppStatus();
  }

  protected viewInDetail({ instrumentid, isdelaytime, isendofdayprice }: BondConfig): void {
    const page = this.helper.getPage('sharegraph');
    const paramData = {
      module: 'bondgraph',
      instrumentId: instrumentid,
      isDelayTime: !!isdelaytime,
      isEndOfDayPrice: !!isendofdayprice,
    };
    if (page) void this.pages.push(page, { paramData });
  }
}

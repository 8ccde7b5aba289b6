import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import type { InstrumentConfig } from '../../common/records';
import { section } from '../../common/section';
import { PageStack } from '../../providers/page-stack';
import { Icon } from '../../widgets/icons/icon';
import { veltBack, veltForward } from '../../widgets/icons/icons';
import { PageHeader } from '../../widgets/page-header/page-header';

interface BondConfig extends InstrumentConfig {
  /** Whether prices are delayed */
  isdelaytime?: boolean;
  /** Whether there are closing prices only */
  isendofdayprice?: boolean;
}

/** List of the company's bonds. A tap opens a bond in the share graph. */
@Component({
  selector: 'page-bondgraph',
  imports: [PageHeader, IonContent, Icon],
  template: `
    <ion-header [pageTitle]="helper.getPhrase('bondgraph')"></ion-header>
    <ion-content class="bondGraph-content">
      <div class="column">
        <div class="card">
          @for (bond of listBondGraph; track bond.instrumentid) {
            <button type="button" (click)="viewInDetail(bond)">
              <span class="intrument-name" dir="auto">{{ helper.getConfigValueByLang(bond.name) }}</span>
              <app-icon [svg]="globals.isArabic ? icons.veltBack : icons.veltForward" />
            </button>
          }
        </div>
        <p class="legend">
          <span dir="auto">(C) - Convertible</span>
          <span dir="auto">(S) - Sukuk</span>
        </p>
      </div>
    </ion-content>
  `,
  styleUrl: './bond-graph-page.scss',
})
export class BondGraphPage {
  protected readonly globals = inject(GlobalVars);
  private readonly pages = inject(PageStack);
  protected readonly helper = inject(Helper);
  protected readonly icons = { veltBack, veltForward };
  protected readonly listBondGraph =
    section<{ instruments?: BondConfig[] }>(this.globals, 'bondgraph')?.instruments ?? [];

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

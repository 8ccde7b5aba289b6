import { Component, inject, input, viewChild, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { PageHeader } from '../../widgets/page-header/page-header';
import { HPDetailComponent } from './hp-detail-component';

/** Prices of a past day, on devices other than iPads. The chosen day is passed back to the page below. */
@Component({
  selector: 'page-hp-detail',
  imports: [HPDetailComponent, IonContent, PageHeader],
  template: `
    <ion-header [pageTitle]="helper.getPhrase('HistoricalPrice')" />
    <ion-content>
      <app-hp-detail
        [instrumentId]="instrumentId()"
        [day]="day()"
        [firstDay]="firstDay()()"
        (dayChange)="globals.hpSelectedDate = $event"
      />
    </ion-content>
  `,
})
export class HPDetailPage implements OnInit {
  readonly instrumentId = input.required<number>();
  readonly day = input.required<string>();
  /** A function, since the first trading day may still be loading when this page opens */
  readonly firstDay = input.required<() => string | undefined>();

  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  private readonly detail = viewChild.required(HPDetailComponent);

  ngOnInit(): void {
    this.globals.hpSelectedDate = this.day();
  }

  ionViewDidEnter(): void {
    this.detail().pageEntered();
  }
}

import { Component, inject, input, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Helper } from '../../helper/helper';
import type { ICalInput } from '../../services/ical-service';
import { PageHeader } from '../../widgets/page-header/page-header';
import { ICalDetailComponent } from './ical-detail-component';

/** Result of a calculation, on devices other than iPads */
@Component({
  selector: 'page-ical-detail',
  imports: [ICalDetailComponent, IonContent, PageHeader],
  template: `
    <ion-header [pageTitle]="helper.getPhrase('InvestmentCalculator')" />
    <ion-content
      ><app-ical-detail
        tabindex="0"
        role="region"
        [attr.aria-label]="helper.getPhrase('InvestmentCalculator')"
        [input]="inputData()"
    /></ion-content>
  `,
})
export class ICalDetailPage {
  readonly inputData = input.required<ICalInput>();
  protected readonly helper = inject(Helper);
  private readonly detail = viewChild.required(ICalDetailComponent);

  ionViewDidEnter(): void {
    this.detail().pageEntered();
  }
}

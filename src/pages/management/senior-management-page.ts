import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Helper } from '../../helper/helper';
import { PeopleList } from '../../panels/people/people-list';
import type { PersonRecord } from '../../panels/people/people';
import { PageStack } from '../../providers/page-stack';
import { PageHeader } from '../../widgets/page-header/page-header';

const detailPage = () => import('./sm-detail-page').then((file) => file.SmDetailPage);

/** List of the senior management. A tap opens the page of a person. */
@Component({
  selector: 'page-seniormanagement',
  imports: [PageHeader, IonContent, PeopleList],
  template: `
    <ion-header [pageTitle]="headerTitle"></ion-header>
    <ion-content>
      <app-people-list module="seniormanagement" (chosen)="goSMDetail($event)" />
    </ion-content>
  `,
})
export class SeniorManagementPage {
  private readonly pages = inject(PageStack);
  protected readonly headerTitle = inject(Helper).getPhrase('SeniorManagement');

  protected goSMDetail(smDetail: PersonRecord): void {
    void this.pages.push(detailPage, { smDetail });
  }
}

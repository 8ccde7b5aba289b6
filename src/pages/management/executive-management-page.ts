import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { PeopleList } from '../../panels/people/people-list';
import type { PersonRecord } from '../../panels/people/people';
import { PageStack } from '../../providers/page-stack';
import { PageHeader } from '../../widgets/page-header/page-header';

const detailPage = () => import('./em-detail-page').then((file) => file.EmDetailPage);

/** List of the company's executives. A tap opens the page of a person. */
@Component({
  selector: 'page-executivemanagement',
  imports: [PageHeader, IonContent, PeopleList],
  template: `
    <ion-header [pageTitle]="headerTitle"></ion-header>
    <ion-content [class]="module">
      <app-people-list module="executivemanagement" (chosen)="goEMDetail($event)" />
    </ion-content>
  `,
})
export class ExecutiveManagementPage {
  private readonly pages = inject(PageStack);
  protected readonly headerTitle = inject(Helper).getPhrase('ExecutiveManagement');
  protected readonly module = inject(GlobalVars).currentModule;
  protected goEMDetail(emDetail: PersonRecord): void {
    void this.pages.push(detailPage, { emDetail });
  }
}

import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import type { PersonRecord } from '../../panels/people/people';
import { PersonProfile } from '../../panels/people/person-profile';
import { PageHeader } from '../../widgets/page-header/page-header';

/** A member of the senior management */
@Component({
  selector: 'page-sm-detail',
  imports: [PageHeader, IonContent, PersonProfile],
  template: `
    <ion-header [pageTitle]="headerTitle"></ion-header>
    <ion-content class="sm-container-detail-outer" [class]="module">
      <app-person-profile module="seniormanagement" [person]="smDetail()" />
    </ion-content>
  `,
})
export class SmDetailPage {
  readonly smDetail = input.required<PersonRecord>();
  protected readonly headerTitle = inject(Helper).getPhrase('SeniorManagement');
  protected readonly module = inject(GlobalVars).currentModule;
}

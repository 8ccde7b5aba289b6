import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import type { PersonRecord } from '../../panels/people/people';
import { PersonProfile } from '../../panels/people/person-profile';
import { PageHeader } from '../../widgets/page-header/page-header';

/** A member of the executive management */
@Component({
  selector: 'page-em-detail',
  imports: [PageHeader, IonContent, PersonProfile],
  template: `
    <ion-header [pageTitle]="headerTitle"></ion-header>
    <ion-content class="sm-container-detail-outer" [class]="module">
      <app-person-profile module="executivemanagement" [person]="emDetail()" />
    </ion-content>
  `,
})
export class EmDetailPage {
  readonly emDetail = input.required<PersonRecord>();
  protected readonly headerTitle = inject(Helper).getPhrase('ExecutiveManagement');
  protected readonly module = inject(GlobalVars).currentModule;
}

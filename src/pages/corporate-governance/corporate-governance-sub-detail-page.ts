import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import type { PersonRecord } from '../../panels/people/people';
import { PersonProfile } from '../../panels/people/person-profile';
import { PageHeader } from '../../widgets/page-header/page-header';

/** A member of the board */
@Component({
  selector: 'page-corporategovernancesubdetail',
  imports: [PageHeader, IonContent, PersonProfile],
  template: `
    <ion-header [pageTitle]="headerTitle()"></ion-header>
    <ion-content class="sm-container-detail-outer" [class]="module">
      <app-person-profile module="corporategovernance" [person]="bodDetail()" />
    </ion-content>
  `,
})
export class CorporateGovernanceSubDetailPage {
  readonly bodDetail = input.required<PersonRecord>();
  readonly headerTitle = input('');
  protected readonly module = inject(GlobalVars).currentModule;
}

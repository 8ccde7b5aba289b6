import { Component, inject, input, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ContactService } from '../../services/contact-service';
import { PageHeader } from '../../widgets/page-header/page-header';
import { CompanyText } from '../../widgets/tabbed-text/company-text';

/** A further text that a contact text leads to */
@Component({
  selector: 'page-contact-detail',
  imports: [PageHeader, IonContent, CompanyText],
  providers: [ContactService],
  template: `
    <ion-header [pageTitle]="headerTitle()"></ion-header>
    <ion-content><app-company-text packaged [html]="htmlContent" /></ion-content>
  `,
})
export class ContactDetail implements OnInit {
  private readonly service = inject(ContactService);

  /** The text's file, in the folder of its contact module */
  readonly detailPage = input('');
  readonly headerTitle = input('');
  protected htmlContent?: string;

  ngOnInit(): void {
    void this.service.getContactData(this.detailPage()).then((text) => (this.htmlContent = text));
  }
}

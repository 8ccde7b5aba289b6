import { Component, inject, input, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ContactService } from '../../services/contact-service';
import { PageHeader } from '../../widgets/page-header/page-header';
import { CompanyText } from '../../widgets/tabbed-text/company-text';

/** A text that is linked from a contact text */
@Component({
  selector: 'page-contact-detail',
  imports: [PageHeader, IonContent, CompanyText],
  providers: [ContactService],
  template: `
    <ion-header [pageTitle]="headerTitle()"></ion-header>
    <ion-content><app-company-text packaged [html]="htmlContent" [language]="language()" /></ion-content>
  `,
})
export class ContactDetail implements OnInit {
  private readonly service = inject(ContactService);

  /** File name of the text, in the folder of the contact module */
  readonly detailPage = input('');
  readonly headerTitle = input('');
  readonly language = input<string>();
  protected htmlContent?: string;

  ngOnInit(): void {
    void this.service.getContactData(this.detailPage()).then((text) => (this.htmlContent = text));
  }
}

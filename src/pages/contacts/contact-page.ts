import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { getTextLanguage, getTextLanguageCode } from '../../common/helper/phrases';
import { contentModule, type ContentTabConfig } from '../../common/modules';
import { Helper } from '../../helper/helper';
import { PageStack } from '../../providers/page-stack';
import { ContactService } from '../../services/contact-service';
import { PageHeader } from '../../widgets/page-header/page-header';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { CompanyText } from '../../widgets/tabbed-text/company-text';
import { TabbedText } from '../../widgets/tabbed-text/tabbed-text';

const detailPage = () => import('./contact-detail').then((file) => file.ContactDetail);

/**
 * Contact texts that are packaged with the app, in tabs. A link with the attribute `detail` opens the text of
 * that name on a page of its own.
 */
@Component({
  selector: 'page-contact',
  imports: [PageHeader, IonContent, CompanyText, ScrollTabComponent],
  providers: [ContactService],
  templateUrl: './contact-page.html',
})
export class ContactPage {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly service = inject(ContactService);
  private readonly pages = inject(PageStack);

  protected readonly module = this.globals.currentModule;
  private readonly entry = contentModule(this.globals, 'contacts', this.module);
  protected readonly language = getTextLanguage(this.globals, this.entry?.languages);
  private readonly languagesConfig = getTextLanguageCode(this.globals, this.entry?.languages, true);
  protected readonly headerTitle =
    this.helper.getNamedPhrase(this.entry?.phraseid) || this.helper.getPhrase('Contacts');
  protected readonly text = new TabbedText<ContentTabConfig>(this.globals, {
    idOf: ({ sourcename }) => sourcename,
    load: ({ sourcename }) => this.service.getContactData(`${sourcename}_${this.languagesConfig}.html`),
  });

  constructor() {
    this.text.start(this.entry?.tabs);
  }

  /** Handles taps on the link itself, not on elements inside it */
  protected clickEvent({ target }: Event): void {
    const file = target instanceof HTMLAnchorElement && target.getAttribute('detail');
    if (!file) return;
    const headerTitle = this.helper.getNamedPhrase(this.text.active?.phraseid);
    void this.pages.push(detailPage, { detailPage: file, headerTitle, language: this.language });
  }
}

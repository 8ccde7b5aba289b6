import { Component, inject, input, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { getTextLanguage, getTextLanguageCode } from '../../common/helper/phrases';
import { contentModule, type ContentTabConfig } from '../../common/modules';
import { Helper } from '../../helper/helper';
import { PageStack } from '../../providers/page-stack';
import { StaticContentService } from '../../services/static-content-service';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { PageHeader } from '../../widgets/page-header/page-header';
import { CompanyText } from '../../widgets/tabbed-text/company-text';
import { TabbedText } from '../../widgets/tabbed-text/tabbed-text';

const detailPage = () => import('./static-content-detail-page').then((file) => file.StaticContentDetailPage);

/**
 * Page of a module with texts from the data service: contacts, about, credit ratings. Elements with the
 * attribute `appTarget` open the item with that id on a page of its own.
 */
@Component({
  selector: 'page-staticcontent',
  imports: [PageHeader, IonContent, CompanyText, ScrollTabComponent],
  providers: [StaticContentService],
  templateUrl: './static-content-page.html',
})
export class StaticContentPage implements OnInit {
  private readonly globals = inject(GlobalVars);
  private readonly service = inject(StaticContentService);
  private readonly pages = inject(PageStack);
  protected readonly helper = inject(Helper);

  /** Folder of the texts on the service */
  readonly module = input<string>();
  protected headerTitle = '';
  private moduleKey = '';
  protected language = '';
  private languagesConfig = '';
  protected readonly text = new TabbedText<ContentTabConfig>(this.globals, {
    idOf: ({ sourcename }) => sourcename,
    load: (tab) => this.load(tab),
  });

  ngOnInit(): void {
    const { currentModule } = this.globals;
    this.moduleKey = this.module() ?? currentModule;
    const entry = contentModule(this.globals, 'staticcontent', currentModule);
    this.headerTitle =
      this.helper.getNamedPhrase(entry?.phraseid) || this.helper.getPhrase(currentModule.toLowerCase());
    this.language = getTextLanguage(this.globals, entry?.languages);
    this.languagesConfig = getTextLanguageCode(this.globals, entry?.languages);
    this.text.start(entry?.tabs);
  }

  private async load({ sourcename }: ContentTabConfig): Promise<string | object> {
    const name = `${sourcename}_${this.languagesConfig}`;
    const answer = await this.service.getStaticData(name, this.moduleKey);
    this.helper.announceMessage(answer);
    return typeof answer === 'string' ? answer.replace('id="contact-page"', 'id="active"') : answer;
  }

  /** Handles taps on the element itself, not on links inside it */
  protected clickEvent(event: Event): void {
    const indexOfItem = (event.target as Element).getAttribute('appTarget');
    if (indexOfItem?.includes('@_item'))
      void this.pages.push(detailPage, { htmlContent: this.text.html, language: this.language, indexOfItem });
  }
}

import { Component, inject, input, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import type { LoadingPage } from '../../common/helper/dialogs';
import { Helper } from '../../helper/helper';
import type { ContentTabConfig, PageLoader } from '../../common/records';
import { LatestLoad } from '../../data/latest-load';
import { PageStack } from '../../providers/page-stack';
import { StaticContentService } from '../../services/static-content-service';
import { Markup } from '../../widgets/markup/markup';
import { NoData } from '../../widgets/no-data/no-data';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { PageHeader } from '../../widgets/page-header/page-header';

const detailPage: PageLoader = () =>
  import('./static-content-detail-page').then((file) => file.StaticContentDetailPage);

/**
 * A module whose text the company keeps on the data service: contacts, about, credit ratings. Elements of the text
 * that carry the attribute `appTarget` open the item of that id on a page of its own.
 */
@Component({
  selector: 'page-staticcontent',
  imports: [PageHeader, IonContent, Markup, NoData, ScrollTabComponent],
  providers: [StaticContentService],
  templateUrl: './static-content-page.html',
})
export class StaticContentPage implements OnInit, LoadingPage {
  private readonly globals = inject(GlobalVars);
  private readonly service = inject(StaticContentService);
  private readonly pages = inject(PageStack);
  protected readonly helper = inject(Helper);
  private readonly latest = new LatestLoad();

  /** The folder of the texts on the service */
  readonly module = input<string>();
  loading?: LoadingPage['loading'];
  protected headerTitle = '';
  protected tabsData: ContentTabConfig[] = [];
  protected activeTab?: ContentTabConfig;
  private languagesConfig = '';
  /** Undefined while it is on its way */
  protected htmlContent?: string;

  ngOnInit(): void {
    const { currentModule } = this.globals;
    const entry = this.service.findModule(currentModule);
    this.headerTitle =
      this.helper.getNamedPhrase(entry?.phraseid) || this.helper.getPhrase(currentModule.toLowerCase());
    this.languagesConfig = this.service.getPageLanguage(entry?.languages ?? '');
    this.tabsData = entry?.tabs ?? [];
    if (this.tabsData[0]) void this.changeTab(this.tabsData[0]);
    else this.htmlContent = '';
  }

  protected async changeTab(tab: ContentTabConfig): Promise<void> {
    if (tab.sourcename === this.activeTab?.sourcename) return;
    this.activeTab = tab;
    this.htmlContent = undefined;
    this.helper.showLoading(this);

    const isCurrent = this.latest.start();
    const name = `${tab.sourcename}_${this.languagesConfig}`;
    const answer = await this.service.getStaticData(name, this.module() ?? this.globals.currentModule);
    if (!isCurrent()) return;
    this.helper.hideLoading(this);
    this.htmlContent = this.helper.announceMessage(answer)
      ? ''
      : answer.replace('id="contact-page"', 'id="active"');
  }

  /** Only the element itself counts: an item may hold links that lead elsewhere */
  protected clickEvent(event: Event): void {
    const indexOfItem = (event.target as Element).getAttribute('appTarget');
    if (indexOfItem?.includes('@_item'))
      void this.pages.push(detailPage, { htmlContent: this.htmlContent, indexOfItem });
  }
}

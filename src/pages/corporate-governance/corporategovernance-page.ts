import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { currentLanguage } from '../../common/helper/phrases';
import { section } from '../../common/section';
import { Helper } from '../../helper/helper';
import type { PeopleSettings } from '../../panels/people/people';
import { PageStack } from '../../providers/page-stack';
import { CorporategovernanceService, type GovernanceItem } from '../../services/corporategovernance-service';
import { NoData } from '../../widgets/no-data/no-data';
import { PageHeader } from '../../widgets/page-header/page-header';

const detailPage = () =>
  import('./corporategovernancedetail-page').then((file) => file.CorporategovernancedetailPage);

/** The topics of the company's governance as tiles */
@Component({
  selector: 'page-corporategovernance',
  imports: [PageHeader, IonContent, NoData],
  providers: [CorporategovernanceService],
  templateUrl: './corporategovernance-page.html',
  styleUrl: './corporategovernance-page.scss',
})
export class CorporategovernancePage {
  private readonly globals = inject(GlobalVars);
  private readonly service = inject(CorporategovernanceService);
  private readonly pages = inject(PageStack);

  protected readonly headerTitle = inject(Helper).getPhrase('corporategovernance');
  protected readonly colour = section<PeopleSettings>(this.globals, 'corporategovernance')?.headercolor;
  /** Undefined while loading */
  protected contents?: GovernanceItem[];
  protected language = '';

  constructor() {
    void this.load();
  }

  private async load(): Promise<void> {
    const language = currentLanguage(this.globals);
    const topics = await this.service.getCorporategovernanceData();
    const own = topics?.[language.split('-')[0] ?? ''];
    const contents = own ?? topics?.['en'];
    this.language = own ? language : 'en-gb';
    this.contents = Array.isArray(contents) ? contents : [];
  }

  protected onClick(item: GovernanceItem): void {
    void this.pages.push(detailPage, { item, tabs: item.tabs, language: this.language });
  }
}

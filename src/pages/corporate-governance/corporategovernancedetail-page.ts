import { Component, inject, input, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import type { PersonRecord } from '../../panels/people/people';
import { PeopleList } from '../../panels/people/people-list';
import { PageStack } from '../../providers/page-stack';
import {
  CorporategovernanceService,
  type GovernanceItem,
  type GovernanceTab,
} from '../../services/corporategovernance-service';
import { PageHeader } from '../../widgets/page-header/page-header';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { CompanyText } from '../../widgets/tabbed-text/company-text';
import { TabbedText } from '../../widgets/tabbed-text/tabbed-text';

const memberPage = () =>
  import('./corporate-governance-sub-detail-page').then((file) => file.CorporateGovernanceSubDetailPage);

/** A governance topic: texts in tabs. One tab may list the board of directors. */
@Component({
  selector: 'page-corporategovernancedetail',
  imports: [PageHeader, IonContent, CompanyText, PeopleList, ScrollTabComponent],
  providers: [CorporategovernanceService],
  templateUrl: './corporategovernancedetail-page.html',
})
export class CorporategovernancedetailPage implements OnInit {
  private readonly globals = inject(GlobalVars);
  private readonly service = inject(CorporategovernanceService);
  private readonly pages = inject(PageStack);

  readonly item = input<GovernanceItem>();
  readonly tabs = input<GovernanceTab[]>();
  readonly language = input<string>();
  protected readonly module = this.globals.currentModule;
  protected headerTitle = '';
  private isOpening = true;
  protected readonly text = new TabbedText<GovernanceTab>(this.globals, {
    idOf: ({ name }) => name,
    load: (tab) => this.load(tab),
  });

  ngOnInit(): void {
    const { name = '', content, detailheadertitle } = this.item() ?? {};
    this.headerTitle = detailheadertitle || name;
    const tabs = this.tabs() ?? [];
    this.text.start(tabs.length || !content ? tabs : [{ name, source: content }]);
  }

  /** Loads the topic's own text first, and the text of the chosen tab after that */
  private async load({ source }: GovernanceTab): Promise<string> {
    const file = (this.isOpening && this.item()?.content) || source;
    this.isOpening = false;
    return source && file ? this.service.getCorporategovernancedetailData(file) : '';
  }

  protected goBODDetail(bodDetail: PersonRecord): void {
    const { name = '', subdetailheadertitle } = this.item() ?? {};
    void this.pages.push(memberPage, { bodDetail, headerTitle: subdetailheadertitle || name });
  }
}

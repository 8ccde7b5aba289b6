import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { getTextLanguage, getTextLanguageCode } from '../../common/helper/phrases';
import { contentModule } from '../../common/modules';
import { whyMissing, type Missing } from '../../data/list-of';
import { Helper } from '../../helper/helper';
import { askAgain } from '../../providers/recovery';
import { StaticContentService } from '../../services/static-content-service';
import { LoadingContentAnimation } from '../../widgets/loading-content/loading-content-animation';
import { Markup } from '../../widgets/markup/markup';
import { NoData } from '../../widgets/no-data/no-data';
import { PageHeader } from '../../widgets/page-header/page-header';

/** The company's disclaimer for data of third parties */
@Component({
  selector: 'page-disclaimer',
  imports: [PageHeader, IonContent, LoadingContentAnimation, Markup, NoData],
  providers: [StaticContentService],
  templateUrl: './disclaimer-page.html',
})
export class DisclaimerPage {
  static readonly moduleKey = 'disclaimer';

  private readonly globals = inject(GlobalVars);
  private readonly service = inject(StaticContentService);
  protected readonly helper = inject(Helper);

  protected readonly headerTitle = this.helper.getPhrase('disclaimer');
  /** Texts in the order in which they arrived */
  protected disclaimerDynamicContent: string[] = [];
  protected language = '';
  protected isLoading = true;
  /** Reason why there is no text */
  protected missing: Missing = 'empty';

  constructor() {
    void this.loadHTMLContent();
    askAgain(
      () => !this.isLoading && this.disclaimerDynamicContent.length === 0,
      () => this.loadHTMLContent(),
    );
  }

  private async loadHTMLContent(): Promise<void> {
    const { languages, tabs = [] } = contentModule(this.globals, 'staticcontent', 'disclaimer') ?? {};
    this.language = getTextLanguage(this.globals, languages);
    const code = getTextLanguageCode(this.globals, languages, true);
    const answers = await Promise.all(
      tabs.map(async ({ sourcename }) => {
        const answer = await this.service.getStaticData(`${sourcename}_${code}_25`, 'disclaimer');
        this.helper.announceMessage(answer);
        if (typeof answer === 'string' && answer.trim()) this.disclaimerDynamicContent.push(answer);
        return answer;
      }),
    );
    const failure = answers.find((answer) => typeof answer !== 'string');
    this.missing = whyMissing(failure, this.globals.isOnline);
    this.isLoading = false;
  }
}

import { Component, inject } from '@angular/core';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { isServiceMessage } from '../../common/records';
import { StaticContentService } from '../../services/static-content-service';
import { LoadingContentAnimation } from '../../widgets/loading-content/loading-content-animation';
import { Markup } from '../../widgets/markup/markup';
import { NoData } from '../../widgets/no-data/no-data';

/** What the company has to say about the data of others that it shows */
@Component({
  selector: 'page-disclaimer',
  imports: [
    IonBackButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    LoadingContentAnimation,
    Markup,
    NoData,
  ],
  providers: [StaticContentService],
  templateUrl: './disclaimer-page.html',
})
export class DisclaimerPage {
  private readonly globals = inject(GlobalVars);
  private readonly service = inject(StaticContentService);
  protected readonly helper = inject(Helper);

  protected readonly headerTitle = this.helper.getPhrase('disclaimer');
  /** The received texts, the first to arrive on top */
  protected disclaimerDynamicContent: string[] = [];
  protected isLoading = true;

  constructor() {
    void this.loadHTMLContent();
  }

  ionViewWillEnter(): void {
    this.globals.currentModule = 'disclaimer';
    this.helper.setConfigForIphoneX();
  }

  private async loadHTMLContent(): Promise<void> {
    const { languages = '', tabs = [] } = this.service.findModule('disclaimer') ?? {};
    const language = this.service.getPageLanguage(languages, true);
    await Promise.all(
      tabs.map(async ({ sourcename }) => {
        const answer = await this.service.getStaticData(`${sourcename}_${language}_25`, 'disclaimer');
        if (isServiceMessage(answer))
          this.helper.createAlert(this, '', this.helper.getAuthMessage(answer.Message));
        else if (answer.trim()) this.disclaimerDynamicContent.push(answer);
      }),
    );
    this.isLoading = false;
  }
}

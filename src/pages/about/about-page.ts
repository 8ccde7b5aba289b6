import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { getTextLanguage } from '../../common/helper/phrases';
import { section } from '../../common/section';
import { Helper } from '../../helper/helper';
import { AboutService } from '../../services/about-service';
import { PageHeader } from '../../widgets/page-header/page-header';
import { CompanyText } from '../../widgets/tabbed-text/company-text';

/** "About us": a text of the company that is packaged with the app */
@Component({
  selector: 'page-about',
  imports: [PageHeader, IonContent, CompanyText],
  providers: [AboutService],
  template: `
    <ion-header [pageTitle]="titleBar"></ion-header>
    <ion-content>
      <app-company-text packaged [class]="about" [html]="htmlContent" [language]="language" />
    </ion-content>
  `,
})
export class AboutPage {
  private readonly globals = inject(GlobalVars);
  private readonly service = inject(AboutService);

  protected readonly titleBar = inject(Helper).getPhrase('About');
  /** Company style sheets use these classes */
  protected readonly about = this.globals.isIOS ? 'aboutIOS' : 'aboutAndroid';
  protected htmlContent?: string;
  protected language = '';

  constructor() {
    void this.loadHTMLContent();
  }

  private async loadHTMLContent(): Promise<void> {
    const { languages } = section<{ languages?: string | null }>(this.globals, 'about') ?? {};
    this.language = getTextLanguage(this.globals, languages);
    this.htmlContent = await this.service.getAboutData(`${this.language}.html`);
  }
}

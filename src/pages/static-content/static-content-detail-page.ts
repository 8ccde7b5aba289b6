import { Component, computed, inject, input } from '@angular/core';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { Markup } from '../../widgets/markup/markup';

/** One item of a company's text with everything it has to say; the style sheet hides the others */
@Component({
  selector: 'page-staticcontentdetail',
  imports: [IonBackButton, IonButtons, IonContent, IonHeader, IonTitle, IonToolbar, Markup],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button /></ion-buttons>
        <ion-title>{{ headerTitle }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <app-markup class="static-page" tabindex="0" [html]="marked()" />
    </ion-content>
  `,
})
export class StaticContentDetailPage {
  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);

  readonly htmlContent = input('');
  readonly indexOfItem = input('');
  isOnline = true;
  protected readonly headerTitle = this.helper.getPhrase(this.globals.currentModule.toLowerCase());
  protected readonly marked = computed(() =>
    this.htmlContent().replace(`id="${this.indexOfItem()}"`, 'id="active"'),
  );

  ionViewDidEnter(): void {
    this.globals.activePage = this;
    this.helper.checkAppStatus();
  }
}

import { Component, NgZone, afterNextRender, inject, input, viewChild } from '@angular/core';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import type { PushPayload } from '../../common/live-references';
import { PressReleasesDetailComponent } from '../../panels/press-releases-detail/press-releases-detail-component';
import type { PressReleaseItem } from '../../services/press-releases-service';

/** One press release, from a list or from a push message. A phone may be turned while it is read. */
@Component({
  selector: 'page-pr-detail',
  imports: [
    IonBackButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    PressReleasesDetailComponent,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button /></ion-buttons>
        <ion-title>{{ headerTitle() || helper.getPhrase('PressReleases') }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="pr-detail-content"><app-pr-detail /></ion-content>
  `,
  styles: 'ion-content { --background: var(--color-surface); }',
})
export class PressReleasesDetailPage {
  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  private readonly prDetailComponent = viewChild.required(PressReleasesDetailComponent);

  readonly headerTitle = input('');
  readonly prData = input<PressReleaseItem>();
  readonly pushData = input<PushPayload>();

  constructor() {
    const zone = inject(NgZone);
    // Outside the zone the answer would not reach the screen
    afterNextRender(() => zone.run(() => this.showRelease()));
  }

  private showRelease(): void {
    const release = this.prData() ?? this.pushData();
    if (release) this.prDetailComponent().getPrDetailData(release, !this.prData());
  }

  ionViewDidEnter(): void {
    this.globals.currentModule = 'pressreleases-detail';
    if (!this.globals.isTablet) this.helper.unlockScreenOrientation();
    this.helper.checkAppStatus();
    this.helper.setConfigForIphoneX();
  }

  ionViewWillLeave(): void {
    if (!this.globals.isTablet) this.helper.lockScreenOrientation();
  }
}

import { Component, effect, inject, input, untracked, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import type { PushPayload } from '../../common/live-references';
import { PressReleasesDetailComponent } from '../../panels/press-releases-detail/press-releases-detail-component';
import type { PressReleaseItem } from '../../services/press-releases-service';
import { PageHeader } from '../../widgets/page-header/page-header';

/** One press release, opened from a list or a push message. Phones may be turned on this page. */
@Component({
  selector: 'page-pr-detail',
  imports: [PageHeader, IonContent, PressReleasesDetailComponent],
  template: `
    <ion-header [pageTitle]="headerTitle() || helper.getPhrase('PressReleases')"></ion-header>
    <ion-content class="pr-detail-content"><app-pr-detail /></ion-content>
  `,
  styles: 'ion-content { --background: var(--color-surface); }',
})
export class PressReleasesDetailPage {
  static readonly moduleKey = 'pressreleases-detail';

  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  private readonly prDetailComponent = viewChild.required(PressReleasesDetailComponent);

  readonly headerTitle = input('');
  readonly prData = input<PressReleaseItem>();
  readonly pushData = input<PushPayload>();

  constructor() {
    effect(() => {
      const release = this.prData() ?? this.pushData();
      const isPush = !this.prData();
      const detail = this.prDetailComponent();
      if (release) untracked(() => detail.getPrDetailData(release, isPush));
    });
  }

  ionViewDidEnter(): void {
    if (!this.globals.isTablet) this.helper.unlockScreenOrientation();
  }

  /** Locks the orientation after leaving only, since a swipe back can be cancelled half-way */
  ionViewDidLeave(): void {
    const { isTablet, currentModule } = this.globals;
    // The page that follows may be another release, opened from a push message
    if (!isTablet && currentModule !== PressReleasesDetailPage.moduleKey) this.helper.lockScreenOrientation();
  }
}

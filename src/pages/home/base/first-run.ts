import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { AppConfigService } from '../../../providers/app-config-service';
import { PageStack } from '../../../providers/page-stack';
import { FirstDownload } from './first-download';

/** What a user is offered at the start, one after the other */
@Injectable({ providedIn: 'root' })
export class FirstRun {
  private readonly globals = inject(GlobalVars);
  private readonly config = inject(AppConfigService);
  private readonly pages = inject(PageStack);
  private readonly firstDownload = inject(FirstDownload);

  async offer(): Promise<void> {
    await this.showWelcomePage();
    await this.firstDownload.offer();
  }

  /** The walkthrough, until it has been seen once */
  private async showWelcomePage(): Promise<void> {
    const { showWalkthrough, generalSettings, configData, isOnline, root } = this.globals;
    const isWanted = showWalkthrough && generalSettings.showWelcomeScreen && isOnline;
    const page = root?.findPage('WalkthroughPage');
    if (!page || !isWanted || configData?.common?.watchlistindicesdisabled === true) return;
    await this.pages.openModal(page);
    generalSettings.showWelcomeScreen = false;
    this.config.setGeneralSettingsData();
  }
}

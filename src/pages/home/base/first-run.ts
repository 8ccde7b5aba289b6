import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import type { Closed } from '../../../common/live-references';
import { painted } from '../../../common/painted';
import type { PageLoader } from '../../../common/records';
import { AppConfigService } from '../../../providers/app-config-service';
import { GlobalService } from '../../../providers/global-service';
import { PageStack } from '../../../providers/page-stack';
import { WellcomeService } from '../../../services/wellcome-service';
import { BackKey } from './back-key';
import { FirstDownload } from './first-download';
import type { HomeOptions } from './home-options';

/** Shows the start-up dialogs one after the other: update, walkthrough, welcome message, first download */
@Injectable({ providedIn: 'root' })
export class FirstRun {
  private readonly globals = inject(GlobalVars);
  private readonly config = inject(AppConfigService);
  private readonly pages = inject(PageStack);
  private readonly service = inject(GlobalService);
  private readonly backKey = inject(BackKey);
  private readonly firstDownload = inject(FirstDownload);
  private readonly wellcome = inject(WellcomeService);

  async offer({ offersUpdate }: HomeOptions): Promise<void> {
    if (offersUpdate) await this.showUpdate();
    await this.showWelcomePage();
    // The back key may have closed a dialog and asked whether to leave the app. The next dialog must not
    // cover that question.
    await this.backKey.question;
    await this.showWelcomeMessage();
    await this.backKey.question;
    await this.firstDownload.offer(await this.isHomeInSight());
  }

  /**
   * After a start from a push message or a link, the user reads that page first. The remaining dialogs wait
   * for the next start.
   */
  private async isHomeInSight(): Promise<boolean> {
    // A push message may have closed the last dialog, with its page about to open
    await painted();
    return this.pages.showsHome();
  }

  private async open<T>(page: PageLoader): Promise<Closed<T> | undefined> {
    return (await this.isHomeInSight()) ? this.pages.openModal<object, T>(page) : undefined;
  }

  /** Offers an update when the version in the app store isn't the one in the company's settings */
  private async showUpdate(): Promise<void> {
    const { configData, root } = this.globals;
    const page = root?.findPage('UpdatePopupPage');
    const known = configData?.storeversion;
    if (!page || !known) return;
    const version = await this.service.getAppStoreVersion();
    if (typeof version !== 'string' || !version) return;
    // Without quotes in the settings, "2.0" is the number 2
    if (version === known || Number(version) === known) return;
    await this.open(page);
  }

  /** Shows the walkthrough until the user has seen it once */
  private async showWelcomePage(): Promise<void> {
    const { showWalkthrough, generalSettings, configData, isOnline, root } = this.globals;
    const isWanted = showWalkthrough && generalSettings.showWelcomeScreen && isOnline;
    const page = root?.findPage('WalkthroughPage');
    if (!page || !isWanted || configData?.common?.watchlistindicesdisabled === true) return;
    if (!(await this.open(page))) return;
    generalSettings.showWelcomeScreen = false;
    this.config.setGeneralSettingsData();
  }

  /** Shows the company's welcome message until the user hides it */
  private async showWelcomeMessage(): Promise<void> {
    const { configData, root } = this.globals;
    const page = root?.findPage('WellcomePage');
    if (!page || configData?.common?.showwelcomemessage !== true) return;
    if (await this.wellcome.checkShowWellcomeScreen()) return;
    const answer = await this.open<{ notshow?: boolean }>(page);
    if (answer?.data?.notshow) this.wellcome.doNotShowAgain();
  }
}

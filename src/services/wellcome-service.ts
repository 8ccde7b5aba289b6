import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { currentLanguage } from '../common/helper/phrases';
import { KeyValueStore } from '../data/key-value-store';
import { readPackagedPage } from '../data/packaged-files';
import { userKeys } from '../data/stored-keys';

/** The company's welcome message, and whether the user has hidden it */
@Injectable({ providedIn: 'root' })
export class WellcomeService {
  private readonly globals = inject(GlobalVars);
  private readonly store = inject(KeyValueStore);

  /** The message in the user's language, else in English; "" when there is none */
  getWellcomeMessage = (): Promise<string> =>
    readPackagedPage('company/wellcome', currentLanguage(this.globals));

  /** True after the user has hidden the message, else null */
  checkShowWellcomeScreen = async (): Promise<true | null> =>
    (await this.store.get<true>(userKeys.welcomeHidden)) ?? null;

  doNotShowAgain(): void {
    void this.store.set(userKeys.welcomeHidden, true);
  }
}

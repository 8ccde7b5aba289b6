import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { currentLanguage } from '../common/helper/phrases';
import { KeyValueStore } from '../data/key-value-store';
import { readPackagedPage } from '../data/packaged-files';
import { usersKeys } from '../data/stored-keys';

/** The message with which a company may greet its users, and whether a user still wants to see it */
@Injectable({ providedIn: 'root' })
export class WellcomeService {
  private readonly globals = inject(GlobalVars);
  private readonly store = inject(KeyValueStore);

  /** The company's text in the user's language, else in English; "" when there is none */
  getWellcomeMessage = (): Promise<string> =>
    readPackagedPage('company/wellcome', currentLanguage(this.globals));

  /** True once the user has asked not to see the message again, else null */
  checkShowWellcomeScreen = async (): Promise<true | null> =>
    (await this.store.get<true>(usersKeys.welcomeHidden)) ?? null;

  doNotShowAgain(): void {
    void this.store.set(usersKeys.welcomeHidden, true);
  }
}

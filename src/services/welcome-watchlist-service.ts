import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import type { ProfileInstrument } from '../common/records';
import { Requests } from '../data/requests';
import { bearer, instruments } from '../providers/profile-service';

/** Names of the two lists in the service's spelling */
export type WelcomeModule = 'WatchList' | 'Indices';

type WelcomeAnswer = Partial<Record<`${'Default' | 'Selected'}${WelcomeModule}`, ProfileInstrument[] | null>>;

export interface WelcomeSuggestions {
  /** Instruments that the company suggests */
  suggested: ProfileInstrument[];
  /** Instruments already on the user's list */
  followed: ProfileInstrument[];
}

const isAnswer = (data: unknown): data is WelcomeAnswer => typeof data === 'object' && data !== null;

/** Suggests entries for a new user's lists */
@Injectable({ providedIn: 'root' })
export class WelcomeWatchlistService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);

  /** Null after a failure */
  async getWatchlistIndices(module: WelcomeModule): Promise<WelcomeSuggestions | null> {
    const { servicesUrl, companyCode, user } = this.globals;
    const answer = await this.requests.send(`${servicesUrl}${module}/default/${companyCode}`, {
      headers: user ? bearer(user) : {},
      timeout: 'register',
      onlineOnly: false,
      accept: isAnswer,
    });
    if (answer.outcome !== 'ok') return null;
    return {
      suggested: instruments(answer.data[`Default${module}`]),
      followed: instruments(answer.data[`Selected${module}`]),
    };
  }
}

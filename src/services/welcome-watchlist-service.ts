import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import type { ProfileInstrument } from '../common/records';
import { Requests } from '../data/requests';
import { bearer, instruments } from '../providers/profile-service';

/** The two lists as the service spells them */
export type WelcomeModule = 'WatchList' | 'Indices';

type WelcomeAnswer = Partial<Record<`${'Default' | 'Selected'}${WelcomeModule}`, ProfileInstrument[] | null>>;

export interface WelcomeSuggestions {
  /** What the company's investors may want to follow */
  suggested: ProfileInstrument[];
  /** What this user follows already */
  followed: ProfileInstrument[];
}

const isAnswer = (data: unknown): data is WelcomeAnswer => typeof data === 'object' && data !== null;

/** Suggests entries for a new user's lists */
@Injectable({ providedIn: 'root' })
export class WelcomeWatchlistService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);

  /** Null without an answer */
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

import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import type { ProfileInstrument } from '../common/records';
import { Requests } from '../data/requests';
import { bearer } from '../providers/profile-service';

/** The two lists as the service spells them */
export type WelcomeModule = 'WatchList' | 'Indices';

/** What the company's investors may want to follow, and what this user follows already */
export type WelcomeSuggestions = Partial<
  Record<`${'Default' | 'Selected'}${WelcomeModule}`, ProfileInstrument[] | null>
>;

const isRecord = (data: unknown): data is WelcomeSuggestions =>
  typeof data === 'object' && data !== null && !Array.isArray(data);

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
      accept: isRecord,
    });
    return answer.outcome === 'ok' ? answer.data : null;
  }
}

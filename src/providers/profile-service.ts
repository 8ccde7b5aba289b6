import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { showConfirmLogin, userTokenHasExpired } from '../common/helper/sign-in';
import type { ProfileInstrument, ProfileSettings, ServiceMessage } from '../common/records';
import { Requests, dataOr } from '../data/requests';
import { UserRecords } from '../data/user-records';

const PROFILE = 'profilesettings';

interface ProfileAnswer {
  watchlist: { enabled: boolean; watchlist: ProfileInstrument[] | null };
  indices: { enabled: boolean; indices: ProfileInstrument[] | null };
}

const isProfileAnswer = (data: unknown): data is ProfileAnswer => {
  const { watchlist, indices } = (data ?? {}) as Partial<ProfileAnswer>;
  return typeof watchlist?.enabled === 'boolean' && typeof indices?.enabled === 'boolean';
};

/** The signed-in user's watchlist and indices, held in `profileSettings` of the global state and on the device */
@Injectable({ providedIn: 'root' })
export class ProfileService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly records = inject(UserRecords);

  /** Renews the profile from the service, or from the device where the service can't be reached */
  async getSetingsProfileData(): Promise<ProfileSettings | ServiceMessage | null> {
    const { user, isOnline, servicesUrl } = this.globals;
    if (!isOnline) return this.getProfileDataFromStorage();
    if (!user) return null;
    if (userTokenHasExpired(this.globals)) {
      showConfirmLogin(this.globals);
      return null;
    }
    const answer = await this.requests.send(`${servicesUrl}profile/settings/`, {
      headers: { Authorization: `Bearer ${user.access_token}` },
      accept: isProfileAnswer,
    });
    // The lists of a user who has signed out meanwhile are nobody else's business
    if (this.globals.user !== user) return null;
    if (answer.outcome !== 'ok') return dataOr(answer, null) ?? this.getProfileDataFromStorage();

    const { watchlist, indices } = answer.data;
    Object.assign(this.globals.profileSettings, {
      enableWatchlist: watchlist.enabled,
      watchlist: instruments(watchlist.watchlist),
      enableIndices: indices.enabled,
      indices: instruments(indices.indices),
    });
    void this.records.set(PROFILE, this.globals.profileSettings);
    return this.globals.profileSettings;
  }

  private async getProfileDataFromStorage(): Promise<ProfileSettings | null> {
    const stored = await this.records.get<ProfileSettings>(PROFILE);
    if (stored) this.globals.profileSettings = stored;
    return stored;
  }
}

const instruments = (list: ProfileInstrument[] | null): ProfileInstrument[] =>
  Array.isArray(list) ? list.map((item) => ({ ...item, Ticker: item.Ticker.trim() })) : [];

import type { GlobalVars } from '../global-vars';
import { createAlert } from './dialogs';
import { getPage } from './navigation';
import { getPhrase } from './phrases';

const DAY = 86400;

/** When a token ends, in milliseconds since the epoch. Its life counts in whole days of the calendar. */
export function getExpiresDate(seconds: number | string | null | undefined): number | null {
  const life = Number(seconds);
  if (!(life > 0)) return null;
  const date = new Date();
  return date.setDate(date.getDate() + Math.ceil(life / DAY));
}

export const userTokenHasExpired = ({ user }: Pick<GlobalVars, 'user'>): boolean =>
  !!user?.userName && !!user.expires_date && user.expires_date < Date.now();

/** Says that the user has to sign in again, and leads there */
export function showConfirmLogin(globals: GlobalVars): void {
  const closeAlert = () => {
    const page = getPage(globals, 'signin');
    if (page) void globals.homepage?.navCtrl.push(page);
  };
  const text = (key: string) => getPhrase(globals, key, 'Settings');
  void createAlert(globals, { closeAlert }, text('TokenExpired'), text('TokenExpiredDesc'));
}

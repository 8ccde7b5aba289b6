import type { GlobalVars } from '../global-vars';
import type { UserRecord } from '../records';
import { parseUrl } from '../parse-url';
import { createAlert } from './dialogs';
import { getPage, getQueryString } from './navigation';
import { getAuthMessage, getPhrase } from './phrases';

const DAY = 86400;

/**
 * The expiry time of a token, in milliseconds since the epoch. Its lifetime is rounded up to whole calendar
 * days.
 */
export function getExpiresDate(seconds: number | string | null | undefined): number | null {
  const life = Number(seconds);
  if (!(life > 0)) return null;
  const date = new Date();
  return date.setDate(date.getDate() + Math.ceil(life / DAY));
}

export const userTokenHasExpired = ({ user }: Pick<GlobalVars, 'user'>): boolean =>
  !!user?.userName && !!user.expires_date && user.expires_date < Date.now();

/** Tells the user to sign in again, and opens the sign-in */
export function showConfirmLogin(globals: GlobalVars): void {
  const closeAlert = () => {
    const page = getPage(globals, 'signin');
    // A new password leads to the sign-in as well
    if (page && !globals.isOnDeepLinks) void globals.homepage?.navCtrl.pushInSight(page);
  };
  const text = (key: string) => getPhrase(globals, key, 'Settings');
  void createAlert(globals, { closeAlert }, text('TokenExpired'), text('TokenExpiredDesc'));
}

/**
 * Reads a parameter by its whole name, because "error" may come with "error_description", and "expires" with
 * "expires_in"
 */
const parameterOf = (address: string, name: string): string =>
  getQueryString(address.replace('#_=_', ''), `${name}=`);

/**
 * Reads the user from the address at which a provider sign-in ends; null when the token or the user name is
 * missing
 */
export function readUserRecord(address: string): UserRecord | null {
  const read = (name: string) => parameterOf(address, name);
  const [access_token, userName] = [read('access_token'), read('userName')];
  if (!access_token || !userName) return null;
  const expires_in = read('expires_in');
  return {
    access_token,
    token_type: read('token_type'),
    expires_in,
    '.expires': read('.expires') || read('expires'),
    '.issued': read('.issued') || read('issued'),
    userName,
    firstName: read('firstName'),
    lastName: read('lastName'),
    expires_date: getExpiresDate(expires_in),
  };
}

/** Tells the user why a provider sign-in was refused */
export function showSignInError(globals: GlobalVars, address: string): void {
  const code = parameterOf(address, 'error').replace('#', '');
  const text = getAuthMessage(globals, code) || getPhrase(globals, 'InvalidAccessToken', 'Settings');
  void createAlert(globals, null, getPhrase(globals, 'SignIn', 'Settings'), text);
}

/**
 * Whether an address is on the device itself. Only the host counts, not "localhost" elsewhere in the address.
 */
export const isLoopback = (address: string): boolean =>
  ['localhost', '127.0.0.1', '[::1]'].includes(parseUrl(address)?.hostname ?? '');

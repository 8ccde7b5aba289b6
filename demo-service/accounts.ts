import { createHash, randomInt, randomUUID } from 'node:crypto';
import { currentTime } from './clock';

export interface Account {
  firstName: string;
  lastName: string;
  /** Passwords as the app sends them, which is a digest in its more secure mode */
  passwords: string[];
}

const MINUTE = 60_000;

const digest = (text: string) => createHash('sha256').update(text).digest('hex');
const PASSWORD = 'Rimal2028!';
/** The account that the README names works in both modes */
const people = new Map<string, Account>([
  [
    'layla.haddad@mail.example',
    { firstName: 'Layla', lastName: 'Haddad', passwords: [PASSWORD, digest(PASSWORD)] },
  ],
]);

export const accounts = {
  find: (email: string): Account | undefined => people.get(email.toLowerCase()),
  add: (email: string, account: Account): void => void people.set(email.toLowerCase(), account),
  remove: (email: string): void => void people.delete(email.toLowerCase()),
};

/** Secret tickets that stand for a value and expire */
class Tickets<T> {
  private readonly issued = new Map<string, { value: T; until: number }>();

  constructor(private readonly minutes: number) {}

  make(value: T): string {
    const ticket = randomUUID();
    this.issued.set(ticket, { value, until: currentTime() + this.minutes * MINUTE });
    return ticket;
  }

  find(ticket: string): T | undefined {
    const found = this.issued.get(ticket);
    return found && found.until > currentTime() ? found.value : undefined;
  }

  /** Finds the value and ends the ticket, which works only once */
  redeem(ticket: string): T | undefined {
    const value = this.find(ticket);
    this.issued.delete(ticket);
    return value;
  }
}

/** Letters that don't look like digits */
const LETTERS = 'ABCDEFGHKLMNPRTUVWXY';
const pictures = new Tickets<string>(10);

export const captchas = {
  make(): { token: string; letters: string } {
    const letters = Array.from({ length: 5 }, () => LETTERS[randomInt(LETTERS.length)]!).join('');
    return { letters, token: pictures.make(letters) };
  },
  find: (token: string): string | undefined => pictures.find(token),
};

/** Codes for a new password. Their value is the mail address that the code was sent to. */
export const resetCodes = new Tickets<string>(60);

export interface Mail {
  to: string;
  subject: string;
  text: string;
  link: string;
}

/** Mails sent so far, newest first */
export const mails: Mail[] = [];

const TRIES = 5;
const BLOCK = 15;
const failures = new Map<string, { count: number; last: number }>();

/** Counts failed attempts, by action and mail address. After five the user has to wait. */
export const tries = {
  failed(who: string): void {
    const { count = 0 } = failures.get(who) ?? {};
    failures.set(who, { count: count + 1, last: currentTime() });
  },
  succeeded: (who: string): void => void failures.delete(who),
  /** Minutes to wait, 0 if the user isn't blocked */
  blockedFor(who: string): number {
    const found = failures.get(who);
    const minutes = found ? Math.ceil((found.last + BLOCK * MINUTE - currentTime()) / MINUTE) : 0;
    if (minutes <= 0) failures.delete(who);
    return found && found.count >= TRIES ? Math.max(minutes, 0) : 0;
  },
};

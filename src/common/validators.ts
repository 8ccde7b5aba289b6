import type { AbstractControl, ValidationErrors } from '@angular/forms';
import { PASSWORD_RULES } from './global-vars';

/**
 * The rules of the account forms: `new FormControl('', emailValidator)`. Each returns null for a valid value,
 * else an object that names the broken rule. Required fields and minimum lengths use Angular's own rules.
 */
const rule =
  (pattern: RegExp, error: string) =>
  ({ value }: Pick<AbstractControl<string>, 'value'>): ValidationErrors | null =>
    pattern.test(value) ? null : { [error]: true };

const LABEL = '[a-z0-9](?:[a-z0-9-]*[a-z0-9])?';

/** Exactly one e-mail address. The part before "@" may have letters of any language. */
export const emailValidator = rule(
  new RegExp(`^[^\\s,;:<>()@"]+@(?:${LABEL}\\.)+${LABEL}$`, 'i'),
  'invalidEmailAddress',
);

/** For names, because Angular's `required` accepts blanks */
export const notBlankValidator = rule(/\S/, 'blank');

export const passwordValidator = rule(PASSWORD_RULES.PASSWORD_REGEX, 'invalidPassword');
export const passwordValidatorMoreSecure = rule(PASSWORD_RULES.PASSWORD_REGEX_MORE_SECURE, 'invalidPassword');
export const verificationCodeValidator = rule(/^[0-9]{6}$/, 'invalidVerificationCode');

/**
 * For the group that holds `Password` and `ConfirmPassword`. No error while one of them has an error of its
 * own.
 */
export function confirmPassValidator(group: Pick<AbstractControl, 'get'>): ValidationErrors | null {
  const password = group.get('Password') as AbstractControl<string> | null;
  const confirmation = (group.get('ConfirmPassword') as AbstractControl<string> | null)?.value;
  // Blanks count, since the service gets the password as typed
  const differs = password?.valid && confirmation && confirmation !== password.value;
  return differs ? { passwordMismatch: true } : null;
}

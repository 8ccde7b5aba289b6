import { FormControl, FormGroup, Validators } from '@angular/forms';
import {
  confirmPassValidator,
  emailValidator,
  notBlankValidator,
  passwordValidator,
  passwordValidatorMoreSecure,
  verificationCodeValidator,
} from './validators';

const rules = {
  emailValidator,
  notBlankValidator,
  passwordValidator,
  passwordValidatorMoreSecure,
  verificationCodeValidator,
};

it.each<[keyof typeof rules, valid: string[], invalid: string[]]>([
  [
    'emailValidator',
    ['amal.k+ir@mail.noorvane.example', "O'Neill@A-b.example", 'müller@noorvane.example'],
    [
      '',
      'ir@noorvane',
      'ir@noorvane-.example',
      '@noorvane.example',
      'ir@.example',
      'omar saleh@mail.example',
      'omar@mail.example,layla@mail.example',
      'write to ir@noorvane.example',
    ],
  ],
  ['notBlankValidator', ['Omar', ' Al Saleh '], ['', '  ', '\u00a0']],
  [
    'passwordValidator',
    ['solar1', '12345a', 'Layla_99', 'omar_2028', 'my_pass1', 'пароль a1', 'line\nbreak1'],
    ['solars', 'sol1', 'so_1', '123456', '123_456'],
  ],
  [
    'passwordValidatorMoreSecure',
    ['Solar1!', 'aB3$ef'],
    ['solar1!', 'SOLAR1!', 'Solars!', 'Solar11', 'So1!', 'Solar 1!', 'Solar1!\n', 'Solar1!é'],
  ],
  ['verificationCodeValidator', ['012345'], ['01234', '0123456', '01234a', '٠١٢٣٤٥', '012345\n']],
])('%s tells good from bad', (name, valid, invalid) => {
  const accepted = (value: string) => new FormControl(value, rules[name]).valid;
  expect(valid.filter((value) => !accepted(value))).toEqual([]);
  expect(invalid.filter(accepted)).toEqual([]);
});

it.each([
  ['solar1', 'solar2', true],
  ['solar1', 'solar1', false],
  ['solar1', 'solar1 ', true],
  ['solar1', '', false],
  ['sol', 'solar2', false],
])('compares password %j with confirmation %j', (Password, ConfirmPassword, mismatch) => {
  const group = new FormGroup(
    {
      Password: new FormControl(Password, Validators.minLength(6)),
      ConfirmPassword: new FormControl(ConfirmPassword),
    },
    confirmPassValidator,
  );
  expect(group.errors).toEqual(mismatch ? { passwordMismatch: true } : null);
});

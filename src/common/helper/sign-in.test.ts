import { getExpiresDate, isLoopback, readUserRecord, userTokenHasExpired } from './sign-in';

const back =
  'http://localhost/?access_token=a%2Bb%3D&token_type=bearer&expires_in=1209600&userName=m%40n.example';

describe('with the clock at ten in the morning', () => {
  const now = new Date(2026, 2, 20, 10);
  beforeEach(() => vi.useFakeTimers({ now }));
  afterEach(() => vi.useRealTimers());

  it.each<[seconds: number | string | undefined, days: number | null]>([
    ['1209600', 14],
    [1209601, 15],
    [1, 1],
    ['0', null],
    [-5, null],
    [undefined, null],
    ['soon', null],
  ])('a token that lives %s seconds ends at the same hour, %s days on', (seconds, days) => {
    const end = days === null ? null : new Date(2026, 2, 20 + days, 10).getTime();
    expect(getExpiresDate(seconds)).toBe(end);
  });

  it('knows whether the token of the signed-in user has ended', () => {
    const user = { access_token: 'a', userName: 'm' };
    const hasExpired = (expires_date?: number | null) =>
      userTokenHasExpired({ user: { ...user, expires_date } });
    expect([now.getTime() - 1, now.getTime() + 1, null, undefined].map(hasExpired)).toEqual([
      true,
      false,
      false,
      false,
    ]);
    expect(userTokenHasExpired({})).toBe(false);
  });

  it('reads the user from the address with which a sign-in ends', () => {
    const more = '&firstName=Mira&.issued=Fri&.expires=Sat&expires_in_words=two%20weeks#_=_';
    expect(readUserRecord(back + more)).toEqual({
      access_token: 'a+b=',
      token_type: 'bearer',
      expires_in: '1209600',
      '.expires': 'Sat',
      '.issued': 'Fri',
      userName: 'm@n.example',
      firstName: 'Mira',
      lastName: '',
      expires_date: new Date(2026, 3, 3, 10).getTime(),
    });
  });
});

it.each(['', '?success=1', '?access_token=a', '?access_token=&userName=m', '?access_token=a&userNames=m'])(
  'finds no user in an address without token and name: %j',
  (query) => expect(readUserRecord(`http://localhost/${query}`)).toBeNull(),
);

it.each([
  [back, true],
  ['http://127.0.0.1:8080/x', true],
  ['https://evil.example/?next=localhost&access_token=a&userName=m', false],
  ['https://localhost.evil.example/?access_token=a&userName=m', false],
  ['https://localhost@evil.example/?access_token=a&userName=m', false],
  ['https://evil.example/#http://localhost/', false],
  ['localhost', false],
])('tells an address on the device from one that only names it: %s', (address, isHere) => {
  expect(isLoopback(address)).toBe(isHere);
});

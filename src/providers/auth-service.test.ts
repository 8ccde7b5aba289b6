import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import type { UserRecord } from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { AuthService } from './auth-service';

const user: UserRecord = { access_token: 't1', userName: 'mira@noorvane.example' };

it.each([
  [{}, false, ''],
  [{ userName: '', firstName: 'Mira' }, false, ''],
  [{ userName: 'a@b.example' }, true, 'a@b.example'],
  [{ userName: 'a@b.example', firstName: 'Mira', lastName: 'Haddad' }, true, 'Mira Haddad'],
  [{ userName: 'a@b.example', firstName: 'Mira' }, true, 'Mira '],
])('knows who is signed in: %j', (record, isSignedIn, name) => {
  TestBed.inject(GlobalVars).user = record as UserRecord;
  const service = TestBed.inject(AuthService);
  expect(service.hasLoggedIn()).toBe(isSignedIn);
  if (isSignedIn) expect(service.getUserName()).toBe(name);
});

it("keeps the user's token in the secure storage, and nowhere else", async () => {
  const secure = new Map<string, string>();
  const globals = TestBed.inject(GlobalVars);
  globals.secureStorage = {
    get: (key) => Promise.resolve(secure.get(key) ?? null),
    set: (key, value) => Promise.resolve(void secure.set(key, value)),
    remove: (key) => Promise.resolve(void secure.delete(key)),
  };
  globals.user = user;
  TestBed.inject(AuthService).setUserData();
  expect(await TestBed.inject(AuthService).getUserData()).toEqual(user);
  expect(secure.get('user')).toBe(JSON.stringify(user));
  expect(await TestBed.inject(KeyValueStore).get('user')).toBeUndefined();
});

it('reads the user from the plain store where there is no secure one, and nobody from a broken record', async () => {
  const [service, store] = [TestBed.inject(AuthService), TestBed.inject(KeyValueStore)];
  expect(await service.getUserData()).toBeNull();
  await store.set('user', JSON.stringify(user));
  expect(await service.getUserData()).toEqual(user);

  vi.spyOn(console, 'error').mockReturnValue();
  await store.set('user', '{"access_token":');
  expect(await service.getUserData()).toBeNull();
});

it('takes a link for the end of a sign-in once, and only within an hour of its start', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const service = TestBed.inject(AuthService);
  expect(await service.takeStartedSignIn()).toBe(false);

  await service.markSignInStarted();
  expect(await Promise.all([service.takeStartedSignIn(), service.takeStartedSignIn()])).toEqual([
    true,
    false,
  ]);

  vi.advanceTimersByTime(1);
  await service.markSignInStarted();
  vi.advanceTimersByTime(3_600_000);
  expect(await service.takeStartedSignIn()).toBe(false);

  // The clock was set back after the sign-in began
  await service.markSignInStarted();
  vi.setSystemTime(Date.now() - 86_400_000);
  expect(await service.takeStartedSignIn()).toBe(false);
  vi.useRealTimers();
});

import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { AuthService } from './auth-service';
import { CompareFlow } from './compare-flow';
import { PageStack } from './page-stack';
import { ProfileService } from './profile-service';

it('goes on with the comparison whose list has opened, whatever was tapped right after it', async () => {
  let isEnabled = false;
  let arrive = () => {};
  const push = vi.fn().mockResolvedValue(undefined);
  push.mockReturnValueOnce(new Promise<void>((resolve) => (arrive = resolve)));
  TestBed.configureTestingModule({
    providers: [
      CompareFlow,
      { provide: AuthService, useValue: { hasLoggedIn: () => true } },
      { provide: ProfileService, useValue: { isEnabled: () => isEnabled } },
      { provide: PageStack, useValue: { push } },
    ],
  });
  TestBed.inject(GlobalVars).root = { findPage: () => vi.fn() } as never;
  const flow = TestBed.inject(CompareFlow);
  const [first, second] = [vi.fn(), vi.fn()];
  const taps = [
    flow.compare({ list: 'watchlist', open: first }),
    flow.compare({ list: 'indices', open: second }),
  ];
  await taps[1];
  arrive();
  await taps[0];

  isEnabled = true;
  flow.openWanted();
  flow.openWanted();
  expect(first).toHaveBeenCalledOnce();
  expect(second).not.toHaveBeenCalled();
});

it('waits for lists that load after a sign-in, unless the user moves on', async () => {
  const profile = { isReading: true, isEnabled: () => !profile.isReading, getSetingsProfileData: vi.fn() };
  const [shareGraph, otherPage] = [document.createElement('div'), document.createElement('div')];
  const pages: { push: () => Promise<void>; pageInSight?: Element } = { push: () => Promise.resolve() };
  const auth = { hasLoggedIn: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      CompareFlow,
      { provide: AuthService, useValue: auth },
      { provide: ProfileService, useValue: profile },
      { provide: PageStack, useValue: pages },
    ],
  });
  TestBed.inject(GlobalVars).root = { findPage: () => vi.fn() } as never;
  const flow = TestBed.inject(CompareFlow);
  const meanwhile: [string, () => unknown, number][] = [
    ['nothing', () => undefined, 1],
    ['another page', () => (pages.pageInSight = otherPage), 0],
    ['a modal', () => (pages.pageInSight = undefined), 0],
    ['another page, and back', () => flow.openWanted(), 0],
    ['a sign-out', () => auth.hasLoggedIn.mockReturnValue(false), 0],
  ];
  for (const [what, happen, opened] of meanwhile) {
    let arrive = () => {};
    profile.getSetingsProfileData.mockReturnValue(new Promise<void>((resolve) => (arrive = resolve)));
    profile.isReading = true;
    pages.pageInSight = shareGraph;
    auth.hasLoggedIn.mockReturnValue(true);
    const open = vi.fn();
    await flow.compare({ list: 'watchlist', open });
    flow.openWanted();
    happen();
    profile.isReading = false;
    arrive();
    await Promise.resolve();
    expect(open, what).toHaveBeenCalledTimes(opened);
  }
});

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

import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../../../common/global-vars';
import type { RootView } from '../../../common/live-references';
import { Device } from '../../../device/device';
import { PageStack } from '../../../providers/page-stack';
import { AppLinks } from './app-links';

const RESET = 'example.orbesk.app://account/resetpassword/1';
const changePassword = () => Promise.resolve(class {});

function linksOf() {
  let open: (address: string) => void = () => undefined;
  const push = vi.fn<PageStack['push']>(() => Promise.resolve());
  const ignored = () => undefined;
  const app = { onLink: (handler: typeof open) => (open = handler), onResume: ignored };
  TestBed.configureTestingModule({
    providers: [
      { provide: PageStack, useValue: { push, clearWay: () => Promise.resolve(), pages: () => [] } },
      { provide: Device, useValue: { app, network: { onChange: ignored } } },
    ],
  });
  const root = { findPage: (name: string) => (name === 'ChangePasswordPage' ? changePassword : null) };
  Object.assign(TestBed.inject(GlobalVars), { root: root as RootView });
  TestBed.inject(AppLinks).follow();
  return { open, push };
}

it('reads the parameters of a reset link by position, and opens one page for two taps', async () => {
  const { open, push } = linksOf();
  open(`${RESET}?email=mira%2Bir%40noorvane.example&code=a=b%2F1`);
  open(`${RESET}?email=mira%2Bir%40noorvane.example&code=a=b%2F1`);
  await vi.waitFor(() => expect(push).toHaveBeenCalled());
  expect(push.mock.calls).toEqual([
    [changePassword, { resetPassData: { email: 'mira+ir@noorvane.example', resetCode: 'a=b/1' } }],
  ]);
});

it.each([
  ['no parameters', RESET],
  ['an e-mail address alone', `${RESET}?email=mira@noorvane.example`],
  ['a broken text', `${RESET}?email=%E0%A4%A&code=1`],
])('ignores a reset link with %s', (_, address) => {
  const { open, push } = linksOf();
  open(address);
  expect(push).not.toHaveBeenCalled();
});

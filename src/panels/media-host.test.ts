import { TestBed } from '@angular/core/testing';
import { leadingTo } from '../common/helper/punctuation';
import type { ShareMail } from '../common/helper/share-mail';
import { Helper } from '../helper/helper';
import { MediaHost } from './media-host';

it('mails a recording with its date, and one without', () => {
  const mails: ShareMail[] = [];
  const helper = {
    getCompanyName: () => 'Noorvane',
    getPhrase: () => 'Follow',
    leadingTo,
    sendMail: (mail: ShareMail) => mails.push(mail),
  };
  TestBed.configureTestingModule({ providers: [{ provide: Helper, useValue: helper }] });
  class Host extends MediaHost {
    override sharedMedia = { name: 'Results call', address: '/call.mp3', date: null as string | null };
  }
  const host = TestBed.runInInjectionContext(() => new Host());
  host.shareAttachmentToEmail();
  host.sharedMedia.date = '5 November 2026';
  host.shareAttachmentToEmail();
  const rest = [{ link: '/call.mp3', text: undefined }, '', 'Follow Noorvane', ''];
  expect(mails.map(({ lines }) => lines)).toEqual([rest, ['5 November 2026', '', ...rest]]);
});

import { TestBed } from '@angular/core/testing';
import { Helper } from '../helper/helper';
import { DocumentHost, type SharedDocument } from './document-host';

it.each<[Pick<SharedDocument, 'text' | 'textFor'>, string[]]>([
  [{ text: 'Report' }, ['Noorvane - Report', 'Noorvane - Report', 'Noorvane - Report']],
  [
    { text: 'Report', textFor: { email: '', whatsapp: 'AGM - Report' } },
    ['Noorvane', 'Noorvane - Report', 'Noorvane - AGM - Report'],
  ],
])('says %j behind the company’s name', (shared, expected) => {
  const said: string[] = [];
  const helper = {
    getCompanyName: () => 'Noorvane',
    sendMail: ({ subject }: { subject: string }) => said.push(subject),
    shareMessage: (_: string, text: string) => said.push(text),
  };
  TestBed.configureTestingModule({ providers: [{ provide: Helper, useValue: helper }] });
  class Host extends DocumentHost {
    override readonly sharedDocument = { ...shared, address: '', mail: { lines: [] } };
  }
  const host = TestBed.runInInjectionContext(() => new Host());
  host.shareAttachmentToEmail();
  host.shareAttachmentToFacebook();
  host.shareAttachmentToWhatApp();
  expect(said).toEqual(expected);
});

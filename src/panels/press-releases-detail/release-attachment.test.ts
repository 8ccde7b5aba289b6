import { GlobalVars } from '../../common/global-vars';
import { pathOf } from '../../data/documents';
import { releaseAttachment } from './release-attachment';

const globals = Object.assign(new GlobalVars(), {
  newsFeedHost: 'feed.example',
  configData: { common: { bloburl: 'https://files.example/', pressreleasesattachmentsblobcontainer: 'pr' } },
});
const show = (atFileName: string, atId: string | number = 5) =>
  releaseAttachment(globals, 1841, { atId, atFileName });

it.each([
  ['Q3 report.pdf', 'Q3 report', 'PDF', 'https://files.example/pr/5/Q3%20report.pdf', 'Q3 report.pdf'],
  ['Q3%20report.pdf', 'Q3 report', 'PDF', 'https://files.example/pr/5/Q3%20report.pdf', 'Q3 report.pdf'],
  ['100% #1.docx', '100% #1', 'DOCX', 'https://files.example/pr/5/100%25%20%231.docx', '100_ _1.docx'],
  ['https://x.example/a%20b/c%20d.pdf?v=1', 'c d', 'PDF', 'https://x.example/a%20b/c%20d.pdf?v=1', 'c d.pdf'],
  ['http://feed.example/50%.pdf', '50%', 'PDF', 'https://feed.example/50%.pdf', '50_.pdf'],
  ['http://other.example/a.pdf', 'a', 'PDF', 'http://other.example/a.pdf', 'a.pdf'],
])('finds %s, and a place for it', (atFileName, name, type, address, file) => {
  const shown = show(atFileName);
  expect(shown).toMatchObject({ name, type, document: { address, name: file } });
  expect(pathOf(shown.document)).toMatch(/^PressReleases\/1841\/[0-9a-f]{8}\//);
});

it('keeps attachments apart that share a name, and takes very long names', () => {
  expect(show('a.pdf', 5).document.folder).not.toBe(show('a.pdf', 6).document.folder);
  expect(show(`${'تقرير'.repeat(40)}.pdf`).document.name.length).toBeLessThan(240);
});

it.each([
  ['..', 1841],
  ['a.pdf', '..'],
])('has no place for %j of release %j', (atFileName, id) => {
  expect(pathOf(releaseAttachment(globals, id, { atId: 5, atFileName }).document)).toBeNull();
});

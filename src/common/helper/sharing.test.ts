import { GlobalVars } from '../global-vars';
import { getDocumentShareButtons } from './sharing';

it('offers the ways to share that the company allows, and all four if it names none of them', () => {
  const ways = (...allowed: string[]) =>
    getDocumentShareButtons(new GlobalVars(), allowed).map(({ event }) => event);
  expect(ways('facebook', 'email', 'telegraph')).toEqual([
    'shareAttachmentToEmail',
    'shareAttachmentToFacebook',
  ]);
  expect(ways()).toHaveLength(4);
  expect(ways('telegraph')).toEqual(ways());
});

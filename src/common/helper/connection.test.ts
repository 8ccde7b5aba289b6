import { createOffileMess, hideCalendarMess, removeOffileMess, showCalendarMess } from './connection';

const page = (content: string) => `<div class="ion-page"><ion-header></ion-header>${content}</div>`;
const banners = () =>
  [...document.querySelectorAll('.offline-mess, .offline-backdrop')].map(
    (block) => `${block.className} in ${block.parentElement!.localName}`,
  );

afterEach(() => (document.body.innerHTML = ''));

it.each([
  ['home', '<ion-content></ion-content>', ['offline-mess in ion-header']],
  [
    'historicalprice',
    '<ion-content></ion-content>',
    ['offline-mess in ion-header', 'offline-backdrop in ion-content'],
  ],
  [
    'watchlist',
    `<ion-tabs>${page('<ion-content></ion-content>')}</ion-tabs>`,
    ['offline-mess in ion-tabs', 'offline-backdrop in ion-tabs'],
  ],
])('tells once on the page on screen that there is no connection: %s', (module, content, expected) => {
  document.body.innerHTML = page('').replace('ion-page', 'ion-page ion-page-hidden') + page(content);
  createOffileMess(module);
  createOffileMess(module);
  expect(banners()).toEqual(expected);
  removeOffileMess();
  expect(banners()).toEqual([]);
});

it('shows one message of the calendar at a time, and none without its page', () => {
  showCalendarMess('calendar-detail-content', 'Lost');
  document.body.innerHTML = '<div class="calendar-detail-content"></div>';
  showCalendarMess('calendar-detail-content', 'Event <b>added</b>');
  showCalendarMess('calendar-detail-content', 'Again');
  expect(document.body.textContent).toBe('Event <b>added</b>');
  hideCalendarMess();
  expect(document.body.textContent).toBe('');
});

import { oldestFirst, type PushInboxEntry } from '../../common/helper/push-inbox';
import { firstOf, inboxGroups } from './inbox-groups';

const HOUR = 3_600_000;
const now = Date.parse('2026-03-20T12:00:00Z');
const entry = (Id: number, age: number | string, more: Partial<PushInboxEntry> = {}): PushInboxEntry => ({
  Id,
  Title: `Message ${Id}`,
  JsonData: { module: 'calendar' },
  CreatedOn: typeof age === 'number' ? new Date(now - age).toISOString() : age,
  ...more,
});
const outline = (groups: ReturnType<typeof inboxGroups>) =>
  groups.map(({ divider, data }) => `${divider}: ${data.map(({ Id }) => Id).join(' ')}`);
const name = (age: string) => age;

it('groups by age, newest first, each bound in the younger group', () => {
  const days = (count: number) => count * 24 * HOUR;
  const list = [
    entry(1, 'some day'),
    entry(2, days(7) + 1),
    entry(3, days(7)),
    entry(4, days(3) + 1),
    entry(5, days(3)),
    entry(6, days(1) + 1, { hide: true }),
    entry(7, days(1)),
    entry(8, -HOUR),
  ];
  expect(outline(inboxGroups(list, name, now))).toEqual(['Recent: 8 7', '3D: 5', '1W: 4 3', 'Past: 2 1']);
});

it('tells the age of a fetched message by the clock that the list is sorted by', () => {
  const offset = vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(-240);
  const fetched = (Id: number, age: number) => entry(Id, age, { Module: 'pressreleases' });
  const list = oldestFirst([
    entry(1, 23 * HOUR),
    fetched(2, 21 * HOUR),
    entry(3, HOUR),
    fetched(4, 30 * HOUR),
  ]);
  expect(outline(inboxGroups(list, name, now))).toEqual(['Recent: 3 1', '3D: 2 4']);
  offset.mockRestore();
});

it('joins neighbours whose ages have one name, and starts anew where the order does', () => {
  const list = [entry(1, HOUR), entry(2, 200 * HOUR), entry(3, 2 * HOUR), entry(4, HOUR)];
  expect(outline(inboxGroups(list, name, now))).toEqual(['Recent: 4 3', 'Past: 2', 'Recent: 1']);
  expect(outline(inboxGroups(list, () => 'All', now))).toEqual(['All: 4 3 2 1']);
});

it('cuts after any message', () => {
  const groups = inboxGroups([entry(1, 200 * HOUR), entry(2, 2 * HOUR), entry(3, HOUR)], name, now);
  const cuts = [0, 1, 2, 3, 9].map((count) => outline(firstOf(groups, count)));
  expect(cuts).toEqual([
    [],
    ['Recent: 3'],
    ['Recent: 3 2'],
    ['Recent: 3 2', 'Past: 1'],
    ['Recent: 3 2', 'Past: 1'],
  ]);
});

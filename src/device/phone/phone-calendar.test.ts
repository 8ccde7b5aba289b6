import { answered, eventOptions, keptEntry, periods } from './phone-calendar';

const day = (date: number, hour = 0) => new Date(2027, 4, date, hour);
const entry = {
  title: 'Results',
  location: '',
  notes: '',
  start: day(3),
  end: day(6),
  isAllDay: true,
  link: '',
};

/** What the plugin returns for an entry without texts */
const plain = {
  id: '7',
  location: null,
  description: null,
  url: null,
  isPartOfSeries: false,
  alerts: [-900],
};

it("converts all-day entries to the plugin's format and back", () => {
  const options = eventOptions({ ...entry, reminders: [900] });
  expect(options).toMatchObject({ startDate: +day(3), endDate: +day(5), alerts: [-900] });
  expect(options).not.toHaveProperty('url');

  const listed = { ...plain, title: 'Results', isAllDay: true };
  const kept = { ...entry, id: '7', repeats: false, reminders: [900] };
  const onAndroid = { startDate: Date.UTC(2027, 4, 3), endDate: Date.UTC(2027, 4, 6) };
  expect(keptEntry({ ...listed, ...onAndroid }, false)).toEqual(kept);
  for (const endDate of [+day(6) - 1000, +day(5)]) {
    expect(keptEntry({ ...listed, startDate: +day(3), endDate }, true)).toEqual(kept);
  }
});

it('leaves times as they are', () => {
  const timed = { ...entry, start: day(3, 14), end: day(3, 15), isAllDay: false, link: 'https://a.example/' };
  const { startDate = 0, endDate = 0, url } = eventOptions(timed);
  expect(url).toBe('https://a.example/');
  expect(keptEntry({ ...plain, title: '', isAllDay: false, startDate, endDate }, false)).toMatchObject({
    start: day(3, 14),
    end: day(3, 15),
  });
});

it('changes only the fields that are named', () => {
  expect(eventOptions({ notes: '' })).toEqual({ description: '' });
});

it('splits long ranges into consecutive periods', () => {
  const [from, to] = [new Date(2020, 0, 1), new Date(2027, 6, 1)];
  const parts = periods(from, to);
  expect(parts).toHaveLength(3);
  expect([parts[0]!.from, parts.at(-1)!.to]).toEqual([+from, +to]);
  parts.slice(1).forEach((part, index) => expect(part.from).toBe(parts[index]!.to));
});

it('waits for the answer of a change, which Android gives through the callback and iOS through the promise', async () => {
  const log: string[] = [];
  const onAndroid = answered((done) => {
    setTimeout(() => done(log.push('changed')));
    return Promise.resolve('17');
  });
  await onAndroid.then(() => log.push('done'));
  expect(log).toEqual(['changed', 'done']);
  const refusal = new Error('No permission');
  const refused = answered((done) =>
    Promise.resolve('18').finally(() => setTimeout(() => done(null, refusal))),
  );
  await expect(refused).rejects.toBe(refusal);

  await answered(() => Promise.resolve());
  await expect(answered(() => Promise.reject(refusal))).rejects.toBe(refusal);
});

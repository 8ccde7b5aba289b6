import { expect, test } from './app';

test.use({ timezoneId: 'America/New_York' });

/** A module, the path of its list, and the fields of an entry that say its days */
const dated = [
  ['pressreleases', 'pressreleases/', ['DateNumeric']],
  ['disclosures', 'regulatorydisclosures/', ['PublishDate']],
  ['calendar', 'fincalendar/', ['EventDate', 'EventEndDate']],
  ['dividend', 'dividend/history/', ['ExDate']],
] as const;

test('in New York, too, everything happened on the day that the service sent', async ({ app, page }) => {
  await app.open({ device: 'android' });
  for (const [module, path, fields] of dated) {
    const days: string[] = [];
    const note = async (answer: { url(): string; json(): Promise<unknown> }) => {
      const list = answer.url().includes(path) ? await answer.json().catch(() => null) : null;
      for (const entry of Array.isArray(list) ? (list as Record<string, unknown>[]) : [])
        for (const field of fields) days.push(String(entry[field]).replace(/\D/g, '').slice(0, 8));
    };
    page.on('response', note);
    await app.openModule(module);
    if (module === 'dividend') await app.top.getByRole('button', { name: 'Dividend History' }).tap();
    await app.settled();
    page.off('response', note);
    const shown = (await app.top.locator('ion-content').innerText()).match(/\b\d\d\/\d\d\b/g) ?? [];
    expect(shown.length, module).toBeGreaterThan(2);
    const sent = days.map((day) => `${day.slice(6)}/${day.slice(4, 6)}`);
    expect(
      shown.filter((day) => !sent.includes(day)),
      module,
    ).toEqual([]);
    await app.goBack();
  }
});

import type { Response } from '@playwright/test';
import type { CalendarEvent } from '../src/services/calendar-service';
import { expect, test, type App } from './app';

test.use({ timezoneId: 'America/New_York' });

/** Module, path of its list, and the fields with dates */
const dated = [
  ['pressreleases', 'pressreleases/', ['DateNumeric']],
  ['disclosures', 'regulatorydisclosures/', ['PublishDate']],
  ['calendar', 'fincalendar/', ['EventDate', 'EventEndDate']],
  ['dividend', 'dividend/history/', ['ExDate']],
] as const;

test('in New York entries have the dates that the service sent', async ({ app, page }) => {
  await app.open({ device: 'android' });
  for (const [module, path, fields] of dated) {
    const days: string[] = [];
    const note = async (answer: Response) => {
      const list: unknown = answer.url().includes(path) ? await answer.json() : null;
      for (const entry of Array.isArray(list) ? (list as Record<string, unknown>[]) : [])
        for (const field of fields) days.push(String(entry[field]).replace(/\D/g, '').slice(0, 8));
    };
    const notes: Promise<void>[] = [];
    const read = (answer: Response) => void notes.push(note(answer));
    page.on('response', read);
    await app.openModule(module);
    if (module === 'dividend') await app.top.getByRole('button', { name: 'Dividend History' }).tap();
    await app.settled();
    page.off('response', read);
    await Promise.all(notes);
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

test('in the evening in New York, the exchange’s day that has just ended is available', async ({ app }) => {
  await app.open({ device: 'android', now: '2026-12-22T21:00:00-05:00' });
  await app.openModule('historicalprice');
  await expect(app.top.getByRole('button', { name: 'Select Date' })).toContainText('22/12/2026');
  await app.top.getByRole('button', { name: 'Show Data' }).tap();
  await expect(app.top.locator('app-hp-detail')).toContainText('22 December 2026');
  await app.openModule('investmentcalculator');
  await expect(app.top.getByRole('button', { name: 'End date' })).toContainText('22/12/2026');
});

test.describe('in Berlin', () => {
  test.use({ timezoneId: 'Europe/Berlin' });

  const call = {
    Title: 'Call',
    DateType: 1,
    IsAllDayEvent: false,
    EventType: 'Results',
    EventAttachments: [],
  };
  const company = (timezoneid: string) => ({
    common: { markets: [{ id: 24, baseutcoffset: 'GMT+00:00', timezoneid }] },
  });

  /** Opens the calendar in January 2027 with an event named "Call" at each of these times */
  async function openWith(app: App, times: string[], settings?: ReturnType<typeof company>): Promise<void> {
    const events: Partial<CalendarEvent>[] = times.map((EventDate, Id) => ({ ...call, Id, EventDate }));
    await app.serviceShould({ path: 'fincalendar/ae-noorvane', text: JSON.stringify(events) });
    await app.open({ device: 'iphone', now: '2027-01-04T10:00:00', settings });
    await app.openModule('calendar');
  }

  /** Adds the open event to the phone's calendar and returns its start there, in UTC */
  async function addToCalendar(app: App): Promise<string> {
    await app.top.getByRole('button', { name: 'Download', exact: true }).click();
    await app.page.locator('ion-modal').getByRole('button', { name: 'Yes' }).click();
    await expect(app.top.getByText('Event added to your device calendar')).toBeVisible();
    const entries = (await app.phoneCalls('create entry')) as { start: Date }[];
    return entries.at(-1)!.start.toISOString();
  }

  /** Takes the phone to Abu Dhabi while the app is in the background */
  async function travel(app: App): Promise<void> {
    await app.page.evaluate(() => (Date.prototype.getTimezoneOffset = () => -240));
    await app.raise('resume');
  }

  test('an event in Abu Dhabi shows its time zone, and has the right time in the phone’s calendar', async ({
    app,
  }) => {
    await openWith(app, ['2027-04-21T16:00:00']);
    const row = app.top.getByRole('button', { name: 'Call' });
    await expect(row).toContainText('21/04 16:00 (GMT+04:00)');
    await row.click();
    await expect(app.top.getByText('21/04/2027 16:00 (GMT+04:00)')).toBeVisible();
    expect(await addToCalendar(app)).toBe('2027-04-21T12:00:00.000Z');
  });

  test('an event in London has the UTC offset of its own date', async ({ app }) => {
    await openWith(app, ['2027-03-29T08:00:00', '2027-03-26T08:00:00'], company('GMT Standard Time'));
    const rows = app.top.getByRole('button', { name: 'Call' });
    await expect(rows).toContainText(['29/03 08:00 (GMT+01:00)', '26/03 08:00 (GMT+00:00)']);
    for (const [index, moment] of ['2027-03-29T07:00:00.000Z', '2027-03-26T08:00:00.000Z'].entries()) {
      await rows.nth(index).click();
      expect(await addToCalendar(app)).toBe(moment);
      await app.goBack();
    }
  });

  test('an event in the phone’s own time zone shows no offset until the user has travelled', async ({
    app,
  }) => {
    await openWith(app, ['2027-04-21T16:00:00'], company('W. Europe Standard Time'));
    await expect(app.top.locator('.event-date')).toHaveText('21/04 16:00');
    await app.top.getByRole('button', { name: 'Call' }).click();
    await expect(app.top.getByText('21/04/2027 16:00', { exact: true })).toBeVisible();
    await travel(app);
    await expect(app.top.getByText('21/04/2027 16:00 (GMT+02:00)')).toBeVisible();
    await app.goBack();
    await expect(app.top.locator('.event-date')).toHaveText('21/04 16:00 (GMT+02:00)');
  });

  test('after a journey Kestrow’s events show the company’s offset too', async ({ app }) => {
    await app.serviceShould({
      path: 'fincalendar/',
      text: JSON.stringify([{ ...call, Id: 1, EventDate: '2027-04-21T16:00:00' }]),
    });
    await app.open({ device: 'iphone', company: 'kestrow', now: '2027-01-04T10:00:00' });
    await app.openModule('calendar');
    await expect(app.top.locator('.event-date')).toHaveText('21/04 16:00');
    await travel(app);
    await expect(app.top.locator('.event-date')).toHaveText('21/04 16:00 (GMT+02:00)');
  });
});

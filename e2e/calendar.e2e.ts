import type { Locator } from '@playwright/test';
import { currentTime } from '../demo-service/clock';
import type { CalendarEvent } from '../src/services/calendar-service';
import { expect, test, type App, type StartOptions } from './app';

const version = (name: string) => ({ calendar: { version: name } });
const failed = 'Connection failed. Please check the connection and try again later';
const rows = (app: App) => app.top.locator('li .event-title');
const addAll = (app: App) => app.top.getByRole('button', { name: 'Add all upcoming events' });
const meeting = 'Annual general meeting';

/** Events as the service sends them: "ae-noorvane/en-gb/0/500" for all types and up to 500 events */
async function events(app: App, path: string): Promise<CalendarEvent[]> {
  const answer = await app.page.context().request.get(`/service/api/v1/fincalendar/${path}`);
  return (await answer.json()) as CalendarEvent[];
}

interface Entry {
  id: string;
  title: string;
  notes: string;
  start: Date;
}

/** Entries in the phone's calendar */
const entries = (app: App): Promise<Entry[]> =>
  app.page.evaluate(() => {
    const { calendar } = window.simulatedPhone;
    return calendar.list(new Date(0), new Date(2100, 0));
  });
const removeEntry = (app: App, id: string): Promise<void> =>
  app.page.evaluate((which) => {
    const { calendar } = window.simulatedPhone;
    return calendar.remove(which);
  }, id);

async function open(app: App, start: StartOptions = {}): Promise<void> {
  await app.open({ device: 'iphone', ...start });
  await app.openModule('calendar');
}

/** Writes a line into the notes of an entry, as the user does in the phone's calendar */
const writeNote = (app: App, id: string, note: string): Promise<void> =>
  app.page.evaluate(
    async ([which, line]) => {
      const { calendar } = window.simulatedPhone;
      const entry = (await calendar.list(new Date(0), new Date(2100, 0))).find((one) => one.id === which);
      await calendar.update(which!, { notes: `${entry!.notes}\n${line}` });
    },
    [id, note],
  );

const confirm = (app: App, name: 'Yes' | 'Allow' = 'Yes') =>
  app.page.locator('ion-modal').getByRole('button', { name }).click();

for (const device of ['android', 'ipad']) {
  test(`an ${device} lists all events by month, latest first, and filters them by type`, async ({ app }) => {
    const all = await events(app, 'ae-noorvane/en-gb/0/500');
    await open(app, { device });
    await expect(app.top.getByRole('heading', { level: 2 }).first()).toHaveText(/^\w+ \d{4}$/);
    await app.expectAccessible();
    await app.scrollToEnd(rows(app), all.length);
    expect(await rows(app).allInnerTexts()).toEqual(all.map(({ Title }) => Title));

    await app.top.getByRole('button', { name: 'Dividend', exact: true }).click();
    const dividends = await events(app, 'ae-noorvane/en-gb/2/500');
    await app.scrollToEnd(rows(app), dividends.length);
    expect(await rows(app).allInnerTexts()).toEqual(dividends.map(({ Title }) => Title));
    await expect(addAll(app)).toBeEnabled();
  });
}

test('a calendar left open shows the same events after next year’s were published', async ({ app, page }) => {
  const all = await events(app, 'ae-noorvane/en-gb/0/500');
  await open(app, { now: currentTime() });
  // As on older iPhones, whose browser doesn't keep rows in place by itself
  await page.addStyleTag({ content: '* { overflow-anchor: none }' });
  const [above, former] = [rows(app).nth(5), rows(app).nth(7)];
  await expect(former).toBeVisible();
  await above.evaluate((row) => row.scrollIntoView());
  const title = await former.innerText();
  const top = async (row: Locator) => (await row.boundingBox())!.y;
  const before = await top(former);

  const published = Array.from({ length: 20 }, (_, index) => ({
    ...all[0]!,
    Id: 90_000 + index,
    Title: `Event ${index}`,
    EventDate: `2040-12-${30 - index}T10:00:00`,
    EventEndDate: `2040-12-${30 - index}T11:00:00`,
  }));
  await page.route(/fincalendar\/[^/]+\/en-gb\/0\/\d+/, (route) => {
    const [size, cursor = '9', known = ''] = new URL(route.request().url()).pathname.split('/').slice(8);
    // The first event on screen was cancelled
    const json = [...published, ...all.filter((_, index) => index !== 6)]
      .filter(({ EventDate }) => EventDate.replace(/[-:]/g, '') <= cursor)
      .filter(({ Id }) => !known.split(',').includes(String(Id)));
    return route.fulfill({ json: json.slice(0, Number(size)) });
  });
  await page.clock.fastForward('24:00:00');
  await app.raise('resume');
  await expect(rows(app).first()).toHaveText('Event 0');
  const same = rows(app).nth(26);
  await expect(same).toHaveText(title);
  expect(Math.abs((await top(same)) - before)).toBeLessThan(3);
});

test('an iPad shows the first event beside the list, then each that is tapped', async ({ app }) => {
  await open(app, { device: 'ipad', language: 'ar-ae' });
  const title = app.top.locator('app-calendar-detail h2');
  await expect(title).toHaveText(await rows(app).first().innerText());
  await rows(app).nth(1).click();
  await expect(title).toHaveText(await rows(app).nth(1).innerText());
  await app.expectAccessible();
  const buttons = app.top.locator('.velt-footer-tab button');
  await expect(buttons.first()).toBeEnabled();
  await app.raise('online', false);
  await expect(buttons.first()).toBeDisabled();
  await expect(buttons.last()).toBeDisabled();
  await expect(rows(app).first()).toBeVisible();
});

test('an event has its details, working links, and documents that are stored on the device', async ({
  app,
}) => {
  await open(app);
  await app.row(meeting).click();
  await expect(app.top.getByRole('heading', { name: meeting })).toBeVisible();
  await expect(app.top.getByText(/^\d\d\/\d\d\/\d{4} 16:00$/)).toBeVisible();
  await expect(app.top.getByText('Sahel Tower, Abu Dhabi')).toBeVisible();
  await app.expectAccessible();
  await app.top.getByRole('link', { name: 'ir@noorvane.example' }).click();
  expect(await app.phoneCalls('system browser')).toEqual(['mailto:ir@noorvane.example']);

  const viewer = app.documentViewer;
  const programme = app.top.getByRole('button', { name: 'Programme' });
  await programme.click();
  await expect(viewer).toBeVisible();
  await viewer.getByRole('button', { name: 'Back' }).click();
  await expect(viewer).toHaveCount(0);
  await app.raise('online', false);
  await programme.click();
  await expect(viewer).toBeVisible();
  expect(await app.requests('calendar-attachments')).toHaveLength(1);
});

test('scripts in the text of an event don’t run', async ({ app }) => {
  const [event] = await events(app, 'ae-noorvane/en-gb/0/1');
  const Text = '<img src="x" onerror="window.ran=1"><script>window.ran=1</script>Safe words';
  const LinkUrl = 'https://a.example/a%20b c';
  await app.serviceShould({
    path: 'ae-noorvane/en-gb/0/',
    text: JSON.stringify([{ ...event, Text, LinkUrl, Title: 'Odd', EventAttachments: [] }]),
  });
  await open(app, { device: 'android' });
  await app.row('Odd').click();
  await expect(app.top.getByText('Safe words')).toBeVisible();
  const share = async (way: string) => {
    await app.top.getByRole('button', { name: 'Download, Share' }).click();
    await app.page.getByRole('button', { name: 'Share', exact: true }).click();
    const sheet = app.page.locator('ion-action-sheet');
    await sheet.getByRole('button', { name: way }).click();
    await expect(sheet).toHaveCount(0);
  };
  await share('Twitter');
  await share('Mail');
  const date = /Noorvane Energy - \w+ - \d\d\/\d\d\/\d{4} [\d:]+ \(GMT\+04:00\)/;
  await expect
    .poll(() => app.phoneCalls('twitter'))
    .toEqual([
      {
        text: expect.stringMatching(new RegExp(`^${date.source} - Odd$`)) as unknown,
        link: 'https://orbesk.example/apps/ae-noorvane',
      },
    ]);
  await expect.poll(() => app.phoneCalls('e-mail')).toHaveLength(1);
  const [mail] = (await app.phoneCalls('e-mail')) as [{ subject: string; body: string }];
  expect(mail.subject).toMatch(new RegExp(`^${date.source}$`));
  expect(mail.body).toContain('href="https://a.example/a%20b%20c"');
  expect(mail.body).toMatch(new RegExp(`href="http[^"]+/fincalendar/file/ae-noorvane/en-gb/${event!.Id}"`));
  expect(mail.body).not.toContain('script');
  expect(await app.page.evaluate(() => 'ran' in window)).toBe(false);
});

test('all upcoming events go into the phone’s calendar, and none twice', async ({ app }) => {
  const upcoming = await events(app, 'ae-noorvane/en-gb');
  await open(app);
  for (const added of [upcoming.length, 0]) {
    const before = (await app.phoneCalls('create entry')).length;
    await addAll(app).click();
    await app.expectAccessible();
    await confirm(app);
    await expect(app.top.getByText('Events added to your device calendar')).toBeVisible();
    expect(await app.phoneCalls('create entry')).toHaveLength(before + added);
  }
  expect((await entries(app))[0]!.title).toMatch(/^Noorvane Energy - /);
});

test('a note in an entry stays when its event is rescheduled and gets another text', async ({ app }) => {
  const [event] = await events(app, 'ae-noorvane/en-gb');
  const timed = { ...event, DateType: 1, IsAllDayEvent: false, EventEndDate: null };
  const send = (Text: string, EventDate: string) =>
    app.serviceShould({
      path: 'fincalendar/ae-noorvane/en-gb',
      text: JSON.stringify([{ ...timed, Text, EventDate }]),
    });
  const add = async () => {
    await addAll(app).click();
    await confirm(app);
    await expect(app.page.locator('ion-modal')).toHaveCount(0);
  };
  await send('Dial-in follows.', '2027-02-12T10:00:00');
  await open(app, { now: '2027-02-01T10:00:00+04:00' });
  await add();
  const [{ id }] = (await entries(app)) as [Entry];
  await writeNote(app, id, 'Ask Omar');
  await add();
  await send('Dial-in: 123', '2027-02-15T14:00:00');
  await add();
  const start = new Date('2027-02-15T14:00:00+04:00');
  expect(await entries(app)).toEqual([
    expect.objectContaining({ id, start, notes: 'Dial-in: 123\nAsk Omar' }),
  ]);
});

test('the button that adds all events stays until the last all-day event is over', async ({ app, page }) => {
  const [event] = await events(app, 'ae-noorvane/en-gb/0/1');
  const today = { ...event, EventDate: '2027-05-03T00:00:00', EventEndDate: '2027-05-03T00:00:00' };
  const path = 'ae-noorvane/en-gb/0/';
  await app.serviceShould({ path, text: JSON.stringify([{ ...today, DateType: 1, IsAllDayEvent: true }]) });
  await open(app, { now: '2027-05-03T15:00:00+04:00' });
  await expect(addAll(app)).toBeVisible();
  await app.goBack();
  await page.clock.fastForward('10:00:00');
  await app.openModule('calendar');
  await expect(rows(app)).toHaveCount(1);
  await expect(addAll(app)).toBeHidden();
});

test('the calendar file linked in mails has times in UTC, and plain dates for all-day events', async ({
  app,
}) => {
  const all = await events(app, 'ae-noorvane/en-gb/0/500');
  const fileOf = async (event: CalendarEvent) => {
    const address = `/service/api/v1/fincalendar/file/ae-noorvane/en-gb/${event.Id}`;
    return (await app.page.context().request.get(address)).text();
  };
  const hours = all.find(({ Title }) => Title === meeting)!;
  const day = hours.EventDate.slice(0, 10).replaceAll('-', '');
  expect(await fileOf(hours)).toContain(`DTSTART:${day}T120000Z\r\nDTEND:${day}T140000Z`);
  const days = all.find(({ Title }) => Title === 'Gulf Utilities Forum')!;
  // Calendar files name the day after the last one
  const end = new Date(`${days.EventEndDate!.slice(0, 10)}T00:00:00Z`);
  end.setUTCDate(end.getUTCDate() + 1);
  const [from, to] = [days.EventDate, end.toISOString()].map((date) => date.slice(0, 10).replaceAll('-', ''));
  expect(await fileOf(days)).toContain(`DTSTART;VALUE=DATE:${from}\r\nDTEND;VALUE=DATE:${to}`);
});

test('two events of one name and day are both kept when messages have opened them', async ({ app }) => {
  const calls = [10, 16].map((hour, index) => ({
    Id: index + 1,
    Title: 'Results call',
    EventDate: `2027-02-12T${hour}:00:00`,
    DateType: 1,
  }));
  await app.serviceShould(
    ...calls.map((call) => ({ path: `event/ae-noorvane/${call.Id}`, text: JSON.stringify(call) })),
    { path: 'fincalendar/ae-noorvane/en-gb', text: JSON.stringify(calls) },
  );
  await app.open({ device: 'iphone', settings: { common: { pushmodules: ['calendar'] } } });
  await app.settled();
  await app.registerForPush();
  for (const { Id, EventDate } of calls) {
    const pushData = { module: 'calendar', MsgId: Id, Id };
    await app.raise('push', { text: '', foreground: false, data: { pushData } });
    // Else the tap might still meet the page of the first event
    await expect(app.top.getByText(`12/02/2027 ${EventDate.slice(11, 16)}`)).toBeVisible();
    await app.top.getByRole('button', { name: 'Download', exact: true }).click();
    await confirm(app);
    await expect.poll(() => entries(app)).toHaveLength(Id);
    await expect(app.page.locator('ion-modal')).toHaveCount(0);
  }
});

test('a deleted entry counts as gone when the user comes back', async ({ app }) => {
  await open(app);
  await app.row(meeting).click();
  const download = app.top.getByRole('button', { name: 'Download', exact: true });
  await download.click();
  await confirm(app);
  await expect(app.top.getByText('Event added to your device calendar')).toBeVisible();
  await expect(download).toBeDisabled();
  await removeEntry(app, (await entries(app))[0]!.id);
  await app.raise('resume');
  await expect(download).toBeEnabled();
});

test('without calendar access the app offers the system settings, and a failed entry is reported', async ({
  app,
}) => {
  await open(app, { device: 'android', phone: { calendar: 'denied' } });
  await addAll(app).click();
  await confirm(app, 'Allow');
  await expect(app.page.getByText('Noorvane Energy has no access to your calendar')).toBeVisible();
  await app.page.locator('ion-alert').getByRole('button', { name: 'Settings' }).click();
  await expect.poll(() => app.phoneCalls('system settings')).toHaveLength(1);

  await app.raise('calendar access', 'failing');
  await confirm(app, 'Allow');
  await expect(app.page.getByText('Your device calendar could not be changed.')).toBeVisible();
  await expect(app.page.locator('ion-modal')).toHaveCount(0);
  await expect(app.top.getByText('Events added to your device calendar')).toHaveCount(0);
  await app.page.locator('ion-alert').getByRole('button').click();

  await app.raise('calendar access', 'given');
  await app.serviceShould({ path: 'fincalendar/', status: 500 });
  await addAll(app).click();
  await confirm(app, 'Allow');
  await expect(app.page.getByText(failed)).toBeVisible();
});

test('going back while the events are loading adds none', async ({ app }) => {
  await open(app, { device: 'android' });
  const list = await app.hold('fincalendar/ae-noorvane/en-gb');
  await addAll(app).click();
  await confirm(app, 'Allow');
  await expect.poll(() => list.waiting).toBe(1);
  await app.raise('back');
  await expect(app.page.locator('ion-modal')).toHaveCount(0);
  await list.release();
  await app.settled();
  expect(await entries(app)).toEqual([]);
});

test('a push message opens its event, or says that it can’t', async ({ app }) => {
  const event = (await events(app, 'ae-noorvane/en-gb')).find(({ Title }) => Title === meeting)!;
  await open(app, { device: 'android', settings: { common: { pushmodules: ['calendar'] } } });
  await app.registerForPush();
  const push = (Id: string) =>
    app.raise('push', {
      text: 'Event',
      foreground: false,
      data: { pushData: { module: 'calendar', MsgId: Id, Id } },
    });
  await push(String(event.Id));
  await expect(app.top.getByRole('heading', { name: meeting })).toBeVisible();
  await push('99');
  await expect(app.top.getByText(failed)).toBeVisible();
});

test('offline and after a failure the calendar says so, and pulling it down loads the events', async ({
  app,
}) => {
  await open(app, { device: 'android', phone: { network: 'none' } });
  const missing = app.top.locator('app-no-data');
  await expect(missing).toHaveText(failed);
  await app.serviceShould({ path: 'fincalendar/', status: 500 });
  await app.raise('online', true);
  await expect.poll(() => app.requests('fincalendar/')).not.toEqual([]);
  await app.settled();
  await expect(missing).toHaveText(failed);
  await app.serviceShould();
  await app.pullDown();
  await expect(rows(app).first()).toBeVisible();
});

/** Removes the date of the second event in the first response */
async function removeOneDate(app: App, path: string): Promise<void> {
  await app.page.route(`**/fincalendar/${path}/*/0/0`, async (route) => {
    const list = (await (await route.fetch()).json()) as object[];
    await route.fulfill({
      json: list.map((event, at) => (at === 1 ? { ...event, EventDate: null } : event)),
    });
  });
}

test('an event without a date is left out, and all later events are there', async ({ app }) => {
  await removeOneDate(app, 'past/ae-noorvane/en-gb');
  await open(app, { device: 'android', settings: version('2.5') });
  await app.top.getByRole('button', { name: 'PAST' }).click();
  const past = await events(app, 'past/ae-noorvane/en-gb/500/0/0');
  await app.scrollToEnd(rows(app), past.length - 1);
});

test('Kestrow’s calendar leaves out an event without a date, and has all later events', async ({ app }) => {
  await removeOneDate(app, 'no-kestrow/en-gb');
  await open(app, { device: 'android', company: 'kestrow' });
  const upcoming = await events(app, 'no-kestrow/en-gb');
  await expect(app.top.locator('app-event-card')).toHaveCount(upcoming.length - 1);
});

test('Kestrow’s calendar says when later months failed to load, and loads them again', async ({ app }) => {
  let asked = 0;
  const laterPages = /no-kestrow\/en-gb\/\d+\/[1-9]\d*\/0/;
  await app.page.route(laterPages, (route) => {
    asked++;
    return route.fulfill({ status: 500 });
  });
  await open(app, { company: 'kestrow' });
  const upcoming = await events(app, 'no-kestrow/en-gb');
  const cards = app.top.locator('app-event-card');
  await expect(app.top.getByText(failed)).toHaveCount(1);
  expect(await cards.count()).toBeLessThan(upcoming.length);

  const before = asked;
  await app.top.locator('.track').evaluate((track) => track.scrollTo({ left: track.scrollWidth }));
  // Below the events of the last month that has loaded
  await app.top.getByText(failed).scrollIntoViewIfNeeded();
  await expect.poll(() => asked).toBeGreaterThan(before);
  // The app tries each request several times
  await app.settled();
  await app.page.unroute(laterPages);
  await app.raise('resume');
  await expect(cards).toHaveCount(upcoming.length);
  await expect(app.top.getByText(failed)).toHaveCount(0);
});

test('an event opened offline gets its documents when the connection returns', async ({ app }) => {
  await open(app);
  await expect(app.row(meeting)).toBeVisible();
  await app.raise('online', false);
  await app.row(meeting).click();
  await expect(app.top.getByRole('heading', { name: meeting })).toBeVisible();
  await app.raise('online', true);
  await expect(app.top.getByRole('button', { name: 'Programme' })).toBeVisible();
});

test('late documents of one event don’t appear in the next', async ({ app }) => {
  const { Id } = (await events(app, 'ae-noorvane/en-gb/0/500')).find(({ Title }) => Title === meeting)!;
  await open(app, { device: 'ipad' });
  const files = await app.hold(`attachments/${Id}`);
  await app.row(meeting).click();
  await expect.poll(() => files.waiting).toBe(1);
  await rows(app).first().click();
  await expect(app.top.getByRole('heading', { name: meeting })).toHaveCount(0);
  await files.release();
  await expect(app.top.locator('.attachment')).toHaveCount(0);
  await app.row(meeting).click();
  await expect(app.top.locator('.attachment', { hasText: 'Programme' })).toBeVisible();
});

test('documents without a name or an address are left out of an event', async ({ app }) => {
  const list = await events(app, 'ae-noorvane/en-gb/0/3');
  const file = { FileName: 'Agenda.pdf', Location: 'https://a.example/agenda.pdf' };
  const EventAttachments = [{ ...file, FileName: null }, { ...file, Location: null }, file];
  await app.serviceShould({
    path: 'ae-noorvane/en-gb/0/',
    text: JSON.stringify(list.map((event) => ({ ...event, EventAttachments }))),
  });
  await open(app);
  await rows(app).first().click();
  await expect(app.top.locator('.attachment')).toHaveText(/Agenda/);
});

test('event types have the names that the service sends', async ({ app }) => {
  await app.serviceShould({ path: 'fincalendar/eventtype', text: '[{"ID":3,"Name":"AGM/EGM"}]' });
  await open(app);
  await expect(app.top.getByRole('button', { name: 'AGM/EGM' })).toBeVisible();
});

test('a new tab starts at its first event, a new event at its title', async ({ app }) => {
  await open(app, { device: 'ipad' });
  const list = app.top.locator('app-split-view .scroll');
  await app.scrollToEnd(rows(app), (await events(app, 'ae-noorvane/en-gb/0/500')).length);
  await app.top.getByRole('button', { name: 'Dividend', exact: true }).click();
  await expect(app.top.getByRole('button', { name: 'Dividend', exact: true })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
  await expect(rows(app).first()).toBeInViewport();
  expect(await list.evaluate(({ scrollTop }) => scrollTop)).toBe(0);

  const detail = app.top.locator('app-split-view .detail');
  await detail.evaluate((side) => {
    side.querySelector('article')!.style.minHeight = '3000px';
    side.scrollTo(0, 900);
  });
  await rows(app).nth(1).click();
  await expect(app.top.locator('app-calendar-detail h2')).toBeInViewport();
});

test('calendar 2.5 loads past events in pages that continue after the last event received', async ({
  app,
}) => {
  const settings = version('2.5');
  await open(app, { device: 'android', settings });
  const upcoming = await events(app, 'ae-noorvane/en-gb');
  await expect(rows(app)).toHaveText(upcoming.map(({ Title }) => Title));
  await expect(addAll(app)).toBeEnabled();
  await app.top.getByRole('button', { name: 'PAST' }).click();
  await expect(addAll(app)).toBeHidden();
  const past = await events(app, 'past/ae-noorvane/en-gb/500/0/0');
  await app.scrollToEnd(rows(app), past.length);
  expect(await rows(app).allInnerTexts()).toEqual(past.map(({ Title }) => Title));
  const pages = (await app.requests('/past/')).map((line) => /\d+\/\d+\/0$/.exec(line)?.[0]);
  expect(pages).toEqual(expect.arrayContaining(['20/0/0', '21/19/0', '21/39/0']));
  await rows(app).first().click();
  await expect(app.top.getByText('EVENT TYPE')).toBeVisible();
  await expect(app.top.getByRole('button', { name: 'Download, Share' })).toHaveCount(0);
});

for (const company of ['showcase', 'nl-tqv']) {
  test(`${company} lists all past events although the service sends ten at most`, async ({ app, page }) => {
    await page.route(/fincalendar\/past\/.*\/\d+\/\d+\/0$/, async (route) => {
      const answer = (await (await route.fetch()).json()) as CalendarEvent[];
      await route.fulfill({ json: answer.slice(0, 10) });
    });
    await open(app, { device: 'android', company, settings: version('2.5') });
    await app.top.getByRole('button', { name: 'PAST' }).click();
    const code = company === 'showcase' ? 'ae-noorvane' : company;
    const past = await events(app, `past/${code}/en-gb/500/0/0`);
    await app.scrollToEnd(rows(app), past.length);
    expect(await rows(app).allInnerTexts()).toEqual(past.map(({ Title }) => Title));
  });
}

test('calendar 2.5 notices when the phone has all events, and can open on its tab of past events', async ({
  app,
}) => {
  await open(app, { settings: version('2.5') });
  await addAll(app).click();
  await confirm(app);
  await expect(app.top.getByText('Events added to your device calendar')).toBeVisible();
  await app.top.getByRole('button', { name: 'UPCOMING', exact: true }).click();
  await expect(addAll(app)).toBeDisabled();
  await removeEntry(app, (await entries(app))[0]!.id);
  await app.raise('resume');
  await expect(addAll(app)).toBeEnabled();
  // iOS has no headings for months, so events of other years have the year in their date
  await expect(app.top.getByRole('heading', { level: 2 })).toHaveCount(0);
  const thisYear = new Date(currentTime()).getFullYear();
  const years = (await events(app, 'ae-noorvane/en-gb')).map(({ EventDate }) =>
    Number(EventDate.slice(0, 4)),
  );
  const dates = await app.top.locator('li .event-date').allInnerTexts();
  const withYear = dates.map((date, at) => date.includes(String(years[at])) || years[at] === thisYear);
  expect(withYear).toEqual(years.map(() => true));
  expect(years.at(-1)).toBeGreaterThan(thisYear);

  await app.goBack();
  await app.openPage('calendar25', { tabId: '1' });
  await expect(app.top.getByRole('button', { name: 'PAST' })).toHaveAttribute('aria-pressed', 'true');
  await expect(rows(app).first()).toBeVisible();
});

test('a tablet of TQV shows the event beside the list, also after a tap on the same tab', async ({ app }) => {
  await open(app, { device: 'android-tablet', company: 'nl-tqv' });
  const title = app.top.locator('app-calendar-detail h2');
  const upcoming = await events(app, 'nl-tqv/en-gb');
  await expect(title).toHaveText(upcoming[0]!.Title);
  await rows(app).nth(2).click();
  await expect(title).toHaveText(upcoming[2]!.Title);
  await app.top.getByRole('button', { name: 'UPCOMING EVENTS', exact: true }).click();
  await expect(title).toHaveText(upcoming[0]!.Title);
  await app.expectAccessible();
  await app.scrollToEnd(rows(app), upcoming.length);
  await expect(app.top.getByRole('button', { name: 'Download', exact: true })).toBeEnabled();

  await app.top.getByRole('button', { name: 'PAST EVENTS' }).click();
  const past = await events(app, 'past/nl-tqv/en-gb/500/0/0');
  await expect(title).toHaveText(past[0]!.Title);
  await rows(app).nth(2).click();
  await app.scrollToEnd(rows(app), past.length);
  await expect(title).toHaveText(past[2]!.Title);
  await expect(app.top.getByRole('button', { name: 'Download', exact: true })).toHaveCount(0);
  await expect(addAll(app)).toBeHidden();
});

test('Kestrow’s months can be tapped or swiped to, and contain all events', async ({ app }) => {
  await open(app, { device: 'android', company: 'kestrow' });
  const upcoming = await events(app, 'no-kestrow/en-gb');
  await expect(app.top.locator('app-event-card')).toHaveCount(upcoming.length);
  await app.expectAccessible();
  const chosen = app.top.locator('[aria-pressed=true]:not(.calendar-add-event-item)');
  const monthOf = ({ EventDate }: CalendarEvent) => new Date(EventDate).getMonth();
  const names = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'July', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];
  const year = upcoming[0]!.EventDate.slice(0, 4);
  await expect(chosen).toHaveText(['Upcoming events', year, names[monthOf(upcoming[0]!)]!]);

  const other = upcoming.filter(({ EventDate }) => EventDate.startsWith(year)).at(-1)!;
  await app.top.getByRole('button', { name: names[monthOf(other)] }).click();
  await expect(app.top.getByRole('heading', { name: other.Title }).first()).toBeInViewport();
  await expect(chosen).toHaveText(['Upcoming events', year, names[monthOf(other)]!]);

  await app.top.locator('.track').evaluate((track) => track.scrollTo({ left: track.scrollWidth }));
  await expect(chosen.nth(1)).toHaveText(upcoming.at(-1)!.EventDate.slice(0, 4));

  await expect(addAll(app)).toBeEnabled();
  await app.top.getByRole('button', { name: 'Past events' }).click();
  const past = await events(app, 'past/no-kestrow/en-gb/500/0/0');
  await expect(app.top.locator('app-event-card')).toHaveCount(past.length);
  await app.settled();
  await expect(addAll(app)).toBeDisabled();
});

test('when a month has ended, Kestrow’s calendar shows the next one, or stays at the one being read', async ({
  app,
  page,
}) => {
  const serve = (...days: string[]) => {
    const list = days.map((Title) => ({ Id: Date.parse(Title), Title, EventDate: `${Title}T10:00:00` }));
    return app.serviceShould({ path: 'fincalendar/no-kestrow/en-gb/', text: JSON.stringify(list) });
  };
  const nextDay = async () => {
    await page.clock.fastForward('24:00:00');
    await app.raise('resume');
  };
  const heading = app.top.locator('.calendar-month-group-divider');
  const chosen = app.top.locator('.when [aria-pressed=true]');
  const event = (name: string) => app.top.getByRole('heading', { name });

  await serve('2026-12-31', '2027-02-12', '2027-04-20', '2027-06-01');
  await open(app, { device: 'android', company: 'kestrow', now: '2026-12-31T08:00:00Z' });
  await expect(heading).toHaveText('December 2026');
  await serve('2027-02-12', '2027-04-20', '2027-06-01');
  await nextDay();
  await expect(heading).toHaveText('February 2027');
  await expect(chosen).toHaveText(['2027', 'Feb']);
  await expect(event('2027-02-12')).toBeInViewport();
  await expect(app.button('2026')).toHaveCount(0);

  await app.button('Apr').click();
  await expect(event('2027-04-20')).toBeInViewport({ ratio: 1 });
  await serve('2027-04-20', '2027-06-01');
  const answer = await app.hold('fincalendar');
  await nextDay();
  await expect.poll(() => answer.waiting).toBeGreaterThan(0);
  await app.openPage('DisclaimerPage');
  await answer.release();
  await app.goBack();
  await expect(app.top.locator('app-event-card')).toHaveCount(2);
  await expect(event('2027-04-20')).toBeInViewport({ ratio: 1 });
  await expect(chosen).toHaveText(['2027', 'Apr']);
});

test('a tablet that is rotated while another page is open returns to the same month', async ({
  app,
  page,
}) => {
  await open(app, { device: 'ipad', company: 'kestrow' });
  const slide = app.top.locator('.slide').nth(4);
  const month = (await slide.getAttribute('aria-label'))!;
  await app.top.locator('.track').evaluate((track) => track.scrollTo({ left: 4 * track.clientWidth }));
  await expect(app.top.getByRole('heading', { name: month, exact: true })).toBeVisible();
  await app.openPage('DisclaimerPage');
  await page.setViewportSize({ width: 768, height: 1024 });
  await app.goBack();
  await expect(slide).toBeInViewport({ ratio: 0.9 });
  await expect(app.top.getByRole('heading', { name: month, exact: true })).toBeVisible();
});

test('a tap adds an event to the phone’s calendar or removes it, also after changes made there', async ({
  app,
}) => {
  await open(app, { company: 'kestrow' });
  const { Title } = (await events(app, 'no-kestrow/en-gb'))[0]!;
  const toggle = app.top.getByRole('button', { name: `Add to Calendar: ${Title}` }).first();
  const toast = (text: string) => app.page.locator('ion-toast').getByText(text);
  await toggle.dblclick();
  await expect(toast('Event has been added to your device calendar.')).toBeVisible();
  expect(await entries(app)).toHaveLength(1);

  await writeNote(app, (await entries(app))[0]!.id, 'Ask Omar');
  const question = app.page.locator('ion-alert');
  await toggle.click();
  await question.getByRole('button', { name: 'Cancel' }).click();
  await expect(question).toHaveCount(0);
  expect(await entries(app)).toHaveLength(1);
  await toggle.click();
  await question.getByRole('button', { name: 'Delete' }).click();
  await expect(toast('Event has been removed from your device calendar.')).toBeVisible();
  expect(await entries(app)).toHaveLength(0);

  await addAll(app).click();
  await confirm(app);
  await expect(toast('All events added to your device calendar.')).toBeVisible();
  await expect(addAll(app)).toBeDisabled();
  await removeEntry(app, (await entries(app)).find(({ title }) => title.endsWith(Title))!.id);
  await toggle.click();
  await expect(toggle).toHaveAttribute('aria-pressed', 'false');
  await expect(addAll(app)).toBeEnabled();
});

test('the button beside the years adds the events of the month on screen one by one, and says so', async ({
  app,
}) => {
  const days = ['2027-02-12', '2027-04-20', '2027-04-27'];
  const list = days.map((Title) => ({ Id: Date.parse(Title), Title, EventDate: `${Title}T10:00:00` }));
  await app.serviceShould({ path: 'fincalendar/no-kestrow/en-gb/', text: JSON.stringify(list) });
  await open(app, { company: 'kestrow', now: '2027-02-01T08:00:00Z' });
  await app.button('Apr').click();
  for (const day of days.slice(1)) {
    await app.button('Add event').click();
    await confirm(app);
    await expect(app.page.locator('ion-toast').last()).toContainText('Event has been added');
    await expect(app.button(`Add to Calendar: ${day}`)).toHaveAttribute('aria-pressed', 'true');
  }
  expect(await entries(app)).toHaveLength(2);
});

test('a double tap adds an event to the phone’s calendar and doesn’t remove it again', async ({
  app,
  page,
}) => {
  await open(app, { company: 'kestrow', phone: { 'ionic:animated': 'true' } });
  const toggle = app.top.locator('.calendar-add-event-item').first();
  await toggle.click();
  await page.waitForTimeout(200);
  await toggle.click();
  await expect(page.locator('ion-toast')).toContainText('Event has been added');
  await expect(toggle).toHaveAttribute('aria-pressed', 'true');
  expect(await entries(app)).toHaveLength(1);
});

test('an event added while the phone still reads its calendar stays added', async ({ app, page }) => {
  await app.open({ device: 'iphone', company: 'kestrow' });
  await app.settled();
  const reading = await page.evaluateHandle(() => {
    const { calendar } = window.simulatedPhone;
    const { list } = calendar;
    let end = () => {};
    const ended = new Promise<void>((resolve) => (end = resolve));
    calendar.list = async (from, to) => {
      calendar.list = list;
      const entries = await list(from, to);
      await ended;
      return entries;
    };
    return { end };
  });
  await app.openModule('calendar');
  const toggle = app.top.locator('.calendar-add-event-item').first();
  // An earlier tap would itself wait for the reading that is held back
  await expect.poll(() => app.phoneCalls('list calendar')).toHaveLength(1);
  await toggle.click();
  await expect(toggle).toHaveAttribute('aria-pressed', 'true');
  await reading.evaluate(({ end }) => end());
  await expect(addAll(app)).toBeEnabled();
  await app.settled();
  await expect(toggle).toHaveAttribute('aria-pressed', 'true');
});

test('the calendars of Kestrow and TQV speak the user’s language', async ({ app }) => {
  await open(app, { company: 'kestrow', language: 'ar-ae' });
  const tabs = ['القادمة', 'السابقة'];
  for (const name of [...tabs, 'فبراير'])
    await expect(app.top.getByRole('button', { name, exact: true })).toBeVisible();
  await app.top.locator('.calendar-add-event-item').first().click();
  await expect(app.page.locator('ion-toast').getByRole('button', { name: 'موافق' })).toBeVisible();
  await app.openPage('calendartqv');
  for (const name of tabs) await expect(app.top.getByRole('button', { name, exact: true })).toBeVisible();
});

test('in the French app, English events have their language marked for screen readers', async ({ app }) => {
  await open(app, { language: 'fr-fr' });
  await expect(rows(app).first()).toHaveAttribute('lang', 'en-gb');
  await app.row(meeting).click();
  await expect(app.top.getByRole('heading', { name: meeting })).toHaveAttribute('lang', 'en-gb');
  await expect(app.top.locator('app-markup')).toHaveAttribute('lang', 'en-gb');
});

for (const start of [{ device: 'ipad' }, { device: 'android-tablet', company: 'nl-tqv' }])
  test(`an event rescheduled overnight is updated beside the list of an ${start.device}`, async ({
    app,
    page,
  }) => {
    let hour = '09';
    await page.route(/fincalendar\/[^/]+\/en-gb\/\d+\/\d+/, async (route) => {
      const list = (await (await route.fetch()).json()) as CalendarEvent[];
      const change = { DateType: 1, IsAllDayEvent: false } as const;
      await route.fulfill({
        json: list.map((event) => ({
          ...event,
          ...change,
          EventDate: event.EventDate.replace(/T\d\d/, `T${hour}`),
        })),
      });
    });
    await open(app, { ...start, now: currentTime() });
    await rows(app).nth(3).click();
    const title = await rows(app).nth(3).innerText();
    const detail = app.top.locator('app-calendar-detail');
    await expect(detail.getByRole('heading', { name: title })).toBeVisible();
    await expect(detail.locator('.displaydate')).toContainText('09:');
    await app.settled();
    hour = '10';
    await page.clock.fastForward('12:00:00');
    await app.raise('resume');
    await expect(detail.locator('.displaydate')).toContainText('10:');
    await expect(detail.getByRole('heading', { name: title })).toBeVisible();
  });

test('an event withdrawn overnight makes room for the first one beside the list, or for the list in a narrow window', async ({
  app,
  page,
}) => {
  let withdrawn: string[] = [];
  await page.route(/fincalendar\/[^/]+\/en-gb\/\d+\/\d+/, async (route) => {
    const list = (await (await route.fetch()).json()) as CalendarEvent[];
    await route.fulfill({ json: list.filter(({ Title }) => !withdrawn.includes(Title)) });
  });
  await open(app, { device: 'ipad', now: currentTime() });
  const title = app.top.locator('app-calendar-detail h2');
  await expect(title).toBeVisible();
  const [first, second, third] = await rows(app).allInnerTexts();
  const nextDay = async () => {
    await app.settled();
    await page.clock.fastForward('24:00:00');
    await app.raise('resume');
  };
  await rows(app).nth(1).click();
  await expect(title).toHaveText(second!);
  withdrawn = [second!];
  await nextDay();
  await expect(title).toHaveText(first!);

  await page.setViewportSize({ width: 375, height: 700 });
  await rows(app).first().click();
  await expect(title).toBeVisible();
  withdrawn = [first!, second!];
  await nextDay();
  await expect(rows(app).first()).toHaveText(third!);
  await expect(rows(app).first()).toBeVisible();
  await rows(app).nth(1).click();
  await expect(title).toBeVisible();
  await app.top.getByRole('button', { name: 'Dividend', exact: true }).click();
  await expect(rows(app).first()).toBeVisible();
});

test('an event rescheduled overnight is updated on its own page, which stays as it is if the request fails', async ({
  app,
  page,
}) => {
  await open(app, { now: currentTime() });
  await app.row(meeting).click();
  const date = app.top.locator('.displaydate');
  await expect(date).toContainText('16:00');
  await app.settled();
  await app.serviceShould({ path: 'fincalendar/event/', status: 500 });
  await page.clock.fastForward('12:00:00');
  await app.raise('resume');
  await expect.poll(() => app.requests('fincalendar/event/')).not.toEqual([]);
  await app.settled();
  await expect(date).toContainText('16:00');
  await expect(app.top.locator('app-no-data')).toHaveCount(0);

  const [event] = (await events(app, 'ae-noorvane/en-gb/0/500')).filter(({ Title }) => Title === meeting);
  const moved = { ...event, EventDate: event!.EventDate.replace('T16', 'T17') };
  await app.serviceShould({ path: 'fincalendar/event/', text: JSON.stringify(moved) });
  await app.raise('resume');
  await expect(date).toContainText('17:00');
});

test('a card in Kestrow’s calendar unfolds its description, link and documents', async ({ app }) => {
  await open(app, { device: 'android', company: 'kestrow' });
  const february = app.top.getByRole('button', { name: 'Feb' });
  // Late in the year only the next one has a February to come
  if (await february.isDisabled())
    await app.top
      .getByRole('button', { name: /^20\d\d$/ })
      .last()
      .click();
  await february.click();
  const card = app.top.locator('app-event-card', { hasText: 'Year-end report' }).first();
  await expect(card.getByText('The management presents')).toHaveCount(0);
  await card.getByRole('button', { name: 'Description' }).click();
  await expect(card.getByText('The management presents')).toBeVisible();
  await app.expectAccessible();
  await card.getByRole('link', { name: 'Follow the presentation' }).click();
  expect(await app.phoneCalls('system browser')).toEqual(['https://kestrow.example/presentation']);
  await card.getByRole('button', { name: 'Invitation.pdf' }).click();
  await expect.poll(() => app.phoneCalls('open file')).toHaveLength(1);
});

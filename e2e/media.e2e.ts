import { expect, test, type App } from './app';

const card = (app: App, name: string) => app.top.getByRole('button', { name });

test('films are listed by category and year, and play in the viewer @tablet', async ({ app }) => {
  await app.open({ device: app.isTablet ? 'ipad' : 'iphone' });
  await app.openModule('media');
  await expect(app.top.getByRole('heading', { level: 2 })).toHaveText(['2026', '2025']);
  await app.button('Interviews').tap();
  await expect(card(app, 'Storing the day for the night')).toBeVisible();
  await app.expectAccessible();

  await app.button('Our Plants').tap();
  await app.raise('online', false);
  await card(app, 'Jabal Reeh').tap();
  await expect(app.page.locator('ion-toast')).toContainText('The download failed.');
  await app.raise('online', true);
  await card(app, 'Jabal Reeh').tap();
  const viewer = app.documentViewer;
  await expect(viewer.locator('video')).toBeVisible();
  if (!app.isTablet) {
    await expect
      .poll(() => viewer.locator('video').evaluate((film: HTMLVideoElement) => film.videoWidth))
      .toBeGreaterThan(0);
    await app.page.setViewportSize({ width: 844, height: 390 });
    // With its controls, which stand at its lower edge
    await expect(viewer.locator('video')).toBeInViewport({ ratio: 1 });
  }
  await viewer.getByRole('button', { name: 'Share' }).click();
  await app.page.getByRole('button', { name: 'Tweet this' }).click();
  await expect
    .poll(() => app.phoneCalls('twitter'))
    .toEqual([
      {
        text: 'Noorvane Energy - Our Plants - 12/11/2026 - Jabal Reeh: a summer of wind',
        link: expect.stringMatching(/\/files\/media\/wind.mp4\/Jabal%20Reeh_0x\w+\.mp4$/) as unknown,
      },
    ]);
});

test('where the company wants it, Android opens films in a browser tab', async ({ app }) => {
  await app.open({ device: 'android', settings: { media: { openinbrowser: true } } });
  await app.openModule('media');
  await card(app, 'Full year 2025').tap();
  await app.page.getByRole('button', { name: 'Open' }).click();
  await expect.poll(() => app.phoneCalls('browser tab')).toHaveLength(1);
});

test('offline each category shows its own stored list', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.openModule('media');
  await expect(card(app, 'Full year 2025')).toBeVisible();
  await app.serviceShould({ path: '/2/en-gb', status: 500 });
  await app.button('Interviews').tap();
  await expect(app.top.getByText('Connection failed')).toBeVisible();
  await expect(card(app, 'Full year 2025')).toBeHidden();
  await app.serviceShould();
  await app.button('Interviews').tap();
  await expect(card(app, 'Storing the day')).toBeVisible();

  await app.goBack();
  await app.raise('online', false);
  await app.openModule('media');
  await expect(card(app, 'Full year 2025')).toBeVisible();
  await app.button('Interviews').tap();
  await expect(card(app, 'Storing the day')).toBeVisible();
  await app.button('Our Plants').tap();
  await expect(app.top.getByText('No data available.')).toBeVisible();
});

test('a page first opened offline loads when the connection returns', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.settled();
  await app.raise('online', false);
  await app.openModule('media');
  await expect(app.top.getByText('No data available.')).toBeVisible();
  await app.raise('online', true);
  await expect(card(app, 'Full year 2025')).toBeVisible();
});

test('names of categories and dates appear as the service writes them', async ({ app }) => {
  const recording = {
    Year: 2026,
    FileName: '/call.mp3',
    FileType: 'mp3',
    Thumbnail: '',
    Title: 'مكالمة النتائج',
  };
  await app.serviceShould(
    { path: 'media/cat/', text: JSON.stringify([{ Id: 7, Name: 'صوت/صورة' }]) },
    { path: '/7/ar-ae', text: JSON.stringify([{ ...recording, Date: '5 نوفمبر 2026' }]) },
  );
  await app.open({ device: 'iphone', language: 'ar-ae' });
  await app.openModule('media');
  await expect(app.button('صوت/صورة')).toBeVisible();
  // In Arabic the day is on the right of its year
  const place = (words: string) =>
    app.top.getByText('5 نوفمبر 2026').evaluate((element, part) => {
      const text = document.createTreeWalker(element, NodeFilter.SHOW_TEXT).nextNode() as Text;
      const range = document.createRange();
      range.setStart(text, text.data.indexOf(part));
      range.setEnd(text, text.data.indexOf(part) + part.length);
      return range.getBoundingClientRect().x;
    }, words);
  expect(await place('5')).toBeGreaterThan(await place('2026'));
});

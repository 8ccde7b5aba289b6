import type { Locator } from '@playwright/test';
import { expect, test, type App } from './app';

interface Item {
  FileName: string;
  URL: string;
  position?: number;
}

/** Opens the player with the media of a category, as the list of media does */
async function openPlayer(
  app: App,
  category: number,
  index = 0,
  changes: Partial<Item> = {},
): Promise<Item[]> {
  const answer = await app.page.request.get(`/service/api/v1/media/ae-noorvane/${category}/en-gb`);
  const items = ((await answer.json()) as { FileName: string }[]).map((item) => ({
    ...item,
    URL: item.FileName,
    FileName: item.FileName.split('/').at(-1)!,
  }));
  Object.assign(items[index]!, changes);
  await app.openPage('MediaDetailPage', {
    MediaList: items,
    currentTabId: String(category),
    currentTabName: 'Our Plants',
    currentItem: items[index],
  });
  return items;
}

const playback = (app: App, kind: 'video' | 'audio' = 'video') =>
  app.page.evaluate((name) => {
    const { currentTime, paused, src } = document.querySelector(name)!;
    return {
      time: currentTime,
      isPlaying: !paused,
      isStored: src.startsWith('blob:'),
      hasSource: src !== '',
    };
  }, kind);
const expectPlaying = (app: App, kind?: 'video' | 'audio', from = 0.3) =>
  expect.poll(async () => (await playback(app, kind)).time).toBeGreaterThan(from);
const stored = async (app: App) =>
  JSON.parse((await app.page.evaluate(() => localStorage.getItem('3'))) ?? '[]') as Item[];

test('a film starts by itself and keeps its position when another is chosen, which also ends full screen @tablet', async ({
  app,
}) => {
  await app.open({ device: app.isTablet ? 'ipad' : 'iphone' });
  await openPlayer(app, 3, 0, { position: 4 });
  await expectPlaying(app, 'video', 4.2);
  await app.expectAccessible();
  await app.button('Full screen').tap();
  await expect(app.top.getByRole('heading')).toBeHidden();
  await app.button('Next').tap();
  await expect(app.top.getByRole('heading', { name: 'From the desert to the sea' })).toBeVisible();
  await expectPlaying(app);
  expect((await playback(app)).time).toBeLessThan(4);
  await app.button('Previous').tap();
  await expectPlaying(app, 'video', 4.2);
  await expect(app.button('Previous')).toBeDisabled();
  await app.button('Done').tap();
  await expect(app.top.locator('video')).toBeHidden();
  const [first, second] = await stored(app);
  expect(first!.position).toBeGreaterThan(4);
  expect(second!.position).toBeLessThan(4);
});

test('a page above the player pauses the film until the user returns, and a finished film starts again', async ({
  app,
}) => {
  await app.open({ device: 'android' });
  await openPlayer(app, 3, 0, { position: 10 });
  await expectPlaying(app, 'video', 10.2);
  await app.openPage('DisclaimerPage');
  const { time, isPlaying } = await playback(app);
  expect(isPlaying).toBe(false);
  await app.goBack();
  await expectPlaying(app, 'video', time + 0.2);
  await expect(app.button('Play')).toBeVisible();
  await app.goBack();
  expect((await stored(app))[0]!.position).toBe(0);
});

test('media that load after another page has opened don’t play', async ({ app }) => {
  await app.open({ device: 'android' });
  const answers = await app.hold('files/media/');
  await openPlayer(app, 1);
  await expect.poll(() => answers.waiting).toBeGreaterThan(0);
  await app.openPage('DisclaimerPage');
  await answers.release();
  await app.page.waitForTimeout(500);
  expect(await playback(app, 'audio')).toMatchObject({ isPlaying: false });
  await app.goBack();
  await expectPlaying(app, 'audio');
});

test('a download shows its progress, can be cancelled, and replaces a paused stream at the same position', async ({
  app,
}) => {
  await app.open({ device: 'iphone' });
  const [item] = await openPlayer(app, 3, 0, { position: 3 });
  await expectPlaying(app, 'video', 3.2);
  await app.button('Pause').tap();
  const { time } = await playback(app);
  const download = await app.hold('files/media/');
  const start = async () => {
    await app.button('Download').tap();
    await app.page.locator('ion-action-sheet').getByRole('button', { name: 'Download' }).tap();
    await expect(app.top.getByRole('progressbar')).toBeVisible();
  };
  await start();
  await app.button('Cancel').tap();
  await expect(app.top.getByRole('progressbar')).toBeHidden();
  await start();
  await download.release();
  await expect(app.top.getByText('Media added to your phone.')).toBeVisible();
  await expect(app.button('Download')).toBeHidden();
  await expect.poll(() => playback(app)).toMatchObject({ isStored: true, isPlaying: false });
  // The stored file loads its length first, and then moves to the position
  await expect.poll(async () => Math.abs((await playback(app)).time - time)).toBeLessThan(0.5);
  await expect
    .poll(async () => Math.abs(Number(await app.top.getByRole('slider').inputValue()) - time))
    .toBeLessThan(0.5);
  expect(await app.phoneCalls('exclude from backup')).toContain(`Media/3/${item!.FileName}`);

  // The stored file plays and pauses offline
  await app.raise('online', false);
  await app.button('Play').tap();
  await expectPlaying(app, 'video', time + 0.2);
  await app.button('Pause').tap();
  await app.button('Play').tap();
  await expectPlaying(app, 'video', time + 0.6);
});

for (const [what, device, category, kind] of [
  ['a film on an iPhone', 'iphone', 3, 'video'],
  ['a film on an iPad', 'ipad', 3, 'video'],
  ['a recording on an iPhone held sideways', 'iphone', 1, 'audio'],
] as const)
  test(`neither a download nor its message covers a button: ${what}`, async ({ app }) => {
    await app.open({ device });
    if (kind === 'audio') await app.page.setViewportSize({ width: 844, height: 390 });
    await openPlayer(app, category);
    await expectPlaying(app, kind);
    const download = await app.hold('files/media/');
    await app.button('Download').tap();
    await app.page.locator('ion-popover, ion-action-sheet').getByRole('button').first().tap();
    const isFree = async (name: string, cover: Locator) => {
      const [button, above] = [(await app.button(name).boundingBox())!, (await cover.boundingBox())!];
      return button.y + button.height <= above.y || above.y + above.height <= button.y;
    };
    await expect.poll(() => isFree('Pause', app.top.locator('.foot'))).toBe(true);
    await download.release();
    const message = app.top.getByText('Media added to your phone.');
    // The stored file takes over from the streamed one, which shows "Play" for a moment
    for (const name of ['Pause', 'Share'])
      await expect(async () => expect(await isFree(name, message)).toBe(true)).toPass();
  });

test('a download replaces an older version of the same file only', async ({ app }) => {
  await app.open({ device: 'android-tablet' });
  const names = ['Q1_2023_a.mp4', 'Q1_2024_a.mp4', 'Q1_2024_b.mp4'];
  for (const FileName of names) {
    await openPlayer(app, 3, 0, { FileName });
    await app.button('Download').tap();
    await app.page.getByRole('button', { name: 'Yes' }).tap();
    await expect(app.top.getByText('Media added to your phone.')).toBeVisible();
    await app.goBack();
  }
  const isStored = async (FileName: string) => {
    await openPlayer(app, 3, 0, { FileName });
    await expect.poll(async () => (await playback(app)).hasSource).toBe(true);
    const { isStored: found } = await playback(app);
    await app.goBack();
    return found;
  };
  expect([await isStored(names[0]!), await isStored(names[1]!), await isStored(names[2]!)]).toEqual([
    true,
    false,
    true,
  ]);
});

test('a file that can’t be played says so, and the others can be chosen', async ({ app }) => {
  await app.serviceShould({ path: 'wind.mp4', status: 404 });
  await app.open({ device: 'android' });
  await openPlayer(app, 3);
  await expect(app.top.getByText("This item can't be played.")).toBeVisible();
  await app.expectAccessible();
  await app.button('Next').tap();
  await expectPlaying(app);
  await expect(app.top.getByText("This item can't be played.")).toBeHidden();

  await app.button('Menu').tap();
  await app.page.getByRole('button', { name: 'Share' }).click();
  await app.page.getByRole('button', { name: 'Facebook' }).click();
  await expect
    .poll(() => app.phoneCalls('facebook'))
    .toMatchObject([{ text: 'Noorvane Energy - Our Plants - 20/04/2026 - From the desert to the sea.mp4' }]);
});

test('an item without an address says at once that it can’t be played', async ({ app }) => {
  await app.open({ device: 'ipad' });
  await openPlayer(app, 3, 0, { URL: '' });
  await expect(app.top.getByText("This item can't be played.")).toBeVisible();
});

test('an item that needs the network waits for it', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.settled();
  await app.raise('online', false);
  await openPlayer(app, 1);
  await app.page.waitForTimeout(500);
  expect((await playback(app, 'audio')).hasSource).toBe(false);
  await app.raise('online', true);
  await expectPlaying(app, 'audio');
});

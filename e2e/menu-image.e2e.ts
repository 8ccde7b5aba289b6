import { statSync } from 'node:fs';
import { expect, test, type App } from './app';

const sizeOf = (name: string) =>
  statSync(`demo-service/company/ae-noorvane/menu-images/${name}/portrait.jpg`).size;

/** The picture behind the side menu: its orientation and its size in bytes */
const picture = (app: App) =>
  app.page.locator('#velt-leftmenu').evaluate(async (menu) => {
    const address = /url\("(.+)"\)/.exec(getComputedStyle(menu).backgroundImage)?.[1];
    if (!address) return undefined;
    const file = await (await fetch(address)).blob();
    const { width, height } = await createImageBitmap(file);
    return { shape: width > height ? 'landscape' : 'portrait', bytes: file.size };
  });

test('the side menu shows the company’s picture for the tablet’s orientation', async ({ app, page }) => {
  await app.open({ device: 'ipad' });
  await expect.poll(async () => (await picture(app))?.shape).toBe('landscape');
  await page.setViewportSize({ width: 768, height: 1024 });
  await expect.poll(async () => (await picture(app))?.shape).toBe('portrait');
  expect(await app.requests('api/v1/menuimage/')).toHaveLength(1);
  expect((await app.requests('menu-images/')).sort()).toEqual([
    'GET company/ae-noorvane/menu-images/image-default/ipad-pro-landscape.jpg',
    'GET company/ae-noorvane/menu-images/image-default/ipad-pro-portrait.jpg',
    'GET company/ae-noorvane/menu-images/thumbnails/image-default.jpg',
  ]);
});

test('a picture that the company has changed replaces the old one, and is stored for offline use', async ({
  app,
  page,
}) => {
  const start = { device: 'iphone', defaults: { menuimage: { storageTTL: 0 } } };
  await app.open(start);
  await expect.poll(async () => (await picture(app))?.bytes).toBe(sizeOf('image-default'));

  const changed = [{ FileName: 'image-default.jpg', ETag: 'new', Title: '' }];
  await app.serviceShould({ path: 'api/v1/menuimage/', text: JSON.stringify(changed) });
  await page.route('**/image-default/*', async (route) =>
    route.fulfill({
      response: await route.fetch({ url: route.request().url().replace('image-default', 'wind') }),
    }),
  );
  await page.reload();
  await expect.poll(async () => (await picture(app))?.bytes).toBe(sizeOf('wind'));

  await app.open({ ...start, phone: { network: 'none' } });
  await expect.poll(async () => (await picture(app))?.bytes).toBe(sizeOf('wind'));
});

test('after a first start offline the picture comes with the connection, and is asked for once', async ({
  app,
}) => {
  await app.open({
    device: 'iphone',
    phone: { network: 'none' },
    defaults: { menuimage: { storageTTL: 0 } },
  });
  await app.settled();
  expect(await picture(app)).toBeUndefined();
  await app.raise('online', true);
  await expect.poll(async () => (await picture(app))?.bytes).toBe(sizeOf('image-default'));
  await app.raise('resume');
  await app.raise('online', true);
  await app.settled();
  expect(await app.requests('api/v1/menuimage/')).toHaveLength(1);
});

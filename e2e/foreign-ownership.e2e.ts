import { currentTime } from '../demo-service/clock';
import { expect, test } from './app';

test('the page shows the limit and the current level of foreign ownership @tablet', async ({ app }) => {
  await app.open();
  await app.openModule('foreignownership');
  await expect(app.top.getByRole('definition')).toHaveText(['49', '17.86', '8.5']);
  await expect(app.top).toContainText(/Last updated on: \d\d\/\d\d\/\d{4} 15:30/);
  await app.expectAccessible();
});

test('the Arabic report has its own words and digits', async ({ app }) => {
  await app.open({ language: 'ar-ae' });
  await app.openModule('foreignownership');
  await expect(app.top.getByRole('definition').first()).toHaveText('٤٩');
  await expect(app.top).toContainText('عدا ملكية المستثمر الاستراتيجي الأجنبي');
});

test('an invalid response shows a message, and the last valid record stays stored for offline use', async ({
  app,
}) => {
  await app.open({ device: 'android', now: currentTime() });
  await app.openModule('foreignownership');
  const values = app.top.getByRole('definition');
  await expect(values.first()).toHaveText('49');
  await app.goBack();

  await app.serviceShould({ path: 'foreignownership', text: 'null' });
  await app.page.clock.fastForward('10:00');
  await app.openModule('foreignownership');
  await expect(app.top).toContainText('Connection failed.');
  await expect(values).toHaveText(['–', '–', '–']);
  await app.goBack();

  await app.raise('online', false);
  await app.openModule('foreignownership');
  await expect(values.first()).toHaveText('49');
});

test('a request that fails after the connection has returned is repeated once', async ({ app }) => {
  await app.open({ device: 'android', defaults: { common: { retry: '0' } } });
  await app.settled();
  await app.serviceShould({ path: 'foreignownership', status: 500 });
  const answer = await app.hold('foreignownership');
  await app.openModule('foreignownership');
  await expect.poll(() => answer.waiting).toBe(1);
  await app.raise('online', false);
  await app.raise('online', true);
  await answer.release();
  await expect(app.top).toContainText('Connection failed.');
  await expect.poll(() => app.requests('foreignownership')).toHaveLength(2);
  await app.settled();
  expect(await app.requests('foreignownership')).toHaveLength(2);

  await app.serviceShould();
  await app.raise('online', true);
  await expect(app.top.getByRole('definition').first()).toHaveText('49');
});

import { expect, test, type App } from './app';

const openHistory = (app: App) => app.top.getByRole('button', { name: 'Dividend History' }).tap();
const charts = (app: App) => app.top.locator('app-chart');

test('each share has its dividends by year and as a history @tablet', async ({ app }) => {
  await app.open();
  await app.openModule('dividend');
  await expect(charts(app).first().getByRole('img')).toHaveAccessibleName(/^Final \(United Arab Emirates/);
  await expect(charts(app).first()).toContainText('Interim (United Arab Emirates Dirham)');
  await expect(app.top).toContainText('Half of the net profit');
  await app.expectAccessible();

  await openHistory(app);
  const rows = app.top.getByRole('row');
  await expect(rows.filter({ hasText: 'Split' })).toContainText('Final, Split');
  await expect(rows.first().getByText('Pay date')).toBeVisible({ visible: app.isTablet });
  // The column titles stay visible while the rows scroll
  await rows.last().scrollIntoViewIfNeeded();
  await expect(rows.first().getByText('Ex-date')).toBeInViewport();
  await app.expectAccessible();

  await app.changeGlobals({ generalSettings: { separator: { decimal: ',', thousand: '.' } } });
  await expect(rows.nth(1).getByRole('cell').nth(1)).toHaveText(/^0,\d\d United/);

  await app.top.getByRole('button', { name: 'London' }).tap();
  await expect(charts(app).first()).toContainText('Annual (US Dollar)');
});

test('a share whose request fails doesn’t show the dividends of another', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openModule('dividend');
  await expect(charts(app).first()).toContainText('Final');
  await app.serviceShould({ path: '40111', status: 500 });
  await app.top.getByRole('button', { name: 'London' }).tap();
  await expect(charts(app).filter({ hasText: 'No data available.' })).toHaveCount(2);
  await expect(charts(app).first()).not.toContainText('Final');
  await openHistory(app);
  await expect(app.top.getByRole('row')).toHaveCount(1);
  await expect(app.top).toContainText('No data available.');
});

test('offline the stored dividends show, but not under another currency', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openModule('dividend');
  await expect(charts(app).first()).toContainText('Final');
  await app.goBack();
  await app.raise('online', false);
  await app.serviceShould({ path: 'dividend/', status: 500 });
  await app.openModule('dividend');
  await expect(charts(app).first()).toContainText('Final (United Arab Emirates Dirham)');
  await app.goBack();
  await app.changeGlobals({ generalSettings: { currency: { isDefault: false, value: 'USD' } } });
  await app.openModule('dividend');
  await expect(charts(app).first()).toContainText('No data available.');
});

test('in Arabic the table runs from right to left, in its own digits', async ({ app }) => {
  await app.open({ language: 'ar-ae' });
  await app.openModule('dividend');
  await expect(app.top).toContainText('نصف صافي الربح');
  await app.top.getByRole('button', { name: 'سجل التوزيعات' }).tap();
  const cells = app.top.getByRole('row').nth(1).getByRole('cell');
  await expect(cells.first()).toHaveText(/^[٠-٩]{4}$/);
  const [year, type] = await Promise.all([cells.first().boundingBox(), cells.last().boundingBox()]);
  expect(year!.x).toBeGreaterThan(type!.x);
});

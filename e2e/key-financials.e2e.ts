import { expect, test } from './app';

test('key figures by worksheet, each with its history', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openModule('keyfinancials');
  await expect(app.top).toContainText('Audited figures');
  await app.expectAccessible();
  await app.top.getByRole('button', { name: 'Operating profit' }).tap();
  await expect(app.top).toContainText('Before interest and taxes.');
  await app.expectAccessible();

  // The page has buttons for the figures before and after the current one, if they exist
  await app.top.getByRole('button', { name: 'Revenue', exact: true }).tap();
  await expect(app.top.getByRole('button', { name: 'Net profit' })).toHaveCount(0);
  await app.top.getByRole('button', { name: 'Annual Operations' }).tap();
  await expect(app.top).toContainText('Generating capacity');
  await app.goBack();
  await expect(app.top.getByRole('button', { name: 'Annual', exact: true })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
});

test('a company without quarterly figures opens on its annual ones', async ({ app }) => {
  await app.serviceShould({ path: 'keyfinancials/ae-noorvane/en-gb/1', text: '[]' });
  await app.open({ device: 'android', settings: { keyfinancials: { tabs: [], firstfocustab: null } } });
  await app.openModule('keyfinancials');
  await app.top.getByRole('button', { name: 'Revenue' }).tap();
  await expect(app.top.locator('app-key-figure-chart')).toBeVisible();
  await app.goBack();
  await expect(app.top.getByRole('button', { name: 'Annual', exact: true })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
  await expect(app.top).toContainText('Revenue');
});

test('a tablet shows the history beside the list', async ({ app }) => {
  await app.open({ device: 'ipad' });
  await app.openModule('keyfinancials');
  await app.top.getByRole('button', { name: 'Change in cash' }).first().tap();
  await expect(app.top.locator('app-key-figure-chart')).toContainText('three months');
  await app.page.setViewportSize({ width: 1024, height: 500 });
  await app.top.locator('app-key-figure-chart .row').last().scrollIntoViewIfNeeded();
  await expect(app.top.locator('app-latest-value')).not.toBeInViewport();
  await app.top.getByRole('button', { name: 'Quarterly' }).tap();
  await expect(app.top.locator('app-key-figure-chart')).toContainText(/Q\d 20\d\d/);
  // A newly chosen figure starts at the top
  await expect(app.top.locator('app-latest-value')).toBeInViewport();
  await app.expectAccessible();
});

test('the chosen figure stays open when the figures are renewed, also among others of its name', async ({
  app,
}) => {
  const serve = (value: number) => {
    const total = { WorkSheetName: 'Income', SerieName: 'Total', Unit: 'AED' };
    const text = JSON.stringify(
      [1, 2].map((times) => ({ ...total, Data: [{ Key: '2025', Value: times * value }] })),
    );
    return app.serviceShould({ path: 'keyfinancials/', text });
  };
  await serve(10);
  await app.open({ device: 'ipad', now: '2026-11-04T20:00:00+04:00' });
  await app.openModule('keyfinancials');
  await app.top.locator('li button').last().tap();
  await expect(app.top.locator('app-latest-value')).toContainText('20.00');
  await serve(11);
  await app.page.clock.fastForward('12:00:00');
  await app.raise('resume');
  await expect(app.top.locator('app-latest-value')).toContainText('22.00');
});

test('a failed request keeps the stored figures for offline use', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openModule('keyfinancials');
  await expect(app.top).toContainText('Revenue');
  await app.goBack();
  await app.serviceShould({ path: 'keyfinancials/', text: 'null' });
  await app.openModule('keyfinancials');
  await expect(app.top).toContainText('Connection failed.');
  await app.goBack();
  await app.raise('online', false);
  await app.openModule('keyfinancials');
  await expect(app.top).toContainText('Revenue');
  // Notes on the figures, such as "Audited figures", aren't stored
  await expect(app.top).not.toContainText('Audited');
  await app.serviceShould();
  await app.raise('online', true);
  await expect(app.top).toContainText('Audited figures');
});

// The company has no French figures
for (const [language, revenue, spoken] of [
  ['fr-fr', 'Revenue', 'en-gb'],
  ['de-de', 'Umsatz', 'de-de'],
] as const) {
  test(`screen readers speak names of figures in their language: ${language}`, async ({ app }) => {
    await app.open({ device: 'ipad', language });
    await app.openModule('keyfinancials');
    const names = app.top.getByText(revenue, { exact: true });
    await expect(names.first()).toBeVisible();
    expect(
      await names.evaluateAll((all) => all.map((name) => name.closest('[lang]')!.getAttribute('lang'))),
    ).toEqual([spoken, spoken]);
  });
}

import { expect, test } from './app';

test('a question closes by its buttons only, and an alert reports to its page when it closes', async ({
  app,
}) => {
  await app.open({ device: 'android', language: 'ar-ae' });
  // Calls it twice, as a double tap does. The question has to appear once.
  let called = await app.runAfterTap(({ helper, page }) => {
    for (let taps = 0; taps < 2; taps++)
      helper.createConfirm(page, 'Calendar', 'Turn it on?', 'Later', 'Settings');
  });
  const question = app.page.locator('.rtlAlert').getByRole('alertdialog', { name: 'Calendar' });
  await expect(question).toBeVisible();
  await app.expectAccessible();
  await app.page.mouse.click(10, 10);
  await app.raise('back');
  await question.getByRole('button', { name: 'Settings' }).click();
  await expect(question).toBeHidden();
  expect(await called()).toEqual(['closeConfirm']);

  called = await app.runAfterTap(({ helper, page }) => helper.createAlert(page, 'Sign In', 'Not found'));
  await app.page.getByRole('button', { name: 'موافق' }).click();
  await expect.poll(called).toEqual(['closeAlert']);
});

test('an English text in Arabic has its last sign at the end', async ({ app }) => {
  await app.open({ device: 'android', language: 'ar-ae' });
  await app.callHelper('createAlert', null, 'Noorvane P.J.S.C.', 'Try again!');
  for (const text of ['Noorvane P.J.S.C.', 'Try again!']) {
    const [first, last] = await app.page.getByText(text).evaluate((element) => {
      const letters = element.firstChild as Text;
      return [0, letters.length - 1].map((at) => {
        const range = document.createRange();
        range.setStart(letters, at);
        range.setEnd(letters, at + 1);
        return range.getBoundingClientRect().left;
      });
    });
    expect(last).toBeGreaterThan(first!);
  }
});

test("Android's back key closes an alert without the page below", async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openPage('signin');
  const called = await app.runAfterTap(({ helper, page }) =>
    helper.createAlert(page, 'Sign In', 'Not found'),
  );
  await expect(app.page.getByText('Not found')).toBeVisible();
  await app.raise('back');
  await expect(app.page.getByText('Not found')).toBeHidden();
  expect(await called()).toEqual(['closeAlert']);
  await expect(app.top.getByLabel('Email')).toBeVisible();
});

for (const [way, agrees] of Object.entries({ Delete: true, Cancel: false, backdrop: false, back: false })) {
  test(`a question that closes by "${way}" is answered with ${agrees}`, async ({ app }) => {
    await app.open({ device: 'android' });
    const price = app.homePrice;
    await expect(price).toBeVisible();
    const called = await app.runAfterTap(({ helper, page }) => {
      const answered = page as Record<string, () => void>;
      void helper.confirm('', 'Delete?', undefined, 'Delete').then((answer) => answered[String(answer)]!());
    });
    const question = app.page.getByRole('alertdialog');
    await expect(question).toBeVisible();
    if (way === 'backdrop')
      await app.page.locator('ion-alert ion-backdrop').click({ position: { x: 10, y: 10 } });
    else if (way === 'back') await app.raise('back');
    else await question.getByRole('button', { name: way }).click();
    await expect.poll(called).toEqual([String(agrees)]);
    await expect(question).toBeHidden();
    await expect(price).toBeVisible();
  });
}

test('a spinner ends with the response, and when another page opens', async ({ app }) => {
  await app.open({ device: 'android' });
  const spinners = app.page.locator('ion-loading');
  await app.runAfterTap(({ helper }) => {
    const page = {};
    helper.showLoading(page);
    addEventListener('answer', () => helper.hideLoading(page));
  });
  await expect(spinners).toHaveCount(1);
  await app.page.evaluate(() => dispatchEvent(new Event('answer')));
  await expect(spinners).toHaveCount(0);

  await app.runAfterTap(({ helper }) => {
    helper.showLoading({});
    addEventListener('leave', () => helper.goToModule({ moduleName: 'dynamicabout', displayName: '' }));
  });
  await expect(spinners).toHaveCount(1);
  await app.page.evaluate(() => dispatchEvent(new Event('leave')));
  await expect(app.top.getByRole('button', { name: 'Back' })).toBeVisible();
  await expect(spinners).toHaveCount(0);
});

for (const device of ['iphonex', 'android']) {
  test(`pages go back in the user's language: ${device}`, async ({ app }) => {
    await app.open({ device, language: 'ar-ae' });
    await app.runAfterTap(({ helper }) => helper.goToModule({ moduleName: 'dynamicabout', displayName: '' }));
    await app.top.getByRole('button', { name: 'رجوع' }).click();
    await expect(app.homePrice).toBeVisible();
    // The app sets the status bar's colour only beside a notch, to that of the header
    const colors = new Set(await app.phoneCalls('status bar'));
    expect([...colors]).toEqual(device === 'iphonex' ? ['#0B3C49'] : []);
  });
}

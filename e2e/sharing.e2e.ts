import { expect, test } from './app';

const doubleTap = (button: HTMLElement) => {
  button.click();
  button.click();
};

const ways = ['sendViaEmail', 'tweetThis', 'sendViaWhatsApp', 'sendViaFB'];

test('an Android phone offers the four ways to share side by side', async ({ app }) => {
  await app.open({ device: 'android' });
  const called = await app.runAfterTap(({ helper, page, tap }) =>
    helper.showDynamicSharePopup(page, tap, helper.getShareTitle('Noorvane $& Energy')),
  );
  const sheet = app.page.getByRole('dialog', { name: 'Share "Noorvane $& Energy" via' });
  await expect(sheet.getByRole('button')).toHaveText(['Mail', 'Twitter', 'WhatsApp', 'Facebook']);
  await app.expectAccessible();
  await sheet.getByRole('button', { name: 'WhatsApp' }).evaluate(doubleTap);
  await expect(sheet).toBeHidden();
  expect(await called()).toEqual(['sendViaWhatsApp']);
});

for (const device of ['iphone', 'ipad']) {
  test(`an ${device} lists the ways to share by name, in Arabic too`, async ({ app }) => {
    await app.open({ device, language: 'ar-ae' });
    for (const [index, way] of ways.entries()) {
      const called = await app.runAfterTap(({ helper, page, tap }) => helper.showSharePopup(page, tap));
      const buttons = app.page.locator('ion-popover, ion-action-sheet').getByRole('button');
      await expect(buttons).toHaveCount(5);
      if (index === 0) await app.expectAccessible();
      await buttons.nth(index).click();
      await expect(buttons).toHaveCount(0);
      expect(await called()).toEqual([way]);
    }
    const called = await app.runAfterTap(({ helper, page, tap }) => helper.showSharePopup(page, tap));
    await app.page.getByRole('button', { name: 'إلغاء' }).click();
    await expect(app.page.getByRole('button', { name: 'إلغاء' })).toBeHidden();
    expect(await called()).toEqual([]);
  });
}

test('an options menu opens beside the tap, once, and calls what was chosen', async ({ app }) => {
  await app.open({ device: 'android' });
  const called = await app.runAfterTap(({ helper, page, tap }) => {
    const options = [
      { label: 'Open', event: 'onOpen' },
      { label: 'Share', event: 'onShare' },
    ];
    helper.openOptionsMenu(page, tap, options);
    helper.openOptionsMenu(page, tap, options);
  });
  const menu = app.page.locator('ion-popover');
  await expect(menu).toBeFocused();
  await app.expectAccessible();
  await menu.getByRole('button', { name: 'Share' }).evaluate(doubleTap);
  await expect(app.page.getByRole('button', { name: 'Open' })).toBeHidden();
  expect(await called()).toEqual(['onShare']);
});

test('special characters in the subject and links of a mail are kept', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.runAfterTap(({ helper }) =>
    helper.sendMail({ subject: 'R&D #1', lines: ['Results', { link: 'https://files.example/a b.pdf' }] }),
  );
  await expect.poll(() => app.phoneCalls('e-mail')).toHaveLength(1);
  const [mail] = (await app.phoneCalls('e-mail')) as { subject: string; body: string }[];
  expect(mail!.subject).toBe('R&D #1');
  expect(mail!.body).toContain('<span dir="auto">Results</span><br/>');
  expect(mail!.body).toContain('Download Noorvane IR from the app store:');
});

test('on a phone the words of a release can be selected', async ({ app, page }) => {
  await app.open({ device: 'iphone' });
  await app.openModule('pressreleases');
  await app.rowTitles.first().click();
  const text = app.top.locator('app-markup p').first();
  await text.dblclick({ position: { x: 10, y: 10 } });
  expect(await page.evaluate(() => String(getSelection()).trim())).toMatch(/^\w+$/);
});

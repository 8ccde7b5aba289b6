import { test } from './app';

test.fail('an error in a handler of the app fails a test, though the app goes on', async ({ app }) => {
  await app.open();
  await app.run(({ globals }) => {
    globals.homepage!.hideLeftMenu = () => {
      throw new Error('Planted');
    };
  });
  await app.top.getByRole('button', { name: 'Share Graph' }).tap();
});

import { defineConfig } from '@playwright/test';
import { screens } from './e2e/screens';
import { findBrowser } from './tools/browser.mjs';
import { freePort } from './tools/lib.mjs';

// A free port for each run, which its workers inherit: another copy of the project may be under test as well.
// Below those that the system hands out by itself.
const port = (process.env['PORT'] ??= String(await freePort(10_000 + (process.pid % 20_000))));
const baseURL = `http://localhost:${port}/`;

export default defineConfig({
  testDir: 'e2e',
  testMatch: '**/*.e2e.ts',
  fullyParallel: true,
  forbidOnly: !!process.env['CI'],
  // A busy machine may starve a browser for a moment; a real fault fails every time
  retries: 2,
  // Longer times cost only those that fail
  timeout: 60_000,
  expect: { timeout: 10_000 },
  reporter: 'list',
  use: {
    baseURL,
    hasTouch: true,
    isMobile: true,
    locale: 'en-GB',
    timezoneId: 'Asia/Dubai',
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: findBrowser() },
  },
  projects: [
    { name: 'phone', use: { viewport: screens.phone } },
    // What a tablet does as a phone does needs no second run
    { name: 'tablet', use: { viewport: screens.tablet }, grep: /@tablet/ },
  ],
  webServer: {
    command: 'node tools/serve.mjs',
    env: { PORT: port },
    url: baseURL,
    // A server that is there already may serve another build
    reuseExistingServer: false,
  },
});

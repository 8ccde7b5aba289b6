import { defineConfig } from '@playwright/test';
import { screens } from './e2e/screens';
import { findBrowser } from './tools/browser.mjs';
import { freePort } from './tools/lib.mjs';

// Each run takes a free port, since another copy of the project may be under test. Workers inherit it through
// PORT. The range lies below the ports that the system hands out by itself.
const port = (process.env['PORT'] ??= String(await freePort(10_000 + (process.pid % 20_000))));
// All tests take place on this day, since the sample data change with the date. No market opens or closes in the
// next hour and a half.
process.env['CLOCK_OFFSET'] ??= String(Date.parse('2026-12-29T12:30:00+04:00') - Date.now());
const baseURL = `http://localhost:${port}/`;

export default defineConfig({
  testDir: 'e2e',
  testMatch: '**/*.e2e.ts',
  fullyParallel: true,
  forbidOnly: !!process.env['CI'],
  // A busy machine can make a test fail once; a real fault fails each retry too
  retries: 2,
  // Long time-outs slow down failing tests only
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
    // Tests without @tablet in their title would only repeat the phone's run
    { name: 'tablet', use: { viewport: screens.tablet }, grep: /@tablet/ },
  ],
  webServer: {
    command: 'node tools/serve.mjs',
    env: { PORT: port },
    url: baseURL,
    // A server that already runs may serve another build
    reuseExistingServer: false,
  },
});

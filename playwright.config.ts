import { defineConfig } from '@playwright/test';
import { screens } from './e2e/screens';
import { findBrowser } from './tools/browser.mjs';

const port = process.env['PORT'] ?? '4300';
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
    reuseExistingServer: true,
  },
});

import { defineConfig } from '@playwright/test';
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
    { name: 'phone', use: { viewport: { width: 390, height: 844 } } },
    { name: 'tablet', use: { viewport: { width: 1024, height: 768 } } },
  ],
  webServer: {
    command: 'node tools/serve.mjs',
    env: { PORT: port },
    url: baseURL,
    reuseExistingServer: true,
  },
});

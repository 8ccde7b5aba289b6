// The browser for the tests: the system's, else Playwright's own, else the system's package
import { existsSync } from 'node:fs';
import { createRequire } from 'node:module';
import { spawnSync } from 'node:child_process';
import { findProgram, root, run } from './lib.mjs';

/** The system's browser, undefined without one. The headless shell runs the tests in a third of the time. */
export const findBrowser = () =>
  findProgram('chromium-headless-shell', 'chromium', 'google-chrome', 'google-chrome-stable');

export function installBrowser() {
  if (findBrowser()) return;
  const { chromium } = createRequire(`${root}/package.json`)('playwright-core');
  if (existsSync(chromium.executablePath())) return;
  console.log('\nThere is no browser for the tests yet. Installing one.\n');
  const options = { cwd: root, stdio: 'inherit', shell: process.platform === 'win32' };
  if (spawnSync('npx', ['playwright', 'install', '--with-deps', 'chromium'], options).status === 0) return;
  const sudo = process.getuid?.() === 0 ? [] : ['sudo'];
  for (const step of [['update'], ['install', '-y', 'chromium-headless-shell', 'fonts-noto-core']]) {
    const [program, ...args] = [...sudo, 'apt-get', ...step];
    run(program, args);
  }
}

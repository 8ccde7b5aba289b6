// node tools/library-speed.mjs: measures the built app. Fails when a limit is exceeded.
// - Report library: from the tap on a tab to its cached list of 200 reports
// - Media player: to the first picture of a streamed film, compared with a bare video element
// The environment may set PORT and ROUNDS.
/* global document, fetch, indexedDB, MessageChannel, MutationObserver, requestAnimationFrame, window */
import { existsSync } from 'node:fs';
import { createRequire } from 'node:module';
import path from 'node:path';
import { findBrowser } from './browser.mjs';
import { installMissing, root, run, start } from './lib.mjs';

installMissing();
if (!existsSync(path.join(root, 'www/index.html'))) run('node', ['tools/build.mjs']);

const { PORT: port = '4391', ROUNDS: rounds = '5' } = process.env;
const address = `http://localhost:${port}/`;
const { chromium } = createRequire(`${root}/package.json`)('playwright-core');
const server = start('tsx', ['demo-service/main.ts'], { PORT: port, APP: 'www' });
process.on('exit', () => server.kill());
const browser = await chromium.launch({ executablePath: findBrowser() });

/** Limits in milliseconds. The keys say how many times the processor is slowed down. */
const LIST_LIMITS = { 1: 100, 4: 400 };
/** How many times as long as the bare video element the player may take */
const FILM_LIMIT = 1.2;
const median = (values) => values.toSorted((a, b) => a - b)[values.length >> 1];

async function open() {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, deviceScaleFactor: 3 });
  const page = await context.newPage();
  await page.goto(`${address}?appRoot&ionic:animated=false`);
  await page.getByRole('button', { name: 'Document Library' }).first().waitFor();
  return page;
}

async function list(slow) {
  const page = await open();
  await page.evaluate(
    () =>
      new Promise((resolve) => {
        const reports = Array.from({ length: 200 }, (_, index) => ({
          FileName: `FS_Q${(index % 4) + 1}_${2026 - (index >> 2)}_ENG.pdf`,
          ETag: '1',
        }));
        const opening = indexedDB.open('orbesk-app');
        opening.onsuccess = () => {
          const writing = opening.result.transaction('values', 'readwrite');
          const record = { cacheTime: Date.now(), data: reports };
          writing.objectStore('values').put(record, 'report_quarterly_en-gb');
          writing.oncomplete = resolve;
        };
      }),
  );
  await page.getByRole('button', { name: 'Document Library' }).first().click();
  await page.locator('app-report-card img').first().waitFor();
  await page.waitForTimeout(500);
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: slow });
  const times = await page.evaluate(
    () =>
      new Promise((resolve) => {
        const tab = [...document.querySelectorAll('app-scroll-tab button')].find((button) =>
          button.textContent.includes('Quarterly'),
        );
        const started = performance.now();
        const times = {};
        // Runs `action` after the frame that shows the list, ahead of timers
        const afterPaint = (action) => {
          const { port1, port2 } = new MessageChannel();
          port1.onmessage = action;
          port2.postMessage(null);
        };
        new MutationObserver((_, observer) => {
          const cards = document.querySelectorAll('app-report-card');
          if (!cards[0]?.textContent.includes('Q1 2026')) return;
          afterPaint(() => (times.inSight ??= performance.now() - started));
          if (cards.length < 200) return;
          observer.disconnect();
          afterPaint(() => resolve({ ...times, whole: performance.now() - started }));
        }).observe(document.body, { childList: true, subtree: true });
        tab.click();
      }),
  );
  await page.context().close();
  return times;
}

/** Milliseconds from the video element on screen to its first picture */
async function film(isOurs) {
  const page = await open();
  await page.waitForLoadState('networkidle');
  const time = await page.evaluate(async (inPlayer) => {
    const answer = await fetch('/service/api/v1/media/ae-noorvane/3/en-gb');
    const items = (await answer.json()).map((item) => ({
      ...item,
      URL: item.FileName,
      FileName: item.FileName.split('/').at(-1),
    }));
    const firstPicture = (video) =>
      new Promise((resolve) => {
        const started = performance.now();
        video.requestVideoFrameCallback(() => resolve(performance.now() - started));
      });
    if (!inPlayer) {
      const video = document.createElement('video');
      document.querySelector('ion-app').append(video);
      const shown = firstPicture(video);
      Object.assign(video, { src: items[1].URL, autoplay: true });
      return shown;
    }
    const { globals, nav } = window.appRoot;
    const loader = globals.root.findPage('MediaDetailPage');
    await loader();
    const shown = new Promise((resolve) => {
      const poll = () => {
        // A new page is invisible until its transition begins
        const video = document.querySelector('page-media-detail:not(.ion-page-invisible) video');
        if (video) resolve(firstPicture(video));
        else requestAnimationFrame(poll);
      };
      poll();
    });
    void nav.push(loader, { MediaList: items, currentTabId: '3', currentItem: items[1] });
    return shown;
  }, isOurs);
  await page.context().close();
  return time;
}

let isSlow = false;
const report = (what, value, limit) => {
  isSlow ||= value > limit;
  const columns = [value, limit].map((time) => `${time.toFixed(0)} ms`.padStart(10)).join('');
  console.log(what.padEnd(52) + columns + (value > limit ? '  too slow' : ''));
};
try {
  for (let attempt = 0; attempt < 100; attempt++) {
    if (await fetch(address).catch(() => null)) break;
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  for (const [slow, limit] of Object.entries(LIST_LIMITS)) {
    const lists = [];
    for (let round = 0; round < Number(rounds); round++) lists.push(await list(Number(slow)));
    const of = (what) => median(lists.map((times) => times[what]));
    report(`200 stored reports, processor slowed ${slow} times`, of('inSight'), limit);
    console.log(`  those out of sight too: ${of('whole').toFixed(0)} ms`);
  }
  // Both measurements take turns, so that other load on the machine slows both
  const films = { ours: [], bare: [] };
  for (let round = 0; round < Number(rounds); round++) {
    films.bare.push(await film(false));
    films.ours.push(await film(true));
  }
  report(
    'first picture of a film, and 1.2 times the bare one',
    median(films.ours),
    median(films.bare) * FILM_LIMIT,
  );
} finally {
  await browser.close();
}
process.exit(isSlow ? 1 : 0);

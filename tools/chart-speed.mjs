// node tools/chart-speed.mjs: measures how fast the built app draws charts. Fails when a limit is exceeded.
// - Share graph: drawing and following the pointer, compared with the chart library alone and the same prices
// - First chart of a run, compared with the next one
// - Historical prices and comparisons: drawing
// The environment may set PORT and ROUNDS.
/* global document, fetch, indexedDB, MutationObserver, requestAnimationFrame, window */
import { existsSync } from 'node:fs';
import { createRequire } from 'node:module';
import path from 'node:path';
import { findBrowser } from './browser.mjs';
import { installMissing, root, run, start } from './lib.mjs';

installMissing();
if (!existsSync(path.join(root, 'www/index.html'))) run('node', ['tools/build.mjs']);

const { PORT: port = '4390', ROUNDS: rounds = '5' } = process.env;
const address = `http://localhost:${port}/`;
const { chromium } = createRequire(`${root}/package.json`)('playwright-core');
const server = start('tsx', ['demo-service/main.ts'], { PORT: port, APP: 'www' });
process.on('exit', () => server.kill());
const browser = await chromium.launch({
  executablePath: findBrowser(),
});

/** Limits in milliseconds. The keys say how many times the processor is slowed down. */
const LIMITS = { drawn: { 1: 100, 4: 400 }, move: { 1: 4, 4: 16 } };
const FIRST_TO_NEXT = 1.2;
const median = (values) => values.toSorted((a, b) => a - b)[values.length >> 1];

async function open(slow, url) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, deviceScaleFactor: 3 });
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Performance.enable');
  await page.goto(url);
  return {
    context,
    page,
    session,
    throttle: () => session.send('Emulation.setCPUThrottlingRate', { rate: slow }),
  };
}

/** Milliseconds of main thread work for one pointer move, painting included */
async function moving({ page, session }, selector) {
  const busy = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return metrics.find(({ name }) => name === 'TaskDuration').value * 1000;
  };
  const box = await page.locator(selector).last().boundingBox();
  const moves = 60;
  const before = await busy();
  for (let move = 0; move < moves; move++) {
    await page.mouse.move(box.x + ((move + 0.5) * box.width) / moves, box.y + box.height / 2);
  }
  return ((await busy()) - before) / moves;
}

const answeredAt = (page, path = '/chartdata/') =>
  page.evaluate(
    (part) =>
      performance.getEntriesByType('resource').findLast(({ name }) => name.includes(part)).responseEnd,
    path,
  );

/** The time at which a chart is painted whose label contains `text` */
const drawnAt = (page, text) =>
  page.evaluate(
    (words) =>
      new Promise((resolve) => {
        const poll = () => {
          if (document.querySelector(`app-chart [aria-label*="${words}"] canvas`))
            requestAnimationFrame(() => setTimeout(() => resolve(performance.now())));
          else requestAnimationFrame(poll);
        };
        poll();
      }),
    text,
  );

/** The app's share graph: milliseconds from response to paint, and for pointer moves */
async function ours(slow) {
  const tab = await open(slow, `${address}?ionic:animated=false`);
  const { page } = tab;
  await page.getByRole('button', { name: 'Share Graph' }).first().click();
  const chart = page.locator('app-chart [role=img]');
  await chart.and(page.getByLabel(/^Price/)).waitFor();
  await tab.throttle();
  const results = {};
  for (const [what, name] of [
    ['minutes of a day', '1D'],
    ['days of five years', '5Y'],
  ]) {
    const drawn = chart.evaluate(
      (element) =>
        new Promise((resolve) => {
          new MutationObserver((_, observer) => {
            observer.disconnect();
            // The timer runs after the frame that shows the chart
            requestAnimationFrame(() => setTimeout(() => resolve(performance.now())));
          }).observe(element, { attributes: true });
        }),
    );
    await page.getByRole('button', { name, exact: true }).click();
    const end = await drawn;
    results[what] = end - (await answeredAt(page));
    results[`a move over the ${what}`] = await moving(tab, 'app-chart .finger');
  }
  await tab.context.close();
  return results;
}

/** Waits as long as a user reads the home. Meanwhile the app prepares charts, to speed up the first. */
async function homeEntry(page) {
  const entry = page.getByRole('button', { name: 'Share Graph' }).first();
  await entry.waitFor();
  await page.waitForLoadState('networkidle');
  await page.waitForTimeout(5000);
  return entry;
}

/** A run's first two charts, each on a new page with nothing cached: milliseconds from response to paint */
async function firstCharts(slow) {
  const tab = await open(slow, `${address}?ionic:animated=false`);
  const { page } = tab;
  const entry = await homeEntry(page);
  await tab.throttle();
  // Delays the response until the page around the chart is drawn, so that only the chart is measured
  await page.route('**/chartdata/**', (route) => setTimeout(() => void route.continue(), 2000));
  const times = [];
  for (const what of ['first chart', 'next chart']) {
    await page.evaluate(
      () =>
        new Promise((resolve) => {
          const opening = indexedDB.open('orbesk-app');
          opening.onsuccess = () => {
            const clearing = opening.result.transaction('values', 'readwrite');
            clearing.objectStore('values').clear();
            clearing.oncomplete = resolve;
          };
        }),
    );
    const drawn = drawnAt(page, 'Price');
    await entry.click();
    times.push([what, (await drawn) - (await answeredAt(page))]);
    await page.locator('ion-back-button').last().click();
    await page.locator('app-chart').waitFor({ state: 'detached' });
    await page.waitForTimeout(500);
  }
  await tab.context.close();
  return Object.fromEntries(times);
}

/** Historical prices: milliseconds from response to paint, or from tap to paint for a tab opened before */
async function pastPrices(slow) {
  const tab = await open(slow, `${address}?ionic:animated=false&appRoot`);
  const { page } = tab;
  await homeEntry(page);
  await page.evaluate(() => window.appRoot.helper.goToModule({ moduleName: 'historicalprice' }));
  await drawnAt(page, 'Dirham: 2019');
  await tab.throttle();
  const times = {};
  const other = drawnAt(page, 'Dollar: 2015');
  await page.getByRole('button', { name: 'London' }).click();
  times['years of a share'] = (await other) - (await answeredAt(page, '/annual/'));

  await page.evaluate(() =>
    document.addEventListener('click', () => (window.tapped = performance.now()), true),
  );
  const again = drawnAt(page, 'Dirham: 2019');
  await page.getByRole('button', { name: 'Abu Dhabi' }).click();
  times['a tab seen before, from the tap'] = (await again) - (await page.evaluate(() => window.tapped));

  // Delays the response until the page around the candles is drawn, so that only they are measured
  await page.route('**/historicalprice/**', (route) => setTimeout(() => void route.continue(), 2000));
  const candles = drawnAt(page, '5 Day');
  await page.getByRole('button', { name: 'Show Data' }).click();
  times['candles of a day'] = (await candles) - (await answeredAt(page, '/historicalprice/'));
  await tab.context.close();
  return times;
}

/** Comparison: milliseconds from the response for an added line to the paint of all lines */
async function comparedLines(slow) {
  const tab = await open(slow, `${address}?ionic:animated=false&appRoot`);
  const { page } = tab;
  await homeEntry(page);
  await page.evaluate(() => {
    const { globals, nav } = window.appRoot;
    const followed = { KVT: 3071, TDWL: 700700, QMRA: 701200 };
    globals.profileSettings.watchlist = Object.entries(followed).map(([Ticker, Id]) => ({ Id, Ticker }));
    void nav.openModal(globals.root.findPage('CompareTab'), { params: { type: 'watchlist' } });
  });
  await drawnAt(page, 'NRV:');
  await page.getByRole('button', { name: '3Y' }).click();
  await tab.throttle();
  const times = {};
  for (const [at, ticker] of ['NRVG', 'KVT', 'TDWL', 'QMRA'].entries()) {
    const drawn = drawnAt(page, `${ticker}:`);
    await page.locator('.tickers button', { hasText: ticker }).click();
    times[`line ${at + 2} of a comparison`] = (await drawn) - (await answeredAt(page));
  }
  await tab.context.close();
  return times;
}

/** The complete chart library alone with the same prices, without animation and with its own tooltip */
async function plain(slow) {
  const tab = await open(slow, `${address}assets/company/base.json`);
  const { page } = tab;
  await page.addScriptTag({ path: path.join(root, 'node_modules/echarts/dist/echarts.min.js') });
  await tab.throttle();
  const results = {};
  const year = new Date().getFullYear() - 5;
  for (const [what, rows] of [
    ['minutes of a day', '1d/40110'],
    ['days of five years', `40110/${year}1222/99991231`],
  ]) {
    results[what] = await page.evaluate(async (request) => {
      const rows = await (await fetch(`/service/api/v1/chartdata/${request}`)).json();
      const started = performance.now();
      document.body.innerHTML = '<div id="chart" style="width: 358px; height: 250px"></div>';
      const { echarts } = window;
      echarts.init(document.getElementById('chart')).setOption({
        animation: false,
        tooltip: { trigger: 'axis' },
        xAxis: { type: 'category', data: rows.map((row) => row.Date) },
        yAxis: [{ scale: true }, { show: false }],
        series: [
          { type: 'line', areaStyle: {}, symbol: 'none', data: rows.map((row) => row.Close) },
          { type: 'bar', yAxisIndex: 1, data: rows.map((row) => row.Volume) },
        ],
      });
      return new Promise((resolve) =>
        requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - started))),
      );
    }, rows);
    results[`a move over the ${what}`] = await moving(tab, '#chart');
  }
  await tab.context.close();
  return results;
}

let isSlow = false;
try {
  for (let attempt = 0; attempt < 100; attempt++) {
    if (await fetch(address).catch(() => null)) break;
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  for (const slow of [1, 4]) {
    const measured = { ours: [], plain: [], first: [], others: [] };
    // The measurements take turns, so that other load on the machine slows all of them
    for (let round = 0; round < Number(rounds); round++) {
      measured.ours.push(await ours(slow));
      measured.plain.push(await plain(slow));
      measured.first.push(await firstCharts(slow));
      measured.others.push({ ...(await pastPrices(slow)), ...(await comparedLines(slow)) });
    }
    const line = (what, ...columns) => what.padEnd(36) + columns.map((text) => text.padStart(15)).join('');
    console.log(`\n${line(`Processor slowed ${slow} times`, 'share graph', 'library alone', 'limit')}`);
    for (const what of Object.keys(measured.ours[0])) {
      const [mine, other] = ['ours', 'plain'].map((who) => median(measured[who].map((one) => one[what])));
      const limit = LIMITS[what.startsWith('a move') ? 'move' : 'drawn'][slow];
      isSlow ||= mine > limit;
      const columns = [mine, other, limit].map((value) => `${value.toFixed(1)} ms`);
      console.log(line(what, ...columns) + (mine > limit ? '  too slow' : ''));
    }
    const [first, next] = ['first chart', 'next chart'].map((what) =>
      median(measured.first.map((one) => one[what])),
    );
    isSlow ||= first > next * FIRST_TO_NEXT;
    const columns = [first, next, next * FIRST_TO_NEXT].map((value) => `${value.toFixed(1)} ms`);
    console.log(`
${line('', 'first chart', 'next one', 'limit')}
${line('from the answer', ...columns)}
`);
    for (const what of Object.keys(measured.others[0])) {
      const time = median(measured.others.map((one) => one[what]));
      isSlow ||= time > LIMITS.drawn[slow];
      console.log(line(what, ...[time, LIMITS.drawn[slow]].map((value) => `${value.toFixed(1)} ms`)));
    }
  }
} finally {
  await browser.close();
}
process.exit(isSlow ? 1 : 0);

import type { Locator } from '@playwright/test';
import { expect, test } from './app';

interface Word {
  text: string;
  box: DOMRect;
}
type Canvas = HTMLCanvasElement & { words?: Word[] };

/** Charts are drawings, so their words are noted while they are drawn, with the place of their ink */
function noteWords(): void {
  const pen = CanvasRenderingContext2D.prototype;
  const { fillText, clearRect } = pen;
  // Each drawing begins with an empty canvas
  pen.clearRect = function (...area) {
    (this.canvas as Canvas).words = [];
    clearRect.apply(this, area);
  };
  pen.fillText = function (text, x, y) {
    const ink = this.measureText(text);
    const corner = (right: number, down: number) =>
      this.getTransform().transformPoint({ x: x + right, y: y + down });
    const start = corner(-ink.actualBoundingBoxLeft, -ink.actualBoundingBoxAscent);
    const end = corner(ink.actualBoundingBoxRight, ink.actualBoundingBoxDescent);
    const box = new DOMRect(start.x, start.y, end.x - start.x, end.y - start.y);
    ((this.canvas as Canvas).words ??= []).push({ text, box });
    fillText.call(this, text, x, y);
  };
}

/** Words that are cut off or covered. A chart that isn't drawn yet, or not in its present size, is a fault too. */
const faults = (chart: Locator): Promise<string[]> =>
  chart.evaluate((element) => {
    const plot = element.querySelector('.plot')!;
    const canvas = element.querySelector<Canvas>('canvas');
    const isDrawn =
      canvas?.words?.length &&
      !plot.classList.contains('waiting') &&
      canvas.clientWidth === plot.clientWidth &&
      canvas.clientHeight === plot.clientHeight;
    if (!isDrawn) return ['not drawn'];
    const { words = [], width, height } = canvas;
    return words.flatMap(({ text, box }, at) => {
      const isCut = Math.min(box.left, box.top, width - box.right, height - box.bottom) < -1;
      const covered = words.slice(at + 1).filter(({ box: other }) => {
        const across = Math.min(box.right, other.right) - Math.max(box.left, other.left);
        const down = Math.min(box.bottom, other.bottom) - Math.max(box.top, other.top);
        return across > 1 && down > 1;
      });
      return [
        ...(isCut ? [`${text} is cut off`] : []),
        ...covered.map((other) => `${other.text} on ${text}`),
      ];
    });
  });

const years = (count: number) => Array.from({ length: count }, (_, at) => 2027 - count + at);
const dividends = {
  GroupedAnnualDividends: ['ANL', 'FNL', 'INT'].flatMap((DividendType) =>
    years(10).map((y) => ({ DividendType, DateObj: { y }, Dividend: y / 1e4, DividendUnAdj: y / 1e4 })),
  ),
  AnnualYield: years(10).map((y) => ({ DateObj: { y }, YieldPer: (y - 2000) / 20 })),
};
/** Changes of the company's two shares over a year, in percent */
const changes = [40110, 40111].map((Instrument) => ({
  Instrument,
  ChartData: Array.from({ length: 365 }, (_, day) => ({
    Date: new Date(Date.UTC(2025, 2, 4 + day)).toISOString().slice(0, 10),
    Close: 22 * Math.sin(day / 50) - 5,
  })),
}));
/** The day begins at the previous close, and no price falls below it */
const prices = [12.4, 12.5, 12.6].map((Close, hour) => ({ Date: `2026-03-04T1${hour}:00:00`, Close }));
const ticker = { InstrumentId: 40110, Last: 12.6, PrevClose: 12.4, Date: '2026-03-04T12:00:00' };

for (const language of ['en-gb', 'ar-ae'])
  test(`words in charts are whole, and none covers another: ${language} @tablet`, async ({ app }) => {
    const charts = app.top.locator('app-chart');
    const expectWhole = async (count: number) => {
      await app.settled();
      await expect(charts).toHaveCount(count);
      for (const chart of await charts.all()) {
        // Charts are drawn when they come into sight
        await chart.scrollIntoViewIfNeeded();
        await expect.poll(() => faults(chart)).toEqual([]);
      }
    };

    await app.page.addInitScript(noteWords);
    // The demo service's own figures depend on the date
    await app.serviceShould(
      { path: 'ticker/', text: JSON.stringify([ticker]) },
      { path: 'chartdata/1d', text: JSON.stringify(prices) },
      { path: 'chartdata/ae-noorvane', text: JSON.stringify(changes) },
      { path: 'dividend/4011', text: JSON.stringify(dividends) },
    );
    if (!app.isTablet) await app.page.setViewportSize({ width: 360, height: 740 });
    await app.open({ language });
    await expectWhole(app.isTablet ? 1 : 0);

    for (const letters of ['100%', '130%', '200%']) {
      await app.page.evaluate((size) => (document.documentElement.style.fontSize = size), letters);
      await app.openModule('dividend');
      await expectWhole(2);
      await app.top.locator('app-scroll-tab').first().getByRole('button').last().tap();
      await expectWhole(2);
      await app.goBack();
      await app.openModule('factsheet');
      await expectWhole(3);
      await app.goBack();
    }
  });

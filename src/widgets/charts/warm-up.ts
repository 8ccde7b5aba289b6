import type { ChartSeries } from './chart-model';
import { chartOption } from './chart-option';
import { columnsOf } from './columns';

/** Resolves when the screen has nothing to do; not every browser says so */
const idle = () =>
  new Promise<unknown>((resolve) =>
    'requestIdleCallback' in window ? requestIdleCallback(resolve) : setTimeout(resolve, 1000),
  );

/**
 * Draws a chart that nobody sees. The first one of a run takes almost twice as long as the next, and loading the
 * library early alone changes nothing about that.
 */
export async function warmUpCharts(): Promise<void> {
  await idle();
  const { init } = await import('./echarts');
  await idle();
  const [width, height] = [320, 200];
  const points = Array.from({ length: 60 }, (_, day) => [day * 86_400_000, day % 7] as const);
  const sample = { name: '', color: '#000', points, format: String };
  const series: ChartSeries[] = [
    { ...sample, id: 'price', kind: 'area' },
    { ...sample, id: 'volume', kind: 'columns', isBehind: true },
  ];
  const settings = { yLabels: 'all', xLabel: String } as const;
  const look = {
    color: '#000',
    strong: '#000',
    line: '#000',
    ground: '#fff',
    fontFamily: 'sans-serif',
    fontSize: 11,
  };

  const chart = init(document.createElement('div'), null, { width, height });
  chart.setOption(chartOption(series, settings, columnsOf(series, settings, width), width, look));
  chart.getZr().flush();
  chart.dispose();
}

import { createComponent, type ApplicationRef } from '@angular/core';
import type { ChartSeries } from './chart-model';

/** Resolves when the browser is idle. Safari has no `requestIdleCallback`. */
const idle = () =>
  new Promise<unknown>((resolve) =>
    'requestIdleCallback' in window ? requestIdleCallback(resolve) : setTimeout(resolve, 1000),
  );

/**
 * Draws an invisible chart, since the first chart after a start takes almost twice as long as the next ones.
 * Loading the library early isn't enough for that.
 */
export async function warmUpCharts(application: ApplicationRef): Promise<void> {
  await idle();
  const [{ Chart }] = await Promise.all([import('./chart'), import('./echarts')]);
  await idle();
  const hostElement = document.createElement('div');
  hostElement.style.cssText = 'position: fixed; width: 320px; height: 200px; visibility: hidden';
  document.body.append(hostElement);
  const chart = createComponent(Chart, { environmentInjector: application.injector, hostElement });
  application.attachView(chart.hostView);

  const days = Array.from({ length: 400 }, (_, day) => [day * 86_400_000, day % 7] as const);
  const sample = { name: '', color: '#000', points: days, format: String };
  const series: ChartSeries[] = [
    { ...sample, id: 'price', kind: 'area' },
    { ...sample, id: 'volume', kind: 'columns', isBehind: true },
  ];
  chart.setInput('series', series);
  // Draws twice, since browsers compile code only when it runs again
  for (const yLabels of ['all', 'ends'] as const) {
    chart.setInput('settings', { yLabels, xLabel: String });
    await new Promise((resolve) => setTimeout(resolve, 300));
    await idle();
  }
  chart.destroy();
  hostElement.remove();
}

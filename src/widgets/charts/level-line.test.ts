import { LineChart } from 'echarts/charts';
import { GridComponent, MarkLineComponent } from 'echarts/components';
import { init, setPlatformAPI, use } from 'echarts/core';
import { SVGRenderer } from 'echarts/renderers';
import type { ChartSeries } from './chart-model';
import { chartOption } from './chart-option';
import { columnsOf } from './columns';

/** Position of the line between the ends of the axis, from 0 (lower end) to 1 */
function heightOf(value: number, [min, max]: [number, number]): number {
  const points = [min, max].map((price, minute): [number, number] => [
    Date.UTC(2026, 2, 4, 10, minute),
    price,
  ]);
  const series: ChartSeries[] = [
    { id: 'price', name: 'Price', kind: 'area', color: 'teal', points, format: String },
  ];
  const settings = { groupWidth: 0, min, max, line: { value, label: String(value), color: 'red' } };
  const size = { width: 360, height: 200 };
  const widthOf = (text: string) => 7 * text.length;
  const look = { color: '', strong: '', line: '', ground: '', fontFamily: '', fontSize: 11, widthOf };
  use([GridComponent, LineChart, MarkLineComponent, SVGRenderer]);
  setPlatformAPI({ measureText: (text) => ({ width: widthOf(text) }) });
  const chart = init(null, null, { renderer: 'svg', ssr: true, ...size });
  chart.setOption(chartOption(series, settings, columnsOf(series, settings, size.width), size, look));
  const line = /d="M[\d.]+ ([\d.]+)[^"]*"[^>]*stroke="red"/.exec(chart.renderToSVGString());
  const [bottom, top] = [min, max].map((price) => chart.convertToPixel({ yAxisIndex: 0 }, price));
  chart.dispose();
  return (bottom! - Number(line?.[1])) / (bottom! - top!);
}

it.each([
  [0.477, [0.476, 0.484], 0.125],
  [1.284, [1.281, 1.285], 0.75],
  [12.3, [12.2, 12.4], 0.5],
] as const)('draws the level of %d between %j where it belongs', (value, ends, height) => {
  expect(heightOf(value, [...ends])).toBeCloseTo(height, 1);
});

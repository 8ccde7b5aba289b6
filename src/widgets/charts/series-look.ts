import type { ChartPoint, ChartSeries } from './chart-model';
import { WIDEST, type ColumnLook } from './column-look';
import { onTop } from './column-values';
import type { Columns } from './columns';

export interface Text {
  color: string;
  fontFamily: string;
  fontSize: number;
}

/** Width of the dot at the last point in pixels */
export const DOT = 9;
const CORNERS = [4, 4, 0, 0];
const SMALL_CORNERS = [2, 2, 0, 0];

/** Style of a single point: its own colour, round corners on top of a stack, or the dot of the last price */
export function pointLook(
  { colorOf, isStacked, hasDot, color, lineColor = color }: ChartSeries,
  { xs, values }: Columns,
  at: number,
  column: number,
  ground: string,
): object | undefined {
  const value = values[at]![column];
  if (!value) return undefined;
  if (hasDot && column === xs.length - 1) {
    const rim = { color: lineColor, borderColor: ground, borderWidth: 2 };
    return { symbol: 'circle', symbolSize: DOT, itemStyle: rim };
  }
  const own = colorOf?.([xs[column]!, ...value] as unknown as ChartPoint);
  const isTop = isStacked && !values.slice(0, at).some((above) => above[column]);
  if (!own && !isTop) return undefined;
  return { itemStyle: { ...(own && itemStyle(own)), ...(isTop && { borderRadius: CORNERS }) } };
}

export function drawnAs(series: ChartSeries, text: Text, ground: string, look?: ColumnLook): object {
  const { kind, color, lineColor = color, lineWidth = 2, isBehind, isStacked, labels, format } = series;
  if (kind === 'candles')
    return {
      type: 'candlestick',
      barWidth: series.candleWidth,
      itemStyle: { ...itemStyle(color), borderWidth: 2 },
    };
  if (kind === 'columns')
    return {
      type: 'bar',
      // Borders in the background colour separate stacked columns
      itemStyle: {
        color,
        ...(isStacked
          ? { borderColor: ground, borderWidth: 1 }
          : { borderRadius: isBehind ? SMALL_CORNERS : CORNERS }),
      },
      barCategoryGap: look?.gap ?? '25%',
      barMaxWidth: WIDEST,
      stack: isStacked ? 'all' : undefined,
      stackOrder: 'seriesDesc',
      label: labels && {
        ...text,
        color: labels.color,
        ...(labels.position === 'top' ? onTop(!!look?.isTurned) : { position: labels.position }),
        fontSize: look?.fontSize,
        rotate: look?.isTurned ? 90 : 0,
        show: true,
        formatter: ({ value }: { value: unknown }) => (typeof value === 'number' ? format(value) : ''),
      },
    };
  return {
    type: 'line',
    symbol: 'none',
    showAllSymbol: true,
    connectNulls: true,
    lineStyle: { color: lineColor, width: lineWidth },
    areaStyle: kind === 'area' ? areaStyle(series) : undefined,
  };
}

function areaStyle({ color, fill = 0.5, fadeHeight }: ChartSeries) {
  if (!fadeHeight && fill !== 'fade') return { origin: 'start', color, opacity: fill };
  return {
    origin: 'start',
    opacity: fadeHeight ? 1 : 0.18,
    color: {
      type: 'linear',
      // Gradient over pixels from the top of the plot, or over the area itself
      ...(fadeHeight ? { global: true, x: 0, y: 0, x2: 0, y2: fadeHeight } : { x: 0, y: 0, x2: 0, y2: 1 }),
      colorStops: [
        { offset: 0, color },
        { offset: 1, color: 'rgba(196, 196, 196, 0)' },
      ],
    },
  };
}

/** The library has separate colours for rising and falling candles. Both are the same here. */
const itemStyle = (color: string) => ({ color, color0: color, borderColor: color, borderColor0: color });

/**
 * The parts of the chart library that the app uses. Import this file with `import()` only, because it is
 * large.
 */
import { BarChart, CandlestickChart, LineChart } from 'echarts/charts';
import { GridComponent, MarkLineComponent } from 'echarts/components';
import { init, use } from 'echarts/core';
import { CanvasRenderer } from 'echarts/renderers';

use([BarChart, CandlestickChart, LineChart, GridComponent, MarkLineComponent, CanvasRenderer]);

export { init };

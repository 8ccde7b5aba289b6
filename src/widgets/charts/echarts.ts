/** The chart library, as much of it as is drawn here. Reached through `import()` only: it is large. */
import { BarChart, CandlestickChart, LineChart } from 'echarts/charts';
import { GridComponent, MarkLineComponent } from 'echarts/components';
import { init, use } from 'echarts/core';
import { CanvasRenderer } from 'echarts/renderers';

use([BarChart, CandlestickChart, LineChart, GridComponent, MarkLineComponent, CanvasRenderer]);

export { init };

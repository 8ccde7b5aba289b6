import { GlobalVars } from '../../common/global-vars';
import type { DividendHistoryRecord } from '../../services/dividend-service';
import { historyRows } from './history-rows';

const globals = Object.assign(new GlobalVars(), {
  configData: {},
  phrasesData: { Dividend: { FNL: 'Final', INT: 'Interim', split: 'Split' } },
});
const options = {
  globals,
  currency: { code: 'AED', name: 'Dirham', decimalDigits: 2, isConverted: false },
  instrument: { instrumentid: 1, name: {}, currencycode: 'AED', dividend: { showCorporateActions: true } },
};
const record = (y: number, ExDate: string | null, more: Partial<DividendHistoryRecord> = {}) => ({
  DividendType: 'FNL',
  DateObj: { y },
  Dividend: 0.11,
  DividendUnAdj: 0.22,
  ExDate,
  PayDate: null,
  ...more,
});

it('puts the latest first, and a dividend without a readable day last in its year', () => {
  const rows = historyRows(
    [
      record(2024, 'soon'),
      record(2026, '2026-05-01T00:00:00', { DividendType: 'INT', corporateActions: 'split' }),
      record(2026, '2026-05-01T00:00:00', { Dividend: null, PayDate: '2026-05-12' }),
      record(2024, '2024-10-01T00:00:00'),
      record(2026, '2026-10-01T00:00:00'),
    ],
    options,
  );
  expect(rows.map((row) => Object.values(row).join(' | '))).toEqual([
    '2026 | 0.11 | Dirham | 01/10/2026 |  | Final',
    '2026 | – |  | 01/05/2026 | 12/05/2026 | Final',
    '2026 | 0.11 | Dirham | 01/05/2026 |  | Interim, Split',
    '2024 | 0.11 | Dirham | 01/10/2024 |  | Final',
    '2024 | 0.11 | Dirham |  |  | Final',
  ]);
});

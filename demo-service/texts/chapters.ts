import { companyOf } from '../companies';
import type { Figures } from '../figures';
import { storyOf } from '../stories/story';
import { millions } from './wording';

const gigawattHours = ({ electricity = 0 }: Figures): string => electricity.toLocaleString('en');

/** Chapters of a report after its first page. Other documents use some of them. Titles begin with "# ". */
export function chapters(code: string, now: Figures, before: Figures) {
  const { chapters: own, words } = storyOf(code);
  const company = companyOf(code).names.en;
  const values: Record<string, string | undefined> = {
    company,
    electricity: gigawattHours(now),
    formerElectricity: gigawattHours(before),
  };
  const filled = (paragraphs: string[]) =>
    paragraphs.map((text) => text.replace(/\{(\w+)\}/g, (_, name: string) => values[name] ?? ''));
  return {
    strategy: filled(own.strategy),
    results: [
      '# Results of operations',
      `Revenue was ${millions(now.revenue, now.currency)}, after ${millions(before.revenue, now.currency)} in the same period of the year before. Higher demand brought two thirds of the difference, prices that follow inflation the rest. Net profit came to ${millions(now.profit, now.currency)}, after ${millions(before.profit, now.currency)}.`,
      'Operating costs grew more slowly than revenue. Maintenance is planned for the months when demand is low, and most spare parts are kept in one store. Staff costs rose with the number of employees.',
      'Interest is fixed for nine tenths of the loans. A change of one percentage point in market rates would therefore move the yearly result by less than one per cent.',
    ],
    operations: filled(own.operations),
    finances: filled(own.finances),
    risks: filled(own.risks),
    people: filled(own.people),
    outlook: [
      '# Outlook',
      `The company expects revenue to grow by a ${words.pace.en} single-digit percentage in the coming twelve months. Investments will stay at the level of this year. The dividend policy does not change: half of the net profit goes to the shareholders, in two payments a year.`,
    ],
    notes: [
      '# Notes',
      'Figures follow the International Financial Reporting Standards and are rounded to the million, so that sums may differ slightly. Statements about the future rest on what was known on the day of publication; actual results may differ from them.',
    ],
  };
}

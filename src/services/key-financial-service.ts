import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { knownNumber } from '../common/helper/numbers';
import type { ServiceMessage } from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { NO_ANSWER, listIn, listOf } from '../data/list-of';
import { Requests, dataOr } from '../data/requests';
import { passingKeys } from '../data/stored-keys';

/** A key figure with its history */
export interface KeyFinancialSeries {
  WorkSheetName: string;
  SerieName: string;
  /** The latest period last */
  Data: KeyFinancialPoint[];
  DecimalPlaces?: number;
  Unit?: string;
  /** Markup; each is a paragraph */
  Notes?: string[];
}

export interface KeyFinancialPoint {
  /** "2025", "Q3 2026" */
  Key: string;
  Value: number | null;
}

/** What a company says of all its figures, by language; markup */
export type KeyFinancialNotes = Record<string, { Annual?: string; Quarterly?: string } | undefined>;

const isSeries = (row: unknown): row is KeyFinancialSeries =>
  typeof (row as Partial<KeyFinancialSeries> | null)?.SerieName === 'string';
const isPoint = (point: unknown): point is KeyFinancialPoint => typeof point === 'object' && point !== null;
const isNotes = (data: unknown): data is KeyFinancialNotes =>
  typeof data === 'object' && data !== null && !Array.isArray(data);

/** Key figures of the company, annual or quarterly. Every page has its own instance. */
@Injectable()
export class KeyFinancialService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly store = inject(KeyValueStore);

  /** `NO_ANSWER`, an empty list, when there is no answer */
  load(
    companyCode: string,
    language: string,
    isAnnual: unknown,
  ): Promise<KeyFinancialSeries[] | ServiceMessage> {
    return this.series(`keyfinancials/${companyCode}/${language}/${period(isAnnual)}`);
  }

  /** For times without a connection. Only an answer takes the place of what is stored. */
  keep(series: KeyFinancialSeries[], isAnnual: boolean): void {
    if (series !== NO_ANSWER) void this.store.set(storedKey(isAnnual), JSON.stringify(series));
  }

  /** `NO_ANSWER` when there was never one */
  async stored(isAnnual: boolean): Promise<KeyFinancialSeries[]> {
    const list = listIn(await this.store.get(storedKey(isAnnual)));
    return list ? seriesOf(list) : NO_ANSWER;
  }

  /** The figures that stand on the factsheet */
  loadFactSheet(
    companyCode: string,
    language: string,
    isAnnual: unknown,
  ): Promise<KeyFinancialSeries[] | ServiceMessage> {
    return this.series(`factsheet/${companyCode}/${language}/${period(isAnnual)}`, {
      Authorization: `Basic ${this.globals.contentCredential}`,
    });
  }

  /** An empty list when there is no answer */
  async loadNote(
    companyCode: string,
    language: string,
    isAnnual: unknown,
  ): Promise<KeyFinancialNotes | never[]> {
    const path = `keyfinancials/Notes/${companyCode}/${language}/${period(isAnnual)}`;
    const answer = await this.requests.send(this.globals.servicesUrl + path, {
      onlineOnly: false,
      accept: isNotes,
    });
    return answer.outcome === 'ok' ? answer.data : NO_ANSWER;
  }

  private async series(
    path: string,
    headers?: Record<string, string>,
  ): Promise<KeyFinancialSeries[] | ServiceMessage> {
    const answer = await this.requests.send(this.globals.servicesUrl + path, {
      headers,
      onlineOnly: false,
      accept: listOf(isSeries),
    });
    const series = dataOr(answer, NO_ANSWER);
    return Array.isArray(series) && series.length > 0 ? seriesOf(series) : series;
  }
}

const storedKey = (isAnnual: boolean): string =>
  isAnnual ? passingKeys.annualFigures : passingKeys.quarterlyFigures;

/** Only true itself asks for annual figures */
const period = (isAnnual: unknown): 0 | 1 => (isAnnual === true ? 0 : 1);

/** What of an answer or its stored copy can be used */
export const seriesOf = (data: unknown): KeyFinancialSeries[] =>
  Array.isArray(data) ? data.filter(isSeries).map(withPoints) : [];

const withPoints = (series: KeyFinancialSeries): KeyFinancialSeries => ({
  ...series,
  Data: Array.isArray(series.Data) ? series.Data.filter(isPoint).map(pointOf) : [],
  // A single note may come as a text
  ...(series.Notes && { Notes: [series.Notes].flat() }),
});

/** Numbers may arrive as text, by which 99 would be more than 1000 */
function pointOf({ Key, Value }: { Key?: string | number; Value: unknown }): KeyFinancialPoint {
  const value = knownNumber(Value);
  return { Key: String(Key ?? ''), Value: Number.isFinite(value) ? value : null };
}

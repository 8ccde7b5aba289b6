import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { knownNumber } from '../common/helper/numbers';
import type { ServiceMessage } from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { NO_ANSWER, listIn, listOf } from '../data/list-of';
import { Requests, dataOr } from '../data/requests';
import { cacheKeys } from '../data/stored-keys';

/** A key figure over several periods */
export interface KeyFinancialSeries {
  WorkSheetName: string;
  SerieName: string;
  /** Oldest period first */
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

/** Notes on all key figures, by language, as markup */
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

  /** Returns `NO_ANSWER`, an empty list, after a failure */
  load(
    companyCode: string,
    language: string,
    isAnnual: unknown,
  ): Promise<KeyFinancialSeries[] | ServiceMessage> {
    return this.series(`keyfinancials/${companyCode}/${language}/${period(isAnnual)}`);
  }

  /** Stores an answer for offline use. A failure doesn't overwrite it. */
  keep(series: KeyFinancialSeries[], isAnnual: boolean): void {
    if (series !== NO_ANSWER) void this.store.set(storedKey(isAnnual), JSON.stringify(series));
  }

  /** The last stored answer, or `NO_ANSWER` */
  async stored(isAnnual: boolean): Promise<KeyFinancialSeries[]> {
    const list = listIn(await this.store.get(storedKey(isAnnual)));
    return list ? seriesOf(list) : NO_ANSWER;
  }

  /** The key figures for the factsheet */
  loadFactSheet(
    companyCode: string,
    language: string,
    isAnnual: unknown,
  ): Promise<KeyFinancialSeries[] | ServiceMessage> {
    return this.series(`factsheet/${companyCode}/${language}/${period(isAnnual)}`, {
      Authorization: `Basic ${this.globals.contentCredential}`,
    });
  }

  /** Returns an empty list after a failure */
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
  isAnnual ? cacheKeys.annualFigures : cacheKeys.quarterlyFigures;

/**
 * Service code of the period: 0 for annual, 1 for quarterly. Values other than `true`, such as "true", mean
 * quarterly.
 */
const period = (isAnnual: unknown): 0 | 1 => (isAnnual === true ? 0 : 1);

/** The valid series of an answer or of its stored copy */
export const seriesOf = (data: unknown): KeyFinancialSeries[] =>
  Array.isArray(data) ? data.filter(isSeries).map(withPoints) : [];

const withPoints = (series: KeyFinancialSeries): KeyFinancialSeries => ({
  ...series,
  Data: Array.isArray(series.Data) ? series.Data.filter(isPoint).map(pointOf) : [],
  // A single note may come as a text
  ...(series.Notes && { Notes: [series.Notes].flat() }),
});

/** Converts numbers that arrive as text: compared as text, "99" would be more than "1000" */
function pointOf({ Key, Value }: { Key?: string | number; Value: unknown }): KeyFinancialPoint {
  const value = knownNumber(Value);
  return { Key: String(Key ?? ''), Value: Number.isFinite(value) ? value : null };
}

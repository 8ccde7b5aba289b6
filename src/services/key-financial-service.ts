import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import type { ServiceMessage } from '../common/records';
import { NO_ANSWER, listOf } from '../data/list-of';
import { Requests, dataOr } from '../data/requests';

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

/** Key figures of the company, annual or quarterly. Every page has its own instance; the pages keep what they want. */
@Injectable()
export class KeyFinancialService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);

  /** `NO_ANSWER`, an empty list, when there is no answer */
  load(
    companyCode: string,
    language: string,
    isAnnual: unknown,
  ): Promise<KeyFinancialSeries[] | ServiceMessage> {
    return this.series(`keyfinancials/${companyCode}/${language}/${period(isAnnual)}`);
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

/** Only true itself asks for annual figures */
const period = (isAnnual: unknown): 0 | 1 => (isAnnual === true ? 0 : 1);

/** What of an answer or its stored copy can be used */
export const seriesOf = (data: unknown): KeyFinancialSeries[] =>
  Array.isArray(data) ? data.filter(isSeries).map(withPoints) : [];

const withPoints = (series: KeyFinancialSeries): KeyFinancialSeries => ({
  ...series,
  Data: Array.isArray(series.Data) ? series.Data.filter(isPoint) : [],
});

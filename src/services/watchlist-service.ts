import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import type { ListType, ProfileInstrument } from '../common/records';
import { NO_ANSWER, listOf } from '../data/list-of';
import { Requests } from '../data/requests';
import { instruments } from '../providers/profile-service';

interface ComparedRow {
  InstrumentId: number;
  Ticker?: string | null;
  Name?: string | null;
}

/** An instrument's latest price */
export interface CompareRow extends ComparedRow {
  Price: number | null;
  ChangePro: number | null;
  Currency: string;
}

/** Change of an instrument over three months, over 52 weeks and since the start of the year, in percent */
export interface PerformanceChangeRow extends ComparedRow {
  Change3M: number | null;
  Change52W: number | null;
  ChangeYTD: number | null;
}

const isInstrument = (item: unknown): item is ProfileInstrument =>
  (item as Partial<ProfileInstrument> | null)?.Id !== undefined;
const isCompared = (row: unknown): row is CompareRow & PerformanceChangeRow =>
  (row as Partial<ComparedRow> | null)?.InstrumentId !== undefined;

/**
 * Search, prices and performance of other companies' shares and of indices. Lists are empty without an
 * answer.
 */
@Injectable({ providedIn: 'root' })
export class WatchlistService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);

  /** Leaves out the company's own shares */
  async getSearchData(type: ListType, text: string, count: number): Promise<ProfileInstrument[]> {
    const found = await this.ask(`${type}/${encodeURIComponent(text)}/${count}`, isInstrument);
    if (found.length === 0) return found;
    const own = this.globals.configData?.common?.instruments ?? [];
    return instruments(found).filter(
      ({ Id }) => !own.some(({ instrumentid }) => String(instrumentid) === String(Id)),
    );
  }

  getCompareData = (type: ListType, ids: string): Promise<CompareRow[]> =>
    this.ask(`${type}/compare/${ids}`, isCompared);

  getPerformanceData = (type: ListType, ids: string): Promise<PerformanceChangeRow[]> =>
    this.ask(`${type}/performance/${ids}`, isCompared);

  private async ask<T>(path: string, isRow: (row: unknown) => row is T): Promise<T[]> {
    const answer = await this.requests.send(this.globals.servicesUrl + path, { accept: listOf(isRow) });
    return answer.outcome === 'ok' ? answer.data.filter(isRow) : NO_ANSWER;
  }
}

import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { pathDate, readDate } from '../common/helper/dates';
import { knownNumber } from '../common/helper/numbers';
import type { ListType, ServiceMessage } from '../common/records';
import { Requests, dataOr } from '../data/requests';

/** Input of the investment calculator */
export interface ICalInput {
  instrumentid: number;
  getByAmount: boolean;
  /** Unformatted numbers ("1234.5"). `getByAmount` decides which of the two is used. */
  amount: string;
  noOfShares: string;
  /** "2026-03-05" */
  startDate: string;
  endDate: string;
  /** Whether dividends are reinvested */
  dividends: boolean;
}

export interface ICalResult {
  ShareBought: number;
  StartPrice: number;
  EndPrice: number;
  EndValue: number;
  /** "2026-03-05T00:00:00" */
  StartDate: string;
  EndDate: string;
}

/** Change of another instrument over the same period */
export interface ICalCompareRow {
  InstrumentId: number;
  Ticker: string;
  Name?: string;
  Change: number | null;
  ChangePro: number | null;
  Currency?: string | null;
}

const isDay = (value: unknown): boolean => typeof value === 'string' && value !== '' && !!readDate(value);
const isResult = (data: unknown): data is ICalResult => {
  const { ShareBought, StartPrice, EndPrice, EndValue, StartDate, EndDate } = (data ?? {}) as ICalResult;
  const figures = [ShareBought, StartPrice, EndPrice, EndValue].map(knownNumber);
  return figures.every(Number.isFinite) && [StartDate, EndDate].every(isDay);
};
/** Numbers may arrive as text */
const resultOf = (data: ICalResult): ICalResult => ({
  ...data,
  ShareBought: knownNumber(data.ShareBought),
  StartPrice: knownNumber(data.StartPrice),
  EndPrice: knownNumber(data.EndPrice),
  EndValue: knownNumber(data.EndValue),
});
const isComparison = (data: unknown): data is ICalCompareRow[] =>
  Array.isArray(data) && data.length > 0 && data.every((row) => typeof row === 'object' && row !== null);

/**
 * Investment calculator and comparison with other instruments. Answers aren't cached. Every page has its own
 * instance.
 */
@Injectable()
export class ICalService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);

  async getICalData(input: ICalInput): Promise<ICalResult | ServiceMessage | null> {
    const { instrumentid, getByAmount, amount, noOfShares, startDate, endDate, dividends } = input;
    const value = getByAmount
      ? `byamount/${instrumentid}/${amount}`
      : `byshares/${instrumentid}/${noOfShares}`;
    const path = `investmentcalculator/${value}/${pathDate(startDate)}/${pathDate(endDate)}/${dividends}`;
    const answer = await this.requests.send(this.globals.servicesUrl + path + this.currency, {
      onlineOnly: false,
      accept: isResult,
    });
    return answer.outcome === 'ok' ? resultOf(answer.data) : dataOr(answer, null);
  }

  /** `from` and `to` as "20260305". Index values are never converted into another currency. */
  async getCompareData(
    type: ListType,
    ids: string,
    from: string,
    to: string,
  ): Promise<ICalCompareRow[] | ServiceMessage | null> {
    const path = `${type}/${ids}/${from}/${to}${type === 'watchlist' ? this.currency : ''}`;
    const answer = await this.requests.send(this.globals.servicesUrl + path, {
      onlineOnly: false,
      accept: isComparison,
    });
    return dataOr(answer, null);
  }

  private get currency(): string {
    const { isDefault, value } = this.globals.generalSettings.currency;
    return isDefault ? '' : `/${value}`;
  }
}

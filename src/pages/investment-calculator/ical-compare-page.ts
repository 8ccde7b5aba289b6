import { Component, inject, input, viewChild } from '@angular/core';
import type { GlobalVars } from '../../common/global-vars';
import { knownNumber } from '../../common/helper/numbers';
import { getPhrase } from '../../common/helper/phrases';
import type { ListType } from '../../common/records';
import { Helper } from '../../helper/helper';
import { FollowedTable, type Cells } from '../../panels/followed-table/followed-table';
import { ICalService, type ICalCompareRow } from '../../services/ical-service';
import type { Period } from './investment-days';

/** Compares the company's shares with the user's watchlist or indices over the period of an investment */
@Component({
  selector: 'page-ical-compare',
  imports: [FollowedTable],
  providers: [ICalService],
  template: `
    <app-followed-table
      name="icalcompare"
      [type]="type()"
      [days]="[
        { key: 'From', day: period().start },
        { key: 'To', day: period().end },
      ]"
      [titles]="[phrase('Change'), phrase('ChangePercent')]"
      [ask]="ask"
      [cells]="cells"
    />
  `,
})
export class ICalComparePage {
  static readonly modalLook = (globals: GlobalVars) => ({
    label: getPhrase(globals, 'Compare'),
    hasStack: true,
  });

  readonly type = input.required<ListType>();
  readonly period = input.required<Period>();

  private readonly helper = inject(Helper);
  private readonly service = inject(ICalService);
  private readonly table = viewChild(FollowedTable);

  ionViewWillEnter(): void {
    this.table()?.enter();
  }

  protected phrase = (key: string): string => this.helper.getPhrase(key, 'InvestmentCalculator');

  protected ask = (ids: string) => {
    const [from, to] = [this.period().start, this.period().end].map((day) => this.helper.pathDate(day));
    return this.service.getCompareData(this.type(), ids, from!, to!);
  };

  protected cells = ({ Change, ChangePro, Currency }: ICalCompareRow): Cells => {
    const digits = this.helper.getDecimalDigits(Currency ?? '');
    const unit = Currency ? this.helper.getCurrencyName(Currency) : '';
    const change = { text: this.helper.formatChange(Change, { digits, plus: true }), unit };
    const percent = {
      text: this.helper.formatChange(ChangePro, { digits: Math.max(2, digits), plus: true, unit: '%' }),
      tone: (ChangePro ?? 0) < 0 ? 'negative-bg' : 'possitive-bg',
    };
    const isMissing = (value: unknown) => Number.isNaN(knownNumber(value));
    return [isMissing(Change) ? undefined : change, isMissing(ChangePro) ? undefined : percent];
  };
}

import { Component, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { MISSING } from '../../common/helper/changes';
import { knownNumber } from '../../common/helper/numbers';
import { getServiceLanguage } from '../../common/helper/phrases';
import { isServiceMessage } from '../../common/records';
import { section } from '../../common/section';
import { CachedRecords } from '../../data/cached-records';
import { NO_ANSWER, whyMissing, type Missing } from '../../data/list-of';
import { dataOr } from '../../data/requests';
import { cacheKeys } from '../../data/stored-keys';
import { Helper } from '../../helper/helper';
import { answerTime, askAgain, renewWhenOld } from '../../providers/recovery';
import {
  KeyFinancialService,
  seriesOf,
  type KeyFinancialPoint,
  type KeyFinancialSeries,
} from '../../services/key-financial-service';
import { FadingEdges } from '../../widgets/fading-edges';
import { NoData } from '../../widgets/no-data/no-data';
import type { FactsheetSettings } from './factsheet-settings';
import { keyFigureTable, type KeyFigureTable } from './key-figure-table';
import { SectionHeader } from './section-header';

const PHONE_PERIODS = 3;

/** Table of the company's key figures in the latest periods */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- company style sheets know the section by this name
  selector: 'factsheet-keyfigures',
  imports: [FadingEdges, NoData, SectionHeader],
  providers: [KeyFinancialService],
  templateUrl: './key-figures-section.html',
  styleUrl: './key-figures-section.scss',
})
export class FactSheetKeyFigures {
  private readonly globals = inject(GlobalVars);
  private readonly service = inject(KeyFinancialService);
  private readonly records = inject(CachedRecords);
  protected readonly helper = inject(Helper);
  private readonly settings = section<FactsheetSettings>(this.globals, 'factsheet') ?? {};
  protected readonly language = getServiceLanguage(this.globals, 'keyfinancials');
  protected readonly blanks = [1, 2, 3, 4, 5, 6];
  protected unit = '';
  /** Undefined while loading */
  protected table?: KeyFigureTable;
  protected missing: Missing = 'empty';
  private answeredAt?: number;

  constructor() {
    void this.load();
    askAgain(
      () => this.table?.groups.length === 0,
      () => this.load(),
    );
    renewWhenOld(
      () => this.answeredAt,
      () => this.load(),
    );
  }

  protected get title(): string {
    return this.helper.getPhrase('keyfigures') + (this.unit && ` (${this.unit})`);
  }

  /** Adds the unit if it differs from the one in the title */
  protected nameOf({ SerieName, Unit }: KeyFinancialSeries): string {
    return !Unit || Unit === this.unit || SerieName.includes(`(${Unit})`)
      ? SerieName
      : `${SerieName} (${Unit})`;
  }

  protected valueOf({ DecimalPlaces: digits }: KeyFinancialSeries, point?: KeyFinancialPoint): string {
    if (!point || !Number.isFinite(knownNumber(point.Value))) return MISSING;
    return this.helper.formatNumber(point.Value, digits, !!this.settings.usebracketfornegative);
  }

  private async load(): Promise<void> {
    const { keyfigures } = this.settings;
    const list = keyfigures ? await this.series(keyfigures.showannual) : [];
    if (list.length > 0) this.answeredAt = answerTime(this.globals);
    else if (this.answeredAt !== undefined) return;
    const most = this.globals.isTablet ? (keyfigures?.maximumperiods ?? Infinity) : PHONE_PERIODS;
    this.unit = list[0]?.Unit ?? '';
    this.table = keyFigureTable(list, most, ({ WorkSheetName }) =>
      keyfigures?.datagrouping ? WorkSheetName : keyfigures?.nogroupingheadertitle || '',
    );
  }

  /** Loads the figures. Empty lists aren't cached. */
  private async series(isAnnual: unknown): Promise<KeyFinancialSeries[]> {
    const { companyCode, generalSettings, keyfinancials, isOnline } = this.globals;
    const answer = await this.records.load<KeyFinancialSeries[]>({
      key: cacheKeys.factsheetFigures(generalSettings.language.value),
      // A copy that is exactly `storageTTL` old is still valid
      timeToLive: keyfinancials.storageTTL + 1,
      accept: (data): data is KeyFinancialSeries[] => Array.isArray(data),
      keep: (list) => seriesOf(list).length > 0,
      request: async () => {
        const list = await this.service.loadFactSheet(companyCode, generalSettings.language.value, isAnnual);
        if (isServiceMessage(list)) return { outcome: 'refused' };
        return list === NO_ANSWER ? { outcome: 'failed' } : { outcome: 'ok', data: list };
      },
    });
    const list = dataOr(answer, NO_ANSWER);
    this.missing = whyMissing(list, isOnline);
    return seriesOf(list);
  }
}

import { Component, inject, input } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { MISSING } from '../../common/helper/changes';
import { inEasternArabicOrder } from '../../common/helper/numbers';
import { getServiceLanguage } from '../../common/helper/phrases';
import type { Missing } from '../../data/list-of';
import { Helper } from '../../helper/helper';
import type { AnalystCompanyEntry, AnalystParticipant } from '../../services/analyst-consensus-service';
import { LoadingContentAnimation } from '../../widgets/loading-content/loading-content-animation';
import { NoData } from '../../widgets/no-data/no-data';
import { withBreaks } from '../../widgets/word-breaks';

export interface ListedFirm extends AnalystCompanyEntry {
  /** Whether the contacts of its analysts are visible */
  isExpand: boolean;
}

interface Fact {
  label: string;
  value: string;
  /** Language of the value, if it is a text of the data service */
  language?: string;
}

/** Values of `Rating` that mean "no rating", and their phrases */
const UNKNOWN: Record<string, string | undefined> = {
  'Not available': 'notavailable',
  'Not public': 'notpublic',
};

/** By `LastRatingValue`, since firms name their ratings in words and languages of their own */
const TONES: Record<number, string | undefined> = {
  1: 'buy-rating',
  2: 'outperform-rating',
  3: 'hold-rating',
  4: 'underperform-rating',
  5: 'sell-rating',
};

/** `LastRatingValue` of a firm without a rating */
const UNRATED = 6;

/** Firms that rate the share. A tap expands the contacts of a firm's analysts. */
@Component({
  selector: 'app-analyst-list',
  imports: [LoadingContentAnimation, NoData],
  templateUrl: './analyst-list.html',
  styleUrl: './analyst-list.scss',
})
export class AnalystList {
  readonly columns = input.required<readonly string[]>();
  /** Undefined while loading */
  readonly firms = input.required<readonly ListedFirm[] | undefined>();
  /** Reason for an empty list */
  readonly missing = input<Missing>('empty');

  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly withBreaks = withBreaks;
  protected readonly language = getServiceLanguage(this.globals, 'analystconsensus');
  protected readonly isTablet = this.globals.isTablet;
  protected readonly companyName = this.helper.getCompanyName();

  protected get canExpand(): boolean {
    return this.columns().includes('Analyst');
  }

  protected expand(firm: ListedFirm): void {
    if (this.canExpand) firm.isExpand = !firm.isExpand;
  }

  protected phrase(key: string): string {
    return this.helper.getPhrase(key, 'AnalystConsensus');
  }

  protected ratingOf({ Rating = '' }: ListedFirm): string {
    const phrase = UNKNOWN[Rating];
    return phrase ? this.phrase(phrase) : Rating;
  }

  protected ratingId({ Rating }: ListedFirm): string | null {
    return Rating ? `rating-item-${Rating.toLowerCase()}` : null;
  }

  protected toneOf({ LastRatingValue = 0 }: ListedFirm): string {
    return TONES[LastRatingValue] ?? '';
  }

  /** Phone numbers arrive with another character in place of the "+" */
  protected phoneOf({ Phone }: AnalystParticipant): string {
    if (!Phone) return MISSING;
    const number = `+${Phone.slice(1)}`;
    return this.globals.generalSettings.language.value === 'ar-ae' ? inEasternArabicOrder(number) : number;
  }

  /** Further facts about an analyst. Unknown ones are left out. */
  protected factsOf(firm: ListedFirm, analyst: AnalystParticipant): Fact[] {
    const { CoverStart = '', CoverSector = '', CoverRegion = '', LastRated } = analyst;
    const isRated = firm.LastRatingValue !== UNRATED && !!LastRated;
    const rated = this.helper.dateText(LastRated, this.globals.generalSettings.shortDateFormat) || MISSING;
    const covered = `${this.phrase('covered')} ${this.companyName} ${this.phrase('since')}`;
    return [
      { label: covered, value: CoverStart },
      { label: this.phrase('sectors'), value: CoverSector, language: this.language },
      { label: this.phrase('regions'), value: CoverRegion, language: this.language },
      { label: this.phrase('lastratinginput'), value: isRated ? rated : '' },
    ].filter(({ value }) => value);
  }

  protected write(address: string): void {
    this.helper.openExternalLink(`mailto:${address}`);
  }

  /** Dials the number without its extension: "ext 12" */
  protected call({ Phone }: AnalystParticipant): void {
    if (Phone) this.helper.openExternalLink(`tel:${Phone.split(/e/i)[0]!.trim()}`);
  }
}

import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { MISSING } from '../../common/helper/changes';
import { currentLanguage } from '../../common/helper/phrases';
import { Helper } from '../../helper/helper';
import { answerTime, askAgain, renewWhenOld } from '../../providers/recovery';
import {
  ForeignOwnershipService,
  type ForeignOwnershipRecord,
} from '../../services/foreign-ownership-service';
import { NoData } from '../../widgets/no-data/no-data';
import { PageHeader } from '../../widgets/page-header/page-header';
import { ownershipTexts } from './ownership-texts';

/** Limit on foreign ownership of the company, and the actual share */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- company style sheets know the page by this name
  selector: 'foreign-ownership',
  imports: [IonContent, NoData, PageHeader],
  providers: [ForeignOwnershipService],
  templateUrl: './foreign-ownership-page.html',
  styleUrl: './foreign-ownership-page.scss',
})
export class ForeignOwnershipPage {
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  /** Undefined while loading, null after a failed request */
  private foreignData?: ForeignOwnershipRecord | null;
  private answeredAt?: number;

  constructor() {
    const service = inject(ForeignOwnershipService);
    const load = async () => {
      const answer = await service.getForeignOwnershipData(this.globals.companyCode);
      this.foreignData = answer ?? this.foreignData ?? null;
      if (answer) this.answeredAt = answerTime(this.globals);
    };
    void load();
    askAgain(() => this.isMissing, load);
    renewWhenOld(() => this.answeredAt, load);
  }

  protected get texts() {
    return ownershipTexts(currentLanguage(this.globals));
  }

  protected get isLoading(): boolean {
    return this.foreignData === undefined;
  }

  protected get isMissing(): boolean {
    return this.foreignData === null;
  }

  /**
   * Date and time as the service writes them. In Arabic a mark puts the hour behind the date. It stands at
   * the end, so that a date with English words still runs from left to right.
   */
  protected get updatedAt(): string {
    return this.value('datetime_standard') + (this.globals.isArabic ? '\u200f' : '');
  }

  protected value(field: keyof ForeignOwnershipRecord): string {
    if (this.isLoading) return '';
    const value = this.foreignData?.[field] ?? '';
    return value === '' ? MISSING : this.helper.convertToArabic(value);
  }
}

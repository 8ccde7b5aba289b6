import { Directive, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import type { Missing } from '../../data/list-of';
import { Helper } from '../../helper/helper';
import { AppConfigService } from '../../providers/app-config-service';
import { PageStack } from '../../providers/page-stack';
import { NoData } from '../../widgets/no-data/no-data';
import { PageHeader } from '../../widgets/page-header/page-header';
import { ChoiceList, type Choice } from './choice-list';

/** The value of the first row, which follows the phone or the company */
export const DEFAULT = 'default';

/** What the template of a choice page needs; all of them have the same one */
export const CHOICE_IMPORTS = [ChoiceList, IonButton, IonContent, NoData, PageHeader];

/**
 * A page on which the user chooses one of several, "Default" among them. "Done" is there once another row than at
 * first is marked; "Cancel" and the way back change nothing.
 */
@Directive()
export abstract class ChoicePage {
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly config = inject(AppConfigService);
  protected readonly pages = inject(PageStack);

  /** Phrases of the section "Settings" */
  protected abstract readonly title: string;
  protected readonly notesAbove: string[] = [];
  protected readonly noteBelow: string = '';
  /** Undefined while they are on their way; an empty list says that there is nothing to choose */
  protected abstract choices?: Choice[];
  /** Why there is nothing to choose */
  protected missing: Missing = 'empty';

  /** The marked row */
  protected chosen: string;
  protected readonly first: string;
  private isLeaving = false;
  private hasLeft = false;

  constructor(present: string) {
    this.chosen = this.first = present;
  }

  /**
   * Gets ready for a choice, and answers with what makes it, in one step. Undefined when that isn't possible: the page
   * has said why, and stays.
   */
  protected abstract prepare(value: string): Promise<(() => void) | undefined>;

  protected withDefault = (choices: Choice[]): Choice[] => [
    { value: DEFAULT, label: this.text('Default') },
    ...choices,
  ];

  protected text = (key: string): string => this.helper.getPhrase(key, 'Settings');

  ionViewWillLeave(): void {
    this.hasLeft = true;
  }

  protected cancel(): void {
    void this.pages.pop();
  }

  protected async done(): Promise<void> {
    if (this.isLeaving) return;
    this.isLeaving = true;
    this.hasLeft = false;
    const choose = await this.prepare(this.chosen);
    if (choose && !this.hasLeft) {
      choose();
      this.config.setGeneralSettingsData();
      await this.pages.pop();
    }
    this.isLeaving = false;
  }
}

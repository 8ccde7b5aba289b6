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

/** Value of the row "Default", which follows the phone or the company */
export const DEFAULT = 'default';

/** Imports of the template that all choice pages share */
export const CHOICE_IMPORTS = [ChoiceList, IonButton, IonContent, NoData, PageHeader];

/**
 * A page with one choice among several, including "Default". "Done" appears when the choice differs from the
 * initial one. "Cancel" and "Back" change nothing.
 */
@Directive()
export abstract class ChoicePage {
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly config = inject(AppConfigService);
  protected readonly pages = inject(PageStack);

  /** Key of a phrase in the section "Settings" */
  protected abstract readonly title: string;
  protected readonly notesAbove: string[] = [];
  protected readonly noteBelow: string = '';
  /** Undefined while they are loading, empty when there are none */
  protected abstract choices?: Choice[];
  /** Why there are no choices */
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
   * Loads what the choice needs, and returns the function that applies it. Undefined on failure: then an
   * alert has told the user, and the page stays open.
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

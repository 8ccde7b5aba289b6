import { NgComponentOutlet } from '@angular/common';
import { Component, inject, type Type } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { currentLanguage } from '../../common/helper/phrases';
import { section } from '../../common/section';
import { Helper } from '../../helper/helper';
import { PageHeader } from '../../widgets/page-header/page-header';
import { AdditionalSection, DynamicAbout, DynamicContact } from './company-text-sections';
import { FactSheetDividendPerShare, FactSheetDividendYield } from './dividend-sections';
import type { FactsheetSettings } from './factsheet-settings';
import { FactSheetKeyFigures } from './key-figures-section';
import { FactSheetChartPage } from './share-chart-section';
import { DynamicSharePerformance } from './share-performance-section';

const SECTIONS = new Map<string, Type<unknown>>([
  ['about', DynamicAbout],
  ['chart', FactSheetChartPage],
  ['performance', DynamicSharePerformance],
  ['keyfigures', FactSheetKeyFigures],
  ['contact', DynamicContact],
  ['dividendpershare', FactSheetDividendPerShare],
  ['dividendyield', FactSheetDividendYield],
  ['additionalsection', AdditionalSection],
]);

const MOST = 8;

/** Summary of the company on one page. Each section loads its own data, so that none waits for another. */
@Component({
  selector: 'page-factsheet',
  imports: [IonContent, NgComponentOutlet, PageHeader],
  template: `
    <ion-header [pageTitle]="title" />
    <ion-content>
      <div class="column">
        @for (section of sections; track $index) {
          <ng-container [ngComponentOutlet]="section" />
        }
      </div>
    </ion-content>
  `,
})
export class FactSheetPage {
  private readonly globals = inject(GlobalVars);
  protected readonly title = inject(Helper).getPhrase('factsheet');
  protected readonly sections = this.order()
    .flatMap((key) => SECTIONS.get(key) ?? [])
    .slice(0, MOST);

  /** Keys of the sections in their order. An empty list for a language is valid and shows no section. */
  private order(): string[] {
    const { moduleorder } = section<FactsheetSettings>(this.globals, 'factsheet') ?? {};
    const order = moduleorder?.[currentLanguage(this.globals)] ?? moduleorder?.['en-gb'];
    return Array.isArray(order) ? order : [];
  }
}

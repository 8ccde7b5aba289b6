import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { byLanguage } from '../../common/helper/phrases';
import { TooltipComponent } from '../../widgets/tooltip/tooltip-component';

/**
 * Widgets whose own screens are still to come, where the browser tests can reach them. No menu leads here, and the
 * page goes with the first list of ticker symbols.
 */
@Component({
  selector: 'page-widget-samples',
  imports: [IonContent, TooltipComponent],
  template: `
    <ion-content>
      <div id="symbols" tabindex="0">
        @for (share of shares; track $index) {
          <div class="cell">
            <app-tooltip
              tooltipColor="var(--color-text)"
              parentRelativeID="symbols"
              [tooltipTicker]="share.ticker"
              [tooltipName]="share.name"
              [tooltipId]="'sample-' + $index"
            />
          </div>
        }
      </div>
    </ion-content>
  `,
  styles: `
    #symbols {
      position: relative;
      display: grid;
      grid-template-columns: repeat(4, 1fr);
      height: 300px;
      overflow-y: auto;
    }

    .cell {
      min-width: 0;
      padding: var(--space-4);
    }
  `,
})
export class WidgetSamplesPage {
  private readonly globals = inject(GlobalVars);
  protected readonly shares = Array.from({ length: 10 }, () =>
    (this.globals.configData?.common?.instruments ?? []).map(({ ticker, name }) => ({
      ticker,
      name: byLanguage(this.globals, name),
    })),
  ).flat();
}

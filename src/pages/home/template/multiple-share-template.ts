import { Component } from '@angular/core';
import { Slides } from '../../../widgets/slides/slides';
import { DisclaimerButton } from '../base/disclaimer-button';
import { HOME_SERVICES, HomeBase } from '../base/home-base';
import type { HomeOptions } from '../base/home-options';
import { HomeFrame } from './home-frame';
import { ShareBlock, type ShareLook } from './share-block';

/** A home with all the company's shares, or its indices, as slides below the modules */
@Component({
  selector: 'page-home-multipleshare',
  imports: [DisclaimerButton, HomeFrame, ShareBlock, Slides],
  providers: HOME_SERVICES,
  template: `
    <app-home-frame hasLink>
      @if (ticker.slides.length > 0) {
        <app-slides
          [name]="helper.getPhrase('SharePrice', 'InvestmentCalculator')"
          [count]="ticker.slides.length"
          (slideChange)="activeSlide = $event"
        >
          @for (slide of ticker.slides; track slide.InstrumentId) {
            <app-share-block [slide]="slide" [look]="look" [isActive]="activeSlide === $index" />
          }
        </app-slides>
        <app-disclaimer-button [class.beside-dots]="ticker.slides.length > 1" />
      } @else if (!ticker.hasNoData) {
        <app-share-block [look]="look" />
      }
    </app-home-frame>
  `,
  styles: `
    app-slides {
      --color-accent: #fff;
      --color-line: rgb(255 255 255 / 35%);

      /* Long words of the disclaimer button would cover dots in the middle */
      &:has(+ app-disclaimer-button:not(:empty)) {
        --dots-place: start;
      }
    }

    app-disclaimer-button {
      align-self: end;
      margin-block-start: calc(-1 * var(--space-3));
      --color-accent: #fff;

      &.beside-dots {
        margin-block-start: -41px;
      }

      /* Gives the space of a missing disclaimer button to the prices */
      &:empty {
        display: none;
      }
    }
  `,
})
export class MultipleShareTemplate extends HomeBase {
  override readonly options: HomeOptions = {
    calendarDetail: 'detail-calendar25',
    push: 'wanted',
    isUnderStatusBar: true,
    prices: { refreshesAlways: true, areUnconverted: true, derivesZeroClose: true },
    menu: { addsMembers: true },
  };

  protected activeSlide = 0;

  protected readonly look: ShareLook = { percentDigits: 'chosen', plusFromZero: true, hasManyCharts: true };
}

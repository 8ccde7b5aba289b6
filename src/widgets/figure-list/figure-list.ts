import { Component, booleanAttribute, input } from '@angular/core';
import { MISSING } from '../../common/helper/changes';
import { Markup } from '../markup/markup';
import { withBreaks } from '../word-breaks';

/** A row of the list, with formatted texts */
export interface Figure {
  /** Style class of the row */
  id: string;
  label: string;
  /** A note behind the label: "custom" for a currency that the user has chosen */
  mark?: string;
  value: string;
  /** Numbers don't wrap, words may */
  isNumber?: boolean;
  /** Unit or currency of the value: "US Dollar" */
  unit?: string;
  /** The value is a text of the company that may contain HTML */
  isMarkup?: boolean;
  /** Style class for a rise or a fall, from `toneOf` */
  tone?: string;
}

/**
 * A list of labels and values: `<app-figure-list [caption]="phrases.marketdata" [figures]="figures" />`.
 * `FigureRows` creates the figures.
 */
@Component({
  selector: 'app-figure-list',
  imports: [Markup],
  template: `
    @if (caption()) {
      <h2 class="title-band">{{ withBreaks(caption()) }}</h2>
    }
    <ng-content />
    <dl class="figures">
      @for (figure of figures(); track $index) {
        <div [class]="figure.id">
          <dt>
            {{ figure.label }}
            @if (figure.mark) {
              <span class="currency-custom">({{ figure.mark }})</span>
            }
          </dt>
          <dd [class]="figure.tone ?? ''">
            @if (figure.isMarkup) {
              <app-markup [html]="figure.value" dir="auto" />
            } @else {
              <bdi
                [class.number]="figure.isNumber"
                [class.placeholder]="isWaiting() && figure.value === missing"
                >{{ figure.value }}</bdi
              >
              @if (figure.unit) {
                <small>{{ figure.unit }}</small>
              }
            }
          </dd>
        </div>
      }
    </dl>
  `,
  styleUrl: './figure-list.scss',
})
export class FigureList {
  /** Empty if the page shows a title of its own above the list */
  readonly caption = input('');
  readonly figures = input.required<readonly Figure[]>();
  /** Whether the missing values are still loading */
  readonly isWaiting = input(false, { transform: booleanAttribute });
  protected readonly missing = MISSING;
  protected readonly withBreaks = withBreaks;
}

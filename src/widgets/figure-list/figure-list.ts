import { Component, booleanAttribute, input } from '@angular/core';
import { MISSING } from '../../common/helper/changes';
import { Markup } from '../markup/markup';
import { withBreaks } from '../word-breaks';

/** A value with its name, ready to be read */
export interface Figure {
  /** Style class of the row */
  id: string;
  label: string;
  /** Set apart behind the label: "custom" for a currency that the user chose */
  mark?: string;
  value: string;
  /** Stays in one piece, where words may break */
  isNumber?: boolean;
  /** What the value is in: "US Dollar" */
  unit?: string;
  /** The company's own text, which may hold markup */
  isMarkup?: boolean;
  /** Style classes of a rise or a fall, from `toneOf` */
  tone?: string;
}

/** Names at the start, values at the end: `<app-figure-list [caption]="phrases.marketdata" [figures]="figures" />`. `FigureRows` makes the figures. */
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
  /** Without one the list stands below a title of the page's own */
  readonly caption = input('');
  readonly figures = input.required<readonly Figure[]>();
  /** Whether the values that are missing are on their way */
  readonly isWaiting = input(false, { transform: booleanAttribute });
  protected readonly missing = MISSING;
  protected readonly withBreaks = withBreaks;
}

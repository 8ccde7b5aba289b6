import { Component, input, model } from '@angular/core';
import { Flag } from './flag';

export interface Choice {
  value: string;
  label: string;
  /** Language of the label, if it isn't the app's */
  language?: string;
  /** For currencies: a flag and the code, as the company writes it, stand before the name */
  currency?: { code: string; shown: string };
}

/** A list of radio buttons: `<app-choice-list name="Currency" [choices]="currencies" [(chosen)]="code" />` */
@Component({
  selector: 'app-choice-list',
  imports: [Flag],
  template: `
    <div class="list" role="radiogroup" [attr.aria-label]="name()">
      @for (choice of choices(); track choice.value) {
        <div>
          <label>
            @if (choice.currency) {
              <app-flag [code]="choice.currency.code" />
            }
            <span class="label">
              @if (choice.currency) {
                <b>{{ choice.currency.shown }}</b> -
              }
              <bdi [attr.lang]="choice.language">{{ choice.label }}</bdi>
            </span>
            <input
              type="radio"
              [name]="name()"
              [value]="choice.value"
              [checked]="choice.value === chosen()"
              (change)="chosen.set(choice.value)"
            />
          </label>
        </div>
      }
    </div>
  `,
  styleUrls: ['../../widgets/setting-rows/settings.scss', './choice-list.scss'],
})
export class ChoiceList {
  readonly name = input.required<string>();
  readonly choices = input.required<Choice[]>();
  readonly chosen = model.required<string>();
}

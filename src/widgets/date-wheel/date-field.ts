import { Component, inject, input, model } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { dateText } from '../../common/helper/dates';
import { PageStack } from '../../providers/page-stack';
import { Icon } from '../icons/icon';
import { veltCalendar } from '../icons/icons';
import type { DateWheel } from './date-wheel';
import { dayWithin } from './wheel-days';

const dateWheel = () => import('./date-wheel').then((file) => file.DateWheel);

/**
 * A field for a day between `min` and `max`, which the user picks with wheels:
 *
 *     <app-date-field label="Start date" [(day)]="startDay" [min]="firstDay" [max]="yesterday" />
 *
 * Days are texts like "2026-03-05". The code of the wheels loads when they are first opened.
 */
@Component({
  selector: 'app-date-field',
  imports: [Icon],
  template: `
    <button type="button" (click)="choose()">
      <span class="label">{{ label() }}</span>
      <span class="value">{{ text }}</span>
      <app-icon [svg]="icon" />
    </button>
  `,
  styleUrl: './date-field.scss',
})
export class DateField {
  readonly label = input.required<string>();
  readonly day = model.required<string>();
  readonly min = input<string>();
  readonly max = input.required<string>();

  private readonly globals = inject(GlobalVars);
  private readonly pages = inject(PageStack);
  protected readonly icon = veltCalendar;

  protected get text(): string {
    return dateText(this.globals, this.day(), this.globals.generalSettings.shortDateFormat);
  }

  protected async choose(): Promise<void> {
    const closed = await this.pages.openModal<DateWheel, string>(
      dateWheel,
      { label: this.label(), day: this.day(), bounds: { min: this.min(), max: this.max() } },
      { cssClass: 'sheet', label: this.label(), backdropDismiss: true, closesAlone: true },
    );
    // `min` and `max` may have changed while the wheels were open
    if (closed?.data) this.day.set(dayWithin(closed.data, { min: this.min(), max: this.max() }));
  }
}

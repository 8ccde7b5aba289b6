import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonPicker } from '@ionic/angular/ion-picker';
import { IonPickerColumn } from '@ionic/angular/ion-picker-column';
import { IonPickerColumnOption } from '@ionic/angular/ion-picker-column-option';
import { GlobalVars } from '../../common/global-vars';
import { dayOf, partsOf } from '../../common/days';
import { pickerNames } from '../../common/helper/dates';
import { convertToArabic } from '../../common/helper/numbers';
import { currentLanguage, getPhrase } from '../../common/helper/phrases';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';
import { dayWithin, wheelDays, type DayBounds } from './wheel-days';

type Part = 'year' | 'month' | 'day';

/** The modal of a date field, with wheels for day, month and year. Closes with the chosen day as its data. */
@Component({
  selector: 'app-date-wheel',
  imports: [IonPicker, IonPickerColumn, IonPickerColumnOption],
  templateUrl: './date-wheel.html',
  styleUrl: './date-wheel.scss',
})
export class DateWheel {
  readonly label = input.required<string>();
  readonly day = input.required<string>();
  readonly bounds = input.required<DayBounds>();

  private readonly globals = inject(GlobalVars);
  private readonly close: CloseModal<string> = modalCloser();
  private readonly chosen = linkedSignal(() => dayWithin(this.day(), this.bounds()));
  protected readonly phrase = (key: string): string => getPhrase(this.globals, key);
  /** Labels of the wheels in the user's language, from the browser: "Month" */
  private readonly names = new Intl.DisplayNames(currentLanguage(this.globals), { type: 'dateTimeField' });

  /**
   * Wheels in the order of the user's language: East Asian languages begin with the year. The framework
   * always puts them from left to right, so Arabic needs the reverse order.
   */
  protected readonly wheels = computed(() => {
    const { years, months, days } = wheelDays(this.chosen(), this.bounds());
    const [year, month, day] = partsOf(this.chosen());
    const { monthNames } = pickerNames(this.globals);
    const option = (value: number) => ({ value, text: convertToArabic(this.globals, value) });
    const wheels = [
      { part: 'day' as const, label: this.names.of('day'), value: day, options: days.map(option) },
      {
        part: 'month' as const,
        label: this.names.of('month'),
        value: month,
        options: months.map((value) => ({ value, text: monthNames[value - 1] ?? String(value) })),
      },
      { part: 'year' as const, label: this.names.of('year'), value: year, options: years.map(option) },
    ];
    return this.yearFirst ? wheels.reverse() : wheels;
  });

  private get yearFirst(): boolean {
    return this.globals.isArabic || /^(ja|ko|zh)/.test(currentLanguage(this.globals));
  }

  protected turn(part: Part, value: unknown): void {
    const [year, month, day] = partsOf(this.chosen());
    const parts = { year, month, day, [part]: Number(value) };
    this.chosen.set(dayWithin(dayOf(parts.year, parts.month, parts.day), this.bounds()));
  }

  protected cancel = (): void => void this.close();
  protected done = (): void => void this.close(this.chosen());
}

import { Component, ElementRef, inject, input, model, output, viewChild } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { numberStyle } from '../../common/helper/numbers';
import { Icon } from '../icons/icon';
import { numberText, plainNumber, type Deletion, type NumberRules } from './grouped-number';
import { TypedNumber } from './typed-number';

/**
 * A field for a number, grouped while it is typed. `value` is plain, "1234.5", so that it reads in new separators as
 * soon as the user chooses them:
 *
 *     <app-number-field [label]="text" [icon]="icon" [(value)]="shares" [isOff]="isAmount" (turnedTo)="…" />
 */
@Component({
  selector: 'app-number-field',
  imports: [Icon],
  templateUrl: './number-field.html',
  styleUrl: './number-field.scss',
})
export class NumberField {
  readonly label = input.required<string>();
  readonly icon = input.required<string>();
  readonly placeholder = input('');
  readonly value = model('');
  readonly decimals = input(0);
  readonly maxLength = input(15);
  /** Another field counts in its place */
  readonly isOff = input(false);
  readonly error = input('');
  readonly turnedTo = output();

  private readonly globals = inject(GlobalVars);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');
  /** What stands behind the last digit while the user is typing: "12." */
  private ending = '';
  private number = new TypedNumber();

  protected focused(): void {
    // What stands there now has its meaning
    this.number = new TypedNumber();
    this.turnedTo.emit();
  }

  private get rules(): NumberRules {
    return { style: numberStyle(this.globals), decimals: this.decimals(), maxLength: this.maxLength() };
  }

  protected get text(): string {
    return numberText(this.value() + this.ending, this.rules);
  }

  private readonly regional = Intl.NumberFormat(this.globals.deviceLocale).format(1.5)[1];

  /** The keyboard for numbers has the separator of the device's region only */
  protected get keyboard(): string {
    if (!this.decimals()) return 'numeric';
    return this.regional === this.rules.style.decimal ? 'decimal' : 'text';
  }

  /** A keyboard that composes would write its text anew over one that changes meanwhile */
  protected typed(event: Event): void {
    const { isComposing, inputType, data } = event as Partial<InputEvent>;
    if (isComposing) return;
    const field = this.field().nativeElement;
    const now = { text: field.value, cursor: field.selectionStart ?? field.value.length };
    const deletion = deletionOf(inputType);
    const isWhole = (!inputType || deletion === 'none') && (data ?? now.text) === now.text;
    const { text, cursor } = this.number.change(this.text, now, this.rules, { deletion, isWhole });
    field.value = text;
    field.setSelectionRange(cursor, cursor);
    this.ending = text.endsWith(this.rules.style.decimal) ? '.' : '';
    this.value.set(plainNumber(text, this.rules.style) ?? '');
  }
}

/** What is pasted counts whole, also where it has the digits that were there before */
const deletionOf = (inputType = ''): Deletion =>
  inputType === 'deleteContentForward'
    ? 'forwards'
    : /^insert(?!Composition)/.test(inputType)
      ? 'none'
      : 'backwards';

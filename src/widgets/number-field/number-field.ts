import { Component, ElementRef, inject, input, model, output, viewChild } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { numberStyle } from '../../common/helper/numbers';
import { isForInputMethod } from '../../common/input-method';
import { Icon } from '../icons/icon';
import { numberText, type Deletion, type NumberRules } from './grouped-number';
import { TypedNumber } from './typed-number';

/**
 * A field for a number that groups the digits while the user types. `value` has no separators ("1234.5"), so
 * that the field can follow a change of the separators in the settings:
 *
 *     <app-number-field [label]="text" [icon]="icon" [(value)]="shares" [isOff]="isAmount" (activated)="…" />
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
  /** Greyed out, because another field is used instead; `activated` fires when the user selects this one */
  readonly isOff = input(false);
  readonly error = input('');
  readonly activated = output();

  private readonly globals = inject(GlobalVars);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');
  private number = new TypedNumber();
  /** The text while the user is typing, which may be incomplete: "12." */
  private draft?: string;

  /** Before and after typing, the field shows the value in the user's own separators */
  protected reformat(): void {
    this.draft = undefined;
    this.number = new TypedNumber(this.value().replace('.', this.rules.style.decimal));
  }

  protected entered(key: Event): void {
    if (!isForInputMethod(key)) this.reformat();
  }

  private get rules(): NumberRules {
    return { style: numberStyle(this.globals), decimals: this.decimals(), maxLength: this.maxLength() };
  }

  protected get text(): string {
    return this.draft ?? numberText(this.value(), this.rules);
  }

  /**
   * Ignores events during text composition, since the keyboard would overwrite a text that changes meanwhile
   */
  protected typed(event: Event): void {
    const { isComposing, inputType, data } = event as Partial<InputEvent>;
    if (isComposing) return;
    const field = this.field().nativeElement;
    const now = { text: field.value, cursor: field.selectionStart ?? field.value.length };
    const deletion = deletionOf(inputType);
    const isWhole = (!inputType || deletion === 'none') && (data ?? now.text) === now.text;
    const shown = this.number.change(this.text, now, this.rules, { deletion, isWhole });
    field.value = this.draft = shown.text;
    field.setSelectionRange(shown.cursor, shown.cursor);
    this.value.set(shown.value);
  }
}

/** Insertions never count as a deletion, also if pasted text has the same digits as before */
const deletionOf = (inputType = ''): Deletion =>
  inputType === 'deleteContentForward'
    ? 'forwards'
    : /^insert(?!Composition)/.test(inputType)
      ? 'none'
      : 'backwards';

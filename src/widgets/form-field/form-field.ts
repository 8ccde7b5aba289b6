import { Component, ElementRef, afterRenderEffect, inject, input, model } from '@angular/core';
import { ReactiveFormsModule, type FormControl } from '@angular/forms';
import { Icon } from '../icons/icon';
import { veltAlert } from '../icons/icons';

let fields = 0;

/**
 * A field of a form, with a floating label and an error message below. The page sets the message; it
 * disappears when the field gets the focus or its text changes.
 *
 *     <app-form-field [label]="text('Email')" type="email" [control]="form.controls.email" [(message)]="messages.email" />
 */
@Component({
  selector: 'app-form-field',
  imports: [Icon, ReactiveFormsModule],
  templateUrl: './form-field.html',
  styleUrl: './form-field.scss',
  host: { '(window:resize)': 'resized()' },
})
export class FormField {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly label = input.required<string>();
  readonly control = input.required<FormControl<string>>();
  readonly message = model<string | undefined>('');
  readonly type = input<'text' | 'email' | 'password'>('text');
  readonly autocomplete = input('off');
  readonly inputMode = input<'email'>();
  /** Maximum number of characters */
  readonly maxLength = input<number>();
  readonly icon = input<string>();
  protected readonly veltAlert = veltAlert;
  protected readonly messageId = `form-field-message-${++fields}`;

  constructor() {
    afterRenderEffect(() => this.message() && this.keepInSight());
  }

  /** Called when the on-screen keyboard has changed the height of the page */
  protected resized(): void {
    if (this.host.contains(document.activeElement)) this.keepInSight();
  }

  /** Scrolls the whole form into view if it fits, otherwise this field only */
  private keepInSight(): void {
    const form = this.host.closest('form') ?? this.host;
    const room = this.host.closest('ion-content')?.clientHeight ?? innerHeight;
    (form.offsetHeight <= room ? form : this.host).scrollIntoView({ block: 'nearest' });
  }
}

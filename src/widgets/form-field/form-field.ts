import { Component, ElementRef, afterRenderEffect, inject, input, model } from '@angular/core';
import { ReactiveFormsModule, type FormControl } from '@angular/forms';
import { Icon } from '../icons/icon';
import { veltAlert } from '../icons/icons';

let fields = 0;

/**
 * A field of a form: its label gives way to what is typed, its message stands below. The page says when there is
 * something to say; the message goes as soon as the user turns to the field.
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
  /** Letters beyond it are not taken */
  readonly maxLength = input<number>();
  readonly icon = input<string>();
  protected readonly veltAlert = veltAlert;
  protected readonly messageId = `form-field-message-${++fields}`;

  constructor() {
    afterRenderEffect(() => this.message() && this.keepInSight());
  }

  /** A keyboard has opened */
  protected resized(): void {
    if (this.host.contains(document.activeElement)) this.keepInSight();
  }

  /** The whole form where it fits, else the field alone */
  private keepInSight(): void {
    const form = this.host.closest('form') ?? this.host;
    const room = this.host.closest('ion-content')?.clientHeight ?? innerHeight;
    (form.offsetHeight <= room ? form : this.host).scrollIntoView({ block: 'nearest' });
  }
}

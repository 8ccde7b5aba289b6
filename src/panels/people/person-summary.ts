import { Component, ViewEncapsulation, input, linkedSignal } from '@angular/core';
import { Icon } from '../../widgets/icons/icon';
import { veltPerson } from '../../widgets/icons/icons';
import type { PersonLine } from './people';

/** A portrait, or a quiet shape of the same size, with the lines below it */
@Component({
  selector: 'app-person-summary',
  imports: [Icon],
  template: `
    <span class="sm-img-box">
      @if (picture(); as address) {
        <img loading="lazy" decoding="async" alt="" [src]="address" (error)="picture.set(undefined)" />
      } @else {
        <app-icon [svg]="icon" />
      }
    </span>
    <span class="sm-lines">
      @for (line of lines(); track $index) {
        <span dir="auto" [class]="'sm-' + line.key" [style.color]="line.colour">{{ line.data }}</span>
      }
    </span>
  `,
  styleUrl: './people.scss',
  // Cards and the pages of single people lay the same lines out in their own ways
  encapsulation: ViewEncapsulation.None,
})
export class PersonSummary {
  readonly img = input<string>();
  readonly lines = input.required<PersonLine[]>();
  /** None once it has turned out that it can't be shown */
  protected readonly picture = linkedSignal(() => this.img());
  protected readonly icon = veltPerson;
}

import { Component, ViewEncapsulation, input, linkedSignal } from '@angular/core';
import { Icon } from '../../widgets/icons/icon';
import { veltPerson } from '../../widgets/icons/icons';
import type { PersonLine } from './people';

/** A portrait with the lines below it. Without a picture a placeholder of the same size stands there. */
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
  // No encapsulation: cards and profile pages style these elements in their own ways
  encapsulation: ViewEncapsulation.None,
})
export class PersonSummary {
  readonly img = input<string>();
  readonly lines = input.required<PersonLine[]>();
  /** Address of the portrait; cleared if it fails to load */
  protected readonly picture = linkedSignal(() => this.img());
  protected readonly icon = veltPerson;
}

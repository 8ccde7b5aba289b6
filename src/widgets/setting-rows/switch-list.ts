import { Component, input, output } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonToggle } from '@ionic/angular/ion-toggle';

export interface Switch {
  key: string;
  label: string;
  isOn: boolean;
  isDisabled?: boolean;
  /** The state isn't known yet: shows a spinner */
  isLoading?: boolean;
}

@Component({
  selector: 'app-switch-list',
  imports: [IonSpinner, IonToggle],
  template: `
    <ul class="list">
      @for (row of switches(); track row.key) {
        <li>
          <div>
            @if (row.isLoading) {
              <span class="loading" dir="auto">{{ row.label }}</span>
              <ion-spinner [attr.aria-label]="row.label" />
            } @else {
              <ion-toggle
                [checked]="row.isOn"
                [disabled]="!!row.isDisabled"
                (ionChange)="turn.emit({ key: row.key, isOn: $event.detail.checked })"
              >
                <span dir="auto">{{ row.label }}</span>
              </ion-toggle>
            }
          </div>
        </li>
      }
    </ul>
  `,
  styles: `
    div {
      display: flex;
      align-items: center;
      min-height: 56px;
      padding-inline: var(--space-4);
    }

    .loading {
      flex: 1;
      color: var(--color-muted);
    }

    ion-spinner {
      color: var(--color-accent);
    }

    /* As high as the row, so that a tap anywhere on it turns the switch */
    ion-toggle {
      display: flex;
      flex: 1;
      align-self: stretch;

      /* As readable as other disabled rows */
      &.toggle-disabled:is(.ios, .md) {
        color: var(--color-muted);
        opacity: 1;
      }

      &::part(label) {
        white-space: normal;
        overflow-wrap: anywhere;
      }
    }
  `,
  styleUrl: './settings.scss',
})
export class SwitchList {
  readonly switches = input.required<Switch[]>();
  readonly turn = output<Pick<Switch, 'key' | 'isOn'>>();
}

import { Component, input } from '@angular/core';
import { Icon } from '../icons/icon';
import { veltForward } from '../icons/icons';

export interface SettingRow {
  icon?: string;
  label: string;
  /** The current value */
  value?: string;
  isDisabled?: boolean;
  open(): void;
}

/** Rows that open a settings page, each with its current value */
@Component({
  selector: 'app-setting-rows',
  imports: [Icon],
  template: `
    <ul class="list">
      @for (row of rows(); track $index) {
        <li>
          <button type="button" [disabled]="row.isDisabled" (click)="row.open()">
            @if (row.icon) {
              <span class="tile"><app-icon [svg]="row.icon" /></span>
            }
            <span class="text">
              <span dir="auto">{{ row.label }}</span>
              @if (row.value) {
                <span class="value" dir="auto">{{ row.value }}</span>
              }
            </span>
            <app-icon class="chevron" [svg]="veltForward" />
          </button>
        </li>
      }
    </ul>
  `,
  styleUrls: ['./settings.scss', './setting-rows.scss'],
})
export class SettingRows {
  readonly rows = input.required<SettingRow[]>();
  protected readonly veltForward = veltForward;
}

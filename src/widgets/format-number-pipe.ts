import { Pipe, inject, type PipeTransform } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { formatNumber, numberStyle } from '../common/helper/numbers';

/**
 * A number with the user's separators: `{{ price | formatNumber: 3 }}`. An impure pipe, so that it follows a
 * change of language or separators; formatting takes less than a microsecond.
 */
@Pipe({ name: 'formatNumber', pure: false })
export class FormatNumberPipe implements PipeTransform {
  private readonly globals = inject(GlobalVars);

  transform(value: unknown, digits?: number): string {
    return formatNumber(value, numberStyle(this.globals), digits);
  }
}

import { Component, computed, inject, input } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { section } from '../../common/section';
import { Markup } from '../../widgets/markup/markup';
import { linesOf, type PeopleModule, type PeopleSettings, type PersonRecord } from './people';
import { PersonSummary } from './person-summary';

/** One person with portrait, position and biography */
@Component({
  selector: 'app-person-profile',
  imports: [Markup, PersonSummary],
  template: `
    <div class="sm-container-detail">
      <app-person-summary [img]="person().img" [lines]="lines()" />
      @if (person().detail; as detail) {
        <app-markup class="sm-detail" dir="auto" [html]="detail" />
      }
    </div>
  `,
  host: { '[class]': 'template()', '[attr.lang]': 'person().language' },
})
export class PersonProfile {
  private readonly globals = inject(GlobalVars);

  readonly module = input.required<PeopleModule>();
  readonly person = input.required<PersonRecord>();
  protected readonly lines = computed(() => linesOf(this.globals, this.module(), this.person(), true));
  protected readonly template = computed(() => {
    const { htmltemplateindex = '' } = section<PeopleSettings>(this.globals, this.module()) ?? {};
    return this.module() === 'executivemanagement'
      ? ''
      : `sm-container-detail-dynamic-template-${htmltemplateindex}`;
  });
}

import { Component, computed, inject, input, output, signal, type OnInit } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import type { LoadingPage } from '../../common/helper/dialogs';
import { getTextLanguage, getTextLanguageCode } from '../../common/helper/phrases';
import { section } from '../../common/section';
import { Helper } from '../../helper/helper';
import { ContactService } from '../../services/contact-service';
import { NoData } from '../../widgets/no-data/no-data';
import { linesOf, type PeopleModule, type PeopleSettings, type PersonRecord } from './people';
import { PersonSummary } from './person-summary';

/** The operation of `ContactService` that loads a module's people */
const READERS = {
  corporategovernance: 'getBODData',
  executivemanagement: 'getEMData',
  seniormanagement: 'getSMData',
} as const;

/** Cards of a module's people: `<app-people-list module="seniormanagement" (chosen)="open($event)" />` */
@Component({
  selector: 'app-people-list',
  imports: [NoData, PersonSummary],
  providers: [ContactService],
  template: `
    @if (cards().length) {
      <div class="sm-container">
        @for (card of cards(); track $index) {
          <button type="button" class="sm-item" (click)="chosen.emit(card.person)">
            <app-person-summary
              [attr.lang]="card.person.language"
              [img]="card.person.img"
              [lines]="card.lines"
            />
            <span class="sm-see-more">{{ textSeeMore() }}</span>
          </button>
        }
      </div>
    } @else if (people()) {
      <app-no-data />
    }
  `,
  host: { '[class]': 'template()' },
})
export class PeopleList implements OnInit, LoadingPage {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly service = inject(ContactService);

  readonly module = input.required<PeopleModule>();
  readonly chosen = output<PersonRecord>();
  loading?: LoadingPage['loading'];

  /** Undefined while they are loading */
  protected readonly people = signal<PersonRecord[] | undefined>(undefined);
  protected readonly cards = computed(() =>
    (this.people() ?? []).map((person) => ({ person, lines: linesOf(this.globals, this.module(), person) })),
  );
  private readonly isExecutives = computed(() => this.module() === 'executivemanagement');
  protected readonly textSeeMore = computed(
    () => this.helper.getPhrase('SeeMore') + (this.isExecutives() ? '...' : ''),
  );
  /** Style class of the layout: fixed for executives, for other people chosen by the company */
  protected readonly template = computed(() => {
    const { htmltemplateindex = '' } = section<PeopleSettings>(this.globals, this.module()) ?? {};
    return this.isExecutives() ? '' : `dynamic-style-template-${htmltemplateindex}`;
  });

  ngOnInit(): void {
    void this.load();
  }

  private async load(): Promise<void> {
    const { languages } = section<PeopleSettings>(this.globals, this.module()) ?? {};
    this.helper.showLoading(this);
    const reading = this.service[READERS[this.module()]](
      getTextLanguageCode(this.globals, languages || null),
    );
    const language = getTextLanguage(this.globals, languages);
    const people: PersonRecord[] = await reading.catch(() => []);
    this.people.set(people.map((person) => ({ ...person, language })));
    this.helper.hideLoading(this);
  }
}

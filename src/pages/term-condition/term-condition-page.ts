import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { currentLanguage, getPhrase } from '../../common/helper/phrases';
import { readPackagedPage } from '../../data/packaged-files';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';
import { Markup } from '../../widgets/markup/markup';
import { NoData } from '../../widgets/no-data/no-data';

/** Terms and conditions and the privacy policy, packaged with the app. Closes with `agree`: true or false. */
@Component({
  selector: 'page-term-condition',
  imports: [Markup, NoData],
  templateUrl: './term-condition-page.html',
  styleUrl: './term-condition-page.scss',
})
export class TermConditionPage {
  static readonly modalLook = (globals: GlobalVars) => ({
    cssClass: 'see-through',
    label: getPhrase(globals, 'TermsAndConditions', 'Settings'),
  });

  private readonly globals = inject(GlobalVars);
  protected readonly close: CloseModal<{ agree: boolean }> = modalCloser();
  protected readonly helper = inject(Helper);

  /** "policy" opens the privacy policy, anything else the terms */
  readonly tabSelected = input<string>();
  protected readonly showTermsAndConditions = linkedSignal(() => this.tabSelected() !== 'policy');

  /** Undefined while loading */
  private readonly terms = signal<string | undefined>(undefined);
  private readonly policy = signal<string | undefined>(undefined);
  protected readonly text = computed(() => (this.showTermsAndConditions() ? this.terms() : this.policy()));

  constructor() {
    const language = currentLanguage(this.globals);
    const year = String(new Date().getFullYear());
    void readPackagedPage('data/disclaimer', language).then((text) =>
      this.terms.set(text.replace('{0}', year)),
    );
    void readPackagedPage('data/policy', language).then((text) => this.policy.set(text));
  }
}

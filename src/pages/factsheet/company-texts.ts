import { Component, booleanAttribute, inject, input, type OnInit } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { getTextLanguage, getTextLanguageCode } from '../../common/helper/phrases';
import { contentModule, type ContentTabConfig } from '../../common/modules';
import { Helper } from '../../helper/helper';
import { answerTime, askAgain, renewWhenOld } from '../../providers/recovery';
import { StaticContentService } from '../../services/static-content-service';
import { LoadingContentAnimation } from '../../widgets/loading-content/loading-content-animation';
import { loadCleaner } from '../../widgets/markup/markup';
import { CompanyText } from '../../widgets/tabbed-text/company-text';
import { SectionHeader } from './section-header';

interface Text {
  /** Index of its tab in the company settings */
  at: number;
  title: string;
  html: string;
  language: string;
}

/** Company texts from the data service, one below the other in order of arrival */
@Component({
  selector: 'app-company-texts',
  imports: [CompanyText, LoadingContentAnimation, SectionHeader],
  providers: [StaticContentService],
  template: `
    @for (text of texts; track text.at) {
      @if (hasTitles() || text.html) {
        <section class="card">
          @if (hasTitles()) {
            <app-section-header [caption]="text.title" />
          }
          @if (text.html) {
            <app-company-text [html]="text.html" [language]="text.language" />
          }
        </section>
      }
    }
    @if (isLoading) {
      <app-loading-content-animation />
    }
  `,
  styles: `
    :host {
      display: block;
    }

    app-loading-content-animation {
      display: block;
      max-height: 140px;
      margin: var(--space-4);
      overflow: hidden;
      border-radius: var(--radius) var(--radius) 0 0;
      mask-image: linear-gradient(#000 40%, transparent);
    }
  `,
  // Space for a short text per tab, so that less moves when they arrive one after the other
  host: { '[style.min-height.px]': 'texts.length < tabs.length ? tabs.length * 160 : null' },
})
export class CompanyTexts implements OnInit {
  /** Name of the entry in the company settings and of the folder on the service */
  readonly module = input.required<string>();
  /** Shows the texts in the order of the settings, not of their arrival */
  readonly isOrdered = input(false, { transform: booleanAttribute });
  /** Shows a title above each text */
  readonly hasTitles = input(false, { transform: booleanAttribute });
  /**
   * Keeps the element id "contact-page". Otherwise it becomes "active", which makes contact texts visible.
   */
  readonly isUnchanged = input(false, { transform: booleanAttribute });

  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly service = inject(StaticContentService);
  protected texts: Text[] = [];
  protected isLoading = false;
  private answeredAt?: number;

  constructor() {
    // The texts would be empty cards until it is there
    void loadCleaner();
    askAgain(
      () => this.texts.some(({ html }) => !html),
      () => this.load(),
    );
    renewWhenOld(
      () => this.answeredAt,
      () => this.load(true),
    );
  }

  ngOnInit(): void {
    if (this.tabs.length === 0) return;
    this.isLoading = true;
    void this.load();
  }

  protected get tabs(): ContentTabConfig[] {
    return contentModule(this.globals, 'staticcontent', this.module())?.tabs ?? [];
  }

  /** Requests missing texts, or all of them for a renewal */
  private async load(isRenewal = false): Promise<void> {
    const { languages } = contentModule(this.globals, 'staticcontent', this.module()) ?? {};
    const language = getTextLanguage(this.globals, languages);
    const code = getTextLanguageCode(this.globals, languages, true);
    await Promise.all(
      this.tabs.map(async ({ sourcename, phraseid }, at) => {
        const isThere = this.texts.some((text) => text.at === at && text.html);
        if (isThere && !isRenewal) return;
        const title = this.helper.getNamedPhrase(phraseid);
        const answer = await this.service.getStaticData(`${sourcename}_${code}_25`, this.module());
        const html = typeof answer === 'string' ? answer : '';
        if (html) this.answeredAt = answerTime(this.globals);
        if (html || !isThere) this.add({ at, title, html, language });
      }),
    );
  }

  private add(text: Text): void {
    const html = this.isUnchanged() ? text.html : text.html.replace('id="contact-page"', 'id="active"');
    const former = this.texts.findIndex(({ at }) => at === text.at);
    this.texts[former < 0 ? this.texts.length : former] = { ...text, html };
    if (this.isOrdered()) this.texts.sort((one, other) => one.at - other.at);
    this.isLoading = false;
  }
}

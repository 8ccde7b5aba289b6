import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { Markup } from '../../widgets/markup/markup';
import { PageHeader } from '../../widgets/page-header/page-header';

/**
 * A single item of a company text. The text is the same as on the page before, and the style sheet hides the
 * other items.
 */
@Component({
  selector: 'page-staticcontentdetail',
  imports: [PageHeader, IonContent, Markup],
  template: `
    <ion-header [pageTitle]="headerTitle"></ion-header>
    <ion-content>
      <app-markup
        class="static-page"
        tabindex="0"
        role="region"
        [attr.lang]="language()"
        [attr.aria-label]="headerTitle"
        [html]="marked()"
      />
    </ion-content>
  `,
})
export class StaticContentDetailPage {
  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);

  readonly htmlContent = input('');
  readonly language = input<string>();
  readonly indexOfItem = input('');
  protected readonly headerTitle = this.helper.getPhrase(this.globals.currentModule.toLowerCase());
  protected readonly marked = computed(() =>
    this.htmlContent().replace(`id="${this.indexOfItem()}"`, 'id="active"'),
  );
}

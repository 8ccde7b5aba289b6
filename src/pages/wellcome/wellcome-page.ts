import { Component, ElementRef, inject, signal } from '@angular/core';
import type { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { getPhrase } from '../../common/helper/phrases';
import { WellcomeService } from '../../services/wellcome-service';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';
import { Markup } from '../../widgets/markup/markup';

/** The modal has no close button of its own, so a text without one must not be shown */
const hasCloseButton = (text: string): boolean =>
  new DOMParser().parseFromString(text, 'text/html').getElementById('btnContinue') !== null;

/**
 * The company's welcome message. All its content is in the packaged text, which may have a button with the id
 * "btnContinue", a check box "dontshowagain" and a link "linkclickhere".
 */
@Component({
  selector: 'page-wellcome',
  imports: [Markup],
  template: `
    @if (HTMLContent(); as text) {
      <app-markup
        packaged
        id="content"
        class="wellcome"
        tabindex="0"
        [html]="text"
        (click)="tapped($event)"
        (keydown.enter)="tapped($event)"
      />
    }
  `,
  styleUrl: './wellcome-page.scss',
})
export class WellcomePage {
  static readonly modalLook = (globals: GlobalVars) => ({
    cssClass: 'full-screen',
    label: getPhrase(globals, 'Welcome'),
  });

  private readonly helper = inject(Helper);
  private readonly service = inject(WellcomeService);
  private readonly close: CloseModal<{ notshow: boolean }> = modalCloser();
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly HTMLContent = signal('');

  constructor() {
    void this.load();
  }

  private async load(): Promise<void> {
    const text = await this.service.getWellcomeMessage();
    if (hasCloseButton(text)) this.HTMLContent.set(text);
    else void this.close();
  }

  protected tapped({ target }: Event): void {
    const element = target as Element;
    const address = element.closest('#linkclickhere')?.getAttribute('link');
    // Links with a web address in `href` are opened by `Markup`
    if (address && !element.closest('a:is([href^="http" i], [href^="//"])'))
      this.helper.openExternalLink(address);
    if (!element.closest('#btnContinue')) return;
    const checkBox = this.host.querySelector<HTMLInputElement>('#dontshowagain');
    void this.close({ notshow: checkBox?.checked ?? false });
  }
}

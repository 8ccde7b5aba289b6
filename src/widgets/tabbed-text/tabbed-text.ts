import type { GlobalVars } from '../../common/global-vars';
import { hideLoading, showLoading, type LoadingPage } from '../../common/helper/dialogs';
import { LatestLoad } from '../../data/latest-load';
import { whyMissing, type Missing } from '../../data/list-of';
import { askAgain } from '../../providers/recovery';

interface Options<Tab> {
  idOf(tab: Tab): string;
  /** The tab's HTML; "" or the service's message if there is none */
  load(tab: Tab): Promise<string | object>;
}

/**
 * Loads the texts of a page with tabs. The page keeps it in a field: `app-scroll-tab` shows `tabs`,
 * `app-company-text` shows `html`, the text of the active tab.
 */
export class TabbedText<Tab extends object> implements LoadingPage {
  loading?: LoadingPage['loading'];
  tabs: readonly Tab[] = [];
  active?: Tab;
  /** Undefined while it is loading */
  html?: string;
  /** Why there is no text */
  missing: Missing = 'empty';
  private readonly latest = new LatestLoad();

  constructor(
    private readonly globals: GlobalVars,
    private readonly options: Options<Tab>,
  ) {
    askAgain(
      () => this.html === '',
      () => this.active && this.load(this.active),
    );
  }

  get activeId(): string | undefined {
    return this.active && this.options.idOf(this.active);
  }

  start(tabs: readonly Tab[] = []): void {
    this.tabs = tabs;
    if (tabs[0]) void this.choose(tabs[0]);
    else this.html = '';
  }

  /** Shows a tab's text. `content` scrolls to the top for it. */
  async choose(tab: Tab, content?: { scrollToTop(): Promise<void> }): Promise<void> {
    if (this.options.idOf(tab) === this.activeId) return;
    this.active = tab;
    this.html = undefined;
    showLoading(this.globals, this);
    void content?.scrollToTop();
    await this.load(tab);
  }

  private async load(tab: Tab): Promise<void> {
    const isCurrent = this.latest.start();
    const answer = await this.options.load(tab);
    if (!isCurrent()) return;
    hideLoading(this);
    this.html = typeof answer === 'string' ? answer.trim() : '';
    this.missing = whyMissing(answer, this.globals.isOnline);
  }
}

import { Component, DestroyRef, inject, signal } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { modalCloser } from '../../providers/modal-closer';
import { PageStack } from '../../providers/page-stack';
import { Slides } from '../../widgets/slides/slides';

/** Dismiss data of the sign-in: closed by its button, by the back key, or undefined after a sign-in */
interface SignInOutcome {
  cancelSignin?: boolean;
  isModalClose?: boolean;
}

/**
 * The first-run introduction: explains the application, and leads to sign-in, watchlist and indices. It stays
 * open below these modals, and closes after the last one.
 */
@Component({
  selector: 'page-walkthrough',
  imports: [Slides],
  templateUrl: './walkthrough-page.html',
  styleUrl: './walkthrough-page.scss',
})
export class WalkthroughPage {
  static readonly modalLook = () => ({ cssClass: 'full-screen', label: 'OrbeskApp' });

  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly pages = inject(PageStack);
  private readonly close = modalCloser();

  private isLeaving = false;
  protected readonly active = signal(0);
  protected readonly canSignIn = this.helper.getPage('signin') !== null;
  protected readonly slides = [
    { picture: 'intro', title: this.text('WelcomeTitle'), description: this.text('WelcomeDes') },
    {
      picture: 'watchlist',
      title: this.helper.getPhrase('Watchlist'),
      description: this.text('WatchlistDes'),
      list: 'WatchList',
    },
    {
      picture: 'indices',
      title: this.helper.getPhrase('Indices'),
      description: this.text('IndicesDes'),
      list: 'Indices',
    },
  ];
  protected readonly getStarted = this.text('GetStarted');
  protected readonly skip = this.text('Skip');
  protected readonly next = this.helper.getPhrase('Next', 'Settings');
  protected readonly signin = this.canSignIn ? this.helper.getPhrase('SignIn', 'Settings') : this.getStarted;

  constructor() {
    this.helper.lockScreenOrientation();
    // Phones never rotate
    inject(DestroyRef).onDestroy(() => this.globals.isTablet && this.helper.unlockScreenOrientation());
  }

  private text(key: string): string {
    const company = this.helper.getCompanyName();
    return this.helper.getPhrase(key, 'Walkthrough').replace('<Company>', () => company);
  }

  protected get isLast(): boolean {
    return this.active() === this.slides.length - 1;
  }

  /** Opens the sign-in. From the slide of a list, suggestions for this list follow. */
  protected async goCompare(list?: string): Promise<void> {
    // A second tap opens no modal and returns undefined, which would count as a successful sign-in
    if (this.isLeaving) return;
    this.isLeaving = true;
    try {
      const answer = await this.open<SignInOutcome>('signin', { modal: true, module: 'welcomePage' });
      const hasSignedIn = !answer?.cancelSignin && !answer?.isModalClose;
      if (list && hasSignedIn) await this.open('WatchlistWelcomePage', { module: list });
    } finally {
      await this.close();
    }
  }

  private async open<T>(name: string, params: Record<string, unknown>): Promise<T | undefined> {
    const page = this.globals.root?.findPage(name);
    return page ? (await this.pages.openModal<object, T>(page, params))?.data : undefined;
  }
}

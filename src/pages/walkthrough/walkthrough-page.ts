import { Component, DestroyRef, inject, signal } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { modalCloser } from '../../providers/modal-closer';
import { PageStack } from '../../providers/page-stack';
import { Slides } from '../../widgets/slides/slides';

/** How a modal ended: by its close button, by the back key, or without data when it has done its work */
interface SignInOutcome {
  cancelSignin?: boolean;
  isModalClose?: boolean;
}

/**
 * The first-run introduction: what the application offers, and the way to an account, a watchlist and a list of
 * indices. It stays below the modals that it opens and closes after the last of them.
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
    // Phones stay upright anyway
    inject(DestroyRef).onDestroy(() => this.globals.isTablet && this.helper.unlockScreenOrientation());
  }

  private text(key: string): string {
    const company = this.helper.getConfigData('common', 'companyname', true);
    return this.helper.getPhrase(key, 'Walkthrough').replace('<Company>', () => company);
  }

  protected get isLast(): boolean {
    return this.active() === this.slides.length - 1;
  }

  /** Offers to sign in, then, for the slide of a list, suggests what to put on it */
  protected async goCompare(list?: string): Promise<void> {
    // A second tap before the sign-in is there would pass for having signed in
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

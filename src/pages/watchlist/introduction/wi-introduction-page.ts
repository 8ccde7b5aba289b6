import { Component, signal } from '@angular/core';
import { modalCloser, type CloseModal } from '../../../providers/modal-closer';
import { Icon } from '../../../widgets/icons/icon';
import { veltClose } from '../../../widgets/icons/icons';
import { Markup } from '../../../widgets/markup/markup';
import { Slides } from '../../../widgets/slides/slides';
import { ListScreen } from '../list-screen';
import { pictures } from './pictures';

/** Dismiss data: where the user wants to go next */
export interface Introduced {
  moduleName?: 'close' | 'signup' | 'signin';
}

/** Three slides that explain a list, and lead to the sign-in or registration that it needs */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- companies' style sheets know it by this name
  selector: 'wi-introduction-page',
  imports: [Icon, Markup, Slides],
  templateUrl: './wi-introduction-page.html',
  styleUrl: './wi-introduction-page.scss',
})
export class WIIntroductionPage extends ListScreen {
  static readonly modalLook = () => ({ cssClass: 'full-screen' });

  protected readonly close: CloseModal<Introduced> = modalCloser();
  protected readonly veltClose = veltClose;
  protected readonly active = signal(0);

  protected get slides(): { picture: string; description: string }[] {
    const descriptions = [
      this.ownText('CreateAccoutToAccessWatchlist', 'CreateAccoutToAccessIndices'),
      this.ownText('WatchlistIntegrated', 'IndicesIntegrated'),
      this.ownText('FollowSymbolWatchlist', 'FollowSymbolIndices'),
    ];
    return pictures[this.type()].map((picture, index) => ({ picture, description: descriptions[index]! }));
  }

  protected get isLast(): boolean {
    return this.active() === this.slides.length - 1;
  }
}

import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import type { PushPayload } from '../../../common/live-references';
import { messageTarget } from '../../../common/modules';
import { PageStack } from '../../../providers/page-stack';
import type { HomeOptions } from './home-options';
import { MediaMessage } from './media-message';

/** Opens the page for a push message */
@Injectable({ providedIn: 'root' })
export class PushRouting {
  private readonly globals = inject(GlobalVars);
  private readonly media = inject(MediaMessage);
  private readonly pages = inject(PageStack);

  async open(payload: PushPayload, options: HomeOptions): Promise<void> {
    const { isOnline, docView, homepage } = this.globals;
    if (!isOnline) return;
    // Closes the document viewer before the modals, since its menu has to close first
    await docView?.close();
    await this.pages.clearWay();
    homepage?.hideLeftMenu();

    const target = messageTarget(payload.module);
    if (target === 'media item') return this.media.open(payload, options);
    const name = target === 'calendar detail' ? options.calendarDetail : target;
    const page = name && this.globals.root?.findPage(name);
    if (!page) return;
    if (target === 'PushMessageComponent') await this.pages.openModal(page, { pushData: payload });
    else await this.pages.push(page, { pushData: payload });
  }
}

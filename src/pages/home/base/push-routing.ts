import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import type { PushPayload } from '../../../common/live-references';
import { PageStack } from '../../../providers/page-stack';
import type { HomeOptions } from './home-base';
import { MediaMessage } from './media-message';

/** Leads from a push message to what it is about */
@Injectable({ providedIn: 'root' })
export class PushRouting {
  private readonly globals = inject(GlobalVars);
  private readonly media = inject(MediaMessage);
  private readonly pages = inject(PageStack);

  async open(payload: PushPayload, { calendarDetail }: HomeOptions): Promise<void> {
    const { isOnline, docView, homepage } = this.globals;
    if (!isOnline) return;
    const popup = this.findPage('PushMessageComponent');
    // What an earlier message has opened makes room
    if (popup) await this.pages.closeModal(popup);
    void docView?.close();
    homepage?.hideLeftMenu();

    const { module } = payload;
    if (module.includes('media')) await this.media.open(payload);
    else if (module.includes('report')) {
      if (popup) await this.pages.openModal(popup, { pushData: payload });
    } else if (module.includes('pressreleases')) await this.show('detail-pressreleases', payload);
    else if (module.includes('calendar')) await this.show(calendarDetail, payload);
  }

  private async show(detail: string, pushData: PushPayload): Promise<void> {
    const page = this.findPage(detail);
    if (page) await this.pages.push(page, { pushData });
  }

  private findPage = (name: string) => this.globals.root?.findPage(name) ?? null;
}

import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import type { PushPayload } from '../../../common/live-references';
import { PageStack } from '../../../providers/page-stack';
import { SideMenu } from '../../../providers/side-menu';
import type { HomeOptions } from './home-base';

/** Leads from a push message to what it is about */
@Injectable({ providedIn: 'root' })
export class PushRouting {
  private readonly globals = inject(GlobalVars);
  private readonly pages = inject(PageStack);
  private readonly sideMenu = inject(SideMenu);

  async open(payload: PushPayload, { calendarDetail }: HomeOptions): Promise<void> {
    const { isOnline, docView, root } = this.globals;
    if (!isOnline || !root) return;
    const popup = root.findPage('PushMessageComponent');
    if (popup) await this.pages.closeModal(popup);
    void docView?.close();
    this.sideMenu.close();

    const detail = [
      ['pressreleases', 'detail-pressreleases'],
      ['calendar', calendarDetail],
    ].find(([module]) => payload.module.includes(module!))?.[1];
    if (payload.module.includes('report')) {
      if (popup) await this.pages.openModal(popup, { pushData: payload });
    } else {
      const page = detail && root.findPage(detail);
      if (page) await this.pages.push(page, { pushData: payload });
    }
  }
}

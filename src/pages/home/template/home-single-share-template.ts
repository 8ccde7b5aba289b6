import { Component } from '@angular/core';
import { HOME_SERVICES, HomeBase } from '../base/home-base';
import type { HomeOptions } from '../base/home-options';
import { HomeFrame } from './home-frame';
import { ShareBlock, type ShareLook } from './share-block';

/** The company's first share by its symbol, above the modules */
@Component({
  selector: 'page-singlesharetemplate',
  imports: [HomeFrame, ShareBlock],
  providers: HOME_SERVICES,
  templateUrl: './one-share.html',
})
export class HomeSingleShareTemplate extends HomeBase {
  override readonly options: HomeOptions = {
    calendarDetail: 'detail-calendar',
    push: 'never',
    isUnderStatusBar: true,
    prices: { areSteady: true, areShares: true, arePlain: true },
    menu: { addsMembers: true, hasWrittenNames: true },
  };

  protected readonly look: ShareLook = { hasSymbol: true, percentDigits: 2, timeMask: 'yyyy/mm/dd HH:MM' };
}

import { Component } from '@angular/core';
import { HOME_SERVICES, HomeBase } from '../base/home-base';
import type { HomeOptions } from '../base/home-options';
import { HomeFrame } from './home-frame';
import { ShareBlock, type ShareLook } from './share-block';

/** A home with the company's first share above the modules. It shows the share's symbol. */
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
    prices: { refreshesAlways: true, areShares: true, areUnconverted: true },
    menu: { addsMembers: true, hasWrittenNames: true },
  };

  protected readonly look: ShareLook = { hasSymbol: true, percentDigits: 2, timeMask: 'yyyy/mm/dd HH:MM' };
}

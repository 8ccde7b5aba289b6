import { Component } from '@angular/core';
import { HOME_SERVICES, HomeBase } from '../base/home-base';
import type { HomeOptions } from '../base/home-options';
import { HomeFrame } from './home-frame';
import { ShareBlock, type ShareLook } from './share-block';

/** A home with the company's first share above the modules. It shows the share's name. */
@Component({
  selector: 'page-home-singleshare',
  imports: [HomeFrame, ShareBlock],
  providers: HOME_SERVICES,
  templateUrl: './one-share.html',
})
export class SingleShareTemplate extends HomeBase {
  override readonly options: HomeOptions = {
    calendarDetail: 'detail-calendar25',
    push: 'wanted',
    renewsPush: true,
    isUnderStatusBar: true,
    prices: { refreshesAlways: true, areShares: true, areUnconverted: true },
    menu: { addsMembers: true },
  };

  protected readonly look: ShareLook = { plusFromZero: true, fadeEnd: 0.8 };
}

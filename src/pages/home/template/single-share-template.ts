import { Component } from '@angular/core';
import { HOME_SERVICES, HomeBase } from '../base/home-base';
import type { HomeOptions } from '../base/home-options';
import { HomeFrame } from './home-frame';
import { ShareBlock, type ShareLook } from './share-block';

/** The company's first share by its name, above the modules */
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
    prices: { areSteady: true, areShares: true, arePlain: true },
    menu: { addsMembers: true },
  };

  protected readonly look: ShareLook = { plusFromZero: true, fadeEnd: 0.8 };
}

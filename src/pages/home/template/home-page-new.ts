import { Component } from '@angular/core';
import { HOME_SERVICES, HomeBase } from '../base/home-base';
import type { HomeOptions } from '../base/home-options';
import { HomeFrame } from './home-frame';

/** A home with logo and modules, without prices */
@Component({
  selector: 'page-home',
  imports: [HomeFrame],
  providers: HOME_SERVICES,
  template: '<app-home-frame class="without-price" />',
})
export class HomePageNew extends HomeBase {
  override readonly options: HomeOptions = {
    calendarDetail: 'detail-calendar',
    push: 'wanted',
    renewsPush: true,
    offersUpdate: true,
    isUnderStatusBar: true,
    prices: { areUnseen: true },
    menu: { addsMembers: true, hasWrittenNames: true },
  };
}

import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { getIphoneModel } from '../common/helper/iphone-model';
import { painted } from '../common/painted';
import { Device, type Letters } from '../device/device';

/** Colours of the system's bars above and below the page: clock, battery, and Android's buttons */
@Injectable({ providedIn: 'root' })
export class SystemBars {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);

  /** Makes the bars' icons light or dark like the page's text, since the bars lie above the page */
  async suitLetters(): Promise<void> {
    if (!this.device.info.native) return;
    await painted();
    // The side menu shows while the pages slide aside or back. A slow phone may begin that late, so no timer serves.
    const slides = document.querySelector('ion-nav')?.getAnimations() ?? [];
    await Promise.allSettled(slides.map(({ finished }) => finished));
    this.device.screen.setLetters({ top: lettersAt(1), bottom: lettersAt(innerHeight - 1) });
  }

  /**
   * On iPhones with a notch, the status bar has the header's colour. Homes whose picture reaches below the
   * bar are the exception.
   */
  suitColour(): void {
    if (getIphoneModel(this.device.info) !== 'iphonex') return;
    const { baseData, currentModule, homepage } = this.globals;
    if (currentModule === 'home' && homepage?.options.isUnderStatusBar) this.device.screen.overlayStatusBar();
    else if (baseData?.headercolor) this.device.screen.setStatusBar(baseData.headercolor);
  }
}

/** Dialogs and menus that may be open while a page comes into sight below them */
const ABOVE_PAGES = 'ion-alert, ion-action-sheet, ion-popover, ion-loading';

/**
 * Whether text at this height of the screen is light or dark. Undefined beside a modal, where the bars stay
 * as they are.
 */
function lettersAt(height: number): Letters | undefined {
  const element = document
    .elementsFromPoint(innerWidth / 2, height)
    .find((place) => !place.closest(ABOVE_PAGES));
  if (!element || element.matches('ion-modal, ion-nav, .back-drop')) return undefined;
  const [red = 0, green = 0, blue = 0] = (getComputedStyle(element).color.match(/[\d.]+/g) ?? []).map(Number);
  return red + green + blue > 384 ? 'light' : 'dark';
}

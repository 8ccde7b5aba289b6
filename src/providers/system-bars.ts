import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { getIphoneModel } from '../common/helper/iphone-model';
import { painted } from '../common/painted';
import { Device, type Letters } from '../device/device';

/** The system's own bars, above and below the page on screen: clock, battery, and Android's buttons */
@Injectable({ providedIn: 'root' })
export class SystemBars {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);

  /** The bars lie over the page, and can be read wherever the page's own letters can */
  async suitLetters(): Promise<void> {
    if (!this.device.info.native) return;
    await painted();
    this.device.screen.setLetters({ top: lettersAt(1), bottom: lettersAt(innerHeight - 1) });
  }

  /** Beside a notch the status bar has the header's colour, except over a home whose picture reaches below it */
  suitColour(): void {
    if (getIphoneModel(this.device.info) !== 'iphonex') return;
    const { baseData, currentModule, homepage } = this.globals;
    if (currentModule === 'home' && homepage?.options.isUnderStatusBar) this.device.screen.overlayStatusBar();
    else if (baseData?.headercolor) this.device.screen.setStatusBar(baseData.headercolor);
  }
}

/** Of the page at this height of the screen; around a dialog lies what was there before */
function lettersAt(height: number): Letters | undefined {
  const element = document.elementFromPoint(innerWidth / 2, height);
  if (!element || element.matches('ion-modal, ion-nav')) return undefined;
  const [red = 0, green = 0, blue = 0] = (getComputedStyle(element).color.match(/[\d.]+/g) ?? []).map(Number);
  return red + green + blue > 384 ? 'light' : 'dark';
}

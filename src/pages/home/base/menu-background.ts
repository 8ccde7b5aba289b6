import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { isServiceMessage, type MenuImage } from '../../../common/records';
import { Documents, type DeviceDocument } from '../../../data/documents';
import { LatestLoad } from '../../../data/latest-load';
import { NO_ANSWER } from '../../../data/list-of';
import { Device } from '../../../device/device';
import { AppConfigService } from '../../../providers/app-config-service';
import { askAgain } from '../../../providers/recovery';
import { MenuImageService } from '../../../services/menu-image-service';

/**
 * Background picture of the side menu: the user's choice while the company offers it, else the default. Style
 * sheets read it from `--menu-image`, which follows the device's orientation.
 */
@Injectable({ providedIn: 'root' })
export class MenuBackground {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly documents = inject(Documents);
  private readonly config = inject(AppConfigService);
  private readonly service = inject(MenuImageService);
  private readonly showing = new LatestLoad();
  /** The picture isn't on the device, and the service hasn't sent its list yet */
  private isMissing = false;

  constructor() {
    askAgain(
      () => this.isMissing,
      () => this.refresh(),
    );
  }

  /**
   * Shows the picture stored on the device, then downloads a new version. Called each time the home is shown.
   */
  async refresh(): Promise<void> {
    this.isMissing = !(await this.show());
    if (!this.globals.isOnline) return;
    const images = await this.service.getMenuImageData();
    // The service's certificate was refused, so no pictures are downloaded from it either
    if (isServiceMessage(images)) return;
    if (images !== NO_ANSWER) this.isMissing = false;
    const { generalSettings } = this.globals;
    generalSettings.menuImage = availableImage(generalSettings.menuImage, images);
    this.config.setGeneralSettingsData();
    if (!this.device.files.dataFolder) return;

    await this.show();
    const { picture, landscape, thumbnail } = this.service.filesOf(generalSettings.menuImage);
    void this.fetch(thumbnail);
    await Promise.all([picture, landscape].map(async (file) => (await this.fetch(file)) && this.show()));
  }

  /** True when the file was downloaded just now */
  private async fetch(file: DeviceDocument | undefined): Promise<boolean> {
    return !!file && !(await this.documents.isHere(file)) && this.documents.download(file).done;
  }

  /** Keeps the previous picture while the new one isn't on the device, and returns false then */
  private async show(): Promise<boolean> {
    if (this.globals.configData?.home?.notusemenuimage) return true;
    const isCurrent = this.showing.start();
    const { picture, landscape } = this.service.filesOf(this.globals.generalSettings.menuImage);
    const [upright, onItsSide] = await Promise.all([this.addressOf(picture), this.addressOf(landscape)]);
    if (!upright || !isCurrent()) return !!upright;
    const { style } = document.documentElement;
    style.setProperty('--menu-image-shown', '1');
    style.setProperty('--menu-image-portrait', `url(${JSON.stringify(upright)})`);
    style.setProperty('--menu-image-landscape', `url(${JSON.stringify(onItsSide ?? upright)})`);
    return true;
  }

  private async addressOf(file: DeviceDocument | undefined): Promise<string | undefined> {
    return file && (await this.documents.isHere(file)) ? this.documents.viewAddress(file) : undefined;
  }
}

const DEFAULT: MenuImage = { name: 'image-default', etag: '', fullname: '' };

/** The current version of the chosen picture, or the default picture when the company no longer offers it */
export function availableImage(chosen: MenuImage | undefined, images: MenuImage[]): MenuImage {
  const current = chosen?.name ? chosen : DEFAULT;
  const named = (name: string) => images.find((image) => image.name === name);
  return named(current.name) ?? named(DEFAULT.name) ?? current;
}

import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { isServiceMessage, type MenuImage } from '../../../common/records';
import { Documents, type DeviceDocument } from '../../../data/documents';
import { LatestLoad } from '../../../data/latest-load';
import { Device } from '../../../device/device';
import { AppConfigService } from '../../../providers/app-config-service';
import { MenuImageService } from '../../../services/menu-image-service';

/**
 * The picture behind the side menu: the one that the user chose, as long as the company offers it. Style sheets have
 * it as `--menu-image`, upright or on its side as the device is held.
 */
@Injectable({ providedIn: 'root' })
export class MenuBackground {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly documents = inject(Documents);
  private readonly config = inject(AppConfigService);
  private readonly service = inject(MenuImageService);
  private readonly showing = new LatestLoad();

  /** Shows the picture that is on the device, then fetches what is new. For every look at the home. */
  async refresh(): Promise<void> {
    await this.show();
    if (!this.globals.isOnline) return;
    const images = await this.service.getMenuImageData();
    // A host that isn't trusted with the list isn't asked for pictures either
    if (isServiceMessage(images)) return;
    const { generalSettings } = this.globals;
    generalSettings.menuImage = availableImage(generalSettings.menuImage, images);
    this.config.setGeneralSettingsData();
    if (!this.device.files.dataFolder) return;

    await this.show();
    const { picture, landscape, thumbnail } = this.service.filesOf(generalSettings.menuImage);
    void this.fetch(thumbnail);
    await Promise.all([picture, landscape].map(async (file) => (await this.fetch(file)) && this.show()));
  }

  /** Resolves with true for a file that has just come */
  private async fetch(file: DeviceDocument | undefined): Promise<boolean> {
    return !!file && !(await this.documents.isHere(file)) && this.documents.download(file).done;
  }

  /** What isn't on the device yet leaves the picture before it in place */
  private async show(): Promise<void> {
    if (this.globals.configData?.home?.notusemenuimage) return;
    const isCurrent = this.showing.start();
    const { picture, landscape } = this.service.filesOf(this.globals.generalSettings.menuImage);
    const [upright, onItsSide] = await Promise.all([this.addressOf(picture), this.addressOf(landscape)]);
    if (!upright || !isCurrent()) return;
    const { style } = document.documentElement;
    style.setProperty('--menu-image-shown', '1');
    style.setProperty('--menu-image-portrait', `url(${JSON.stringify(upright)})`);
    style.setProperty('--menu-image-landscape', `url(${JSON.stringify(onItsSide ?? upright)})`);
  }

  private async addressOf(file: DeviceDocument | undefined): Promise<string | undefined> {
    return file && (await this.documents.isHere(file)) ? this.documents.viewAddress(file) : undefined;
  }
}

const DEFAULT: MenuImage = { name: 'image-default', etag: '', fullname: '' };

/** The chosen picture as the company has it now; its default picture for one that is gone */
export function availableImage(chosen: MenuImage | undefined, images: MenuImage[]): MenuImage {
  const current = chosen?.name ? chosen : DEFAULT;
  const named = (name: string) => images.find((image) => image.name === name);
  return named(current.name) ?? named(DEFAULT.name) ?? current;
}

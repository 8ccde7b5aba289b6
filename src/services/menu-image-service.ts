import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { landscapeVariant, menuImageVariant } from '../common/helper/menu-image-variant';
import { currentLanguage } from '../common/helper/phrases';
import type { MenuImage, ServiceMessage } from '../common/records';
import { CachedRecords } from '../data/cached-records';
import { fileAddress, type DeviceDocument } from '../data/documents';
import { NO_ANSWER, listOf } from '../data/list-of';
import { Requests, dataOr, type Answer } from '../data/requests';
import { cacheKeys } from '../data/stored-keys';
import { Device } from '../device/device';

interface ImageRecord {
  FileName: string;
  ETag: string;
  Title?: string | null;
}

const isImage = (image: unknown): image is ImageRecord => {
  const { FileName, ETag } = (image ?? {}) as Partial<ImageRecord>;
  return typeof FileName === 'string' && typeof ETag === 'string';
};

const isMenuImage = (image: unknown): image is MenuImage => {
  const { name, fullname } = (image ?? {}) as Partial<MenuImage>;
  return typeof name === 'string' && typeof fullname === 'string';
};

/** Files of a background picture, each with its address and its place on the device */
export interface MenuImageFiles {
  picture: DeviceDocument;
  /** Only for tablets, which may be turned */
  landscape?: DeviceDocument;
  thumbnail: DeviceDocument;
}

/** Background pictures for the side menu */
@Injectable({ providedIn: 'root' })
export class MenuImageService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly cache = inject(CachedRecords);
  private readonly device = inject(Device);
  /**
   * Version in picture addresses, which bypasses HTTP caches. It changes with each new list, since the list
   * may name pictures that have changed.
   */
  private version = Date.now();

  /** Offline it returns the stored list of any age, or `NO_ANSWER` */
  async getMenuImageData(): Promise<MenuImage[] | ServiceMessage> {
    const language = currentLanguage(this.globals);
    const answer = await this.cache.load({
      key: cacheKeys.menuImages(language),
      timeToLive: this.globals.menuimage.storageTTL,
      isKeptOffline: true,
      keep: (images) => images.length > 0,
      accept: listOf(isMenuImage),
      request: () => this.request(language),
    });
    return dataOr(answer, NO_ANSWER);
  }

  /** File names contain the ETag, so a changed picture is downloaded again */
  filesOf({ name, fullname }: MenuImage): MenuImageFiles {
    const { serviceBaseUrl, companyCode, menuImagesFolder: folder, isTablet } = this.globals;
    const base = `${serviceBaseUrl}company/${companyCode.toLowerCase()}/${folder}/`;
    const file = (path: string, suffix: string): DeviceDocument => ({
      address: `${fileAddress(`${base}${path}.jpg`)}?v=${this.version}`,
      folder,
      name: `${fullname}${suffix}.jpg`,
    });
    const variant = menuImageVariant(this.device.info, isTablet);
    const onItsSide = landscapeVariant(variant);
    return {
      picture: file(`${name}/${variant}`, ''),
      landscape: onItsSide ? file(`${name}/${onItsSide}`, '_landscape') : undefined,
      thumbnail: file(`thumbnails/${name}`, '_thumbnail'),
    };
  }

  private async request(language: string): Promise<Answer<MenuImage[]>> {
    const { servicesUrl, companyCode } = this.globals;
    const address = `${servicesUrl}menuimage/${companyCode}/${language}`;
    const answer = await this.requests.send(address, { accept: listOf(isImage) });
    if (answer.outcome !== 'ok') return answer;
    this.version = Date.now();
    return { ...answer, data: answer.data.filter(isImage).map(menuImage) };
  }
}

function menuImage({ FileName, ETag, Title }: ImageRecord): MenuImage {
  const name = FileName.replace(/\.[^.]*$/, '');
  return { name, etag: ETag, fullname: `${name}_${ETag}`, title: Title ?? '' };
}

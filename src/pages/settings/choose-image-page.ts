import { Component, inject, input, type OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import type { LoadingPage } from '../../common/helper/dialogs';
import type { MenuImage } from '../../common/records';
import { Documents } from '../../data/documents';
import { whyMissing, type Missing } from '../../data/list-of';
import { Helper } from '../../helper/helper';
import { AppConfigService } from '../../providers/app-config-service';
import { PageStack } from '../../providers/page-stack';
import { askAgain } from '../../providers/recovery';
import { MenuImageService } from '../../services/menu-image-service';
import { Icon } from '../../widgets/icons/icon';
import { veltCheck, veltDownloadSmall } from '../../widgets/icons/icons';
import { NoData } from '../../widgets/no-data/no-data';
import { PageHeader } from '../../widgets/page-header/page-header';
import { PictureTile } from './picture-tile';

interface Picture {
  image: MenuImage;
  /** Address of the thumbnail on the device */
  thumbnail?: string;
  /** Whether the full picture isn't on the device yet */
  isMissing?: boolean;
  /** Progress of the download */
  percent?: number;
  wasRepaired?: boolean;
}

/** All pictures for the side menu. A tap downloads a missing one; several downloads may run at once. */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- companies' style sheets know it by this name
  selector: 'choose-image',
  imports: [Icon, IonButton, IonContent, NoData, PageHeader, PictureTile],
  templateUrl: './choose-image-page.html',
  styleUrls: ['../../widgets/setting-rows/settings.scss', './pictures.scss'],
})
export class ChooseImagePage implements OnInit, LoadingPage {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly config = inject(AppConfigService);
  private readonly pages = inject(PageStack);
  private readonly documents = inject(Documents);
  private readonly service = inject(MenuImageService);

  readonly params = input<{ imageData?: MenuImage[]; isShowTitle: boolean }>({ isShowTitle: false });
  loading?: LoadingPage['loading'];
  protected missing?: Missing;
  protected isShowTitle = false;
  protected readonly icons = { veltCheck, veltDownloadSmall };
  protected readonly currentImage = this.globals.generalSettings.menuImage;
  protected imageSelected = this.currentImage;
  private lastSelectedImage?: Picture;
  protected pictures: Picture[] = [];

  constructor() {
    askAgain(
      () => this.missing !== undefined,
      () => this.load(),
    );
  }

  ngOnInit(): void {
    const { imageData, isShowTitle } = this.params();
    if (imageData?.length) this.show(imageData, isShowTitle);
    else void this.load();
  }

  /** Used when the page below has no list, or is still waiting for it */
  private async load(): Promise<void> {
    this.helper.showLoading(this);
    const images = await this.service.getMenuImageData();
    this.helper.hideLoading(this);
    if (Array.isArray(images) && images.length > 0) this.show(images, !!images[0]?.title);
    else this.missing = whyMissing(images, this.globals.isOnline);
  }

  private show(images: MenuImage[], isShowTitle: boolean): void {
    this.missing = undefined;
    this.isShowTitle = isShowTitle;
    this.pictures = images.map((image) => ({ image }));
    for (const picture of this.pictures) void this.showThumbnail(picture);
    void this.checkImagesDownloaded();
  }

  protected text = (key: string): string => this.helper.getPhrase(key, 'Settings');

  protected isMarked = ({ image, isMissing }: Picture): boolean =>
    !isMissing && image.name === this.imageSelected.name;

  protected selectedImage(picture: Picture): void {
    this.lastSelectedImage = picture;
    if (picture.isMissing) void this.downloadMenuImages(picture);
    else if (picture.percent === undefined) this.imageSelected = picture.image;
  }

  /** Downloads a picture and then selects it, unless the user has tapped another one meanwhile */
  private async downloadMenuImages(picture: Picture): Promise<void> {
    const files = this.service.filesOf(picture.image);
    picture.isMissing = false;
    picture.percent = 0;
    const download = this.documents.download(files.picture);
    const leave = download.follow(({ loaded, total }) => {
      if (total > 0) picture.percent = Math.floor((loaded / total) * 100);
    });
    const { landscape } = files;
    if (landscape)
      void this.documents.isHere(landscape).then((isHere) => isHere || this.documents.download(landscape));

    picture.isMissing = !(await download.done);
    leave();
    picture.percent = undefined;
    if (!picture.isMissing && picture === this.lastSelectedImage) this.imageSelected = picture.image;
  }

  private async checkImagesDownloaded(): Promise<void> {
    for (const picture of this.pictures) {
      const isHere = await this.documents.isHere(this.service.filesOf(picture.image).picture);
      if (picture.percent === undefined) picture.isMissing = !isHere;
    }
  }

  private async showThumbnail(picture: Picture): Promise<void> {
    const { thumbnail } = this.service.filesOf(picture.image);
    if (await this.documents.isHere(thumbnail))
      picture.thumbnail = await this.documents.viewAddress(thumbnail);
    else await this.onImageError(picture);
  }

  /** Downloads a missing or broken thumbnail, once per visit of the page */
  protected async onImageError(picture: Picture): Promise<void> {
    const isBroken = picture.thumbnail !== undefined;
    picture.thumbnail = undefined;
    if (!this.globals.isNativeMode || picture.wasRepaired) return;
    picture.wasRepaired = true;
    const { thumbnail } = this.service.filesOf(picture.image);
    if (isBroken) await this.documents.remove(thumbnail);
    if (await this.documents.download(thumbnail).done)
      picture.thumbnail = await this.documents.viewAddress(thumbnail);
  }

  protected onCancel(): void {
    void this.pages.pop();
  }

  /** Stores the choice. The home shows the picture when it is entered again. */
  protected onDone(): void {
    this.globals.generalSettings.menuImage = this.imageSelected;
    this.config.setGeneralSettingsData();
    void this.pages.pop();
  }
}

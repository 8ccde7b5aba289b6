import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import type { LoadingPage } from '../../common/helper/dialogs';
import type { MenuImage } from '../../common/records';
import { Documents } from '../../data/documents';
import { LatestLoad } from '../../data/latest-load';
import { Helper } from '../../helper/helper';
import { PageStack } from '../../providers/page-stack';
import { MenuImageService } from '../../services/menu-image-service';
import { PageHeader } from '../../widgets/page-header/page-header';
import { PictureTile } from './picture-tile';
import { SettingRows, type SettingRow } from '../../widgets/setting-rows/setting-rows';

const chooseImagePage = () => import('./choose-image-page').then((file) => file.ChooseImagePage);

/** Shows the picture behind the side menu, and leads to the other pictures */
@Component({
  selector: 'page-setting-menuimage',
  imports: [IonContent, PageHeader, PictureTile, SettingRows],
  template: `
    <ion-header [pageTitle]="text('MenuImage')" />
    <ion-content>
      <div class="settings">
        <h2 class="caption">{{ text('MenuImage') }}</h2>
        <app-setting-rows [rows]="[choice]" />
        @if (hasAsked) {
          <button type="button" class="current" [attr.aria-label]="pictureName" (click)="choice.open()">
            <app-picture-tile [address]="currentMenuImageSrc" [title]="isShowTitle ? imageTitle : ''" />
          </button>
        }
      </div>
    </ion-content>
  `,
  styleUrls: ['../../widgets/setting-rows/settings.scss', './pictures.scss'],
})
export class MenuImagePage implements LoadingPage {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly pages = inject(PageStack);
  private readonly documents = inject(Documents);
  private readonly service = inject(MenuImageService);
  private readonly latest = new LatestLoad();
  loading?: () => void;

  private imageData?: MenuImage[];
  /** Whether pictures have titles: a company gives titles to all pictures or to none */
  protected isShowTitle = false;
  protected imageTitle = '';
  /** False while loading: otherwise an empty frame would show below the spinner */
  protected hasAsked = false;
  protected currentMenuImageSrc?: string;

  protected text = (key: string): string => this.helper.getPhrase(key, 'Settings');

  protected get choice(): SettingRow {
    return { label: this.text('ChooseNewImage'), open: () => this.changeMenuImage() };
  }

  /** Accessible name. It contains the visible title, so that voice control finds the button. */
  protected get pictureName(): string {
    const { label } = this.choice;
    return this.isShowTitle && this.imageTitle ? this.helper.labelBefore(this.imageTitle) + label : label;
  }

  async ionViewWillEnter(): Promise<void> {
    const isCurrent = this.latest.start();
    this.helper.showLoading(this);
    const images = await this.service.getMenuImageData();
    if (!isCurrent()) return;
    if (!this.helper.announceMessage(images) && images.length > 0) this.takeUp(images);
    const { thumbnail } = this.service.filesOf(this.globals.generalSettings.menuImage);
    const isHere = await this.documents.isHere(thumbnail);
    this.currentMenuImageSrc = isHere ? await this.documents.viewAddress(thumbnail) : undefined;
    this.hasAsked = true;
    this.helper.hideLoading(this);
  }

  ionViewDidLeave(): void {
    this.latest.start();
    this.helper.hideLoading(this);
  }

  private takeUp(images: MenuImage[]): void {
    const { generalSettings } = this.globals;
    this.imageData = images;
    this.isShowTitle = !!images[0]?.title;
    if (this.isShowTitle) {
      const { menuImage } = generalSettings;
      generalSettings.menuImage = images.find(({ name }) => name === menuImage.name) ?? menuImage;
    }
    this.imageTitle = generalSettings.menuImage.title ?? '';
  }

  private changeMenuImage(): void {
    const { imageData, isShowTitle } = this;
    void this.pages.push(chooseImagePage, { params: { imageData, isShowTitle } });
  }
}

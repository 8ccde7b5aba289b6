import { Component, inject, input } from '@angular/core';
import { PopoverController } from '@ionic/angular/popover-controller';
import type { OperationOf } from '../../common/helper/call-page';
import { Helper } from '../../helper/helper';
import type { DocumentHost } from '../../panels/document-host';
import { Icon } from '../../widgets/icons/icon';
import {
  veltCheck,
  veltClose,
  veltDownload,
  veltFacebook,
  veltMail,
  veltTwitter,
} from '../../widgets/icons/icons';
import type { MediaDetailPage } from './media-detail-page';

/** The popover on tablets that offers to download a film or audio file */
@Component({
  selector: 'app-media-download-popup',
  imports: [Icon],
  template: `
    <p>{{ helper.getPhrase('Download', 'Media') }} “{{ filename() }}”</p>
    <app-icon class="large" [svg]="icons.veltDownload" />
    <p>{{ helper.getPhrase('DownloadNotification', 'Media') }}</p>
    <button type="button" (click)="startD()">
      <app-icon [svg]="icons.veltCheck" />{{ helper.getPhrase('Yes', 'Media') }}
    </button>
    <button type="button" (click)="close()">
      <app-icon [svg]="icons.veltClose" />{{ helper.getPhrase('No', 'Media') }}
    </button>
  `,
  styleUrl: './media-popups.scss',
})
export class MediaDownloadPopup {
  protected readonly helper = inject(Helper);
  private readonly popovers = inject(PopoverController);
  readonly scope = input<MediaDetailPage>();
  readonly filename = input('');
  protected readonly icons = { veltCheck, veltClose, veltDownload };

  protected readonly close = (): Promise<boolean> => this.popovers.dismiss();

  protected async startD(): Promise<void> {
    if (await this.close()) await this.scope()?.startDownload();
  }
}

/** The share menu on iPads, beside the share button */
@Component({
  selector: 'app-media-share-popup',
  imports: [Icon],
  template: `
    <div class="tiles">
      @for (way of ways; track way.event) {
        <button type="button" (click)="share(way.event)"><app-icon [svg]="way.icon" />{{ way.label }}</button>
      }
    </div>
  `,
  styleUrl: './media-popups.scss',
})
export class MediaSharePopup {
  private readonly helper = inject(Helper);
  private readonly popovers = inject(PopoverController);
  readonly scope = input<DocumentHost>();
  protected readonly ways: { label: string; icon: string; event: OperationOf<DocumentHost> }[] = [
    { label: this.helper.getPhrase('Facebook'), icon: veltFacebook, event: 'shareAttachmentToFacebook' },
    { label: this.helper.getPhrase('Twitter'), icon: veltTwitter, event: 'shareAttachmentToTweet' },
    { label: this.helper.getPhrase('Mail'), icon: veltMail, event: 'shareAttachmentToEmail' },
  ];

  protected async share(event: OperationOf<DocumentHost>): Promise<void> {
    if (await this.popovers.dismiss()) this.scope()?.[event]();
  }
}

import { Injectable } from '@angular/core';
import type { PushPayload } from '../../../common/live-references';
import { MediaHost, type SharedMedia } from '../../../panels/media-host';
import type { HomeOptions } from './home-options';

/**
 * Opens the media item of a push message. There is only one at a time, since the next message closes the
 * viewer.
 */
@Injectable({ providedIn: 'root' })
export class MediaMessage extends MediaHost {
  private item?: PushPayload;
  private hasIcon?: boolean;

  async open(item: PushPayload, { mailsIcon }: HomeOptions): Promise<void> {
    this.item = item;
    this.hasIcon = mailsIcon;
    const { FileName, Title = '' } = item;
    if (FileName) await this.helper.openDocument(this, FileName, { title: Title, forceViewer: true });
  }

  protected override get sharedMedia(): SharedMedia {
    const { Title = '', Date = '', FileName = '' } = this.item ?? {};
    return { date: Date, name: Title, address: FileName, hasIcon: this.hasIcon };
  }
}

import { Injectable } from '@angular/core';
import type { PushPayload } from '../../../common/live-references';
import { MediaHost, type SharedMedia } from '../../../panels/media-host';

/**
 * Opens the media item of a push message. There is only one at a time, since the next message closes the
 * viewer.
 */
@Injectable({ providedIn: 'root' })
export class MediaMessage extends MediaHost {
  private item?: PushPayload;

  async open(item: PushPayload): Promise<void> {
    this.item = item;
    const { FileName, Title = '' } = item;
    if (FileName) await this.helper.openDocument(this, FileName, { title: Title, forceViewer: true });
  }

  protected override get sharedMedia(): SharedMedia {
    const { Title = '', Date = '', FileName = '' } = this.item ?? {};
    return { date: Date, name: Title, address: FileName };
  }
}

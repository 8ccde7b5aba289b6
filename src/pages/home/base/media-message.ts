import { Injectable } from '@angular/core';
import type { PushPayload } from '../../../common/live-references';
import { DocumentHost, type SharedDocument } from '../../../panels/document-host';

/** The media item that a push message led to: one at a time, since the next message closes its viewer */
@Injectable({ providedIn: 'root' })
export class MediaMessage extends DocumentHost {
  private item?: PushPayload;

  async open(item: PushPayload): Promise<void> {
    this.item = item;
    const { FileName, Title = '' } = item;
    if (FileName) await this.helper.openDocument(this, FileName, { title: Title, forceViewer: true });
  }

  protected override get sharedDocument(): SharedDocument {
    const { Title = '', Date = '', FileName = '' } = this.item ?? {};
    const follow = `${this.helper.getPhrase('Follow', 'Calendar')} ${this.companyName}`;
    return {
      text: [Date, Title].filter(Boolean).join(' - '),
      textFor: { email: Title },
      address: FileName,
      mail: { lines: [Date, '', { link: FileName }, '', follow, ''] },
    };
  }
}

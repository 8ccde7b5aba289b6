import { inject } from '@angular/core';
import { Helper } from '../helper/helper';
import type { ShareMail } from '../common/helper/share-mail';
import type { ShareChannel } from '../device/device';

/** A document as its readers recommend it */
export interface SharedDocument {
  /** Of the release or disclosure that it belongs to */
  title: string;
  address: string;
  mail: ShareMail;
}

/** Whoever shows documents: the operations that share sheets and the document viewer call by name */
export abstract class DocumentHost {
  protected readonly helper = inject(Helper);
  /** The document that is being opened or shared */
  protected abstract readonly sharedDocument: SharedDocument | undefined;

  shareAttachmentToEmail(): void {
    if (this.sharedDocument) this.helper.sendMail(this.sharedDocument.mail);
  }
  shareAttachmentToTweet = (): void => this.recommend('twitter');
  shareAttachmentToWhatApp = (): void => this.recommend('whatsapp');
  shareAttachmentToFacebook = (): void => this.recommend('facebook');

  protected get companyName(): string {
    return this.helper.getConfigData('common', 'companyname', true);
  }

  private recommend(channel: ShareChannel): void {
    const shared = this.sharedDocument;
    if (shared) this.helper.shareMessage(channel, `${this.companyName} - ${shared.title}`, shared.address);
  }
}

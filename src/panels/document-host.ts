import { inject } from '@angular/core';
import { Helper } from '../helper/helper';
import type { ShareMail } from '../common/helper/share-mail';
import type { ShareChannel } from '../device/device';

/** A document, or whatever else a page recommends, as its readers are told of it */
export interface SharedDocument {
  /** Follows the company's name: "Annual Reports AR 2025", "Calls - 05/11/2026 - Results" */
  text: string;
  /** For the ways that say it otherwise; "" leaves the company's name alone */
  textFor?: Partial<Record<'email' | ShareChannel, string>>;
  address: string;
  /** Its subject is the text */
  mail: Omit<ShareMail, 'subject'>;
}

/** Whoever shows documents: the operations that share sheets and the document viewer call by name */
export abstract class DocumentHost {
  protected readonly helper = inject(Helper);
  /** The document that is being opened or shared */
  protected abstract readonly sharedDocument: SharedDocument | undefined;

  shareAttachmentToEmail(): void {
    const shared = this.sharedDocument;
    if (shared) this.helper.sendMail({ subject: this.textOf(shared, 'email'), ...shared.mail });
  }
  shareAttachmentToTweet = (): void => this.recommend('twitter');
  shareAttachmentToWhatApp = (): void => this.recommend('whatsapp');
  shareAttachmentToFacebook = (): void => this.recommend('facebook');

  protected get companyName(): string {
    return this.helper.getConfigData('common', 'companyname', true);
  }

  private recommend(channel: ShareChannel): void {
    const shared = this.sharedDocument;
    if (shared) this.helper.shareMessage(channel, this.textOf(shared, channel), shared.address);
  }

  private textOf({ text, textFor }: SharedDocument, way: 'email' | ShareChannel): string {
    return [this.companyName, textFor?.[way] ?? text].filter(Boolean).join(' - ');
  }
}

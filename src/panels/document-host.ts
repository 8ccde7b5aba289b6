import { inject } from '@angular/core';
import { Helper } from '../helper/helper';
import type { ShareMail } from '../common/helper/share-mail';
import type { ShareChannel } from '../device/device';

/** What the share sheets send: a document or a page with its text and address */
export interface SharedDocument {
  /** The text after the company's name: "Annual Reports AR 2025", "Calls - 05/11/2026 - Results" */
  text: string;
  /** Other texts for single channels; "" sends the company's name only */
  textFor?: Partial<Record<'email' | ShareChannel, string>>;
  address: string;
  /** The mail's body; its subject is `text` */
  mail: Omit<ShareMail, 'subject'>;
}

/** Base of pages and panels with documents: the operations that share sheets and the viewer call by name */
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
    return this.helper.getCompanyName();
  }

  private recommend(channel: ShareChannel): void {
    const shared = this.sharedDocument;
    if (shared) this.helper.shareMessage(channel, this.textOf(shared, channel), shared.address);
  }

  private textOf({ text, textFor }: SharedDocument, way: 'email' | ShareChannel): string {
    return [this.companyName, textFor?.[way] ?? text].filter(Boolean).join(' - ');
  }
}

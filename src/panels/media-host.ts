import { DocumentHost, type SharedDocument } from './document-host';

/** A recorded call or a film, as its readers are told of it */
export interface SharedMedia {
  category?: string;
  date: string;
  name: string;
  address: string;
  /** In place of the address, in mails */
  linkText?: string;
}

/** Whoever shows recorded calls and films */
export abstract class MediaHost extends DocumentHost {
  protected abstract readonly sharedMedia: SharedMedia | undefined;

  protected override get sharedDocument(): SharedDocument | undefined {
    if (!this.sharedMedia) return undefined;
    const { category, date, name, address, linkText } = this.sharedMedia;
    const follow = `${this.helper.getPhrase('Follow', 'Calendar')} ${this.companyName}`;
    return {
      text: [category, date, name].filter(Boolean).join(' - '),
      textFor: { email: name },
      address,
      mail: { lines: [date, '', { link: address, text: linkText }, '', follow, ''] },
    };
  }
}

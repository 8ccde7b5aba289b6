import { DocumentHost, type SharedDocument } from './document-host';

/** What the share sheets send for a recorded call or a film */
export interface SharedMedia {
  category?: string;
  date?: string | null;
  name: string;
  address: string;
  /** Text of the link in mails; the address if there is none */
  linkText?: string;
  /** Mails have the application's icon on every phone, not only on iPhones */
  hasIcon?: boolean;
}

/** Base of the pages with recorded calls and films: shares them */
export abstract class MediaHost extends DocumentHost {
  protected abstract readonly sharedMedia: SharedMedia | undefined;

  protected override get sharedDocument(): SharedDocument | undefined {
    if (!this.sharedMedia) return undefined;
    const { category, date, name, address, linkText, hasIcon } = this.sharedMedia;
    const follow = this.helper.leadingTo(this.helper.getPhrase('Follow', 'Calendar')) + this.companyName;
    return {
      text: [category, date, name].filter(Boolean).join(' - '),
      textFor: { email: name },
      address,
      mail: {
        lines: [...(date ? [date, ''] : []), { link: address, text: linkText }, '', follow, ''],
        hasIcon,
      },
    };
  }
}

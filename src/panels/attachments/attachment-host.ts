import type { OperationOf } from '../../common/helper/call-page';
import type { ShareButton } from '../../common/helper/sharing';
import { DocumentHost } from '../document-host';
import type { ShownAttachment } from './shown-attachment';

/** Base of pages and panels with attachments: opens and shares them */
export abstract class AttachmentHost extends DocumentHost {
  /** Section of the language files with the phrases of the menu */
  protected abstract readonly phrases: string;
  /** Whether attachments open from the device also on Androids that would open the browser */
  protected readonly opensStored: () => boolean = () => false;
  /** The attachment that was opened last, or whose menu was */
  protected currentFileOpen?: ShownAttachment;

  protected openAttachment(attachment: ShownAttachment): void {
    this.currentFileOpen = attachment;
    const options = { title: attachment.name, opensStored: this.opensStored() };
    void this.helper.openDocument(this, attachment.document, options);
  }

  protected openOptionsMenu({ tap, attachment }: { tap: Event; attachment: ShownAttachment }): void {
    this.currentFileOpen = attachment;
    this.helper.openOptionsMenu<AttachmentHost>(this, tap, [
      { label: this.helper.getPhrase('Open', this.phrases), event: 'onAttachmentOpen' },
      { label: this.helper.getPhrase('Share', this.phrases), event: 'onAttachmentShare' },
    ]);
  }

  protected get shareButtons(): ShareButton<OperationOf<AttachmentHost>>[] {
    return this.helper.getDocumentShareButtons();
  }

  // Operations that the options menu calls by name
  onAttachmentOpen(): void {
    if (this.currentFileOpen) this.openAttachment(this.currentFileOpen);
  }
  onAttachmentShare(): void {
    const title = this.helper.getShareTitle();
    this.helper.showDynamicSharePopup<AttachmentHost>(this, undefined, title, this.shareButtons);
  }
}

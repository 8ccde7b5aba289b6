import type { OperationOf } from '../../common/helper/call-page';
import type { ShareButton } from '../../common/helper/sharing';
import { DocumentHost } from '../document-host';
import type { ShownAttachment } from './shown-attachment';

/** Whoever shows attachments: opens them and offers to share them */
export abstract class AttachmentHost extends DocumentHost {
  /** The section of the language files that names the menu's entries */
  protected abstract readonly phrases: string;
  /** Shows the device's copy also where others lead to the browser */
  protected readonly opensStored: () => boolean = () => false;
  /** The attachment last opened, or the one whose menu was */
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

  // Called by the options menu
  onAttachmentOpen(): void {
    if (this.currentFileOpen) this.openAttachment(this.currentFileOpen);
  }
  onAttachmentShare(): void {
    const title = this.helper.getShareTitle();
    this.helper.showDynamicSharePopup<AttachmentHost>(this, undefined, title, this.shareButtons);
  }
}

import { NgTemplateOutlet } from '@angular/common';
import { Component, inject, input, output } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Icon } from '../../widgets/icons/icon';
import { veltAttachment, veltAttachmentOptions } from '../../widgets/icons/icons';
import type { ShownAttachment } from './shown-attachment';

/** A list of attachments. On iOS a tap opens the attachment; other devices open it from its menu. */
@Component({
  selector: 'app-attachment-list',
  imports: [Icon, NgTemplateOutlet],
  templateUrl: './attachment-list.html',
  styleUrl: './attachment-list.scss',
})
export class AttachmentList {
  protected readonly globals = inject(GlobalVars);
  protected readonly icons = { veltAttachment, veltAttachmentOptions };
  readonly attachments = input.required<readonly ShownAttachment[]>();
  readonly opened = output<ShownAttachment>();
  readonly menuAsked = output<{ tap: Event; attachment: ShownAttachment }>();
}

import { NgTemplateOutlet } from '@angular/common';
import { Component, inject, input, output } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Icon } from '../../widgets/icons/icon';
import { veltAttachment, veltAttachmentOptions } from '../../widgets/icons/icons';
import type { ShownAttachment } from './shown-attachment';

/** Attachments one below the other. A tap on one opens it on iOS; elsewhere its menu does. */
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

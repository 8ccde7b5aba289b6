import { NgTemplateOutlet } from '@angular/common';
import { Component, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { GlobalVars } from '../../common/global-vars';
import { veltAttachment, veltAttachmentOptions } from '../../widgets/icons/icons';
import type { ShownAttachment } from './shown-attachment';

/** Attachments one below the other. A tap on one opens it on iOS; elsewhere its menu does. */
@Component({
  selector: 'app-attachment-list',
  imports: [IonIcon, NgTemplateOutlet],
  templateUrl: './attachment-list.html',
  styleUrl: './attachment-list.scss',
})
export class AttachmentList {
  protected readonly globals = inject(GlobalVars);
  readonly attachments = input.required<readonly ShownAttachment[]>();
  readonly opened = output<ShownAttachment>();
  readonly menuAsked = output<{ tap: Event; attachment: ShownAttachment }>();

  constructor() {
    addIcons({ veltAttachment, veltAttachmentOptions });
  }
}

import type { Helper } from '../../../helper/helper';
import type { PushPayload } from '../../../common/live-references';
import type { ShareChannel } from '../../../device/device';

/** A media item that a push message led to: the viewer's share menu calls these operations by name */
export class MediaMessage {
  constructor(
    private readonly helper: Helper,
    private readonly item: PushPayload,
  ) {}

  shareAttachmentToEmail(): void {
    const { Title = '', Date = '', FileName = '' } = this.item;
    const follow = `${this.helper.getPhrase('Follow', 'Calendar')} ${this.company}`;
    const lines = [Date, '', { link: FileName }, '', follow, ''];
    this.helper.sendMail({ subject: `${this.company} - ${Title}`, lines });
  }

  shareAttachmentToTweet = (): void => this.share('twitter');
  shareAttachmentToWhatApp = (): void => this.share('whatsapp');
  shareAttachmentToFacebook = (): void => this.share('facebook');

  private share(channel: ShareChannel): void {
    const { Title = '', Date = '', FileName = '' } = this.item;
    this.helper.shareMessage(channel, [this.company, Date, Title].join(' - '), FileName);
  }

  private get company(): string {
    return this.helper.getConfigData('common', 'companyname', true);
  }
}

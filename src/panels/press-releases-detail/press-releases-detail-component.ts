import { Component, ElementRef, inject } from '@angular/core';
import { companyWays } from '../../common/company-ways';
import { GlobalVars } from '../../common/global-vars';
import { withoutSpinner, type LoadingPage } from '../../common/helper/dialogs';
import { getServiceLanguage } from '../../common/helper/phrases';
import type { PushPayload } from '../../common/live-references';
import { CERTIFICATE_REFUSED } from '../../common/records';
import { LatestLoad } from '../../data/latest-load';
import { NO_ANSWER, whyMissing, type Missing } from '../../data/list-of';
import { PageFocus } from '../../providers/page-focus';
import { askAgain } from '../../providers/recovery';
import {
  PressReleasesService,
  releaseDate,
  type PressReleaseDetail,
  type PressReleaseItem,
} from '../../services/press-releases-service';
import { Icon } from '../../widgets/icons/icon';
import { veltAttachment, veltPricechange } from '../../widgets/icons/icons';
import { Markup } from '../../widgets/markup/markup';
import { NoData } from '../../widgets/no-data/no-data';
import { AttachmentHost } from '../attachments/attachment-host';
import { AttachmentList } from '../attachments/attachment-list';
import type { ShownAttachment } from '../attachments/shown-attachment';
import type { SharedDocument } from '../document-host';
import { releaseAttachment } from './release-attachment';

/**
 * One press release with its attachments and the share price changes of its day. The page around it calls
 * `getPrDetailData(release)`, or `getPrDetailData(payload, true)` for a push message.
 */
@Component({
  selector: 'app-pr-detail',
  imports: [AttachmentList, Icon, Markup, NoData],
  providers: [PressReleasesService],
  templateUrl: './press-releases-detail-component.html',
  styleUrl: './press-releases-detail-component.scss',
})
export class PressReleasesDetailComponent extends AttachmentHost implements LoadingPage {
  protected readonly globals = inject(GlobalVars);
  protected readonly icons = { veltAttachment, veltPricechange };
  private readonly service = inject(PressReleasesService);
  private readonly focus = inject(PageFocus);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly latest = new LatestLoad();
  protected readonly language = getServiceLanguage(this.globals, 'pressreleases');
  private asked?: { release: PressReleaseItem; isPush: boolean };
  loading?: LoadingPage['loading'];
  /** Whether the release on screen has been loaded, not just its title */
  private isComplete = false;

  /** The release on screen */
  protected prMasterData?: PressReleaseItem;
  protected message = '';
  /** Address of the text, to which its relative links refer */
  protected source = '';
  /** Why the text is missing */
  protected missing?: Missing;
  protected attachments: ShownAttachment[] = [];
  protected oneDayChangeData: { Ticker: string; ChangePro: number }[] = [];
  protected override readonly phrases = 'PressReleases';

  constructor() {
    super();
    askAgain(
      () => this.missing !== undefined,
      () => this.load(),
    );
  }

  /** A push message has only the release's id. Its payload gets title and date after loading. */
  getPrDetailData(release: PressReleaseItem | PushPayload, isPush = false): void {
    this.asked = { release: release as PressReleaseItem, isPush };
    this.show(isPush ? undefined : this.asked.release, null);
    void this.load();
  }

  /** Loads the release on screen again, which stays until the answer comes */
  renew(release: PressReleaseItem): void {
    this.asked = { release, isPush: false };
    withoutSpinner(() => void this.load());
  }

  hideContent(): void {
    this.latest.start();
    this.helper.hideLoading(this);
    this.show(undefined, null);
  }

  private async load(): Promise<void> {
    const isCurrent = this.latest.start();
    const { release, isPush } = this.asked!;
    this.helper.showLoading(this, this.globals.isIpad && !isPush ? 'loading-right' : undefined);

    const answer = isPush
      ? await this.service.getFullPRDetail(release.Id, this.shares)
      : await this.service.getPRDetail(release.Id, this.shares, feedOf(release));
    if (!isCurrent()) return;
    this.helper.hideLoading(this);
    const isRefused = answer?.Message === CERTIFICATE_REFUSED.Message;
    const detail = isRefused ? null : answer;
    // A failed renewal changes nothing
    if (!detail && this.isComplete) return;
    if (isRefused) this.helper.announceMessage(answer);
    if (isPush && detail) {
      const { Title = '', DateNumeric, Attachment = false, OwnShares1DChange } = detail;
      const PriceChange = OwnShares1DChange?.[0]?.ChangePro ?? 0;
      Object.assign(release, { Title, DateNumeric: String(DateNumeric), Attachment, PriceChange });
    }
    this.show(isPush && !detail ? undefined : release, detail);
    if (!detail) this.missing = whyMissing(answer ?? NO_ANSWER, this.globals.isOnline);
  }

  private show(release: PressReleaseItem | undefined, detail: PressReleaseDetail | null): void {
    this.prMasterData = release;
    this.isComplete = detail !== null;
    this.missing = undefined;
    const text = detail?.[companyWays(this.globals).releaseText ?? 'Message'];
    this.message = text?.trim() ? text : '';
    this.source = (release && feedOf(release)) ?? this.globals.serviceBaseUrl;
    this.attachments = (detail?.Attachments ?? []).map((attachment) =>
      releaseAttachment(this.globals, release!.Id, attachment),
    );
    this.oneDayChangeData = detail?.OwnShares1DChange ?? [];
    if (release)
      release.FullDisplayDate = this.helper.dateFormat(
        releaseDate(release),
        this.globals.generalSettings.shortDateFormat,
      );
  }

  /** Ids of the company's instruments, those of its primary markets first: "40110,40111" */
  private get shares(): string {
    const ids: number[] = [];
    for (const { instrumentid, isprimarymarket } of this.globals.configData?.common?.instruments ?? []) {
      if (isprimarymarket === 1) ids.unshift(instrumentid);
      else ids.push(instrumentid);
    }
    return ids.join(',');
  }

  protected get attachmentPhrase(): string {
    const phrase = this.helper.getPhrase('Attachments', 'PressReleases');
    return phrase === 'Attachments' && this.attachments.length === 1 ? 'Attachment' : phrase;
  }

  protected scrollToAttachment(): void {
    const attachments = this.host.querySelector('.attachments');
    if (!attachments) return;
    this.focus.enter(attachments, 'button');
    attachments.scrollIntoView({ behavior: 'smooth' });
  }

  protected override get sharedDocument(): SharedDocument | undefined {
    if (!this.currentFileOpen || !this.prMasterData) return undefined;
    const { name, document } = this.currentFileOpen;
    const link = document.address;
    const lines = this.globals.isIOS
      ? [{ link, text: name }, '']
      : ['', { before: this.helper.labelBefore(name), link }, ''];
    return { text: this.prMasterData.Title, address: link, mail: { lines } };
  }
}

/** Address of the text, for releases that come from a news feed */
const feedOf = ({ prLink }: PressReleaseItem): string | undefined =>
  prLink ? `${prLink.replace(/\/?$/, '/')}feed` : undefined;

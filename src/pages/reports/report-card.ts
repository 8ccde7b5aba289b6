import { Component, ElementRef, inject, input, output, signal, type AfterViewInit } from '@angular/core';
import type { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { Documents, fileAddress, type DeviceDocument, type Download } from '../../data/documents';
import { Device } from '../../device/device';
import type { ReportName } from '../../services/report-files';
import type { ReportTabConfig } from '../../services/reports-service';
import { Icon } from '../../widgets/icons/icon';
import { veltCheck, veltTrash } from '../../widgets/icons/icons';
import { whenInSight } from '../../widgets/in-sight';
import { DownloadBar } from '../../widgets/progress-bar/download-bar';
import { withBreaks } from '../../widgets/word-breaks';
import { baseName } from './report-names';

/** A report as the pages show it */
export interface ShownReport extends ReportName {
  DisplayName: string;
  /** Of its name; undefined where the company doesn't say */
  language?: string;
  /** Where it may be on the device; none for a name that can't be used */
  places: DeviceDocument[];
  /** Where it is */
  stored?: DeviceDocument;
  /** On its way to the device */
  download?: Download;
  cover?: DeviceDocument;
}

const isLandscape = ({ orientation }: ReportTabConfig): boolean => orientation?.toLowerCase() === 'landscape';

/** The picture of a report's first page, in the size and sharpness that the screen needs */
export function coverOf(
  { companyCode, configData, isTablet }: GlobalVars,
  { FileName, ETag }: ReportName,
  tab: ReportTabConfig,
  folder: string,
): DeviceDocument {
  const { bloburl = '', pdfthumbnailsblobcontainer = '' } = configData?.common ?? {};
  const sharpness = devicePixelRatio > 2 ? '_3x' : devicePixelRatio > 1 ? '_2x' : '';
  const suffix = `${isTablet ? '_86_125' : '_63_90'}${isLandscape(tab) ? '_land' : ''}${sharpness}.jpg`;
  const code = (tab.companycode || companyCode).toUpperCase();
  const [base, container] = [baseName(FileName), `${bloburl}${pdfthumbnailsblobcontainer}`];
  return {
    address: fileAddress(`${container}/${code}/${base}${suffix}`),
    folder,
    name: `${base}_${ETag}${suffix}`,
    skipsCaches: true,
  };
}

/** A report's cover and name, with the mark of one that is on the device and the progress of one on its way there */
@Component({
  selector: 'app-report-card',
  imports: [DownloadBar, Icon],
  templateUrl: './report-card.html',
  styleUrl: './report-card.scss',
})
export class ReportCard implements AfterViewInit {
  protected readonly helper = inject(Helper);
  private readonly device = inject(Device);
  private readonly documents = inject(Documents);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly report = input.required<ShownReport>();
  /** Among those that are about to be deleted */
  readonly isChosen = input(false);
  readonly opened = output<Event>();
  readonly marked = output();

  protected readonly icons = { veltCheck, veltTrash };
  protected readonly withBreaks = withBreaks;
  /** Undefined until the card comes into sight, and for good where there is no picture */
  protected readonly cover = signal<string | undefined>(undefined);

  ngAfterViewInit(): void {
    whenInSight(this.host, () => void this.showCover());
  }

  /** A phone keeps covers beside the reports, a desk shows them from where they are */
  private async showCover(): Promise<void> {
    const { cover } = this.report();
    if (!cover) return;
    if (!this.device.info.native) return this.cover.set(cover.address);
    const isHere = (await this.documents.isHere(cover)) || (await this.documents.download(cover).done);
    if (isHere) this.cover.set(await this.documents.viewAddress(cover));
  }
}

import { Component, ElementRef, inject, input, output, signal, type AfterViewInit } from '@angular/core';
import type { GlobalVars } from '../../common/global-vars';
import { storeFolder } from '../../common/store-folder';
import { Helper } from '../../helper/helper';
import { Documents, fileAddress, type DeviceDocument, type Download } from '../../data/documents';
import { Device } from '../../device/device';
import { Connection } from '../../providers/connection';
import type { ReportName } from '../../services/report-files';
import type { ReportTabConfig } from '../../services/reports-service';
import { Icon } from '../../widgets/icons/icon';
import { veltCheck, veltTrash } from '../../widgets/icons/icons';
import { whenInSight } from '../../widgets/in-sight';
import { DownloadBar } from '../../widgets/progress-bar/download-bar';
import { withBreaks } from '../../widgets/word-breaks';
import { baseName } from './report-names';

/** A report with its state on the device */
export interface ShownReport extends ReportName {
  DisplayName: string;
  /** Language of the name, for `lang`; undefined if the company's settings name none */
  language?: string;
  /** Possible places on the device; empty for a file name that can't be used */
  places: DeviceDocument[];
  /** The place where it is stored; undefined before the download */
  stored?: DeviceDocument;
  /** The running download */
  download?: Download;
  cover?: DeviceDocument;
}

const isLandscape = ({ orientation }: ReportTabConfig): boolean => orientation?.toLowerCase() === 'landscape';

/** The cover picture of a report, in the size for this screen */
export function coverOf(
  globals: GlobalVars,
  { FileName, ETag }: ReportName,
  tab: ReportTabConfig,
  folder: string,
): DeviceDocument {
  const { companyCode, isTablet } = globals;
  const sharpness = devicePixelRatio > 2 ? '_3x' : devicePixelRatio > 1 ? '_2x' : '';
  const suffix = `${isTablet ? '_86_125' : '_63_90'}${isLandscape(tab) ? '_land' : ''}${sharpness}.jpg`;
  const code = (tab.companycode || companyCode).toUpperCase();
  const base = baseName(FileName);
  const covers = storeFolder(globals, 'pdfthumbnailsblobcontainer');
  return {
    address: fileAddress(`${covers}${code}/${base}${suffix}`),
    folder,
    name: `${base}_${ETag}${suffix}`,
    skipsCaches: true,
  };
}

/**
 * A report's cover and name, with a check mark for stored reports and a progress bar for running downloads
 */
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
  private readonly connection = inject(Connection);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly report = input.required<ShownReport>();
  /** Selected for deletion */
  readonly isChosen = input(false);
  readonly opened = output<Event>();
  readonly marked = output();

  protected readonly icons = { veltCheck, veltTrash };
  protected readonly withBreaks = withBreaks;
  /** Address of the cover, set when the card scrolls into view; stays undefined without a picture */
  protected readonly cover = signal<string | undefined>(undefined);

  ngAfterViewInit(): void {
    whenInSight(this.host, () => void this.showCover());
  }

  /** Phones store covers on the device; desktop browsers load them from the service */
  private async showCover(): Promise<void> {
    const { cover } = this.report();
    if (!cover) return;
    if (!this.device.info.native) return this.cover.set(cover.address);
    if (!(await this.documents.isHere(cover))) {
      // Reports of the first download have no covers yet when their page is first opened offline
      await this.connection.ready();
      if (!this.host.isConnected || !(await this.documents.download(cover).done)) return;
    }
    this.cover.set(await this.documents.viewAddress(cover));
  }
}

import { Component } from '@angular/core';
import { CERTIFICATE_REFUSED } from '../../common/records';
import type { ReportTabConfig } from '../../services/reports-service';
import { ReportLibrary } from './report-library';
import { REPORT_PAGE } from './reports-page';

/** The presentations: the first tab of the report module as one list */
@Component({
  selector: 'page-presentation-reports',
  imports: REPORT_PAGE.imports,
  providers: REPORT_PAGE.providers,
  templateUrl: './reports-page.html',
  styleUrl: './reports-page.scss',
  host: { '[class.tablet]': 'globals.isTablet' },
})
export class PresentationReportsPage extends ReportLibrary {
  static readonly moduleKey = 'report';

  /** Ignores the tab's groups: presentations that match none of them would be missing */
  protected override readonly tabs = (this.settings?.tabs ?? []).map((tab) => ({
    ...tab,
    groups: undefined,
  }));
  protected override readonly hideTab = true;

  protected override defaultTitle(): string {
    return 'Library';
  }

  /** A push message about a report without a tab leaves the page empty */
  protected override firstTab(): ReportTabConfig | undefined {
    return this.pushData() ? undefined : this.tabs[0];
  }

  protected override refused(): void {
    this.helper.announceMessage(CERTIFICATE_REFUSED);
  }

  override checkReportStatus(): void {
    if (this.currentReport) this.openDocument(this.currentReport);
  }

  /** Offers all ways to share, also those that the company's settings switch off elsewhere */
  override onShareAndroid(): void {
    this.share(this.helper.getDocumentShareButtons([]));
  }
}

import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { currentLanguage } from '../common/helper/phrases';
import type { ServiceMessage } from '../common/records';
import { CachedRecords } from '../data/cached-records';
import { KeyValueStore } from '../data/key-value-store';
import { NO_ANSWER, listOf } from '../data/list-of';
import { Requests, dataOr } from '../data/requests';
import { isOfReports, passingKeys, usersKeys } from '../data/stored-keys';
import type { ReportName } from './report-files';

/** One module of the company's report library, in the section `report` of its settings */
export interface ReportModuleConfig {
  module: string;
  /** Languages that the reports exist in, "en-gb,ar-ae" */
  languages?: string | null;
  phraseid?: string | null;
  tabs?: ReportTabConfig[];
}

export interface ReportTabConfig {
  tabid: string;
  /** Caption, "Report/AnnualReport"; a tab with the key "Presentations" has a page of its own */
  phraseid?: string;
  languages?: string | null;
  /** Beginnings of file names that are not shown, "AR_,Q?_": "?" is a digit */
  hideprefix?: string | null;
  /** Of the covers */
  orientation?: string | null;
  /** What stands before the first "_" moves to the end of the name */
  displayassuffix?: boolean;
  groupbyyear?: boolean;
  /** The tab has the reports of another company */
  companycode?: string | null;
  /** A text above the list */
  tabdesc?: string | null;
  /** Reports below captions, by a part of their file names */
  groups?: { phraseid: string; nameprefix: string }[];
  /** "dynamic": a page of the data service in place of reports */
  type?: string;
  sourcename?: string;
}

const isReport = (report: unknown): report is ReportName => {
  const { FileName, ETag } = (report ?? {}) as Partial<ReportName>;
  return typeof FileName === 'string' && typeof ETag === 'string';
};

/** The lists of the company's report library, one for each tab */
@Injectable()
export class ReportsService {
  private readonly globals = inject(GlobalVars);
  /** The page's own; another one may be in sight when the page asks again */
  private readonly module = this.globals.currentModule;
  private readonly requests = inject(Requests);
  private readonly records = inject(CachedRecords);
  private readonly store = inject(KeyValueStore);

  /** Offline the stored list, however old */
  async getReportData(tabid: string): Promise<ReportName[] | ServiceMessage> {
    const { companyCode, report, servicesUrl } = this.globals;
    const language = currentLanguage(this.globals);
    const path = [companyCode, language, this.module, tabid].map(encodeURIComponent).join('/');
    const answer = await this.records.load<ReportName[]>({
      key: passingKeys.reports(this.module, tabid, language),
      timeToLive: report.storageTTL,
      staleWhen: { offline: true },
      keep: (reports) => reports.length > 0,
      accept: listOf(isReport),
      request: (accept) => this.requests.send(`${servicesUrl}documentlibrary/${path}`, { accept }),
    });
    const reports = dataOr(answer, NO_ANSWER);
    return Array.isArray(reports) && reports.length > 0 ? reports.filter(isReport) : reports;
  }

  /** Names of the files on their way */
  saveListDownloadingData(names: string[]): Promise<void> {
    return this.store.set(usersKeys.reportsOnTheirWay, names);
  }

  /** Forgets the lists of the page's module; the next ones come from the service */
  async clearReportsStorage(): Promise<void> {
    const keys = (await this.store.keys()).filter((key) => isOfReports(key, this.module));
    await Promise.all(keys.map((key) => this.store.remove(key)));
  }
}

import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { currentLanguage } from '../common/helper/phrases';
import type { ServiceMessage } from '../common/records';
import { section } from '../common/section';
import { CachedRecords } from '../data/cached-records';
import { KeyValueStore } from '../data/key-value-store';
import { NO_ANSWER, listOf } from '../data/list-of';
import { Requests, dataOr } from '../data/requests';
import { isReportKey, cacheKeys, userKeys } from '../data/stored-keys';
import type { ReportName } from './report-files';

/** A module of the report library, from the section `report` of the company's settings */
export interface ReportModuleConfig {
  module: string;
  /** Languages of the reports: "en-gb,ar-ae" */
  languages?: string | null;
  phraseid?: string | null;
  tabs?: ReportTabConfig[];
}

export interface ReportTabConfig {
  tabid: string;
  /**
   * Key of the caption ("Report/AnnualReport"). The tab with the key "Presentations" has a page of its own.
   */
  phraseid?: string;
  languages?: string | null;
  /** File name prefixes to hide: "AR_,Q?_", where "?" stands for a digit */
  hideprefix?: string[] | string | null;
  /** Orientation of the cover pictures */
  orientation?: string | null;
  /** Moves the part before the first "_" to the end of the displayed name */
  displayassuffix?: boolean;
  groupbyyear?: boolean;
  /** Code of another company, whose reports the tab shows */
  companycode?: string | null;
  /** Phrase of a text above the list: "Report/Note" */
  tabdesc?: string | null;
  /** Groups with a caption each; `nameprefix` is a part of the file names */
  groups?: { phraseid: string; nameprefix: string }[];
  /** "dynamic": the tab shows a page from the data service instead of reports */
  type?: string;
  sourcename?: string;
}

/** Whether the tab shows a text instead of reports */
export const isDynamic = ({ type }: ReportTabConfig): boolean => type === 'dynamic';

const isReport = (report: unknown): report is ReportName => {
  const { FileName, ETag } = (report ?? {}) as Partial<ReportName>;
  return typeof FileName === 'string' && typeof ETag === 'string';
};

/** Report lists of the library, one for each tab */
@Injectable({ providedIn: 'root' })
export class ReportsService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly records = inject(CachedRecords);
  private readonly store = inject(KeyValueStore);

  /** Offline it returns the stored list of any age */
  async getReportData(
    tabid: string,
    module = this.globals.currentModule,
    timeToLive = this.globals.report.storageTTL,
  ): Promise<ReportName[] | ServiceMessage> {
    const { companyCode, servicesUrl } = this.globals;
    const language = currentLanguage(this.globals);
    const path = [companyCode, language, module, tabid].map(encodeURIComponent).join('/');
    const answer = await this.records.load<ReportName[]>({
      key: cacheKeys.reports(module, tabid, language),
      timeToLive,
      isKeptOffline: true,
      keep: (reports) => reports.length > 0,
      accept: listOf(isReport),
      request: (accept) => this.requests.send(`${servicesUrl}documentlibrary/${path}`, { accept }),
    });
    const reports = dataOr(answer, NO_ANSWER);
    return Array.isArray(reports) && reports.length > 0 ? reports.filter(isReport) : reports;
  }

  /**
   * Stores the lists of the whole library, which shows no report offline without them. Lists younger than
   * `timeToLive` stay. The requests follow each other, to leave the line to the user's own.
   */
  async storeLists(timeToLive?: number): Promise<void> {
    for (const { module, tabs = [] } of section<ReportModuleConfig[]>(this.globals, 'report') ?? [])
      for (const tab of tabs) if (!isDynamic(tab)) await this.getReportData(tab.tabid, module, timeToLive);
  }

  /** Stores the names of the files that are being downloaded */
  saveListDownloadingData(names: string[]): Promise<void> {
    return this.store.set(userKeys.reportsOnTheirWay, names);
  }

  /** Clears the cached lists of a module, so that the next load sends a request */
  async clearReportsStorage(module = this.globals.currentModule): Promise<void> {
    const keys = (await this.store.keys()).filter((key) => isReportKey(key, module));
    await Promise.all(keys.map((key) => this.store.remove(key)));
  }
}

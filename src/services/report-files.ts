import type { GlobalVars } from '../common/global-vars';
import { storeFolder } from '../common/store-folder';
import { fileAddress, pathOf, type DeviceDocument } from '../data/documents';

type Settings = Pick<GlobalVars, 'companyCode' | 'configData'>;

/** Name and version of a report, which all lists have in common */
export interface ReportName {
  FileName: string;
  /** Changes with each version of the file */
  ETag: string;
}

const isOwn = ({ companyCode }: Settings, code: string): boolean =>
  code.toLowerCase() === companyCode.toLowerCase();

/** Address of the reports in the file store */
export const reportsAddress = (globals: Settings): string => storeFolder(globals, 'pdfreportsblobcontainer');

/**
 * Address and device path of a report. The ETag is part of the file name, so a changed report is downloaded
 * again. Null for a missing name, or one that would lead out of the folder.
 */
export function reportFile(
  globals: Settings,
  { FileName, ETag, Folder }: ReportName & { Folder: string },
): DeviceDocument | null {
  const report: DeviceDocument = {
    address: fileAddress(`${reportsAddress(globals)}${Folder.toUpperCase()}/${FileName}`),
    folder: isOwn(globals, Folder) ? 'Reports' : `Library/${Folder.toLowerCase()}`,
    name: FileName.replace('.', () => `_${ETag}.`),
  };
  const isSafe = [FileName, report.name].every((name) => pathOf({ ...report, name }) !== null);
  return isSafe && ETag !== '' ? report : null;
}

/**
 * Possible places of a report on the device: the one that the report pages use, then the one of the first
 * download. A tab with another company's reports has its own folder. Empty for a report without a usable
 * name.
 */
export function reportPlaces(
  globals: Settings,
  report: ReportName,
  companycode?: string | null,
): DeviceDocument[] {
  const queued = reportFile(globals, { ...report, Folder: companycode || globals.companyCode });
  if (!queued) return [];
  const folder = companycode ? `Reports/${companycode.toLowerCase()}` : 'Reports';
  const places = [{ ...queued, folder }, queued].map((place) => ({ ...place, skipsCaches: true }));
  return folder === queued.folder ? places.slice(1) : places;
}

/** Possible places of a queued report. In the queue, the company's own reports also name their company. */
export const queuedReportPlaces = (
  globals: Settings,
  report: ReportName & { Folder: string },
): DeviceDocument[] =>
  reportPlaces(globals, report, isOwn(globals, report.Folder) ? undefined : report.Folder);

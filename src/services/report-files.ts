import type { GlobalVars } from '../common/global-vars';
import { fileAddress, pathOf, type DeviceDocument } from '../data/documents';

type Settings = Pick<GlobalVars, 'companyCode' | 'configData'>;

/** A report as every list has it */
export interface ReportName {
  FileName: string;
  /** Of this version of the file */
  ETag: string;
}

const isOwn = ({ companyCode }: Settings, code: string): boolean =>
  code.toLowerCase() === companyCode.toLowerCase();

/** Where the file store has its reports */
export function reportsAddress({ configData }: Settings): string {
  const { bloburl = '', pdfreportsblobcontainer = '' } = configData?.common ?? {};
  return `${bloburl}${pdfreportsblobcontainer}/`;
}

/**
 * A report's place on the file store and on the device. A changed report has a new tag and so a new file. Null for a
 * name that would lead out of its folder, on either of them, and for one that is missing.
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
 * Where the device may have a report: first the place where the pages put it, then that of the first download. A tab
 * with reports of another company has a folder of its own. None for a report without a usable name.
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

/** The places of a report of the first download, which names its company in every case */
export const queuedReportPlaces = (
  globals: Settings,
  report: ReportName & { Folder: string },
): DeviceDocument[] =>
  reportPlaces(globals, report, isOwn(globals, report.Folder) ? undefined : report.Folder);

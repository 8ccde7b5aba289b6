import type { GlobalVars } from '../common/global-vars';
import { fileAddress, pathOf, type DeviceDocument } from '../data/documents';

/**
 * A report's place on the file store and on the device. A changed report has a new tag and so a new file. Null for a
 * name that would lead out of its folder, on either of them.
 */
export function reportFile(
  { companyCode, configData }: Pick<GlobalVars, 'companyCode' | 'configData'>,
  { FileName, ETag, Folder }: { FileName: string; ETag: string; Folder: string },
): DeviceDocument | null {
  const { bloburl = '', pdfreportsblobcontainer = '' } = configData?.common ?? {};
  const isOwn = Folder.toLowerCase() === companyCode.toLowerCase();
  const report: DeviceDocument = {
    address: fileAddress(`${bloburl}${pdfreportsblobcontainer}/${Folder.toUpperCase()}/${FileName}`),
    folder: isOwn ? 'Reports' : `Library/${Folder.toLowerCase()}`,
    name: FileName.replace('.', () => `_${ETag}.`),
  };
  const isSafe = [FileName, report.name].every((name) => pathOf({ ...report, name }) !== null);
  return isSafe ? report : null;
}

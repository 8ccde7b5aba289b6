import type { GlobalVars } from '../common/global-vars';
import { fileAddress, type DeviceDocument } from '../data/documents';

/** A report's place on the file store and on the device. A changed report has a new tag and so a new file. */
export function reportFile(
  { companyCode, configData }: Pick<GlobalVars, 'companyCode' | 'configData'>,
  { FileName, ETag, Folder }: { FileName: string; ETag: string; Folder: string },
): DeviceDocument {
  const { bloburl = '', pdfreportsblobcontainer = '' } = configData?.common ?? {};
  const isOwn = Folder.toLowerCase() === companyCode.toLowerCase();
  return {
    address: fileAddress(`${bloburl}${pdfreportsblobcontainer}/${Folder.toUpperCase()}/${FileName}`),
    folder: isOwn ? 'Reports' : `Library/${Folder.toLowerCase()}`,
    name: FileName.replace('.', () => `_${ETag}.`),
  };
}

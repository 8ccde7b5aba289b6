import type { GlobalVars } from '../../common/global-vars';
import { parseUrl } from '../../common/parse-url';
import { decoded, documentAt, fileNameOf, type DeviceDocument } from '../../data/documents';
import type { ReleaseAttachment } from '../../services/press-releases-service';

/** An attachment as the reader sees it, with its address and its place on the device */
export interface ShownAttachment {
  /** Without what follows the last "." */
  name: string;
  /** "PDF" */
  type: string;
  document: DeviceDocument;
}

export function shownAttachment(
  globals: GlobalVars,
  releaseId: number | string,
  attachment: ReleaseAttachment,
): ShownAttachment {
  const address = addressOf(globals, attachment);
  const fileName = isAddress(attachment.atFileName) ? fileNameOf(address) : decoded(attachment.atFileName);
  const dot = fileName.lastIndexOf('.');
  return {
    name: fileName.slice(0, Math.max(dot, 0)),
    type: fileName.slice(dot + 1).toUpperCase(),
    document: documentAt(address, `PressReleases/${releaseId}`, fileName),
  };
}

const isAddress = (name: string): boolean => /^https?:\/\//i.test(name) && !!parseUrl(name);

/** A whole address keeps the escapes that it has; a name becomes one step of an address, escaped once */
function addressOf(
  { configData, newsFeedHost }: GlobalVars,
  { atId, atFileName }: ReleaseAttachment,
): string {
  if (isAddress(atFileName)) {
    const address = new URL(atFileName);
    if (newsFeedHost && address.host === newsFeedHost) address.protocol = 'https:';
    return address.href;
  }
  const { bloburl = '', pressreleasesattachmentsblobcontainer: container = '' } = configData?.common ?? {};
  const path = `${bloburl}${container}/${atId}/${encodeURIComponent(decoded(atFileName))}`;
  return new URL(path, document.baseURI).href;
}

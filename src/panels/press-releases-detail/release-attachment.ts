import type { GlobalVars } from '../../common/global-vars';
import { parseUrl } from '../../common/parse-url';
import { decoded, fileNameOf } from '../../data/documents';
import type { ReleaseAttachment } from '../../services/press-releases-service';
import { shownAttachment, type ShownAttachment } from '../attachments/shown-attachment';

/** An attachment of a release, ready to be shown */
export function releaseAttachment(
  globals: GlobalVars,
  releaseId: number | string,
  attachment: ReleaseAttachment,
): ShownAttachment {
  const address = addressOf(globals, attachment);
  const fileName = isAddress(attachment.atFileName) ? fileNameOf(address) : decoded(attachment.atFileName);
  return shownAttachment(address, fileName, `PressReleases/${releaseId}`);
}

const isAddress = (name: string): boolean => /^https?:\/\//i.test(name) && !!parseUrl(name);

/** A full address keeps its escapes. A file name is escaped once and becomes the last step of an address. */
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

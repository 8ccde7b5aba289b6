import type { GlobalVars } from '../../common/global-vars';
import { parseUrl } from '../../common/parse-url';
import { decoded, fileNameOf } from '../../data/documents';
import type { ReleaseAttachment } from '../../services/press-releases-service';
import { shownAttachment, type ShownAttachment } from '../attachments/shown-attachment';

/** What a release has enclosed, as the reader sees it */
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

import type { GlobalVars } from '../../common/global-vars';
import { parseUrl } from '../../common/parse-url';
import { storeFolder } from '../../common/store-folder';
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
function addressOf(globals: GlobalVars, { atId, atFileName }: ReleaseAttachment): string {
  if (isAddress(atFileName)) {
    const address = new URL(atFileName);
    if (globals.newsFeedHost && address.host === globals.newsFeedHost) address.protocol = 'https:';
    return address.href;
  }
  const folder = storeFolder(globals, 'pressreleasesattachmentsblobcontainer');
  return new URL(`${folder}${atId}/${encodeURIComponent(decoded(atFileName))}`, document.baseURI).href;
}

import { documentAt, type DeviceDocument } from '../../data/documents';

/** An attachment as the reader sees it, with its address and its place on the device */
export interface ShownAttachment {
  /** Without what follows the last "." */
  name: string;
  /** "PDF"; "" for a name that doesn't say */
  type: string;
  document: DeviceDocument;
}

export function shownAttachment(address: string, fileName: string, folder: string): ShownAttachment {
  const [, name = fileName, type = ''] = /^(.+)\.([^.]+)$/s.exec(fileName) ?? [];
  return {
    name,
    type: type.toUpperCase(),
    document: documentAt(address, folder, fileName),
  };
}

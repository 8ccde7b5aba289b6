import { documentAt, type DeviceDocument } from '../../data/documents';

/** An attachment with its display name, its address and its place on the device */
export interface ShownAttachment {
  /** File name without its extension */
  name: string;
  /** Extension in capitals: "PDF"; "" for a name without one */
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

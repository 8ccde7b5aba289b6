import { documentAt, type DeviceDocument } from '../../data/documents';

/** An attachment as the reader sees it, with its address and its place on the device */
export interface ShownAttachment {
  /** Without what follows the last "." */
  name: string;
  /** "PDF" */
  type: string;
  document: DeviceDocument;
}

export function shownAttachment(address: string, fileName: string, folder: string): ShownAttachment {
  const dot = fileName.lastIndexOf('.');
  return {
    name: fileName.slice(0, Math.max(dot, 0)),
    type: fileName.slice(dot + 1).toUpperCase(),
    document: documentAt(address, folder, fileName),
  };
}

/**
 * Android API level from which other applications can't read the application's files. From there on the
 * browser shows documents from the service.
 */
export const ANDROID_WITH_PRIVATE_FILES = 30;

/** The extension of a file name in lower case, "pdf"; "" without one */
export const extensionOf = (name: string): string => /\.(\w+)$/.exec(name)?.[1]?.toLowerCase() ?? '';

const MIME_TYPES: Record<string, string | undefined> = {
  pdf: 'application/pdf',
  doc: 'application/msword',
  dot: 'application/msword',
  docx: 'application/msword',
  xls: 'application/vnd.ms-excel',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  txt: 'text/plain',
  png: 'image/png',
  jpg: 'image/jpeg',
  jpe: 'image/jpeg',
  jpeg: 'image/jpeg',
  pps: 'application/vnd.ms-powerpoint',
  pot: 'application/vnd.ms-powerpoint',
  ppt: 'application/vnd.ms-powerpoint',
  pptx: 'application/vnd.openxmlformats-officedocument.presentationml.presentation',
  html: 'text/html',
  htm: 'text/html',
  json: 'application/json',
  xhtml: 'application/xhtml+xml',
  xht: 'application/xhtml+xml',
  gif: 'image/gif',
};

export const getMimeType = (extension: string): string =>
  MIME_TYPES[extension.toLowerCase()] ?? 'application/octet-stream';

export type ViewerKind = 'pdf' | 'picture' | 'video' | 'audio' | 'page';

const VIEWER_KINDS: [ViewerKind, string[]][] = [
  ['pdf', ['pdf']],
  ['picture', ['png', 'jpg', 'jpe', 'jpeg', 'gif', 'webp', 'svg']],
  ['video', ['mp4', 'm4v', 'mov', 'webm']],
  ['audio', ['mp3', 'm4a', 'aac', 'wav', 'ogg']],
  ['page', ['html', 'htm', 'xhtml', 'xht', 'txt', '']],
];

/** The built-in viewer for a file; undefined when the file needs another application */
export const viewerKind = (name: string): ViewerKind | undefined =>
  VIEWER_KINDS.find(([, extensions]) => extensions.includes(extensionOf(name)))?.[0];

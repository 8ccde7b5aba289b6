import type { GlobalVars } from './global-vars';

/** The setting with the folder's name */
type Folder =
  'pdfreportsblobcontainer' | 'pdfthumbnailsblobcontainer' | 'pressreleasesattachmentsblobcontainer';

/** Address of a folder in the company's file storage */
export const storeFolder = ({ configData }: Pick<GlobalVars, 'configData'>, folder: Folder): string =>
  `${configData?.common?.bloburl ?? ''}${configData?.common?.[folder] ?? ''}/`;

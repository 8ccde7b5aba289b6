import type { GlobalVars } from './global-vars';

type Folder = 'pdfreports' | 'pdfthumbnails' | 'pressreleasesattachments';

/** Address of a folder in the company's file storage */
export const storeFolder = ({ configData }: Pick<GlobalVars, 'configData'>, folder: Folder): string =>
  `${configData?.common?.bloburl ?? ''}${configData?.common?.[`${folder}blobcontainer`] ?? ''}/`;

import type { GlobalVars } from './global-vars';

/**
 * A module's section of the company settings, with the type that the calling file declares:
 * `section<MediaSettings>(globals, 'media')`. Undefined when the company has none.
 */
export const section = <T>(
  { configData }: Pick<GlobalVars, 'configData'>,
  name: string,
): Readonly<T> | undefined => (configData?.[name] ?? undefined) as Readonly<T> | undefined;

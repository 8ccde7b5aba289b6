import type { GlobalVars } from './global-vars';

/**
 * A module's own section of the company settings, as the file that reads it knows it:
 * `section<MediaSettings>(globals, 'media')`. Undefined where the company has none.
 */
export const section = <T>(
  { configData }: Pick<GlobalVars, 'configData'>,
  name: string,
): Readonly<T> | undefined => (configData?.[name] ?? undefined) as Readonly<T> | undefined;

import type { GlobalVars } from '../../common/global-vars';

type Languages = GlobalVars['language'];

/**
 * Languages that the company offers, its preferred ones first. These are given by their beginning: "en,ar".
 */
export function offeredLanguages(
  all: Languages,
  enabled: string[] | string = '',
  preferred: string[] | string = '',
): Languages {
  const languages = all.filter(({ value }) => enabled.length === 0 || String(enabled).includes(value));
  const beginnings = String(preferred).split(/,\s*/);
  beginnings.forEach((beginning, place) => {
    const index = beginning ? languages.findIndex(({ value }) => value.startsWith(beginning)) : -1;
    if (index >= 0) languages.splice(place, 0, ...languages.splice(index, 1));
  });
  return languages;
}

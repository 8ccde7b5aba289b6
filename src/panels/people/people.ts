import type { GlobalVars } from '../../common/global-vars';
import { section } from '../../common/section';
import type { ExecutiveRecord, PersonInfoLine, SeniorManagerRecord } from '../../services/contact-service';

/** The modules that show people */
export type PeopleModule = 'corporategovernance' | 'executivemanagement' | 'seniormanagement';

export type PersonRecord = SeniorManagerRecord & ExecutiveRecord;

export interface PersonLine extends PersonInfoLine {
  colour?: string;
}

/** How people are shown */
export interface PeopleSettings {
  /** Language values for which there are lists: "en-gb,ar-ae" */
  languages?: string | null;
  /** 1: name and position centred; 2: below each other at the start, names with room for two lines */
  htmltemplateindex?: number | string;
  /** Of positions, and of the governance topics' tiles */
  headercolor?: string;
}

/** What stands below a portrait. Executives have a name and a position, the others whatever their list says. */
export function linesOf(
  globals: GlobalVars,
  module: PeopleModule,
  { info, name = '', position = '', detailname }: PersonRecord,
  isOwnPage = false,
): PersonLine[] {
  if (module === 'executivemanagement')
    return [
      { key: 'name', data: (isOwnPage && detailname) || name },
      { key: 'position', data: position },
    ];
  const { headercolor } = section<PeopleSettings>(globals, module) ?? {};
  return (info ?? []).map((line) => ({
    ...line,
    colour: line.key === 'position' ? headercolor : '#000000',
  }));
}

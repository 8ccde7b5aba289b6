import type { GlobalVars } from '../../common/global-vars';
import { section } from '../../common/section';
import type { ExecutiveRecord, PersonInfoLine, SeniorManagerRecord } from '../../services/contact-service';

export type PeopleModule = 'corporategovernance' | 'executivemanagement' | 'seniormanagement';

export type PersonRecord = SeniorManagerRecord &
  ExecutiveRecord & {
    /** Language of the texts, for `[attr.lang]` */
    language?: string;
  };

export interface PersonLine extends PersonInfoLine {
  colour?: string;
}

/** The settings section of a module with people */
export interface PeopleSettings {
  /** Languages in which the list exists: "en-gb,ar-ae" */
  languages?: string | null;
  /** 1: name and position centred; 2: below each other at the start, names with room for two lines */
  htmltemplateindex?: number | string;
  /** Colour of positions, and of the tiles of governance topics */
  headercolor?: string;
}

/** The lines below a portrait: name and position for executives, the lines of their list for other people */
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

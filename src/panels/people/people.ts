import type { GlobalVars } from '../../common/global-vars';
import type { PeopleSettings } from '../../common/records';
import type { ExecutiveRecord, PersonInfoLine, SeniorManagerRecord } from '../../services/contact-service';

/** The modules that show people */
export type PeopleModule = 'corporategovernance' | 'executivemanagement' | 'seniormanagement';

export type PersonRecord = SeniorManagerRecord & ExecutiveRecord;

export interface PersonLine extends PersonInfoLine {
  colour?: string;
}

export const peopleSettings = ({ configData }: GlobalVars, module: PeopleModule): PeopleSettings =>
  configData?.[module] ?? {};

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
  const { headercolor } = peopleSettings(globals, module);
  return (info ?? []).map((line) => ({
    ...line,
    colour: line.key === 'position' ? headercolor : '#000000',
  }));
}

import type { GlobalVars } from './global-vars';

/** Features of a single company that no setting controls */
interface CompanyWays {
  /** Name in the page table of the company's own calendar page */
  calendarPage?: string;
  /** Field with the text of a press release, when it isn't the usual one */
  releaseText?: 'message';
  /** Disclosures open on a web site; their description holds its address */
  disclosuresOnSite?: true;
  /** Key figures have a word before the unit instead of a dot */
  unitWord?: true;
  /** The share information shows how the market classifies the company */
  showsClassification?: true;
}

/** By company code in lower case */
const WAYS: Record<string, CompanyWays | undefined> = {
  'nl-tqv': { calendarPage: 'calendartqv' },
  'ae-lemtora': { releaseText: 'message' },
  'ny-fyd': { disclosuresOnSite: true },
  'jp-wux': { unitWord: true },
  'sa-3071': { showsClassification: true },
};

export const companyWays = ({ companyCode }: Pick<GlobalVars, 'companyCode'>): CompanyWays =>
  WAYS[companyCode.toLowerCase()] ?? {};

import type { GlobalVars } from './global-vars';

/** What only one company has, and no setting says */
interface CompanyWays {
  /** A calendar of its own: the page's name in the page table */
  calendarPage?: string;
  /** Where its service has a release's text */
  releaseText?: 'message';
  /** Disclosures lie on a web site, whose address stands in their description */
  disclosuresOnSite?: true;
  /** Key figures have a word before the unit, where others have a dot */
  unitWord?: true;
  /** The share information tells how the market classes the company */
  showsClassification?: true;
}

/** By company code, in small letters */
const WAYS: Record<string, CompanyWays | undefined> = {
  'nl-tqv': { calendarPage: 'calendartqv' },
  'ae-lemtora': { releaseText: 'message' },
  'ny-fyd': { disclosuresOnSite: true },
  'jp-wux': { unitWord: true },
  'sa-3071': { showsClassification: true },
};

export const companyWays = ({ companyCode }: Pick<GlobalVars, 'companyCode'>): CompanyWays =>
  WAYS[companyCode.toLowerCase()] ?? {};

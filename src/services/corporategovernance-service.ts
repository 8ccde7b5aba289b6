import { Injectable } from '@angular/core';
import type { ByLanguage } from '../common/records';
import { readPackagedJson, readPackagedText } from '../data/packaged-files';

/** A topic of the company's governance */
export interface GovernanceItem {
  /** A line break in the name starts a new line on the tile */
  name: string;
  /** Address of the tile's picture */
  url?: string;
  /** File of the introductory text */
  content?: string;
  tabs?: GovernanceTab[];
  detailheadertitle?: string;
  /** Title of the pages of single board members */
  subdetailheadertitle?: string;
}

export interface GovernanceTab {
  name: string;
  /** File of its text; a tab without one shows the board of directors */
  source?: string;
}

const folder = 'company/corporategovernance';

/** Corporate governance texts, packaged with the build */
@Injectable()
export class CorporategovernanceService {
  /** Topics by language code ("en"); null when the file can't be read */
  getCorporategovernanceData = (): Promise<ByLanguage<GovernanceItem[]> | null> =>
    readPackagedJson(`${folder}/data.json`);

  /** Returns "" for a missing text */
  getCorporategovernancedetailData = async (file: string): Promise<string> =>
    (await readPackagedText(`${folder}/${file}`)) ?? '';
}

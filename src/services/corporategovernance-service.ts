import { Injectable } from '@angular/core';
import type { ByLanguage } from '../common/records';
import { readPackagedJson, readPackagedText } from '../data/packaged-files';

/** A topic of the company's governance */
export interface GovernanceItem {
  /** A line break in it starts a new line on the tile */
  name: string;
  /** Address of the tile's picture */
  url?: string;
  /** File of the text that is shown first */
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

/** How the company is governed, packaged with the build */
@Injectable()
export class CorporategovernanceService {
  /** The topics by language code, "en"; null when they can't be read */
  getCorporategovernanceData = (): Promise<ByLanguage<GovernanceItem[]> | null> =>
    readPackagedJson(`${folder}/data.json`);

  /** "" when there is no such text */
  getCorporategovernancedetailData = async (file: string): Promise<string> =>
    (await readPackagedText(`${folder}/${file}`)) ?? '';
}

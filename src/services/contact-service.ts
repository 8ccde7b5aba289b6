import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { readPackagedJson, readPackagedText } from '../data/packaged-files';

/** A line below a person's picture. Lines with the keys "name" and "position" have their own style. */
export interface PersonInfoLine {
  key: string;
  data: string;
}

/** A senior manager or a member of the board */
export interface SeniorManagerRecord {
  /** Address of the portrait */
  img?: string;
  info?: PersonInfoLine[];
  /** Biography as HTML */
  detail?: string;
}

export type BoardMemberRecord = SeniorManagerRecord;

export interface ExecutiveRecord {
  img?: string;
  name?: string;
  position?: string;
  /** Full name for the person's own page */
  detailname?: string;
  detail?: string;
}

/** Contacts, board and management, packaged with the build */
@Injectable()
export class ContactService {
  private readonly globals = inject(GlobalVars);
  /** Kept from the start: `currentModule` may have changed when the page loads again */
  private readonly module = this.globals.currentModule;

  /** A text of the page's contact module; "" when it is missing. Each module has its own folder. */
  async getContactData(file: string): Promise<string> {
    if (!this.module.startsWith('contact')) return '';
    const folder = this.module === 'contacts' ? '' : `${this.module.toLowerCase()}/`;
    return (await readPackagedText(`company/contact/${folder}${file}`)) ?? '';
  }

  getBODData = (language: string) =>
    this.readPeople<BoardMemberRecord>(`corporategovernance/bod/data/bod_${language}`);
  getEMData = (language: string) =>
    this.readPeople<ExecutiveRecord>(`executivemanagement/data/em_${language}`);
  getSMData = (language: string) =>
    this.readPeople<SeniorManagerRecord>(`seniormanagement/data/sm_${language}`);

  /** Rejects when the list can't be read */
  private async readPeople<T extends object>(file: string): Promise<T[]> {
    const people = await readPackagedJson(`company/${file}.json`);
    if (!Array.isArray(people)) throw new Error(`No list of people in ${file}`);
    return (people as (T | null)[]).filter((person) => person !== null);
  }
}

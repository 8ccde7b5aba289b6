import { Injectable } from '@angular/core';
import { readPackagedText } from '../data/packaged-files';

/** What the company says of itself, packaged with the build */
@Injectable()
export class AboutService {
  /** "" when there is no such text */
  getAboutData = async (file: string): Promise<string> =>
    (await readPackagedText(`company/about/${file}`)) ?? '';
}

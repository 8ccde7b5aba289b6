import { Injectable } from '@angular/core';
import { readPackagedText } from '../data/packaged-files';

/** The company's texts about itself, packaged with the build */
@Injectable()
export class AboutService {
  /** Returns "" for a missing text */
  getAboutData = async (file: string): Promise<string> =>
    (await readPackagedText(`company/about/${file}`)) ?? '';
}

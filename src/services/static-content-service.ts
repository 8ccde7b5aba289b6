import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import type { ServiceMessage } from '../common/records';
import { CachedRecords } from '../data/cached-records';
import { NO_ANSWER } from '../data/list-of';
import { isStartPage } from '../data/packaged-files';
import { Requests, dataOr, isFragment } from '../data/requests';
import { cacheKeys } from '../data/stored-keys';

const isPage = (text: unknown): text is string => isFragment(text) && !isStartPage(text);

/** The service sends `null` for a text that the company hasn't written yet */
const isEmpty = (text: unknown): boolean => typeof text === 'string' && /^\s*(null)?\s*$/.test(text);

/** Company texts on the data service, which can change without a new build of the app */
@Injectable()
export class StaticContentService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly records = inject(CachedRecords);

  /**
   * The page `name` from the company's folder `module` as HTML; "" for an empty page, `NO_ANSWER` after a
   * failure
   */
  async getStaticData(name: string, module: string): Promise<string | never[] | ServiceMessage> {
    const { serviceBaseUrl, companyCode, contentCredential, staticcontent } = this.globals;
    const address = `${serviceBaseUrl}company/${companyCode.toLowerCase()}/${module}/${name}.html`;
    const answer = await this.records.load<string>({
      key: cacheKeys.staticPage(module, name),
      timeToLive: staticcontent.storageTTL,
      keep: (text) => !isEmpty(text),
      accept: isPage,
      request: (accept) =>
        this.requests.send(address, {
          answer: 'text',
          headers: { Authorization: `Basic ${contentCredential}` },
          accept,
        }),
    });
    const text = dataOr(answer, NO_ANSWER);
    return isEmpty(text) ? '' : text;
  }
}

import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import type { ServiceMessage } from '../common/records';
import { CachedRecords } from '../data/cached-records';
import { NO_ANSWER } from '../data/list-of';
import { isStartPage } from '../data/packaged-files';
import { Requests, dataOr, isFragment, type Answer } from '../data/requests';
import { cacheKeys } from '../data/stored-keys';

const isPage = (text: unknown): text is string => isFragment(text) && !isStartPage(text);

/** The service sends `null` for a text that the company hasn't written yet */
const isEmpty = (text: unknown): boolean => typeof text === 'string' && /^\s*(null)?\s*$/.test(text);

/** The page's HTML; "" for an empty page, `NO_ANSWER` after a failure */
type StaticPage = string | never[] | ServiceMessage;

function pageIn(answer: Answer<string>): StaticPage {
  const text = dataOr(answer, NO_ANSWER);
  return isEmpty(text) ? '' : text;
}

/**
 * Whether the company may have the page in another language only. After other failures the next attempt can
 * still bring this one.
 */
const isUnwritten = (answer: Answer<string>): boolean =>
  answer.outcome === 'offline' ||
  (answer.outcome === 'failed' && answer.status === 404) ||
  pageIn(answer) === '';

/** Company texts on the data service, which can change without a new build of the app */
@Injectable()
export class StaticContentService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly records = inject(CachedRecords);

  /** The page `name` from the company's folder `module` */
  async getStaticData(name: string, module: string): Promise<StaticPage> {
    return pageIn(await this.load(name, module));
  }

  /** A page in `language` ("fr-fr"), or in `otherwise` if there is none, with the language that it is in */
  async getTranslatedData(
    sourcename: string,
    module: string,
    language: string,
    otherwise: string,
  ): Promise<{ page: StaticPage; language: string }> {
    const load = (code: string) => this.load(`${sourcename}_${code.split('-')[0]}`, module);
    const answer = await load(language);
    if (isUnwritten(answer) && otherwise !== language) {
      const page = pageIn(await load(otherwise));
      if (page && typeof page === 'string') return { page, language: otherwise };
    }
    return { page: pageIn(answer), language };
  }

  private load(name: string, module: string): Promise<Answer<string>> {
    const { serviceBaseUrl, companyCode, contentCredential, staticcontent } = this.globals;
    const address = `${serviceBaseUrl}company/${companyCode.toLowerCase()}/${module}/${name}.html`;
    return this.records.load<string>({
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
  }
}

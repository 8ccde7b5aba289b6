import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { currentLanguage } from '../common/helper/phrases';
import type { ContentModuleConfig, ServiceMessage } from '../common/records';
import { CachedRecords } from '../data/cached-records';
import { isStartPage } from '../data/packaged-files';
import { Requests, dataOr } from '../data/requests';

const isPage = (text: unknown): text is string => typeof text === 'string' && !isStartPage(text);

/** Texts that the company keeps on the data service, so that they can change without a new build */
@Injectable()
export class StaticContentService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly records = inject(CachedRecords);

  /** The page `name` in the company's folder `module` as HTML; "" when there is none to be had */
  async getStaticData(name: string, module: string): Promise<string | ServiceMessage> {
    const { serviceBaseUrl, companyCode, contentCredential, staticcontent } = this.globals;
    const address = `${serviceBaseUrl}company/${companyCode.toLowerCase()}/${module}/${name}.html`;
    const answer = await this.records.load<string>({
      key: `${module}_${name}`,
      timeToLive: staticcontent.storageTTL,
      request: () =>
        this.requests.send(address, {
          answer: 'text',
          headers: { Authorization: `Basic ${contentCredential}` },
          accept: isPage,
        }),
    });
    return dataOr(answer, '');
  }

  /** How the company has set up a module that is made of such pages */
  findModule(module: string): ContentModuleConfig | undefined {
    const modules = this.globals.configData?.staticcontent;
    return modules?.find((entry) => entry.module.toLowerCase() === module.toLowerCase());
  }

  /**
   * The language part of the pages' names: the user's language, else English, else the first of `languages`.
   * Some modules have pages of their own for "zh-tw", others one for both kinds of Chinese.
   */
  getPageLanguage(languages: string, keepsTaiwanese = false): string {
    const chosen = currentLanguage(this.globals);
    if (languages.includes(chosen) && keepsTaiwanese && chosen === 'zh-tw') return chosen;
    const first = languages.toLowerCase().split(',')[0] ?? '';
    const language = [chosen, 'en-gb'].find((value) => languages.includes(value)) ?? first;
    return language.split('-')[0] ?? '';
  }
}

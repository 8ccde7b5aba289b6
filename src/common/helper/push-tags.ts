import type { GlobalVars } from '../global-vars';
import { section } from '../section';
import { currentLanguage, languagesOf } from './phrases';

interface Offered {
  languages?: string | null;
}

interface Variant extends Offered {
  module: string;
}

interface ReportModule extends Variant {
  tabs?: (Offered & { tabid: string })[];
}

/**
 * The tags for which the device receives push messages: one for each module that is switched on, one for each
 * tab of a report library, the company in the user's language, and the device itself. A module without texts
 * in the user's language gets the English tag.
 */
export function pushTags(
  globals: Pick<GlobalVars, 'companyCode' | 'configData' | 'generalSettings'>,
  deviceId: string,
): string[] {
  const { configData, generalSettings } = globals;
  const company = globals.companyCode.toLowerCase();
  const chosen = currentLanguage(globals);
  const language = chosen.includes('zh') ? 'zh' : chosen;
  const tag = (name: string, languages?: string | null) => {
    const isOffered = languagesOf(languages).some((one) => one.startsWith(language));
    return `${company}_${isOffered ? language : 'en-gb'}_${name}`;
  };

  const tagsOf = (module: string): string[] => {
    if (module.startsWith('report')) {
      const report = section<ReportModule[]>(globals, 'report')?.find((entry) => entry.module === module);
      return (report?.tabs ?? []).map((tab) =>
        tag(`${module}_${tab.tabid}`, tab.languages || report?.languages),
      );
    }
    const variant = module.startsWith('pressreleases_')
      ? section<{ modules?: Variant[] }>(globals, 'pressreleases')?.modules?.find(
          (entry) => entry.module === module,
        )
      : undefined;
    return [tag(module, (variant ?? section<Offered>(globals, module))?.languages)];
  };

  const wanted = Object.entries(generalSettings.pushNotifications)
    .filter(([module, isOn]) => isOn && configData?.common?.pushmodules?.includes(module))
    .flatMap(([module]) => tagsOf(module));
  return [...wanted, `${company}_${language}`, `uuid:${deviceId}`];
}

import type { ModuleMenuEntry } from '../../../common/records';

export interface Tiles {
  upright: ModuleMenuEntry[];
  wide: ModuleMenuEntry[];
}

const tile = (moduleName: string, displayName: string): ModuleMenuEntry => ({
  moduleName,
  displayName,
  orientation: 'portrait',
});

/** In portrait one tile combines reports, presentations and press releases; in landscape each has its own */
export function tilesOf(modules: ModuleMenuEntry[]): Tiles {
  const hasReports = modules.some(({ moduleName }) => moduleName === 'report');
  return {
    upright: modules
      .filter(({ moduleName }) => moduleName !== 'pressreleases' || !hasReports)
      .map((entry) =>
        entry.moduleName === 'report' ? tile('reportcombine', 'Reports, releases & presentations') : entry,
      ),
    wide: modules
      .flatMap((entry) =>
        entry.moduleName === 'report' ? [entry, tile('presentationReports', 'Presentations')] : [entry],
      )
      .slice(0, 8),
  };
}

/** One word per line. Short words such as "&" and "and" stay with the word before them. */
const wordByWord = (caption: string): string[] =>
  caption.replace(/ (\p{L}{1,3}|&)(?= )/gu, '\u00a0$1').split(' ');

/** Splits a caption into lines */
export function captionLines(
  moduleName: string,
  caption: string,
  { isWide, isEnglish }: { isWide: boolean; isEnglish: boolean },
): string[] {
  const [first = '', second = '', third = '', fourth = ''] = caption.split(' ');
  const join = (...words: string[]) => words.filter(Boolean).join(' ');
  let lines = [caption];
  if (moduleName === 'reportcombine' && !isWide)
    lines = isEnglish ? [first, join(second, third), fourth] : wordByWord(caption);
  if (moduleName === 'dynamicabout')
    lines = isWide || third ? [first, join(second, third)] : [join(first, second)];
  return lines.filter(Boolean);
}

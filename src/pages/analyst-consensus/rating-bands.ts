/** The five recommendations, from 1 (buy) to 5 (sell) */
export interface RatingBand {
  /** Key of its name in the section "AnalystConsensus" */
  phrase: string;
  cssClass: string;
}

export const RATING_BANDS: readonly RatingBand[] = [
  { phrase: 'Buy', cssClass: 'buy-color' },
  { phrase: 'Out', cssClass: 'outperform-color' },
  { phrase: 'Hold', cssClass: 'hold-color' },
  { phrase: 'Under', cssClass: 'underperform-color' },
  { phrase: 'Sell', cssClass: 'sell-color' },
];

/** The recommendation for an average rating. 2.6 still counts as outperform and 3.4 as underperform. */
export function bandOf(rating: number): RatingBand | undefined {
  if (!(rating >= 1 && rating <= 5)) return undefined;
  if (rating <= 1.8) return RATING_BANDS[0];
  if (rating <= 2.6) return RATING_BANDS[1];
  if (rating < 3.4) return RATING_BANDS[2];
  return RATING_BANDS[rating < 4.2 ? 3 : 4];
}

/** Position of a rating on the gauge, in percent */
export const gaugePosition = (rating: number): number => (bandOf(rating) ? (rating - 1) * 25 : 0);

/**
 * "Outperform" for the phrase "Out-perform". The hyphen marks a possible line break, kept by a soft hyphen as
 * `joint`.
 */
export function joinedName(name: string, joint = ''): string {
  const [first, second] = name.split('-');
  return second ? `${first}${joint}${second}` : name;
}

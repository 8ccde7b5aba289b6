/** What analysts recommend, from 1 to 5 */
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

/** The band of an average rating. Hold lies between the edges, which belong to its neighbours. */
export function bandOf(rating: number): RatingBand | undefined {
  if (!(rating >= 1 && rating <= 5)) return undefined;
  if (rating <= 1.8) return RATING_BANDS[0];
  if (rating <= 2.6) return RATING_BANDS[1];
  if (rating < 3.4) return RATING_BANDS[2];
  return RATING_BANDS[rating < 4.2 ? 3 : 4];
}

/** Where a rating stands on the gauge, in percent from its start */
export const gaugePosition = (rating: number): number => (bandOf(rating) ? (rating - 1) * 25 : 0);

/** "Out-perform" says where the word may break, and reads "Outperform". On the narrow scale `joint` is a soft hyphen. */
export function joinedName(name: string, joint = ''): string {
  const [first, second] = name.split('-');
  return second ? `${first}${joint}${second}` : name;
}

/**
 * Whether a key went to an input method, as Enter does when it confirms Japanese or Chinese letters. Not
 * `isComposing`: Android's keyboards compose every word, which may be open when "Search" is tapped.
 */
export const isForInputMethod = (key: Event): boolean =>
  // eslint-disable-next-line @typescript-eslint/no-deprecated -- only this code tells the two apart
  (key as KeyboardEvent).keyCode === 229;

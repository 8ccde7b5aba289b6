import type { GlobalVars } from '../../common/global-vars';
import { currentLanguage, getPhrase, getPhraseList } from '../../common/helper/phrases';

/** English texts of two companies' calendars. Other languages use the phrases of the standard calendar. */
const ENGLISH = {
  tabs: ['Upcoming events', 'Past events'],
  months: ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'July', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'],
  link: 'Link',
  attachments: 'Attachments',
  added: 'Event has been added to your device calendar. ',
  removed: 'Event has been removed from your device calendar. ',
  allAdded: 'All events added to your device calendar.',
  close: 'Dismiss',
};

export function companyWords(globals: GlobalVars): typeof ENGLISH {
  if (currentLanguage(globals).startsWith('en')) return ENGLISH;
  const phrase = (key: string) => getPhrase(globals, key, 'Calendar');
  return {
    tabs: [phrase('Upcoming'), phrase('Past')],
    months: getPhraseList(globals, 'MonthNamesShort'),
    link: phrase('Links'),
    attachments: phrase('Attachments'),
    added: phrase('AddedEventSuccess'),
    removed: phrase('RemovedEventSuccess'),
    allAdded: phrase('AddedAllEventSuccess'),
    // "Close" is the closing price
    close: phrase('OK'),
  };
}

import type { OwnStory } from './story';

/** Ship locks in the Netherlands. It has a calendar, but neither releases nor a report library. */
export const tqv: OwnStory = {
  hall: { en: 'Lock House, Rotterdam', ar: 'بيت الهويس، روتردام' },
  forum: { en: 'Winter conference on waterways and ports', ar: 'مؤتمر الشتاء للممرات المائية والموانئ' },
  purpose:
    'The company designs, builds and looks after locks for ships and the gates, drives and controls in them.',
  library: [],
};

import type { ReportKind } from '../texts/reports';

const of = { tab: 'marsanoor', folder: 'ae-marsanoor' };

/** Documents of Marsa Noor, the company that runs Noorvane's largest desalination plant */
export const marsaNoor: ReportKind[] = [
  {
    ...of,
    names: { en: 'Marsa Noor at a Glance', ar: 'مرسى نور في سطور' },
    covers: ['dunes'],
    isOffered: true,
    paragraphs: [
      'Marsa Noor makes 455,000 cubic metres of drinking water a day by reverse osmosis, enough for a city of one and a half million people.',
      'Sea water enters through a tunnel 900 metres long. It passes sand filters and fine filters before pumps press it through 52,000 membranes.',
    ],
  },
  {
    ...of,
    names: { en: 'Fact Sheet No.7', ar: 'صحيفة حقائق 7.1' },
    covers: ['image-default'],
    paragraphs: ['By day the plant takes its electricity from Barqa, at night from the wind of Jabal Reeh.'],
  },
  {
    ...of,
    names: { en: 'Water Quality', ar: 'جودة المياه' },
    keepsBlanks: true,
    covers: ['wind'],
    paragraphs: [
      'Every hour a sample is taken where the water leaves the plant. All values of the year were within the limits.',
    ],
  },
];

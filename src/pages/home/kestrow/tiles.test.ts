import { captionLines, tilesOf } from './tiles';

const tiles = (...keys: string[]) => {
  const { upright, wide } = tilesOf(keys.map((moduleName) => ({ moduleName, displayName: moduleName })));
  return {
    upright: upright.map(({ moduleName }) => moduleName),
    wide: wide.map(({ moduleName }) => moduleName),
  };
};

it('one upright tile stands for reports and releases, which are apart in the wide layout', () => {
  expect(tiles('sharegraph', 'pressreleases', 'report', 'calendar')).toEqual({
    upright: ['sharegraph', 'reportcombine', 'calendar'],
    wide: ['sharegraph', 'pressreleases', 'report', 'presentationReports', 'calendar'],
  });
  // Without reports, press releases keep their own tile: no other one opens them
  expect(tiles('pressreleases').upright).toEqual(['pressreleases']);
});

it.each([
  [
    'reportcombine',
    'Reports, releases & presentations',
    false,
    true,
    ['Reports,', 'releases &', 'presentations'],
  ],
  ['reportcombine', 'التقارير والأخبار', false, false, ['التقارير', 'والأخبار']],
  [
    'reportcombine',
    'Berichte, Meldungen und Präsentationen',
    false,
    false,
    ['Berichte,', 'Meldungen\u00a0und', 'Präsentationen'],
  ],
  ['dynamicabout', 'About Us', false, true, ['About Us']],
  ['dynamicabout', 'About Us', true, true, ['About', 'Us']],
  ['dynamicabout', 'Who we are', false, true, ['Who', 'we are']],
  ['calendar', 'Financial Calendar', false, true, ['Financial Calendar']],
])('%s "%s" breaks into lines (wide: %s)', (key, caption, isWide, isEnglish, lines) => {
  expect(captionLines(key, caption, { isWide, isEnglish })).toEqual(lines);
});

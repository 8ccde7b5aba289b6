// Mistakes that the check of company files finds, and settings that it accepts
import assert from 'node:assert/strict';
import { spawnSync } from 'node:child_process';
import { cpSync, mkdtempSync, readFileSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { after, test } from 'node:test';
import { getDisplayModuleName, languageFileCode } from '../src/common/helper/phrases.ts';
import { mistakesIn, remindersIn } from './check-company.mjs';
import { readJson, root } from './lib.mjs';

const companies = readdirSync(path.join(root, 'companies'));
const folder = mkdtempSync(path.join(tmpdir(), 'company-'));
after(() => rmSync(folder, { recursive: true, force: true }));

/** Makes a new company: copies the showcase and changes its settings. Returns the mistakes found in it. */
function newCompany(change) {
  cpSync(path.join(root, 'companies/showcase'), folder, { recursive: true });
  const [base, settings] = ['base.json', 'settings.json'].map((name) => readJson(path.join(folder, name)));
  base.companycode = 'sa-almora';
  change(settings, base);
  const write = (name, record) => writeFileSync(path.join(folder, name), JSON.stringify(record, null, 2));
  write('base.json', base);
  write('settings.json', settings);
  return mistakesIn(folder);
}

for (const company of companies) {
  test(`${company} has no mistakes`, (context) => {
    const place = path.join(root, 'companies', company);
    assert.deepEqual(mistakesIn(place), []);
    const reminders = remindersIn(place);
    // All keys must be known: the check reads them from the text of `records.ts`
    assert.doesNotMatch(reminders.join('\n'), /the app ignores|must be written/);
    // A new company gets its texts and pictures step by step
    for (const reminder of reminders) context.diagnostic(reminder);
  });
}

const rename = (record, from, to) => {
  record[to] = record[from];
  delete record[from];
};

const mistakes = {
  'the code misspelt': [(_, base) => rename(base, 'companycode', 'companyCode'), /^base.json: "companycode"/],
  'no colour': [(_, base) => (base.headercolor = 'teal'), /^base.json: "headercolor" .* "#0b3c49"/],
  'no common section': [(settings) => rename(settings, 'common', 'comon'), /^settings.json: .*"common"/],
  'an unknown home': [
    ({ home }) => (home.hometemplatename = 'Homepage'),
    /"home.hometemplatename" is "Homepage", but must be one of HomePage,/,
  ],
  'a module misspelt': [
    ({ common }) => rename(common.modules, 'factsheet', 'FactSheets'),
    /"common.modules.FactSheets" must be written "factsheet"/,
  ],
  'a group of modules that the app no longer has': [
    ({ common }) => (common.modules.twitter = { phone: true, mainmodule: 'Social' }),
    /"common.modules.twitter" has neither a page nor an address, so its group "Social" would be empty/,
  ],
  'a bracket that ends "common" too early': [
    (settings) => Object.assign(settings, { modules: settings.common.modules, common: { modules: null } }),
    /"modules" must stand in "common"/,
  ],
  'a copied share that kept its id': [
    ({ common }) => common.instruments.push(common.instruments[0]),
    /"common.instruments", number 3 must have an "instrumentid" of its own/,
  ],
  'one instrument in place of a list': [
    ({ common }) => (common.instruments = common.instruments[0]),
    /"common.instruments" must be a list/,
  ],
  'an unknown market': [
    ({ common }) => (common.instruments[1].marketid = 8),
    /"common.instruments", number 2, "marketid" is "8", .*"common.markets"/,
  ],
  'an unknown time zone': [
    ({ common }) => (common.markets[0].timezoneid = 'Arabic Standard'),
    /"common.markets", number 1, "timezoneid" is "Arabic Standard"/,
  ],
  'a colour without its sign': [
    ({ sharegraph }) => (sharegraph.pricechartcolor = '17697a'),
    /"sharegraph.pricechartcolor" is "17697a", but must be a colour like "#0b3c49"/,
  ],
  'hours with "PM"': [
    ({ common }) => (common.markets[0].closetimelocal = '3:00 PM'),
    /"common.markets", number 1, "closetimelocal" is "3:00 PM", but must be a time like "15:00:00"/,
  ],
  'hours of a twelve-hour clock': [
    ({ common }) => (common.markets[0].closetimelocal = '3:00:00'),
    /"common.markets", number 1, "closetimelocal" is "3:00:00", but must be later/,
  ],
  '"false" in quotes': [
    ({ common }) => (common.showdisclaimer = 'false'),
    /"common.showdisclaimer" is "false", but must stand without quotes/,
  ],
  'a currency without its rate': [
    ({ common }) => (common.customcurrency = { source: 'AED', destination: 'Fils' }),
    /"common.customcurrency" must be like/,
  ],
  'a home without its menu': [
    ({ home }) => delete home.usedefaulttemplate,
    /"home" must have "usedefaulttemplate"/,
  ],
  '"true" in quotes where it would count for nothing': [
    ({ home }) => (home.usedefaulttemplate = 'true'),
    /"home" must have "usedefaulttemplate"/,
  ],
  'one sign for decimals and thousands': [
    (settings) => (settings.separator = { decimal: '.' }),
    /"separator" must be like/,
  ],
  'minutes written like months': [
    (settings) => (settings.dateFormatMask = { 'en-gb': { timeFormat: 'HH:mm' } }),
    /"dateFormatMask.en-gb.timeFormat" is "HH:mm", but must be like "HH:MM"/,
  ],
  'a day in national form': [
    ({ historicalprice }) => (historicalprice.instruments[0].enddate = '30.06.2021'),
    /"historicalprice.instruments", number 1, "enddate" is "30.06.2021", but must be a day like/,
  ],
  'words of a date that would become numbers': [
    (settings) => (settings.dateFormatMask = { 'es-es': { longDateFormat: 'd de mmmm' } }),
    /"dateFormatMask.es-es.longDateFormat" is "d de mmmm", but must have its words in quotes/,
  ],
  'a share without a name beside others': [
    ({ common }) => delete common.instruments[1].name,
    /"common.instruments", number 2 must have a "name", to tell it from the others/,
  ],
  'an entry without its module': [
    ({ contacts }) => (contacts[1].module = 5),
    /"contacts", number 2, "module" is "5", but must be a text/,
  ],
  'Chinese translations under an old code': [
    ({ translations }) => (translations['zh-cht'] = { common: { sharegraph: '股價' } }),
    /"translations.zh-cht" must be written "zh-tw"/,
  ],
  'translations for half a language': [
    ({ translations }) => (translations.fr = { common: { sharegraph: 'Cours' } }),
    /"translations.fr" must be written "fr-fr"/,
  ],
  'a group whose entry has no name': [
    ({ common }) =>
      Object.assign(common.modules.calendar, { mainmodule: 'Company', submodule: [{ displayname: 'Agm' }] }),
    /"calendar" shows the phrase "Company\/Agm"/,
  ],
  'annual figures in capitals, which would be quarterly ones': [
    ({ keyfinancials }) => (keyfinancials.tabs[0].name = 'Annual'),
    /needs a "name" for each tab of "keyfinancials"/,
  ],
  'dates in capitals': [
    (settings) => (settings.dateFormatMask = { 'en-gb': { shortDateFormat: 'DD.MM.YYYY' } }),
    /"dateFormatMask.en-gb.shortDateFormat" is "DD.MM.YYYY", but must be in small letters/,
  ],
  'a calendar without its templates': [
    ({ calendar }) => (calendar.format = { 'en-gb': { DayMonthYearFormat: 'dd.mm.yyyy' } }),
    /"calendar.format.en-gb" must have "DayMonthYearFormat", "AllDaySameDate"/,
  ],
  'one group in place of a list': [
    ({ report }) => (report[0].tabs[0].groups = { phraseid: 'Report/Annual', nameprefix: 'AR_' }),
    /"report", number 1, "tabs", number 1, "groups" must be a list/,
  ],
  'currencies in small letters': [
    ({ common }) => (common.enabledcurrencies = ['aed', 'usd']),
    /"common.enabledcurrencies" is "aed,usd", but must be in capitals/,
  ],
  'an address without its end': [
    (settings) => (settings.serviceBaseUrl = 'https://data.example'),
    /"serviceBaseUrl" is "https:\/\/data.example", but must end in "\/"/,
  ],
  'an address without "https://"': [
    ({ common }) => (common.bloburl = 'files.example/'),
    /"common.bloburl" is "files.example\/", but must begin like "https:/,
  ],
  'a share that no longer exists, in a list of its own': [
    ({ common }) => (common.sharetypes[1].instrumentid = 40112),
    /"common.sharetypes", number 2, "instrumentid" is "40112", .*"common.instruments"/,
  ],
  'an unknown market of a bond': [
    ({ bondgraph }) => (bondgraph.instruments[0].marketid = 8),
    /"bondgraph.instruments", number 1, "marketid" is "8"/,
  ],
  'a name that only some readers have': [
    ({ common }) => (common.instruments[0].name = { 'de-de': 'Almora' }),
    /"common.instruments", number 1 must have an English "name"/,
  ],
  'a name as plain text': [
    ({ common }) => (common.companyname = 'Almora'),
    /"common.companyname" is "Almora", but must have an English text/,
  ],
  'a note that only some readers have': [
    ({ common }) => (common.disclaimer = { 'ar-ae': 'الأسعار متأخرة.' }),
    /"common.disclaimer" must have an English text/,
  ],
  'dividends without kinds': [
    ({ common }) => delete common.instruments[1].dividend.dividendtypes,
    /"common.instruments", number 2 must have a "dividend" with "dividendtypes"/,
  ],
  'a share without dividends in front': [
    ({ common }) => delete common.instruments[0].dividend,
    /"common.instruments", number 1 must have a "dividend"/,
  ],
  'a period without an English name': [
    ({ analystconsensus }) => delete analystconsensus.supportperiods[0].displayname['en-gb'],
    /needs "analystconsensus.supportperiods", each with an English "displayname"/,
  ],
  'half a language of texts': [
    ({ about }) => (about.languages = 'da,en'),
    /"about" has the "languages" "da,en". Write them like "en-gb,da-dk"/,
  ],
  'half a language of texts from the data service': [
    ({ staticcontent }) => (staticcontent[1].languages = 'ar,en'),
    /"dynamicabout" has the "languages" "ar,en"/,
  ],
  'half a language': [
    ({ common }) => (common.enabledlanguages = ['de', 'en-gb']),
    /"common.enabledlanguages" is "de,en-gb", but must be made of these: en-gb, /,
  ],
  'phrases in capitals': [
    ({ translations }) => (translations['en-gb'].common.ShareGraph = 'Share Monitor'),
    /"translations.en-gb.common.ShareGraph" must be in small letters/,
  ],
  'a section in capitals': [
    (settings) => rename(settings, 'sharegraph', 'shareGraph'),
    /"shareGraph" must be written "sharegraph"/,
  ],
  'a key without its last letter': [
    ({ common }) => rename(common, 'indices', 'indice'),
    /"common.indice" must be written "indices"/,
  ],
  'a period in capitals': [
    ({ sharegraph }) => (sharegraph.defaultperiod = '3M'),
    /"sharegraph.defaultperiod" is "3M", but must be like "5d"/,
  ],
  'a tab whose name is gone': [
    ({ translations }) => Object.values(translations).forEach(({ report }) => delete report.marsanoor),
    /"report" shows the phrase "Report\/MarsaNoor", which has no text. .*"report": { "marsanoor": "…" }/,
  ],
  'a tab without a name': [
    ({ report }) => delete report[0].tabs[1].phraseid,
    /each tab of "report" needs a name as "phraseid"/,
  ],
  'a tab without the kind of its figures': [
    ({ keyfinancials }) => (keyfinancials.tabs[0].name = null),
    /needs a "name" for each tab of "keyfinancials"/,
  ],
  'a module without a name': [
    ({ common }) => (common.modules.calendar2 = { phone: true }),
    /"calendar2" shows the phrase "Common\/calendar2", which has no text/,
  ],
  'tabs as a text': [
    ({ keyfinancials }) => (keyfinancials.tabs = 'annual,quarterly'),
    /"keyfinancials.tabs" is "annual,quarterly", but must be a list/,
  ],
  'a period without a name': [
    ({ sharegraph }) => (sharegraph.periods = '3m, 2y'),
    /"sharegraph" shows the phrase "ShareGraph\/2y"/,
  ],
  'a module without its texts': [
    ({ staticcontent }) => (staticcontent[1].module = 'dynamiccompany'),
    /"common.modules.dynamicabout" needs an entry in "staticcontent"/,
  ],
  'a module without its section': [
    (settings) => delete settings.factsheet,
    /"common.modules.factsheet" needs "factsheet.moduleorder"/,
  ],
  'reports without their address': [
    ({ common }) => delete common.bloburl,
    /"common.modules.report" needs "common.bloburl"/,
  ],
  'no number': [
    ({ common }) => rename(common.instruments[0], 'instrumentid', 'id'),
    /number 1 must have a number as "instrumentid"/,
  ],
};
for (const [name, [change, expected]] of Object.entries(mistakes)) {
  test(`found: ${name}`, () => {
    const found = newCompany(change);
    assert.equal(found.length, 1, found.join('\n'));
    assert.match(found[0], expected);
  });
}

test('found: broken and missing files', () => {
  newCompany(() => undefined);
  writeFileSync(path.join(folder, 'phone.json'), '{\n  "appId": "example.almora",\n}');
  assert.match(mistakesIn(folder).join(), /^phone.json, line 3: /);
  rmSync(path.join(folder, 'phone.json'));
  const texts = [
    'about/ar-ae.html',
    'corporategovernance/bod/data/bod_ar.json',
    'seniormanagement/data/sm_en.json',
    'contact/team_en.html',
    'corporategovernance/conduct_ar.html',
    'wellcome/en-gb.html',
  ];
  for (const text of texts) rmSync(path.join(folder, text));
  const found = mistakesIn(folder);
  assert.deepEqual(found.map((mistake) => mistake.split(' is missing. ')[0]).sort(), [...texts].sort());
  writeFileSync(path.join(folder, 'corporategovernance/data.json'), '{ "ar": [] }');
  assert.match(mistakesIn(folder).join(), /governance.data.json needs topics in English/);
  writeFileSync(path.join(folder, 'wellcome/en-gb.html'), '<p id="btnContinued">Welcome</p>');
  assert.match(mistakesIn(folder).at(-1), /^wellcome\/en-gb.html can't be closed/);
  rmSync(path.join(folder, 'base.json'));
  assert.deepEqual(mistakesIn(folder), ['base.json is missing.']);
});

test('named: a key that stands twice', () => {
  newCompany(() => undefined);
  const file = path.join(folder, 'settings.json');
  const text = readFileSync(file, 'utf8');
  assert.doesNotMatch(remindersIn(folder).join(), /stands twice/);
  writeFileSync(file, text.replace('"modules": {', '"modules": { "report": { "phone": false },'));
  assert.match(remindersIn(folder).join(), /"report" stands twice/);
});

test('named, but no reason to stop: settings that count for nothing', () => {
  const found = newCompany((settings) => {
    const { common, media } = settings;
    rename(common.instruments[1], 'currencycode', 'currencyCode');
    common.instruments[0].currencycode = 'aed';
    common.markets[0].baseutcoffset = 'GMT+4';
    common.showWelcomeMessage = true;
    common.showTickerValueTraded = 'true';
    delete common.indices[0].name;
    Object.assign(common.instruments[1], { marketid: 8, marketname: 'Vienna', opentimelocal: '09:00' });
    media.openinbrowser = 'false';
    settings.HomepageURL = 'www.almora.example';
    settings.shareinformation[1].instrumentid = 40112;
    Object.assign(common.modules, { twitter: { phone: true }, factsheet: { phone: false } });
    common.modules.report.phone = 'false';
    delete settings.factsheet;
  });
  assert.deepEqual(found, []);
  const reminders = remindersIn(folder).join('\n');
  for (const expected of [
    /"common.instruments", number 2, "currencyCode" must be written "currencycode"/,
    /"common.instruments", number 1, "currencycode" is "aed", but must be in capitals/,
    /"common.markets", number 1, "baseutcoffset" is "GMT\+4"/,
    /"common.showWelcomeMessage" must be written "showwelcomemessage"/,
    /"common.showTickerValueTraded" is "true", but must be true or false, without quotes/,
    /"common.indices", number 1 must have a "name"/,
    /"common.instruments", number 2 must have "businessdaystot", or its market is open every day/,
    /"media.openinbrowser" is "false", but must stand without quotes/,
    /"HomepageURL" is "www.almora.example", but must begin like "https:/,
    /"shareinformation", number 2, "instrumentid" is "40112", .*"common.instruments"/,
    /the app ignores .*"common.modules.twitter"/,
    /"common.modules.factsheet" needs "factsheet.moduleorder"/,
    /"common.modules.report.phone" is "false", but must stand without quotes/,
  ])
    assert.match(reminders, expected);
});

test('named before an app goes to phones: what a copy still shares with the showcase', () => {
  newCompany(({ common }) => {
    common.appname = common.companyname = { 'en-gb': 'Almora' };
    common.pushmodules.push('media2');
    common.hidequickmenu = true;
    common.instruments[1].name = { 'en-gb': 'Almora GDR', de: 'Almora Hinterlegungsschein' };
    common.instruments[0].instrumentid = 71001;
  });
  const found = remindersIn(folder);
  for (const expected of [
    /"common.pushmodules" offers messages of "media2"/,
    /the app ignores "common.hidequickmenu"\./,
    /"common.instruments", number 2, "name.de" must be written "de-de"/,
    /companies\/[\w-]+ has the "appId" example\.orbesk\.app too/,
    /^base.json still has the showcase's "apikey" /,
    /^settings.json still has the showcase's "instrumentid" 40111/,
    /^settings.json still has the showcase's "companycode" ae-marsanoor/,
    /^settings.json still has the showcase's name, "Noorvane"/,
    /^settings.json still has the showcase's name, "نورفان"/,
    /^portraits\/ is still/,
  ])
    assert.equal(
      found.filter((reminder) => expected.test(reminder)).length,
      1,
      `${expected}\n${found.join('\n')}`,
    );
  newCompany(({ common }, base) => {
    common.companyname = { 'en-gb': 'Almora' };
    base.companycode = 'ae-noorvane';
  });
  assert.match(remindersIn(folder).join(), /base.json still has the showcase's "companycode"/);
  // Companies of one market may have the same indices
  assert.doesNotMatch(found.join(), /50201/);
  newCompany(({ common }) => {
    for (const market of common.markets) market.id += 100;
    for (const share of common.instruments) share.marketid += 100;
    common.markets.push(null);
  });
  assert.match(remindersIn(folder).join(), /"instrumentid" 50201/);

  // The headings of governance topics suit other companies too
  writeFileSync(path.join(folder, 'corporategovernance/conduct_en.html'), '<h2>Conduct</h2>');
  assert.deepEqual(
    remindersIn(folder).filter((reminder) => /governance.(data|meetings_en)/.test(reminder)),
    [`${path.join('corporategovernance', 'meetings_en.html')} is still the showcase's.`],
  );
});

const allowed = {
  'German and French only, and a share that is no longer traded': ({ common, historicalprice }) => {
    common.enabledlanguages = 'de-de,fr-fr';
    historicalprice.instruments.push({ instrumentid: 3, name: common.companyname, enddate: '2020-06-30' });
  },
  'a code of its own': () => undefined,
  'a second share that pays no dividends': ({ common }) => delete common.instruments[1].dividend,
  'no home, no modules, no instruments': (settings) => {
    delete settings.home;
    delete settings.bondgraph;
    settings.common = { instruments: null };
  },
  'a module that lies elsewhere': (settings) => {
    settings.common.modules.exmoduleShop = { phone: true };
    settings.exmoduleShop = { url: { 'ar-ae': 'https://shop.example/' } };
    settings.translations['ar-ae'].common.exmoduleshop = 'المتجر';
  },
  'leftovers of modules that are gone or off': (settings) => {
    const { common, translations } = settings;
    delete common.modules.report;
    common.modules.bondgraph = { phone: false };
    delete settings.bondgraph;
    for (const texts of Object.values(translations)) delete texts.report;
  },
  'a comma after the last period': ({ sharegraph }) => (sharegraph.periods = '3m, 1y,'),
  'null for what is missing': ({ common, contacts, sharegraph }) => {
    common.markets.push(null);
    common.showconfirmdownload = null;
    common.enabledlanguages = [];
    contacts[0].tabs.push(null);
    Object.assign(sharegraph, { periods: null, comparechartcolors: null });
  },
  'what people write by hand': ({ common, home, sharegraph, historicalprice, seniormanagement }) => {
    const [market] = common.markets;
    Object.assign(market, { opentimelocal: '9:30', closetimelocal: '', baseutcoffset: 'GMT+4:00' });
    // Only events use a time zone, that of the first share's market
    common.markets[1].timezoneid = 'London';
    common.markets.push(
      { id: 1, opentimelocal: '9:00:00', closetimelocal: '17:00' },
      { id: 2, opentimelocal: '22:00', closetimelocal: '5:00' },
    );
    Object.assign(sharegraph, { pricechartcolor: ' teal', volumechartcolor: 'rgba(11, 60, 73, 0.5)' });
    common.instruments[0].currencycode = 'GBp';
    common.indices[0].currencycode = historicalprice.instruments[0].startdate = '';
    common.showdisclaimer = 'true';
    common.socialsharing = 'email,whatsapp';
    common.instruments[0].customdata['en-gb'].convertible = 'false';
    common.customcurrency = {};
    common.disclaimer = { 'en-gb': '', 'ar-ae': '' };
    home.graphperiod = '3M';
    seniormanagement.headercolor = '';
  },
  'what databases write': ({ common, historicalprice }) => {
    Object.assign(common.markets[0], { opentimelocal: '10:00:00.0000000', closetimelocal: '15:00:00.000' });
    historicalprice.instruments[0].startdate = '2019-01-01T00:00:00';
  },
  'files that lie in folders with a "/" in front': ({ common }) =>
    Object.assign(common, {
      bloburl: 'https://files.example',
      pdfreportsblobcontainer: '/reports',
      pdfthumbnailsblobcontainer: '/covers',
      pressreleasesattachmentsblobcontainer: '',
    }),
  'leftovers of earlier versions in all sections': (settings) => {
    settings.rssfeed = { enabled: 'false', chartcolor: '17697a', instruments: ['40110'] };
    settings.common.modules.rssfeed = { phone: true, mainmodule: 'Company' };
    settings.common.enabledlanguages = ['en-gb,ar-ae', 'nl-nl'];
    // Macs add such files
    writeFileSync(path.join(folder, '._settings.json'), '');
    settings.media.hasoldplayer = 'False';
    settings.dateFormatMask = { 'nl-nl': { shortDateFormat: 'dd-MM-yyyy' } };
    settings.home.hometemplatename = 'SingleShareTemplate';
    settings.home.usedefaulttemplate = settings.common.showwelcomemessage = 'false';
  },
  'sections of modules that are gone': (settings) => {
    const { modules } = settings.common;
    for (const key of ['contacts', 'contactoffices', 'factsheet']) delete modules[key];
    settings.contacts = settings.staticcontent = '';
    for (const key of Object.keys(modules).filter((name) => name.startsWith('dynamic'))) delete modules[key];
    rename(settings, 'factsheet', 'factSheet');
  },
  'a module that is gone, on a home without groups': ({ common, home }) => {
    home.hometemplatename = 'KestrowHomePage';
    common.modules.twitter = { phone: true, mainmodule: 'Social' };
  },
  'no disclaimer where no home shows one': ({ common, home }) => {
    Object.assign(home, { hometemplatename: 'SingleShareTemplate', usedefaulttemplate: false });
    common.showdisclaimer = true;
    rmSync(path.join(folder, 'wellcome'), { recursive: true });
  },
  'past prices of an index': ({ common, historicalprice }) =>
    historicalprice.instruments.push(common.indices[0]),
  'a group with "/" in its name': ({ common, translations }) => {
    Object.assign(common.modules.calendar, { mainmodule: 'News/Media', submodule: [{ displayname: 'Agm' }] });
    translations['en-gb']['news/media'] = { agm: 'General meeting' };
  },
  'dates and numbers of its own': (settings) => {
    settings.dateFormatMask = {
      'en-gb': { shortDateFormat: 'yyyy-mm-dd', longDateFormat: 'd "DE" mmmm', timeFormat: "HH:MM 'pm'" },
      'de-de': { shortDateFormat: 'isoDate', longDateFormat: 'dddd, d. mmmm yyyy HH:MM' },
      'ko-kr': { longDateFormat: 'yyyy년 m월 d일', timeFormat: 'H시 MM분' },
    };
    settings.separator = { decimal: ',' };
    settings.common.instruments[0].currencycode = 'fils';
  },
  'one share without a name, and what is left of a bond': ({
    common,
    historicalprice,
    shareinformation,
    bondgraph,
  }) => {
    for (const list of [common.instruments, common.sharetypes, historicalprice.instruments, shareinformation])
      list.length = 1;
    delete common.instruments[0].name;
    delete historicalprice.instruments[0].name;
    delete common.modules.bondgraph;
    bondgraph.instruments = [{ instrumentid: 3, marketid: 8 }, { instrumentid: 4 }];
  },
  'keys and languages of earlier versions': ({ common, translations }) => {
    common.showrssfeeds = 'false';
    common.companyname['nl-nl'] = 'Almora';
    translations['nl-nl'] = { common: { ShareGraph: 'Koers' } };
    translations['zh-chs'] = translations['zh-cn'] = { common: { sharegraph: '股价' } };
  },
  'languages as a list, and one for everybody': ({ about, contacts }) => {
    about.languages = ['en-gb', 'ar-ae', 'zh-chs'];
    contacts[0].languages = 'en';
  },
  'ids as text, and a market that the share brings along': ({ common }) => {
    common.instruments[0].instrumentid = '40110';
    common.instruments[0].marketid = '24';
    Object.assign(common.instruments[1], { marketid: 8, marketname: 'Vienna' });
  },
};
for (const [name, change] of Object.entries(allowed)) {
  test(`let pass: ${name}`, () => assert.deepEqual(newCompany(change), []));
}

test('UNCHECKED=1 builds in spite of mistakes, but not without files', () => {
  const run = (env) => {
    const company = path.relative(path.join(root, 'companies'), folder);
    const code = `import { checkCompany } from './tools/lib.mjs'; checkCompany(${JSON.stringify(company)}); console.log('built')`;
    const options = { cwd: root, encoding: 'utf8', env: { ...process.env, UNCHECKED: '', ...env } };
    const { stdout, stderr } = spawnSync(process.execPath, ['--input-type=module', '-e', code], options);
    return `${stdout}${stderr}`;
  };
  newCompany(({ common }) => (common.bloburl = 'files.example/'));
  assert.match(run({}), /"common.bloburl" is [^]*set UNCHECKED=1\.\n$/);
  assert.match(run({ UNCHECKED: '1' }), /^built\n.*"common.bloburl" is/);
  rmSync(path.join(folder, 'base.json'));
  assert.match(run({ UNCHECKED: '1' }), /^[^\n]*base.json is missing\.\n$/);
});

test('every module has a name in every language that its company offers', () => {
  const data = path.join(root, 'src/assets/data');
  const languages = readJson(path.join(data, 'default-settings.json')).common.language;
  const nameless = companies.flatMap((company) => {
    const configData = readJson(path.join(root, 'companies', company, 'settings.json'));
    const { modules, enabledlanguages: enabled } = configData.common;
    return languages
      .filter(({ value }) => !enabled?.length || enabled.includes(value))
      .flatMap((language) => {
        const phrasesData = readJson(path.join(data, 'lang', `${languageFileCode(language.value)}.json`));
        const globals = { configData, phrasesData, generalSettings: { language } };
        return Object.keys(modules)
          .filter((key) => !getDisplayModuleName(globals, key))
          .map((key) => `${company}, ${language.value}: ${key}`);
      });
  });
  assert.deepEqual(nameless, []);
});

// Finds packaged texts that a company's modules show, but its folder lacks. Some readers would see an empty page.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { getTextLanguage, getTextLanguageCode, languagesOf } from '../src/common/helper/phrases.ts';
import { halfCodes, hasHome, listOf } from './check-settings.mjs';
import { readJson, root } from './lib.mjs';

const { language } = readJson(path.join(root, 'src/assets/data/default-settings.json')).common;
const readers = language.map(({ value }) => ({ generalSettings: { language: { value } } }));

/** Mistakes in the texts of a company's folder, a sentence each */
export function textMistakes(folder, settings) {
  const { modules, showdisclaimer, showwelcomemessage } = settings.common ?? {};
  const hasDisclaimer = showdisclaimer && hasHome(settings, 'HomePage', 'MultipleShareTemplate');
  return [
    ...[...sectionTexts(folder, settings), ...contactTexts(settings), ...listOf(settings.staticcontent)]
      .filter(({ module }) => modules?.[module])
      .flatMap((texts) => languageMistake(texts) ?? missingFiles(folder, texts)),
    ...(modules?.corporategovernance ? governanceMistakes(folder) : []),
    ...welcomeMistakes(folder, hasDisclaimer || showwelcomemessage === true),
  ];
}

/** Modules with a section of their own. `languages` are those of the texts, `fileFor` names a reader's file. */
function sectionTexts(folder, settings) {
  const files = {
    about: (reader, languages) => `about/${getTextLanguage(reader, languages)}.html`,
    executivemanagement: peopleFile('executivemanagement/data/em'),
    seniormanagement: peopleFile('seniormanagement/data/sm'),
    ...(hasBoard(folder) && { corporategovernance: peopleFile('corporategovernance/bod/data/bod') }),
  };
  return Object.entries(files).map(([module, fileFor]) => ({
    module,
    languages: settings[module]?.languages,
    fileFor,
  }));
}

const peopleFile = (name) => (reader, languages) => `${name}_${getTextLanguageCode(reader, languages)}.json`;

function contactTexts({ contacts }) {
  return (Array.isArray(contacts) ? contacts : [])
    .filter(Boolean)
    .flatMap(({ module = '', languages, tabs }) => {
      const place = module === 'contacts' ? 'contact' : `contact/${module.toLowerCase()}`;
      return (tabs ?? []).map(({ sourcename }) => ({
        module,
        languages,
        fileFor: (reader) => `${place}/${sourcename}_${getTextLanguageCode(reader, languages, true)}.html`,
      }));
    });
}

/**
 * The app knows no language "da", so Danish readers would get another text. A single one serves everybody. Whole
 * codes, like "en-us", pass: English or the first text stands in for them.
 */
function languageMistake({ module, languages }) {
  const codes = languagesOf(languages);
  return codes.length > 1 && halfCodes(codes).some(({ length }) => length === 2)
    ? [`settings.json: "${module}" has the "languages" "${languages}". Write them like "en-gb,da-dk".`]
    : undefined;
}

/** Texts of the data service have no files */
const missingFiles = (folder, { module, languages, fileFor }) =>
  [...new Set(fileFor ? readers.map((reader) => fileFor(reader, languages)) : [])]
    .filter((file) => !existsSync(path.join(folder, file)))
    .map(
      (file) => `${file} is missing. The module "${module}" has the "languages" "${languages || 'en-gb'}".`,
    );

const TOPICS = 'corporategovernance/data.json';

/** The governance topics of all languages */
const topicsIn = (folder) => {
  const file = path.join(folder, TOPICS);
  const topics = existsSync(file) && readJson(file);
  return Object.values(topics || {})
    .flat()
    .filter(Boolean);
};

/** A tab without a text shows the board */
const hasBoard = (folder) => topicsIn(folder).some(({ tabs }) => tabs?.some(({ source }) => !source));

function governanceMistakes(folder) {
  if (!existsSync(path.join(folder, TOPICS)))
    return [`${TOPICS} is missing. The module "corporategovernance" shows its topics.`];
  if (!readJson(path.join(folder, TOPICS))?.en)
    return [`${TOPICS} needs topics in English, "en", for all languages that have none.`];
  const texts = topicsIn(folder).flatMap(({ content, tabs }) => [
    content,
    ...(tabs ?? []).map(({ source }) => source),
  ]);
  return [...new Set(texts.filter(Boolean))]
    .filter((text) => !existsSync(path.join(folder, 'corporategovernance', text)))
    .map((text) => `corporategovernance/${text} is missing. ${TOPICS} names it.`);
}

/** English serves all languages without a welcome message. Only its button closes one, so the app needs that. */
function welcomeMistakes(folder, isShown) {
  if (!isShown) return [];
  const place = path.join(folder, 'wellcome');
  if (!existsSync(path.join(place, 'en-gb.html')))
    return ['wellcome/en-gb.html is missing. "common.showdisclaimer" or "showwelcomemessage" asks for it.'];
  return readdirSync(place)
    .filter((name) => /^[^.].*\.html$/.test(name))
    .filter((name) => !/\sid=["']?btnContinue\b/.test(readFileSync(path.join(place, name), 'utf8')))
    .map(
      (name) =>
        `wellcome/${name} can't be closed. It needs <button type="button" id="btnContinue">Continue</button>.`,
    );
}

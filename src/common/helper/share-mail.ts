import type { Device } from '../../device/device';
import { escapeHtml } from '../escape-html';
import type { GlobalVars } from '../global-vars';
import { byLanguage, currentLanguage, getLanguageName, getPhrase } from './phrases';

/**
 * A line of a mail: plain text, a link with optional text, or HTML that the caller has sanitised. An empty
 * string is an empty line.
 */
export type MailLine =
  string | { link: string; text?: string; before?: string; cssClass?: string } | { markup: string };

/**
 * A mail that shares content of the application. Its texts and addresses may come from outside, so they are
 * escaped.
 */
export interface ShareMail {
  subject: string;
  lines: MailLine[];
  /**
   * Adds the link to the app store. Off for a mail about the application itself, which has that link already.
   */
  offersApp?: boolean;
  /** Adds the application's icon at the end; by default on iOS only */
  hasIcon?: boolean;
}

export const sendMail = (globals: GlobalVars, device: Device, mail: ShareMail): void =>
  device.share.email({ subject: mail.subject, body: mailBody(globals, mail) });

/** The mail's body as HTML: the caller's lines, the link to the app store, the maker's name */
export function mailBody(globals: GlobalVars, mail: ShareMail): string {
  const { offersApp = true, hasIcon = globals.isIOS } = mail;
  const lines = offersApp ? [...mail.lines, ...appLines(globals)] : mail.lines;
  return lines.map(lineMarkup).join('<br/>') + footer(globals) + (hasIcon ? icon(globals) : '');
}

const appName = ({ configData, generalSettings }: GlobalVars): string =>
  byLanguage({ generalSettings }, configData?.common?.appname) ?? '';

function appLines(globals: GlobalVars): MailLine[] {
  const offer = getPhrase(globals, 'DownloadApp', 'ShareViaEmail');
  return [
    offer.replace('[appname]', () => appName(globals)),
    { link: globals.configData?.shareviaemail?.appurl ?? '' },
  ];
}

function lineMarkup(line: MailLine): string {
  if (typeof line === 'string') return line && directed(escapeHtml(line));
  if ('markup' in line) return `<div dir="auto">${line.markup}</div>`;
  const { link, text = link, before = '', cssClass } = line;
  const kind = cssClass ? ` class="${cssClass}"` : '';
  return `${before && directed(escapeHtml(before))}<a href="${escapeHtml(link)}"${kind}>${directed(escapeHtml(text))}</a>`;
}

/** Gives each text its own direction, since Arabic and Latin texts stand side by side */
const directed = (markup: string): string => `<span dir="auto">${markup}</span>`;

/** The maker's name with a link. The phrase itself contains HTML, so it isn't escaped. */
function footer(globals: GlobalVars): string {
  const site = `${globals.makerSiteUrl}?selectlanguage=${getLanguageName(currentLanguage(globals))}`;
  const link = `<a href="${escapeHtml(site)}" class="ui-link">${escapeHtml(globals.makerSiteName)}</a>`;
  const maker = getPhrase(globals, 'Footer', 'ShareViaEmail').replace('[makersitename]', () => link);
  const style = 'color:#979697;padding-top:30px;font-size:14px';
  return `<div style="${style}">${directed(`${escapeHtml(appName(globals))} ${maker}`)}</div><br/>`;
}

function icon({ serviceBaseUrl, companyCode }: GlobalVars): string {
  const address = `${serviceBaseUrl}company/${companyCode.toLowerCase()}/appicon.png`;
  return `<img src="${escapeHtml(address)}" width="60" height="60" border="0" style="display:table-cell"/>`;
}

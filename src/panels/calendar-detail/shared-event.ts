import type { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import { labelBefore } from '../../common/helper/punctuation';
import type { MailLine } from '../../common/helper/share-mail';
import type { CalendarEvent } from '../../services/calendar-service';
import type { ShownAttachment } from '../attachments/shown-attachment';
import type { SharedDocument } from '../document-host';

/** The date as the lists have it. A company's own templates may hold markup, which nobody wants to share. */
const dateOf = ({ DisplayDate = '' }: CalendarEvent): string => DisplayDate.replace(/<[^>]*>/g, '');

/** "Results - 12/02 08:30"; follows the company's name */
export const eventSubject = (event: CalendarEvent): string =>
  [event.EventType ?? '', dateOf(event)].join(' - ');

export const eventText = (event: CalendarEvent): string => `${eventSubject(event)} - ${event.Title}`;

/** An attachment as its event recommends it */
export function sharedAttachment(
  event: CalendarEvent,
  { name, document }: ShownAttachment,
  isIOS: boolean,
): SharedDocument {
  const dated = `${event.Title} (${dateOf(event)})`;
  const link = document.address;
  return {
    text: event.Title,
    textFor: { twitter: dated, facebook: dated, whatsapp: eventText(event) },
    address: link,
    mail: { lines: ['', isIOS ? { link, text: name } : { before: `${name}: `, link }, ''] },
  };
}

interface EventMail {
  event: CalendarEvent;
  /** The event's text, cleaned */
  markup: string;
  /** Where the event lies as a calendar file */
  file: string;
  companyName: string;
}

export function eventMailLines(globals: GlobalVars, mail: EventMail): MailLine[] {
  const { event, markup, file, companyName } = mail;
  const phrase = (key: string) => getPhrase(globals, key, 'Calendar');
  const { Title, Location, LinkUrl, LinkDescription } = event;
  const add = phrase('AddToCalendar');
  return [
    Title,
    ...(markup ? [{ markup }] : []),
    ...(Location ? [labelBefore(globals, phrase('Location')) + Location] : []),
    ...(LinkUrl ? [{ link: encoded(LinkUrl), text: LinkDescription || LinkUrl, cssClass: 'event_url' }] : []),
    '',
    globals.isIOS ? { link: file, text: add } : { before: labelBefore(globals, add), link: file },
    '',
    `${phrase('Follow')} ${companyName}`,
  ];
}

/** Escapes what an address can't hold, and leaves the escapes that it has */
const encoded = (address: string): string => encodeURI(address).replace(/%25(?=[0-9a-f]{2})/gi, '%');

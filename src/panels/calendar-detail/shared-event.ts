import type { GlobalVars } from '../../common/global-vars';
import { sharedEventDate } from '../../common/helper/event-dates';
import { getPhrase } from '../../common/helper/phrases';
import { labelBefore, leadingTo } from '../../common/helper/punctuation';
import type { MailLine } from '../../common/helper/share-mail';
import type { CalendarEvent } from '../../services/calendar-service';
import type { ShownAttachment } from '../attachments/shown-attachment';
import type { SharedDocument } from '../document-host';

/** The subject after the company's name: "Results - 12/02/2027 08:30 (GMT+04:00)" */
export const eventSubject = (globals: GlobalVars, event: CalendarEvent): string =>
  [event.EventType ?? '', sharedEventDate(globals, event)].join(' - ');

export const eventText = (globals: GlobalVars, event: CalendarEvent): string =>
  `${eventSubject(globals, event)} - ${event.Title}`;

/** An attachment of an event, for the share sheets */
export function sharedAttachment(
  globals: GlobalVars,
  event: CalendarEvent,
  { name, document }: ShownAttachment,
): SharedDocument {
  const dated = `${event.Title} (${sharedEventDate(globals, event)})`;
  const link = document.address;
  return {
    text: event.Title,
    textFor: { twitter: dated, facebook: dated, whatsapp: eventText(globals, event) },
    address: link,
    mail: {
      lines: ['', globals.isIOS ? { link, text: name } : { before: labelBefore(globals, name), link }, ''],
    },
  };
}

interface EventMail {
  event: CalendarEvent;
  /** The event's text as sanitised HTML */
  markup: string;
  /** Address of the event's calendar file (.ics) */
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
    leadingTo(phrase('Follow')) + companyName,
  ];
}

/** Escapes characters that an address can't contain, and keeps existing escapes ("%20") */
const encoded = (address: string): string => encodeURI(address).replace(/%25(?=[0-9a-f]{2})/gi, '%');

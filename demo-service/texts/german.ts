import type { Language } from '../companies';
import type { NewsLanguage } from '../company-news';

/** German texts of events, reports, films, key figures and disclosures, by English text */
const GERMAN: Record<string, string | undefined> = {
  // Kinds of events
  Results: 'Ergebnisse',
  'Financial report': 'Finanzbericht',
  Dividend: 'Dividende',
  Meeting: 'Versammlung',
  Conference: 'Konferenz',

  // Events
  'Winter talks with investors': 'Wintergespräche mit Investoren',
  '<p>The Chief Financial Officer meets investors in London. To ask for a meeting, write to {mail} by 10 January.</p>':
    '<p>Der Finanzvorstand trifft Investoren in London. Termine vereinbaren Sie bis zum 10. Januar unter {mail}.</p>',
  'Full-year results {last}': 'Jahresergebnis {last}',
  '<p>The results are published before trading begins. A call for investors and analysts follows at once.</p>':
    '<p>Das Ergebnis erscheint vor Handelsbeginn. Gleich danach folgt eine Telefonkonferenz für Investoren und Analysten.</p>',
  'Follow the presentation': 'Präsentation verfolgen',
  'Proposal for the dividend for {last}': 'Dividendenvorschlag für {last}',
  'Invitation to the annual general meeting': 'Einladung zur Hauptversammlung',
  'Annual general meeting': 'Hauptversammlung',
  '<p>The meeting takes place at our head office and by video. Shareholders entered in the register on {register} may vote. Those who can’t attend may name a proxy.</p><p>Questions that reach us a week before will be answered at the meeting: {mail}</p>':
    '<p>Die Versammlung findet in unserer Zentrale und per Video statt. Stimmberechtigt ist, wer am {register} im Aktienregister steht. Wer verhindert ist, kann einen Vertreter benennen.</p><p>Fragen, die uns eine Woche vorher erreichen, beantworten wir in der Versammlung: {mail}</p>',
  'First-quarter results': 'Ergebnis des ersten Quartals',
  '<p>The results are published before trading begins.</p>':
    '<p>Das Ergebnis erscheint vor Handelsbeginn.</p>',
  'Call on the sustainability report': 'Telefonkonferenz zum Nachhaltigkeitsbericht',
  'Half-year results': 'Halbjahresergebnis',
  'Capital markets day': 'Kapitalmarkttag',
  '<p>The management speaks about the projects of the next three years and how they will be paid for.</p><ul><li>Register with {mail} by 30 September.</li><li>Send questions to {mail} at any time.</li></ul>':
    '<p>Die Geschäftsführung spricht über die Projekte der nächsten drei Jahre und ihre Finanzierung.</p><ul><li>Anmeldung bis zum 30. September unter {mail}</li><li>Fragen jederzeit an {mail}</li></ul>',
  Register: 'Anmelden',
  'Results for the first nine months': 'Ergebnis der ersten neun Monate',
  Muscat: 'Maskat',
  'Call on the investment programme for {next}': 'Telefonkonferenz zum Investitionsprogramm {next}',
  'Morning with private investors': 'Vormittag mit Privatanlegern',
  '<p>Coffee, a walk through the company &amp; time for questions.</p>':
    '<p>Kaffee, ein Rundgang durch das Unternehmen und Zeit für Fragen.</p>',
  'Year-end report {last}': 'Jahresbericht {last}',
  '<p>The management presents the report at 10:00 and answers questions.</p>':
    '<p>Die Geschäftsführung stellt den Bericht um 10:00 Uhr vor und beantwortet Fragen.</p>',
  '<p>Shareholders may vote in the hall, by video or through a proxy. Please register with {mail}.</p>':
    '<p>Aktionäre können im Saal, per Video oder durch einen Vertreter abstimmen. Bitte melden Sie sich unter {mail} an.</p>',
  'Report for the first quarter': 'Bericht zum ersten Quartal',
  'Half-year report': 'Halbjahresbericht',
  'Autumn talks with investors': 'Herbstgespräche mit Investoren',
  'Report for the third quarter': 'Bericht zum dritten Quartal',
  '<p>Where we will invest in the next three years.</p>':
    '<p>Wo wir in den nächsten drei Jahren investieren.</p>',
  'Shares trade without the dividend for {last}': 'Handel ohne die Dividende für {last}',
  'Payment of the dividend for {last}': 'Zahlung der Dividende für {last}',
  'Shares trade without the interim dividend': 'Handel ohne die Zwischendividende',
  'Payment of the interim dividend': 'Zahlung der Zwischendividende',
  'Winter conference for investors in shipping': 'Winterkonferenz für Schifffahrtsinvestoren',
  'Winter conference on waterways and ports': 'Winterkonferenz für Wasserstraßen und Häfen',
  'Autumn forum for investors': 'Herbstforum für Investoren',
  'Head office': 'Zentrale',

  // Recordings
  'Results Calls': 'Ergebniskonferenzen',
  'Our Plants': 'Unsere Anlagen',
  'Third quarter of 2026': 'Drittes Quartal 2026',
  'First half of 2026': 'Erstes Halbjahr 2026',
  'First quarter of 2026': 'Erstes Quartal 2026',
  'Full year 2025': 'Gesamtjahr 2025',
  'Third quarter of 2025': 'Drittes Quartal 2025',
  'First half of 2025': 'Erstes Halbjahr 2025',
  'The management presents the results and answers the questions of analysts and shareholders.':
    'Die Geschäftsführung stellt das Ergebnis vor und beantwortet Fragen von Analysten und Aktionären.',
  'Rimal Solar Park: what 900 megawatts mean for the region, its water and our shareholders':
    'Solarpark Rimal: was 900 Megawatt für die Region, ihr Wasser und unsere Aktionäre bedeuten',
  'The chief executive on the largest project in the history of the company.':
    'Der Vorsitzende der Geschäftsführung über das größte Projekt der Unternehmensgeschichte.',
  'Storing the day for the night': 'Den Tag für die Nacht speichern',
  'Why batteries stand beside the solar park at Wadi Sidr.':
    'Warum neben dem Solarpark in Wadi Sidr Batterien stehen.',
  'Jabal Reeh: a summer of wind': 'Jabal Reeh: ein Sommer voller Wind',
  'From June to September the monsoon blows over Jabal Reeh day and night. The engineers of the wind farm show how 60 turbines get through it, and what the batteries at Wadi Sidr do with the electricity.':
    'Von Juni bis September weht der Monsun Tag und Nacht über Jabal Reeh. Die Ingenieure des Windparks zeigen, wie 60 Turbinen ihn überstehen und was die Batterien in Wadi Sidr mit dem Strom machen.',
  'From the desert to the sea': 'Von der Wüste zum Meer',
  'A walk through our plants in two minutes.': 'Ein Rundgang durch unsere Anlagen in zwei Minuten.',
  'Barqa after the sandstorm': 'Barqa nach dem Sandsturm',
  'Cleaning robots need a week for two million modules.':
    'Reinigungsroboter brauchen für zwei Millionen Module eine Woche.',
  'Where we will be in three years': 'Wo wir in drei Jahren stehen',
  'The chief executive answers the questions that shareholders ask most often.':
    'Der Vorsitzende der Geschäftsführung beantwortet die häufigsten Fragen der Aktionäre.',

  // Reports
  'Annual Report': 'Geschäftsbericht',
  'Quarterly Report': 'Quartalsbericht',
  'Sustainability Report': 'Nachhaltigkeitsbericht',
  'Governance Report': 'Governance-Bericht',
  'Financial Statements': 'Abschluss',
  'Results Presentation': 'Ergebnispräsentation',
  Strategy: 'Strategie',
  'Marsa Noor at a Glance': 'Marsa Noor auf einen Blick',
  'Fact Sheet No.7': 'Datenblatt Nr.7',
  'Water Quality': 'Wasserqualität',

  // Key figures, their units and notes
  Revenue: 'Umsatz',
  'Operating profit': 'Betriebsergebnis',
  'Before interest and taxes.': 'Vor Zinsen und Steuern.',
  'Net profit': 'Nettogewinn',
  'Return on equity': 'Eigenkapitalrendite',
  'Cash flow from operating activities': 'Cashflow aus laufender Geschäftstätigkeit',
  'Cash flow from investing activities': 'Cashflow aus Investitionstätigkeit',
  'Change in cash and cash equivalents': 'Veränderung der Zahlungsmittel',
  'Cash and deposits of up to <b>three months</b>.': 'Kasse und Einlagen von bis zu <b>drei Monaten</b>.',
  'Large investments are paid for from loans first.':
    'Große Investitionen werden zuerst aus Krediten bezahlt.',
  'Total assets': 'Bilanzsumme',
  'Total equity': 'Eigenkapital',
  'Net debt': 'Nettoverschuldung',
  'Generating capacity': 'Installierte Leistung',
  'Electricity produced': 'Erzeugter Strom',
  'Share of solar and wind power in all the electricity that was sold to customers, including what was bought from the plants of our partners':
    'Anteil von Solar- und Windstrom am gesamten Strom, der an Kunden verkauft wurde, einschließlich des Stroms aus den Anlagen unserer Partner',
  'Drinking water produced': 'Erzeugtes Trinkwasser',
  'million m³': 'Mio. m³',
  'Marsa Noor went into operation during 2023, so that there is no comparable figure for that year.':
    'Marsa Noor ging im Lauf des Jahres 2023 in Betrieb; für dieses Jahr gibt es daher keine vergleichbare Zahl.',
  'Fatal accidents': 'Tödliche Unfälle',
  cases: 'Fälle',
  'Cost of power cuts': 'Kosten von Stromausfällen',
  'Battery storage': 'Batteriespeicher',
  'Emissions of our suppliers': 'Emissionen unserer Lieferanten',
  Employees: 'Beschäftigte',
  people: 'Personen',
  Lorries: 'Lastwagen',
  vehicles: 'Fahrzeuge',
  Passengers: 'Fahrgäste',
  million: 'Mio.',
  'Ferries and tugs': 'Fähren und Schlepper',
  vessels: 'Schiffe',
  'Part of the fleet that sails on batteries': 'Anteil der Flotte mit Batterieantrieb',
  'Storage capacity': 'Lagerkapazität',
  'thousand m³': 'Tsd. m³',
  'Fuel supplied to ships': 'An Schiffe gelieferter Kraftstoff',
  'thousand tonnes': 'Tsd. Tonnen',
  'Ships supplied': 'Belieferte Schiffe',
  calls: 'Anläufe',
  'Deliveries on the agreed day': 'Lieferungen am vereinbarten Tag',

  // Disclosures
  'Date of the Board meeting on the annual results': 'Termin der Verwaltungsratssitzung zum Jahresergebnis',
  'Audited financial statements {last}': 'Geprüfter Jahresabschluss {last}',
  'Presentation on the annual results {last}': 'Präsentation zum Jahresergebnis {last}',
  'Notification of major holdings: Gulf Pension Fund holds 5.2% of the shares':
    'Stimmrechtsmitteilung: Gulf Pension Fund hält 5,2\u00a0% der Aktien',
  'Agenda of the annual general meeting {year}': 'Tagesordnung der Hauptversammlung {year}',
  'Resolutions of the annual general meeting {year}': 'Beschlüsse der Hauptversammlung {year}',
  'Last day of trading with the right to the dividend': 'Letzter Handelstag mit Anspruch auf die Dividende',
  'Interim financial statements, first quarter {year}': 'Zwischenabschluss, erstes Quartal {year}',
  'Presentation on the first quarter {year}': 'Präsentation zum ersten Quartal {year}',
  'Purchase of shares by a member of the Board': 'Aktienkauf eines Mitglieds des Verwaltungsrats',
  'Date of the Board meeting on the half-year results':
    'Termin der Verwaltungsratssitzung zum Halbjahresergebnis',
  'Interim financial statements, first half {year}': 'Zwischenabschluss, erstes Halbjahr {year}',
  'Presentation on the first half {year}': 'Präsentation zum ersten Halbjahr {year}',
  'Start of the share buyback programme: up to 1% of the shares':
    'Beginn des Aktienrückkaufs: bis zu 1\u00a0% der Aktien',
  'Presentations of the capital markets day {year}': 'Präsentationen des Kapitalmarkttags {year}',
  'Interim financial statements, nine months {year}': 'Zwischenabschluss, neun Monate {year}',
  'Presentation on the first nine months {year}': 'Präsentation zu den ersten neun Monaten {year}',
  'End of the share buyback programme: 0.8% of the shares bought':
    'Ende des Aktienrückkaufs: 0,8\u00a0% der Aktien erworben',
  'Shares held by foreign investors: {month} {year}':
    'Aktien im Besitz ausländischer Anleger: {month} {year}',
};

/** The German text. Names of places and forums have no translation and stay as they are. */
export const german = (english: string): string => GERMAN[english] ?? english;

export const wordsIn = (texts: Record<Language, string>, language: NewsLanguage): string =>
  language === 'de' ? german(texts.en) : texts[language];

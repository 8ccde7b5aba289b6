/** How documents write dates, amounts and tables */
export const dateText = (day: Date): string =>
  day.toLocaleDateString('en-GB', { dateStyle: 'long', timeZone: 'UTC' });

export const millions = (amount: number): string => `AED ${amount.toLocaleString('en')} million`;

export const perShare = (amount: number): string => `AED ${amount.toFixed(2)} per share`;

/** A row of a table */
export const tableRow = (...cells: (string | number)[]): string => `| ${cells.join(' | ')}`;

export const numbered = (texts: string[]): string[] => texts.map((text, index) => `${index + 1}. ${text}`);

/**
 * An address without blanks and foreign letters. iPhones before iOS 17 refuse any other, a telephone number written in
 * groups for example, and later ones report the progress of a download under this form.
 */
export const plainAddress = (address: string): string =>
  encodeURI(new URL(address, document.baseURI).href).replace(/%25([\da-f]{2})/gi, '%$1');

/**
 * Percent-encodes blanks and non-ASCII letters. iPhones before iOS 17 refuse addresses with them, such as a
 * telephone number written in groups. Later versions report a download's progress under the encoded address.
 */
export const plainAddress = (address: string): string =>
  encodeURI(new URL(address, document.baseURI).href).replace(/%25([\da-f]{2})/gi, '%$1');

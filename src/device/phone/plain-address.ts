/**
 * Percent-encodes blanks and non-ASCII letters. iPhones before iOS 17 refuse addresses with them, such as a
 * telephone number written in groups. Later versions report a download's progress under the encoded address.
 */
export const plainAddress = (address: string): string =>
  encodeURI(new URL(address, document.baseURI).href).replace(/%25([\da-f]{2})/gi, '%$1');

/** Addresses by http, except those in the local network: by IP address, or names like "devbox" and "mac.local" */
const FAR_HTTP = /^http:(?!\/\/([\d.]+|[^./:]+|[^/:]+\.local)([:/]|$))/;

/**
 * The same by https, since phones load nothing by http into the application. A service for tests in the local
 * network may have http only.
 */
export const secureAddress = (address: string): string => plainAddress(address).replace(FAR_HTTP, 'https:');

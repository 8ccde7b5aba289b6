const CHANNEL = 'application-links';

/**
 * Receives application links in a browser. A page in another tab, such as the demo's sign-in, sends the link
 * through a broadcast channel.
 */
export function followApplicationLinks(open: (address: string) => void): void {
  new BroadcastChannel(CHANNEL).addEventListener('message', ({ data }) => open(String(data)));
}

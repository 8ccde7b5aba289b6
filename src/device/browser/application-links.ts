const CHANNEL = 'application-links';

/** A page in another tab opens the application by telling this channel the link, as the demo's sign-in does */
export function followApplicationLinks(open: (address: string) => void): void {
  new BroadcastChannel(CHANNEL).addEventListener('message', ({ data }) => open(String(data)));
}

import type { IncomingMessage } from 'node:http';

/** Apps on a phone live at "https://localhost" or "capacitor://localhost", other builds on ports of this machine */
const APPS = /^(?:https?|capacitor):\/\/(?:localhost|127\.0\.0\.1)(?::\d+)?$/;

type Headers = IncomingMessage['headers'];

/** From a page that this service hasn't sent itself */
export const isForeign = ({ origin, host }: Headers): boolean =>
  !!origin && ![`http://${host}`, `https://${host}`].includes(origin);

/** What a service has to answer so that an app may read it from its own origin */
export function leaveFor(headers: Headers): Record<string, string> {
  const { origin = '' } = headers;
  if (!isForeign(headers) || !APPS.test(origin)) return {};
  return {
    'access-control-allow-origin': origin,
    'access-control-allow-methods': 'GET, POST, PUT',
    'access-control-allow-headers': 'Authorization, Content-Type',
    'access-control-max-age': '600',
    vary: 'Origin',
  };
}

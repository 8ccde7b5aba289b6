import type { IncomingMessage } from 'node:http';

/** Origins of the app: "https://localhost" or "capacitor://localhost" on phones, or a local port */
const APPS = /^(?:https?|capacitor):\/\/(?:localhost|127\.0\.0\.1)(?::\d+)?$/;

type Headers = IncomingMessage['headers'];

/** Whether a request comes from a page of another origin */
export const isForeign = ({ origin, host }: Headers): boolean =>
  !!origin && ![`http://${host}`, `https://${host}`].includes(origin);

/** CORS headers, which allow the app to read responses from its own origin */
export function corsHeaders(headers: Headers): Record<string, string> {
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

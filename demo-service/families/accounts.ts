import { instruments } from '../market';
import { Content, type DemoRequest, type Route } from '../router';

/** A token of this service holds the user's address, so that it stays good when the service starts anew */
export const tokenFor = (email: string): string => `demo-${Buffer.from(email).toString('base64url')}`;

export function userOf({ headers }: DemoRequest): string | undefined {
  const token = /^Bearer demo-(.+)$/.exec(headers.authorization ?? '')?.[1];
  return token && Buffer.from(token, 'base64url').toString();
}

const unauthorized = () => new Content('application/json', '{"Message":"INVALID_ACCESS_TOKEN"}', 401);

const listed = (...ids: number[]) =>
  instruments
    .filter(({ id }) => ids.includes(id))
    .map(({ id, ticker, name, market }) => ({
      Id: id,
      Ticker: ticker,
      Name: name,
      Market: market.id === 7 ? 'London' : 'Abu Dhabi',
      Company: name,
    }));

export const accountRoutes: Route[] = [
  [/^api\/v1\/setting\/version\/[^/]+$/, () => '2.0.0'],
  [/^api\/v1\/home\/AccessLog$/, (request) => (userOf(request) ? {} : unauthorized())],
  [
    /^api\/v1\/profile\/settings\/$/,
    (request) =>
      userOf(request)
        ? {
            watchlist: { enabled: true, watchlist: listed(3071) },
            indices: { enabled: true, indices: listed(50201, 50202) },
          }
        : unauthorized(),
  ],
];

import { Content, type DemoRequest, type Route } from '../router';

/** A token of this service holds the user's address, so that it stays good when the service starts anew */
export const tokenFor = (email: string): string => `demo-${Buffer.from(email).toString('base64url')}`;

export function userOf({ headers }: DemoRequest): string | undefined {
  const token = /^Bearer demo-(.+)$/.exec(headers.authorization ?? '')?.[1];
  return token && Buffer.from(token, 'base64url').toString();
}

const unauthorized = () => new Content('application/json', '{"Message":"INVALID_ACCESS_TOKEN"}', 401);

export const accountRoutes: Route[] = [
  [/^api\/v1\/setting\/version\/[^/]+$/, () => '2.0.0'],
  [/^api\/v1\/home\/AccessLog$/, (request) => (userOf(request) ? {} : unauthorized())],
];

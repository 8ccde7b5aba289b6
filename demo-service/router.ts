import type { IncomingMessage } from 'node:http';

export interface DemoRequest {
  method: string;
  /** Path below the service's base address, decoded, without a leading slash: "api/v1/ticker/ae-noorvane/" */
  path: string;
  query: URLSearchParams;
  headers: IncomingMessage['headers'];
  body: string;
}

/** Text or bytes with their type; anything else is sent as JSON */
export class Content {
  constructor(
    readonly type: string,
    readonly data: string | Buffer,
    readonly status = 200,
    readonly headers: Record<string, string> = {},
  ) {}

  with(headers: Record<string, string>): Content {
    return new Content(this.type, this.data, this.status, { ...this.headers, ...headers });
  }
}

/** The service's own address, for links in its answers */
export const serviceBase = ({ headers }: DemoRequest): string => `http://${headers.host}/service/`;

export const notFound = (): Content => new Content('text/plain', 'Not found', 404);

/** Whether the request has the app's own credential, which some paths require */
export const isTrusted = ({ headers }: DemoRequest): boolean => !!headers.authorization?.startsWith('Basic');
export const noCredential = (): Content => new Content('text/plain', 'No credential', 401);

/** An invalid request, answered with status 400 */
export class BadRequest extends Error {}

/** Parses a JSON object or list. Anything else is a bad request. */
export function parsed(text: string): object {
  try {
    const value = JSON.parse(text) as object | null;
    if (value && typeof value === 'object') return value;
  } catch {
    // Invalid JSON is reported below
  }
  throw new BadRequest('JSON expected');
}

export type Route = [pattern: RegExp, answer: (request: DemoRequest, ...groups: string[]) => unknown];

/** The response of the first route whose pattern matches the path, else a 404 */
export async function answer(routes: Route[], request: DemoRequest): Promise<Content> {
  for (const [pattern, handle] of routes) {
    const match = pattern.exec(request.path);
    if (!match) continue;
    const result = await handle(request, ...match.slice(1).map((group) => group ?? ''));
    return result instanceof Content ? result : new Content('application/json', JSON.stringify(result));
  }
  return notFound();
}

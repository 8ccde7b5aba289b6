/*
 * Answers HTTP requests from three places: the service routes below `service/`, company files
 * below `assets/company/`, and the built app if there is one. Each request passes through
 * `respond`, which yields a `Content`, and then through `send`, which adds headers, compression
 * and byte ranges. Errors become a `Content` as well, so they take the same way out. Service
 * requests also depend on a session found by cookie, which holds the switches that delay or
 * replace answers and a log of requests.
 */
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import path from 'node:path';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import { accountRoutes } from './families/accounts';
import { analystEstimateRoutes } from './families/analyst-estimates';
import { calendarRoutes } from './families/calendar';
import { chartDataRoutes } from './families/chart-data';
import { companyRoutes } from './families/company';
import { currencyRoutes } from './families/currencies';
import { disclosureRoutes } from './families/disclosures';
import { dividendRoutes } from './families/dividends';
import { downloadRoutes } from './families/download';
import { foreignOwnershipRoutes } from './families/foreign-ownership';
import { historicalPriceRoutes } from './families/historical-prices';
import { investmentCalculatorRoutes } from './families/investment-calculator';
import { keyFinancialRoutes } from './families/key-financials';
import { mediaRoutes } from './families/media';
import { menuImageRoutes } from './families/menu-images';
import { performanceDataRoutes } from './families/performance-data';
import { pressReleaseRoutes } from './families/press-releases';
import { profileListRoutes } from './families/profile-lists';
import { providerSignInRoutes } from './families/provider-sign-in';
import { pushRoutes } from './families/push';
import { reportLibraryRoutes } from './families/report-library';
import { tickerRoutes } from './families/ticker';
import { file } from './files';
import { corsHeaders, isForeign } from './origins';
import { answer, BadRequest, Content, notFound, parsed, type DemoRequest, type Route } from './router';
import { sessionOf, switchFor, type Switch } from './switches';

const root = path.resolve(import.meta.dirname, '..');

/** Routes by family, which each have a file. The first match answers. */
const routes: Route[] = [
  ...accountRoutes,
  ...analystEstimateRoutes,
  ...calendarRoutes,
  ...chartDataRoutes,
  ...companyRoutes,
  ...currencyRoutes,
  ...disclosureRoutes,
  ...dividendRoutes,
  ...downloadRoutes,
  ...foreignOwnershipRoutes,
  ...historicalPriceRoutes,
  ...investmentCalculatorRoutes,
  ...keyFinancialRoutes,
  ...mediaRoutes,
  ...menuImageRoutes,
  ...performanceDataRoutes,
  ...pressReleaseRoutes,
  ...profileListRoutes,
  ...providerSignInRoutes,
  ...pushRoutes,
  ...reportLibraryRoutes,
  ...tickerRoutes,
];

export interface DemoServerOptions {
  /** Folder below `companies/` that is packaged as `assets/company/` */
  company: string;
  /** Folder of the built application, when it is served too */
  app?: string;
}

/**
 * A small data service with sample data. It also serves the packaged company files and, with `app`, the built
 * app. A missing file is a 404, never the app's index.html.
 */
export function createDemoServer({ company, app }: DemoServerOptions): Server {
  // The first `catch` turns a failed answer into a 400 or 500 response. The last one catches what
  // fails while sending, when no other response can be promised, and keeps it from becoming an
  // unhandled rejection.
  return createServer((request, response) => {
    respond(request, company, app)
      .catch(
        (error: unknown) => new Content('text/plain', String(error), error instanceof BadRequest ? 400 : 500),
      )
      .then((content) => send(request, response, content))
      .catch((error: unknown) => console.error(error));
  });
}

function addressOf({ url: text = '/' }: IncomingMessage): { url: URL; pathname: string } {
  try {
    const url = new URL(text, 'http://localhost');
    // Decoding fails on a broken escape such as "%zz", which therefore ends as a 400 like an
    // invalid address. The query is not part of the path and stays in `url`.
    return { url, pathname: decodeURIComponent(url.pathname).slice(1) };
  } catch {
    throw new BadRequest(`No address: ${text}`);
  }
}

async function respond(request: IncomingMessage, company: string, app?: string): Promise<Content> {
  const { url, pathname } = addressOf(request);
  const cookie = request.headers.cookie;
  if (pathname.startsWith('service/')) {
    // The body is read here, before any route runs, so routes get it as finished text.
    const body = await text(request);
    return serviceAnswer({
      method: request.method ?? 'GET',
      path: pathname.slice('service/'.length),
      query: url.searchParams,
      headers: request.headers,
      body,
    });
  }
  if (pathname.startsWith('assets/company/')) {
    // A cookie can choose another company folder per browser. The pattern accepts word characters
    // and hyphens, so the name holds no slash or dot.
    const chosen = /demo-company=([\w-]+)/.exec(cookie ?? '')?.[1] ?? company;
    return file(path.join(root, 'companies', chosen), pathname.slice('assets/company/'.length));
  }
  // An empty path is the app's start page.
  return app ? file(app, pathname || 'index.html') : notFound();
}

async function serviceAnswer(request: DemoRequest): Promise<Content> {
  // CORS preflight request, which browsers send without credentials
  if (request.method === 'OPTIONS') return new Content('text/plain', '');
  // Mails and switches are for developers on this machine, not for any website in their browser
  if (request.path.startsWith('demo/') && isForeign(request.headers))
    return new Content('text/plain', 'Only for pages of this service', 403);
  const session = sessionOf(request.headers.cookie);
  // The two `demo/` paths handled here return before the log entry and the switches below, so they
  // neither appear in the log nor can be switched off.
  if (request.path === 'demo/switches') {
    // Invalid JSON throws before the assignment, so the earlier switches stay. A valid list
    // replaces them all.
    session.switches = parsed(request.body) as Switch[];
    return new Content('application/json', '{}');
  }
  if (request.path === 'demo/log') return new Content('application/json', JSON.stringify(session.log));

  session.log.push(`${request.method} ${request.path}`);
  const { delay, status, text: replacement, caching } = switchFor(session, request.path) ?? {};
  // The delay comes first, so it also holds back a replaced answer.
  if (delay) await new Promise((resolve) => setTimeout(resolve, delay));
  // Compared with undefined so that an empty replacement text counts too. A text without a status
  // is sent with 200, the default of `Content`.
  if (status !== undefined || replacement !== undefined) {
    return new Content('text/plain', replacement ?? 'Switched off', status);
  }
  const content = await answer(routes, request);
  // `with` makes a copy, so a `Content` that a route keeps for later requests is not changed.
  return caching ? content.with({ 'cache-control': caching }) : content;
}

async function text(request: IncomingMessage): Promise<string> {
  const parts: Buffer[] = [];
  for await (const part of request) parts.push(part as Buffer);
  // Joined before decoding, because a character of several bytes may be split between two parts.
  return Buffer.concat(parts).toString('utf8');
}

const compress = promisify(gzip);
/**
 * Keyed by the object, so only a `Content` that is sent again saves the compression. Entries go
 * when their `Content` is no longer in use.
 */
const compressed = new WeakMap<Content, Buffer>();

async function send(request: IncomingMessage, response: ServerResponse, content: Content): Promise<void> {
  const zips =
    /gzip/.test(String(request.headers['accept-encoding'])) && /text|json|javascript|svg/.test(content.type);
  let body: Buffer = Buffer.from(content.data);
  if (zips) {
    body = compressed.get(content) ?? (await compress(body));
    compressed.set(content, body);
  }
  // Ranges count bytes of the uncompressed file, so compressed answers and those with another
  // status are sent whole.
  const part = zips || content.status !== 200 ? undefined : rangeOf(request, body.length);
  // Later entries win: headers of the content can replace `no-store`, but the length comes last
  // and always fits the body.
  response.writeHead(part ? 206 : content.status, {
    'content-type': content.type,
    'cache-control': 'no-store',
    ...corsHeaders(request.headers),
    ...(zips ? { 'content-encoding': 'gzip' } : { 'accept-ranges': 'bytes' }),
    ...(part && { 'content-range': `bytes ${part.start}-${part.end}/${body.length}` }),
    ...content.headers,
    'content-length': part ? part.end + 1 - part.start : body.length,
  });
  if (part) body = body.subarray(part.start, part.end + 1);
  // A HEAD request gets the same headers, including the length, without the body.
  response.end(request.method === 'HEAD' ? undefined : body);
}

/** The requested range of a file, "bytes=500-": players load films in parts. Undefined for the whole file. */
function rangeOf({ headers }: IncomingMessage, length: number): { start: number; end: number } | undefined {
  const [, from = '', to = ''] = /^bytes=(\d*)-(\d*)$/.exec(headers.range ?? '') ?? [];
  if (!from && !to) return undefined;
  // Without a start, the number counts from the end: "bytes=-500" of 2000 bytes gives 1500 to
  // 1999. If it exceeds the length, the range starts at 0.
  const start = from ? Number(from) : Math.max(0, length - Number(to));
  const end = from && to ? Math.min(Number(to), length - 1) : length - 1;
  // A start beyond the end gives undefined, so the whole file is sent with 200.
  return start <= end ? { start, end } : undefined;
}

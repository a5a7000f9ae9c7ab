/*
 * Answers HTTP requests with JSON from a table of routes, with stored objects or with files. Each
 * request goes through `answer`, which returns a `File` or throws; `send` writes the file with
 * status 200, and `refuse` turns a failure into a JSON answer with its own status. `startServer`
 * wires this to a plain or a secure server, whichever `isSecure` asks for.
 */
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import { createServer as createSecureServer } from 'node:https';
import { buffer } from 'node:stream/consumers';
import { getCertificate } from '@vitejs/plugin-basic-ssl';
import { accountOf, signedIn } from './accounts';
import { account } from './areas/account';
import { billing } from './areas/billing';
import { schedule } from './areas/bookable-hours';
import { certification } from './areas/certification';
import { marketplace } from './areas/marketplace';
import { messages } from './areas/messages';
import { myDay } from './areas/my-day';
import { payouts } from './areas/payouts';
import { performance } from './areas/performance';
import { privateJobs } from './areas/private-jobs';
import { proposals } from './areas/proposals';
import { serviceArea } from './areas/service-area';
import { services } from './areas/services';
import { sharedLinks } from './areas/shared-links';
import { standing } from './areas/standing';
import { support } from './areas/support';
import { team } from './areas/team';
import { timeline } from './areas/timeline';
import { workflow } from './areas/workflow';
import { maps } from './maps';
import { isObject, objectStore } from './object-store';
import { host, isSecure } from './port';
import { get, match, Refusal, type Call } from './router';
import { staticFile, type File } from './static-files';

/**
 * A new area takes part only once its routes are spread into this table, which `answer` searches
 * for each request.
 */
const routes = [
  ...account,
  ...certification,
  ...myDay,
  ...timeline,
  ...workflow,
  ...privateJobs,
  ...billing,
  ...payouts,
  ...schedule,
  ...marketplace,
  ...performance,
  ...serviceArea,
  ...standing,
  ...team,
  ...services,
  ...proposals,
  ...messages,
  ...support,
  ...sharedLinks,
  ...maps,
  // What an account has stored, for tests that check the books.
  get('local/accounts/:email', ({ params }) => ({ ...accountOf(params['email']), password: undefined })),
];

/** Serves the built application and everything that it talks to, on one origin. */
export async function startServer(port: number, folder = 'dist'): Promise<Server> {
  // The second handler gets whatever `answer` throws, be it from a route, the JSON parser or a
  // file.
  const listener = (request: IncomingMessage, response: ServerResponse) => {
    answer(request, folder).then(
      (file) => send(response, 200, file),
      (failure: unknown) => refuse(response, failure),
    );
  };
  const server = isSecure()
    ? createSecureServer(await keyAndCertificate(), listener)
    : createServer(listener);
  // Resolves once the port is open, so callers can read the address at once. An error before that,
  // such as a port in use, rejects. Port 0 lets the system pick a free one.
  await new Promise<void>((resolve, reject) => server.once('error', reject).listen(port, host(), resolve));
  return server;
}

/** Made here and kept for a month, so that a phone's browser warns once. */
async function keyAndCertificate(): Promise<{ key: string; cert: string }> {
  // One text holds both parts, so it serves as key and as certificate.
  const both = await getCertificate('node_modules/.cache/certificate');
  return { key: both, cert: both };
}

/**
 * Tries the routes first, then the object store, then the files. The order matters because
 * `applicationFile` answers unknown paths without a dot with the application's page.
 */
async function answer(request: IncomingMessage, folder: string): Promise<File> {
  const { method = 'GET', headers } = request;
  const url = new URL(request.url ?? '/', 'http://localhost');
  const path = url.pathname;
  // The body is read whole beforehand, so routes get it as a finished value.
  const body = await buffer(request);

  const found = match(routes, method, path);
  if (found) {
    // `account` is a getter, so the sign-in is looked up only when a route reads it, and routes
    // that don't can answer without one. An empty body becomes `{}`; malformed JSON throws and
    // ends as status 500.
    const call: Call = {
      get account() {
        return signedIn(headers.authorization);
      },
      params: found.params,
      query: parameters(url.searchParams),
      body: body.length ? JSON.parse(body.toString()) : {},
    };
    // The route's result isn't awaited, so it must be the value itself and not a promise. Outside
    // `/api/` undefined members are dropped, which keeps the password out of `local/accounts`;
    // `noneAsNull` would send it as null.
    return json(found.route.answer(call), path.startsWith('/api/') ? noneAsNull : undefined);
  }
  // Without this stop, an unknown API path would get `index.html` with status 200.
  if (path.startsWith('/api/')) {
    throw new Refusal(501, { message: `The local server has no ${method} ${path}` });
  }
  const brotli = !!headers['accept-encoding']?.includes('br');
  const file = isObject(url)
    ? objectStore(method, url, headers, body)
    : await applicationFile(folder, path, brotli);
  if (!file) throw new Refusal(404, { code: 404, message: `There is no ${path}` });
  return file;
}

/** A file of the application or of the services that are played here; any other path opens the application. */
async function applicationFile(folder: string, path: string, brotli: boolean): Promise<File | undefined> {
  // The local server's own folder comes first and wins over a built file of the same path.
  // `/dashboard` has no dot and opens `index.html`, while a missing `/logo.png` gives undefined
  // and so a 404.
  const ownPath = path === '/maps/api/js' ? '/maps-script.js' : path;
  const own = await staticFile('local-server/public', ownPath, brotli);
  return own ?? staticFile(folder, path.includes('.') ? path : '/index.html', brotli);
}

/** A parameter that comes several times gives its values joined by commas. */
function parameters(search: URLSearchParams): Record<string, string> {
  // `?id=1&id=2` gives `{ id: '1,2' }`. `keys` yields a repeated name twice, but both entries
  // carry the same joined value.
  return Object.fromEntries([...search.keys()].map((name) => [name, search.getAll(name).join()]));
}

/** The server says "none" with null. A member that must be missing altogether is left out of the view. */
const noneAsNull = (_name: string, value: unknown) => value ?? null;

/**
 * `JSON.stringify(undefined)` returns no text, which `Buffer.from` would reject, so a route
 * without a result sends `{}`. A null stays null.
 */
function json(value: unknown, replacer?: typeof noneAsNull): File {
  return {
    body: Buffer.from(JSON.stringify(value === undefined ? {} : value, replacer)),
    headers: { 'Content-Type': 'application/json', 'Cache-Control': 'no-store' },
  };
}

/**
 * A `Refusal` carries its own status and body. Anything else is logged here, and the client sees
 * only a general message.
 */
function refuse(response: ServerResponse, failure: unknown): void {
  if (failure instanceof Refusal) return send(response, failure.status, json(failure.body));
  console.error(failure);
  send(response, 500, json({ code: 500, message: 'The local server has a fault.' }));
}

/**
 * `body` is a Buffer, so its length counts bytes, as `Content-Length` requires, and not
 * characters.
 */
function send(response: ServerResponse, status: number, { body, headers }: File): void {
  response.writeHead(status, { ...headers, 'Content-Length': body.length }).end(body);
}

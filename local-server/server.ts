import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import { buffer } from 'node:stream/consumers';
import { accountOf, signedIn } from './accounts';
import { account } from './areas/account';
import { applicationFile, type File } from './files';
import { objectStore } from './object-store';
import { get, match, Refusal } from './router';

const routes = [
  ...account,
  // What an account has stored, for tests that check the books.
  get('local/accounts/:email', ({ params }) => accountOf(params['email'])),
];

/** Serves the built application and everything that it talks to, on one address. */
export async function startServer(port: number, folder = 'dist'): Promise<Server> {
  const server = createServer((request, response) => {
    answer(request, folder).then(
      (file) => send(response, 200, file),
      (failure: unknown) => refuse(response, failure),
    );
  });
  await new Promise<void>((resolve, reject) => server.once('error', reject).listen(port, resolve));
  return server;
}

async function answer(request: IncomingMessage, folder: string): Promise<File> {
  const { method = 'GET', headers } = request;
  const url = new URL(request.url ?? '/', 'http://localhost');
  const body = await buffer(request);
  if (/^\/(api|local)\//.test(url.pathname)) return json(callRoute(method, url, headers.authorization, body));

  const file = url.pathname.startsWith('/media/local')
    ? objectStore(method, url, headers, body)
    : await applicationFile(folder, url.pathname);
  if (!file) throw new Refusal(404, { code: 404, message: `There is no ${url.pathname}` });
  return file;
}

function callRoute(method: string, url: URL, authorization: string | undefined, body: Buffer): unknown {
  const found = match(routes, method, url.pathname);
  if (!found) throw new Refusal(501, { message: `The local server has no ${method} ${url.pathname}` });
  return found.route.answer({
    get account() {
      return signedIn(authorization);
    },
    params: found.params,
    query: Object.fromEntries(url.searchParams),
    body: body.length ? JSON.parse(body.toString()) : {},
  });
}

function json(value: unknown): File {
  return {
    body: Buffer.from(JSON.stringify(value ?? {})),
    headers: { 'Content-Type': 'application/json', 'Cache-Control': 'no-store' },
  };
}

function refuse(response: ServerResponse, failure: unknown): void {
  if (failure instanceof Refusal) return send(response, failure.status, json(failure.body));
  console.error(failure);
  send(response, 500, json({ code: 500, message: 'The local server has a fault.' }));
}

function send(response: ServerResponse, status: number, { body, headers }: File): void {
  response.writeHead(status, { ...headers, 'Content-Length': body.length }).end(body);
}

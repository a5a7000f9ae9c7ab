import type { Account } from './accounts';

/** One request as its route sees it. */
export interface Call<Body = unknown> {
  /** Whose sign-in the request carries; reading it refuses a request without one. */
  readonly account: Account;
  readonly params: Record<string, string>;
  readonly query: Record<string, string>;
  readonly body: Body;
}

export interface Route {
  method: string;
  path: RegExp;
  answer: (call: Call) => unknown;
}

/** An error response. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly body: { code?: number; status?: number; message?: string; error?: string },
  ) {
    super(body.message ?? body.error);
  }
}

export const get = (path: string, answer: (call: Call) => unknown) => route('GET', path, answer);
export const remove = (path: string, answer: (call: Call) => unknown) => route('DELETE', path, answer);
export const post = <Body>(path: string, answer: (call: Call<Body>) => unknown) =>
  route('POST', path, answer as Route['answer']);
export const put = <Body>(path: string, answer: (call: Call<Body>) => unknown) =>
  route('PUT', path, answer as Route['answer']);

function route(method: string, path: string, answer: Route['answer']): Route {
  return { method, path: new RegExp(`^/${path.replace(/:(\w+)/g, '(?<$1>[^/]+)')}$`), answer };
}

/** The first route for a request, with the values its path holds. */
export function match(routes: Route[], method: string, path: string) {
  for (const route of routes) {
    const found = route.method === method && route.path.exec(path);
    if (found) {
      const values = Object.entries(found.groups ?? {});
      return {
        route,
        params: Object.fromEntries(values.map(([name, value]) => [name, decodeURIComponent(value)])),
      };
    }
  }
  return undefined;
}

export const notFound = () => new Refusal(404, { code: 404, message: 'ActiveRecord::RecordNotFound' });

/** The entry with an id from a path or a body. */
export function find<Item extends { id: number | string }>(items: Item[], id: number | string): Item {
  const item = items.find((candidate) => String(candidate.id) === String(id));
  if (!item) throw notFound();
  return item;
}

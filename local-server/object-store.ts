import type { File } from './static-files';

const objects = new Map<string, File>();

/** Objects share the application's origin here, where an uploaded page could read the token. */
const HARMLESS = { 'Content-Security-Policy': 'sandbox', 'X-Content-Type-Options': 'nosniff' };

export const isObject = (url: URL) =>
  url.pathname.startsWith('/media/local/') || url.searchParams.has('list-type');

/** What the application uploads; it speaks as much of the S3 protocol as the application needs. */
export function objectStore(method: string, url: URL, headers: NodeJS.Dict<string | string[]>, body: Buffer) {
  // The store's own URL and the public one may encode the same name differently.
  const name = decodeURIComponent(url.pathname);
  if (method === 'PUT') {
    objects.set(name, {
      body,
      headers: { 'Content-Type': String(headers['content-type'] ?? ''), ...HARMLESS },
    });
    return { body: Buffer.alloc(0), headers: { ETag: `"${objects.size}"` } };
  }
  return url.searchParams.has('list-type')
    ? list(name, url.searchParams.get('prefix') ?? '')
    : objects.get(name);
}

function list(bucket: string, prefix: string): File {
  const folder = `${bucket.replace(/\/$/, '')}/`;
  const keys = [...objects.keys()]
    .filter((name) => name.startsWith(folder + prefix))
    .map((name) => `<Contents><Key>${name.slice(folder.length)}</Key></Contents>`);
  return {
    body: Buffer.from(`<?xml version="1.0"?><ListBucketResult>${keys.join('')}</ListBucketResult>`),
    headers: { 'Content-Type': 'application/xml' },
  };
}

import { readFile, stat } from 'node:fs/promises';
import { extname, join, normalize } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants } from 'node:zlib';

const TYPES: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.mjs': 'text/javascript',
  '.mp4': 'video/mp4',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.webmanifest': 'application/manifest+json',
  '.woff': 'font/woff',
  '.woff2': 'font/woff2',
};
const COMPRESSED = ['.css', '.html', '.js', '.json', '.mjs', '.svg', '.webmanifest'];

export interface File {
  body: Buffer;
  headers: Record<string, string>;
}

const compress = promisify(brotliCompress);
const files = new Map<string, { changed: number; file: Promise<File> }>();

/**
 * A file of a folder, compressed as a real web server would send it. Browsers take Brotli from this machine,
 * but not without TLS from another, as when a phone opens the application.
 */
export async function staticFile(folder: string, path: string, brotli: boolean): Promise<File | undefined> {
  const name = join(folder, normalize(path));
  const found = await stat(name).catch(() => undefined);
  if (!found?.isFile()) return undefined;
  const key = `${name} ${brotli}`;
  const known = files.get(key);
  if (known?.changed === found.mtimeMs) return known.file;
  const file = read(name, brotli);
  files.set(key, { changed: found.mtimeMs, file });
  return file;
}

async function read(name: string, brotli: boolean): Promise<File> {
  const type = extname(name);
  const headers: Record<string, string> = {
    'Content-Type': TYPES[type] ?? 'application/octet-stream',
    // The names of built files change with their content.
    'Cache-Control': /-[\w-]{8}\.(css|js)$/.test(name) ? 'max-age=31536000, immutable' : 'no-cache',
  };
  const body = await readFile(name);
  if (!brotli || !COMPRESSED.includes(type)) return { body, headers };
  headers['Content-Encoding'] = 'br';
  // At the higher quality the largest files would keep their first request waiting for seconds.
  const quality = body.length < 1_000_000 ? 10 : 6;
  return { body: await compress(body, { params: { [constants.BROTLI_PARAM_QUALITY]: quality } }), headers };
}

import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { extname, join, relative, sep } from 'node:path';

/** The kinds of file that go into the pack. */
const TYPES: Record<string, string> = {
  '.css': 'text/css',
  '.js': 'text/javascript',
  '.svg': 'image/svg+xml',
};
/** In bytes. Only the start and the libraries for maps and phone numbers are larger. */
const LARGEST_PACKED = 250_000;
/** Every browser that has service workers takes the woff2 fonts. */
const UNUSED = /^(3rdpartylicenses\.txt|prerendered-routes\.json|service-worker\.js|pack-.*\.json)$|\.woff$/;

interface File {
  path: string;
  content: Buffer | string;
}

const sha256 = (content: File['content'], encoding: 'base64' | 'hex') =>
  createHash('sha256').update(content).digest(encoding);
const listed = ({ path, content }: File) => ({ path, integrity: `sha256-${sha256(content, 'base64')}` });

/**
 * Adds the service worker to a built application, and the pack: the hundreds of screens and icons in one file,
 * since each would cost the worker a round trip. The page itself never reads the pack.
 */
export function writeServiceWorker(folder: string): void {
  const files = readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map(({ parentPath, name }) => relative(folder, join(parentPath, name)).replaceAll(sep, '/'))
    .filter((path) => !UNUSED.test(path))
    .sort()
    .map((path) => ({ path, content: readFileSync(join(folder, path)) }));
  const index = files.find(({ path }) => path === 'index.html')!;
  const start = files.filter(({ path }) => /\.(css|js)$/.test(path) && index.content.includes(`"${path}"`));
  const others = files.filter((file) => file !== index && !start.includes(file));
  const isPacked = ({ path, content }: File) => extname(path) in TYPES && content.length <= LARGEST_PACKED;

  const pack = JSON.stringify(
    others.filter(isPacked).map(({ path, content }) => [path, TYPES[extname(path)], content.toString()]),
  );
  const packPath = `pack-${sha256(pack, 'hex').slice(0, 8)}.json`;
  writeFileSync(join(folder, packPath), pack);

  const build = JSON.stringify({
    pack: listed({ path: packPath, content: pack }),
    // Many web servers redirect from "index.html", and a redirected response can't answer a navigation.
    start: [{ ...index, path: './' }, ...start].map(listed),
    extras: others.filter((file) => !isPacked(file)).map(listed),
  });
  const head = `const VERSION = '${sha256(build, 'hex').slice(0, 16)}';\nconst BUILD = ${build};\n`;
  writeFileSync(join(folder, 'service-worker.js'), head + readFileSync('src/service-worker.js', 'utf8'));
}

/*
 * Keeps the application's files, so that it opens without a connection. It leaves requests to the server alone.
 *
 * scripts/write-service-worker.ts puts `VERSION` and `BUILD` in front of this file. So each deployment changes
 * the worker, which the browser notices at the next start and installs in the background.
 */

const PREFIX = 'application-';
const CACHE = PREFIX + VERSION;
const ROOT = registration.scope;
const DESTINATIONS = ['document', 'font', 'image', 'manifest', 'script', 'style', 'worker'];

/** The downloads under way, by path. */
const downloads = new Map();

// The first version takes over as soon as every screen opens. A later one replaces it only when it is complete.
addEventListener('install', (event) => {
  event.waitUntil((registration.active ? keepEverything() : keepScreens()).then(() => skipWaiting()));
});

addEventListener('activate', (event) => event.waitUntil(clients.claim()));

// The page asks for what is still missing at each start and whenever the connection returns.
addEventListener('message', (event) => {
  event.waitUntil(keepEverything().then(() => event.ports[0]?.postMessage('complete')));
});

addEventListener('fetch', (event) => {
  const { method, url, destination, mode } = event.request;
  if (method !== 'GET' || !url.startsWith(ROOT) || !DESTINATIONS.includes(destination)) return;
  event.respondWith(find(url).then((kept) => kept ?? fetch(event.request)));
  if (mode === 'navigate') event.waitUntil(dropOtherVersions(event.resultingClientId));
});

function keepScreens() {
  return Promise.all([keep(BUILD.pack, unpack), ...BUILD.start.map((file) => keep(file))]);
}

/** Maps, fonts and flags weigh more than all screens together, and a job can be done without them. */
async function keepEverything() {
  await keepScreens();
  await Promise.all(BUILD.extras.map((file) => keep(file)));
}

/** Downloads a file unless it is there already, so that an interrupted installation goes on where it stopped. */
function keep(file, prepare = (response) => response) {
  const work = async () => {
    const cache = await caches.open(CACHE);
    if (await cache.match(file.path, { ignoreVary: true })) return;
    await cache.put(file.path, await prepare(await download(file), cache));
  };
  if (!downloads.has(file.path)) {
    downloads.set(
      file.path,
      work().finally(() => downloads.delete(file.path)),
    );
  }
  return downloads.get(file.path);
}

/** The hash refuses a hotel's log-in page, and a file of another version from the browser's own cache. */
function download({ path, integrity }) {
  return fetch(path, { integrity, cache: 'force-cache' }).catch(() =>
    fetch(path, { integrity, cache: 'reload' }),
  );
}

/** Keeps each file of the pack. The empty response that takes the pack's place marks it as done. */
async function unpack(pack, cache) {
  const put = ([path, type, text]) =>
    cache.put(path, new Response(text, { headers: { 'Content-Type': type } }));
  await Promise.all((await pack.json()).map(put));
  return new Response();
}

/** A tab that was opened before an update still asks for the scripts of its own version. */
async function find(url) {
  const path = url.replace(/[?#].*/, '').replace(/\/index\.html$/, '/');
  try {
    const kept = await caches.match(path, { cacheName: CACHE, ignoreVary: true });
    return kept ?? (await caches.match(path, { ignoreVary: true }));
  } catch {
    // A browser whose storage is broken still has the network.
    return undefined;
  }
}

/** Only when the tab that has just opened this version is the only one, and no update is being installed. */
async function dropOtherVersions(tab) {
  if (tab) await clients.get(tab);
  const [names, tabs] = await Promise.all([caches.keys(), clients.matchAll()]);
  if (tabs.some(({ id }) => id !== tab) || registration.installing || registration.waiting) return;
  const others = names.filter((name) => name.startsWith(PREFIX) && name !== CACHE);
  await Promise.all(others.map((name) => caches.delete(name)));
}

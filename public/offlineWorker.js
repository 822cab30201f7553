/**
 * Keeps the app's own files in the browser, so that it starts without a network. What the app sends to its
 * backend, and everything on other hosts, passes by untouched.
 *
 * The files' names change with their contents. A new version is fetched whole and checked before it is used;
 * pages that are open keep finding the files of the version they were started from.
 */

/** Each file of this version by its address, with the checksum of its contents. `npm run build:web` fills it in. */
const files = {};

const CACHE = 'app';
const LISTS = '/versions';
/** A page may stay open while new versions come out; this many find their files. */
const KEPT_VERSIONS = 4;
/** The pages of `src/navigation/addresses.ts`. Each is the same file, which finds the place by its address. */
const PAGES =
  /^\/((invoices?|estimates?|clients|items|expenses|reports|payments|settings)(\/.*)?|index\.html)?$/;

const keyOf = path => `${path}?${encodeURIComponent(files[path])}`;
const openCache = () => caches.open(CACHE);

async function fetchFile(cache, path) {
  const key = keyOf(path);
  if (await cache.match(key)) return;
  const response = await fetch(path, {
    // Half-published versions and pages of a hotel's login don't pass.
    integrity: files[path],
    // A name without a checksum says nothing about how fresh the browser's copy is.
    cache: path.startsWith('/_expo/') ? 'default' : 'no-cache',
  });
  if (!response.ok) throw new Error(`${path}: ${response.status}`);
  await cache.put(key, response);
}

/** Fails when one file can't be had. The next attempt, at a later visit, goes on with the rest. */
async function install() {
  const cache = await openCache();
  const waiting = Object.keys(files);
  const work = async () => {
    for (let path = waiting.pop(); path; path = waiting.pop()) await fetchFile(cache, path);
  };
  await Promise.all([work(), work(), work(), work()]);
  await self.skipWaiting();
}

async function activate() {
  const cache = await openCache();
  const own = Object.keys(files).map(keyOf);
  const earlier = (await (await cache.match(LISTS))?.json()) ?? [];
  const others = earlier.filter(list => list.join() !== own.join());
  const lists = [own, ...others].slice(0, KEPT_VERSIONS);
  await cache.put(LISTS, new Response(JSON.stringify(lists)));

  const kept = new Set([LISTS, ...lists.flat()]);
  for (const { url } of await cache.keys()) {
    const { pathname, search } = new URL(url);
    if (!kept.has(pathname + search)) await cache.delete(url);
  }
  await self.clients.claim();
}

async function answer(request, path) {
  const cache = await openCache();
  const own = path in files && (await cache.match(keyOf(path)));
  return own || (await cache.match(path, { ignoreSearch: true })) || fetch(request);
}

self.addEventListener('install', event => event.waitUntil(install()));
self.addEventListener('activate', event => event.waitUntil(activate()));
self.addEventListener('fetch', event => {
  const { request } = event;
  const { origin, pathname } = new URL(request.url);
  if (request.method !== 'GET' || origin !== self.location.origin) return;
  if (request.mode === 'navigate') {
    if ('/' in files && PAGES.test(pathname)) event.respondWith(answer(request, '/'));
  } else if (pathname in files || /^\/(_expo|assets)\//.test(pathname)) {
    event.respondWith(answer(request, pathname));
  }
});

import { isConnectionLost, openDatabase } from './browserDatabase';
import { fewerReports } from './fewerReports';
import { plainFileName } from './fileNames';
import type { DeviceFiles, DownloadRequest } from './files.types';
import { md5Of } from './md5';

// Pictures are shown by addresses that the browser makes for their data; PDFs and exports keep
// their path, which holds the name under which they are saved.

const STORE = 'files';

interface BlobStore {
  all(): Promise<[string, Blob][]>;
  get(path: string): Promise<Blob | undefined>;
  set(path: string, blob: Blob): Promise<void>;
  remove(path: string): Promise<void>;
}

function memoryStore(): BlobStore {
  const blobs = new Map<string, Blob>();
  return {
    all: async () => [...blobs],
    get: async path => blobs.get(path),
    set: async (path, blob) => void blobs.set(path, blob),
    remove: async path => void blobs.delete(path),
  };
}

const answerOf = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error ?? new Error('Browser storage failed'));
  });

/** In its private windows, Safari stores no blobs. */
type Stored = Blob | { content: ArrayBuffer; type: string };

const asBlob = (stored: Stored) =>
  'content' in stored ? new Blob([stored.content], { type: stored.type }) : stored;

const ATTEMPTS = 3;

async function browserStore(): Promise<BlobStore> {
  const open = async () => {
    const database = await openDatabase('fennimar-files', created =>
      created.createObjectStore(STORE),
    );
    // With the connection, Safari drops the data behind all the addresses that the page has made.
    database.onclose = () => giveAddresses();
    return database;
  };
  let connection = open();
  await connection;

  /** Once more where the browser has cut the connection meanwhile. */
  async function withDatabase<T>(work: (database: IDBDatabase) => Promise<T>): Promise<T> {
    for (let attempt = 1; ; attempt++) {
      const current = connection;
      try {
        return await work(await current);
      } catch (error) {
        const isLost = await current.then(isConnectionLost, () => true);
        if (!isLost || attempt === ATTEMPTS) throw error;
        if (connection === current) connection = open();
      }
    }
  }

  const change = (act: (store: IDBObjectStore) => void) =>
    withDatabase(
      database =>
        new Promise<void>((resolve, reject) => {
          const transaction = database.transaction(STORE, 'readwrite');
          act(transaction.objectStore(STORE));
          transaction.oncomplete = () => resolve();
          // A full disk shows here, not at the request.
          transaction.onabort = () =>
            reject(transaction.error ?? new Error('Browser storage failed'));
        }),
    );
  const read = <T>(ask: (store: IDBObjectStore) => Promise<T>) =>
    withDatabase(database => ask(database.transaction(STORE).objectStore(STORE)));

  return {
    async all() {
      const [keys, blobs] = await read(store =>
        Promise.all([
          answerOf(store.getAllKeys()),
          answerOf(store.getAll() as IDBRequest<Stored[]>),
        ]),
      );
      return keys.map((key, index) => [String(key), asBlob(blobs[index]!)]);
    },
    async get(path) {
      const stored = await read(store =>
        answerOf(store.get(path) as IDBRequest<Stored | undefined>),
      );
      return stored && asBlob(stored);
    },
    async set(path, blob) {
      // Before anything is tried: a blob may not outlive the connection.
      const content = await blob.arrayBuffer();
      const put = (stored: Stored) => change(store => store.put(stored, path));
      await put(blob).catch(() => put({ content, type: blob.type }));
    },
    remove: path => change(store => store.delete(path)),
  };
}

let opened: Promise<BlobStore> | undefined;
const blobs = () => {
  // A browser that refuses its storage still shows and uploads what is picked now.
  opened ??= browserStore().catch(memoryStore);
  return opened;
};

const pictureTypes = ['image/jpeg', 'image/png', 'image/gif', 'image/webp'];

/**
 * Opened in a tab of its own, a picture's address counts as a page of the app: one that can hold scripts, such as
 * an SVG, could read all that the app keeps. Browsers show the others whatever they are called.
 */
const asPicture = (blob: Blob) =>
  pictureTypes.includes(blob.type) ? blob : blob.slice(0, blob.size, 'image/jpeg');

const addresses = new Map<string, string>();
const pathOfAddress = new Map<string, string>();

function giveAddress(path: string, blob: Blob): void {
  if (!path.startsWith('photos/')) return;
  // The one given out before may still be on the screen, so it isn't withdrawn.
  const address = URL.createObjectURL(asPicture(blob));
  addresses.set(path, address);
  pathOfAddress.set(address, path);
}

async function giveAddresses(): Promise<void> {
  const stored = await (await blobs()).all().catch((error: unknown) => {
    // The app can be used without its pictures, and fetches those that it shows.
    console.warn('Cannot read the stored pictures:', error);
    return [];
  });
  for (const [path, blob] of stored) giveAddress(path, blob);
}

/** Tells the app's other tabs of new pictures, whose addresses each has to make for itself. */
let otherTabs: BroadcastChannel | undefined;

function followOtherTabs(): void {
  otherTabs ??= new BroadcastChannel('fennimar-files');
  otherTabs.onmessage = async ({ data: path }: MessageEvent<string>) => {
    const blob = await (await blobs()).get(path);
    if (blob) giveAddress(path, blob);
  };
}

const pathOf = (pathOrAddress: string) => pathOfAddress.get(pathOrAddress) ?? pathOrAddress;

async function store(pathOrAddress: string, blob: Blob): Promise<void> {
  const path = pathOf(pathOrAddress);
  const store = await blobs();
  await store.set(path, blob);
  // What is stored can be shown even where the blob was lost on its way there.
  giveAddress(path, (await store.get(path)) ?? blob);
  otherTabs?.postMessage(path);
}

/** The content of a file, also of one that the picker or the resizer gave an address. */
export async function readFile(pathOrAddress: string): Promise<Blob> {
  const stored = await (await blobs()).get(pathOf(pathOrAddress));
  if (stored) return stored;
  if (!/^(blob|data):/.test(pathOrAddress)) throw new Error('No such file');
  return (await fetch(pathOrAddress)).blob();
}

async function download({
  address,
  headers,
  idleTimeout,
  onArrival,
}: Omit<DownloadRequest, 'path'>) {
  const abort = new AbortController();
  let timer: ReturnType<typeof setTimeout>;
  const rest = () => {
    clearTimeout(timer);
    timer = setTimeout(() => abort.abort(new Error('The transfer timed out')), idleTimeout);
  };
  rest();
  try {
    const reply = await fetch(address, { headers, signal: abort.signal });
    const parts: BlobPart[] = [];
    const reader = reply.body?.getReader();
    for (let part = await reader?.read(); part && !part.done; part = await reader?.read()) {
      rest();
      onArrival?.();
      parts.push(part.value as BlobPart);
    }
    const type = reply.headers.get('content-type') ?? '';
    return { status: reply.status, blob: new Blob(parts, { type }) };
  } finally {
    clearTimeout(timer!);
  }
}

/** The one way in which a browser tells how much of an upload has left. */
const putWithProgress = (
  address: string,
  body: Blob,
  contentType: string,
  timeout: number,
  onProgress: (sent: number, total: number) => void,
) =>
  new Promise<{ status: number; body: string }>((resolve, reject) => {
    const request = new XMLHttpRequest();
    const report = fewerReports(onProgress);
    request.open('PUT', address);
    request.timeout = timeout;
    request.setRequestHeader('Content-Type', contentType);
    request.upload.onprogress = event => report(event.loaded, event.total);
    request.onload = () => resolve({ status: request.status, body: request.responseText });
    request.onerror = () => reject(new Error('Network request failed'));
    request.ontimeout = () => reject(new Error('The transfer timed out'));
    request.send(body);
  });

export const files: DeviceFiles = {
  async prepare() {
    followOtherTabs();
    await giveAddresses();
  },

  pathIn(folder, name) {
    const path = `${folder}/${plainFileName(name)}`;
    return addresses.get(path) ?? path;
  },

  copy: async (from, to) => store(to, await readFile(from)),

  async writeBase64(path, content) {
    const bytes = Uint8Array.from(atob(content), char => char.charCodeAt(0));
    const type = path.endsWith('.png') ? 'image/png' : '';
    await store(path, new Blob([bytes], { type }));
  },

  size: async path => (await readFile(path)).size,
  md5: async path => md5Of(await readFile(path)),

  async remove(pathOrAddress) {
    const path = pathOf(pathOrAddress);
    await (await blobs()).remove(path);
    addresses.delete(path);
  },

  async removeAll() {
    const store = await blobs();
    for (const [path] of await store.all()) await store.remove(path);
    for (const address of addresses.values()) URL.revokeObjectURL(address);
    addresses.clear();
    pathOfAddress.clear();
  },

  async download({ path, ...request }) {
    const { status, blob } = await download(request);
    await store(path, blob);
    return { status };
  },

  async upload({ address, content, contentType, timeout, onProgress }) {
    const body = 'text' in content ? new Blob([content.text]) : await readFile(content.path);
    if (onProgress && typeof XMLHttpRequest !== 'undefined') {
      return putWithProgress(address, body, contentType, timeout, onProgress);
    }
    const reply = await fetch(address, {
      method: 'PUT',
      headers: { 'Content-Type': contentType },
      body,
      signal: AbortSignal.timeout(timeout),
    });
    return { status: reply.status, body: await reply.text() };
  },
};

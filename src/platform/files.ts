import { Directory, File, Paths } from 'expo-file-system';
import { type DeviceFiles, type Folder, folders } from './files.types';
import { fewerReports } from './fewerReports';
import { plainFileName } from './fileNames';

const parentOf = (folder: Folder) => (folder === 'photos' ? Paths.document : Paths.cache);

const toFile = (address: string) => new File(address);

const makeRoomFor = (path: string) =>
  toFile(path).parentDirectory.create({ intermediates: true, idempotent: true });

/** Aborts once nothing has been heard for so long. */
function watchdog(timeout: number) {
  const abort = new AbortController();
  let timer: ReturnType<typeof setTimeout>;
  const stop = () => clearTimeout(timer);
  const rest = () => {
    stop();
    timer = setTimeout(() => abort.abort(), timeout);
  };
  rest();
  return { signal: abort.signal, rest, stop };
}

/** The other kind waits without a network until there is one again, and so does the user. Only iPhones have it. */
const sessionType = 'foreground';

const timedOut = (signal: AbortSignal, error: unknown) =>
  signal.aborted ? new Error('The transfer timed out') : error;

export const files: DeviceFiles = {
  prepare: async () => undefined,

  // The whole address: a bare path can't tell a "#", "?" or "%" of the name from those of an address.
  pathIn: (folder, name) =>
    new File(new Directory(parentOf(folder), folder), plainFileName(name)).uri,

  async copy(from, to) {
    makeRoomFor(to);
    await toFile(from).copy(toFile(to), { overwrite: true });
  },

  async writeBase64(path, content) {
    makeRoomFor(path);
    await toFile(path).write(content, { encoding: 'base64' });
  },

  size: async path => toFile(path).size,

  async md5(path) {
    return (await toFile(path).digest('MD5')).toLowerCase();
  },

  async remove(path) {
    const file = toFile(path);
    if (file.exists) file.delete();
  },

  async removeAll() {
    for (const folder of folders) {
      const directory = new Directory(parentOf(folder), folder);
      if (directory.exists) directory.delete();
    }
  },

  async download({ address, path, headers, idleTimeout, onArrival }) {
    makeRoomFor(path);
    const { signal, rest, stop } = watchdog(idleTimeout);
    try {
      // Not the library's simpler call: on Android it waits no longer than ten seconds for a server that draws a PDF.
      const download = File.createDownloadTask(address, toFile(path), {
        headers,
        signal,
        onProgress: () => {
          rest();
          onArrival?.();
        },
        sessionType,
      });
      await download.downloadAsync();
      return { status: 200 };
    } catch (error) {
      // A refusal arrives as an error whose text names the status.
      const refusal = /(?:status|HTTP)\D{0,8}(\d{3})/i.exec(String((error as Error).message));
      if (refusal) return { status: Number(refusal[1]) };
      throw timedOut(signal, error);
    } finally {
      stop();
    }
  },

  async upload({ address, content, contentType, timeout, onProgress }) {
    const { signal, stop } = watchdog(timeout);
    const headers = { 'Content-Type': contentType };
    try {
      if ('text' in content) {
        const reply = await fetch(address, { method: 'PUT', headers, body: content.text, signal });
        return { status: reply.status, body: await reply.text() };
      }
      const report = onProgress && fewerReports(onProgress);
      return await toFile(content.path).upload(address, {
        httpMethod: 'PUT',
        headers,
        signal,
        sessionType,
        onProgress: report && (({ bytesSent, totalBytes }) => report(bytesSent, totalBytes)),
      });
    } catch (error) {
      throw timedOut(signal, error);
    } finally {
      stop();
    }
  },
};

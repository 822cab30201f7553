import { createHash } from 'node:crypto';
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import path from 'node:path';
import { PGlite } from '@electric-sql/pglite';
import { PGLiteSocketServer } from '@electric-sql/pglite-socket';

const packageDir = path.dirname(import.meta.dirname);

/** Where a ready database lies: making a new one takes seconds, loading this one far less. */
async function readyImagePath() {
  const hash = createHash('sha256');
  for (const file of ['package-lock.json', 'schema.mjs']) {
    hash.update(await readFile(path.join(packageDir, file)));
  }
  return path.join(packageDir, '.data', `ready-${hash.digest('hex').slice(0, 16)}.tar`);
}

/** Opens the embedded Postgres, in memory or in a folder, behind a socket on this computer. */
export async function openDatabase(folder) {
  const imagePath = folder ? undefined : await readyImagePath();
  const image = imagePath && (await readFile(imagePath).catch(() => undefined));
  if (folder) await mkdir(folder, { recursive: true });
  const db = await PGlite.create(
    folder ?? undefined,
    image ? { loadDataDir: new Blob([image]) } : {},
  );
  const socket = new PGLiteSocketServer({ db, host: '127.0.0.1', port: 0, maxConnections: 1 });
  await socket.start();
  return {
    uri: `postgres://postgres:postgres@${socket.getServerConn()}/postgres?max=1`,
    /** Keeps the tables, made by now, for the next start in memory. */
    async keepImage() {
      if (!imagePath || image) return;
      const dump = await db.dumpDataDir('none');
      await mkdir(path.dirname(imagePath), { recursive: true });
      // Several backends may start at once: each writes its own file and moves it into place whole.
      const unfinished = `${imagePath}.${process.pid}`;
      await writeFile(unfinished, Buffer.from(await dump.arrayBuffer()));
      await rename(unfinished, imagePath);
    },
    async close() {
      await socket.stop();
      await db.close();
    },
  };
}

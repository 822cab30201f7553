import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';
import { mkdir, readFile, rm, writeFile } from 'node:fs/promises';
import path from 'node:path';
import express from 'express';

const uploadMinutes = 15;
const imageTypes = ['image/jpeg', 'image/png', 'image/gif', 'image/webp'];

/** Files that devices upload to an address signed for them. Photos can be read by their address. */
export default function fileRoutes({ app, api, context, settings }) {
  const { requireSession, newId } = context;
  const secret = randomBytes(32);
  const inMemory = new Map();
  const folder = settings.folder && path.join(settings.folder, 'files');
  context.onReset(async () => {
    inMemory.clear();
    if (folder) await rm(folder, { recursive: true, force: true });
  });

  const files = {
    async write(name, content) {
      if (!folder) return inMemory.set(name, content);
      await mkdir(folder, { recursive: true });
      return writeFile(path.join(folder, name), content);
    },
    read: async name =>
      folder ? readFile(path.join(folder, name)).catch(() => undefined) : inMemory.get(name),
  };
  context.files = files;

  const signature = (name, expiry) =>
    createHmac('sha256', secret).update(`PUT ${name} ${expiry}`).digest();

  function uploadAddress(req, kind) {
    const name = `${kind}-${newId()}`;
    const expiry = Date.now() + uploadMinutes * 60_000;
    const url = `${context.origin(req)}/files/${name}`;
    const sign = signature(name, expiry).toString('hex');
    return { signedRequest: `${url}?expires=${expiry}&signature=${sign}`, url };
  }

  api.post('/request-upload-photo-key', requireSession, (req, res) =>
    res.json(uploadAddress(req, 'photo')),
  );
  api.post('/request-upload-backup-key', requireSession, (req, res) =>
    res.json(uploadAddress(req, 'backup')),
  );
  api.post('/request-upload-app-dump-key', requireSession, (req, res) =>
    res.json(uploadAddress(req, 'dump')),
  );

  const fileName = /^(photo|backup|dump)-[0-9a-f-]{36}$/;

  /** Before the body is read: nobody without a signature may fill the memory. */
  const signedOnly = (req, res, next) => {
    const { name } = req.params;
    const expiry = Number(req.query.expires);
    const given = Buffer.from(String(req.query.signature ?? ''), 'hex');
    const expected = signature(name, expiry);
    const valid =
      fileName.test(name) &&
      expiry > Date.now() &&
      given.length === expected.length &&
      timingSafeEqual(given, expected);
    return valid ? next() : res.status(403).json({ error: 'Not signed, or no longer' });
  };
  const readFileBody = express.raw({ type: () => true, limit: '200mb' });

  app.put('/files/:name', signedOnly, readFileBody, async (req, res) => {
    const content = Buffer.isBuffer(req.body) ? req.body : Buffer.alloc(0);
    await files.write(req.params.name, content);
    return res.json({ stored: true });
  });

  app.get('/files/:name', async (req, res) => {
    const { name } = req.params;
    // Backups and dumps hold whole accounts: they go in and never come out here.
    const content =
      fileName.test(name) && name.startsWith('photo-') ? await files.read(name) : undefined;
    if (!content) return res.status(404).json({ error: 'No such file' });
    return res
      .set({
        'content-type': imageTypeOf(content) ?? 'application/octet-stream',
        'x-content-type-options': 'nosniff',
        'cache-control': 'private, max-age=31536000, immutable',
      })
      .send(content);
  });
}

/** By the file's first bytes: what the uploader calls it proves nothing. */
function imageTypeOf(content) {
  const start = content.subarray(0, 12).toString('latin1');
  const [jpeg, png, gif, webp] = imageTypes;
  if (start.startsWith('\xff\xd8\xff')) return jpeg;
  if (start.startsWith('\x89PNG')) return png;
  if (start.startsWith('GIF8')) return gif;
  if (start.startsWith('RIFF') && start.endsWith('WEBP')) return webp;
  return undefined;
}

import { createHash, randomUUID } from 'node:crypto';
import express from 'express';
import { openBalance } from '../lib/balance.mjs';
import { universalInvoiceOf } from '../lib/documentPages.mjs';

/** What makes two states of a document different; stamps and rights don't, and what was paid belongs to all of them. */
const contentFields = [
  'docType',
  'invoiceNo',
  'invoiceDate',
  'dueDate',
  'poNumber',
  'title',
  'signature',
  'signDate',
  'taxAmount',
  'subTotal',
  'total',
  'setting',
  'client',
  'company',
  'items',
  'photos',
];

/** The version-history service: stored states of documents, and the way back to one. */
export default function versionRoutes({ app, json, context }) {
  const { requireSession, asServer } = context;
  const router = express.Router();
  app.use('/versions/api/v3/app/document-version', json, requireSession, router);

  const query = className => new context.Parse.Query(className);
  const ownInvoice = (req, remoteId) =>
    query('Invoice').equalTo('remoteId', String(remoteId)).first(req.asUser);
  const ownVersions = (req, remoteId) =>
    query('DocVersion')
      .equalTo('account', req.user.get('account'))
      .equalTo('invoiceRemoteId', String(remoteId));

  const contentOf = invoice => {
    const all = invoice.toJSON();
    // Devices note there when they wrote what.
    const { written: _notes, ...setting } = all.setting ?? {};
    const known = contentFields.filter(name => all[name] !== undefined && all[name] !== null);
    return { ...Object.fromEntries(known.map(name => [name, all[name]])), setting };
  };
  const hashOf = content =>
    createHash('sha256')
      .update(JSON.stringify(content, (_key, value) => sorted(value)))
      .digest('hex');

  const keepVersion = (req, invoice, hash) => {
    const { ACL: _rights, account: _account, ...document } = invoice.toJSON();
    return new context.Parse.Object('DocVersion').save(
      {
        remoteId: randomUUID(),
        account: req.user.get('account'),
        invoiceRemoteId: invoice.get('remoteId'),
        hash,
        document,
        deleted: false,
        updated: Date.now(),
      },
      asServer,
    );
  };

  /** Every save and restore shows up in the document's history. */
  const noteInHistory = (req, invoice, eventType, docVersion) => {
    const message = new context.Parse.Object('Msg');
    message.setACL(new context.Parse.ACL(req.user));
    const now = Date.now();
    return message.save(
      {
        remoteId: randomUUID(),
        account: req.user.get('account'),
        invoiceRemoteId: invoice.get('remoteId'),
        sendTime: now,
        updated: now,
        deleted: false,
        status: { eventType, eventTime: now, desc: '' },
        docVersion,
      },
      asServer,
    );
  };

  const asDate = time => ({ __type: 'Date', iso: time.toISOString() });

  const lastVersion = (req, remoteId) =>
    ownVersions(req, remoteId).descending('createdAt').first(asServer);

  /** What a client was sent can be looked at later, from the message that it was sent with. */
  context.keepSentVersion = async (req, invoice, message) => {
    const hash = hashOf(contentOf(invoice));
    const last = await lastVersion(req, invoice.get('remoteId'));
    const { id: versionId, createdAt } =
      last?.get('hash') === hash ? last : await keepVersion(req, invoice, hash);
    const docVersion = { versionId, createdAt: asDate(createdAt) };
    await message.save({ docVersion, updated: Date.now() }, asServer);
  };

  router.post('/new', async (req, res) => {
    const invoice = await ownInvoice(req, req.body?.invoiceRemoteId);
    if (!invoice) return res.status(404).json({ error: 'No such document' });
    const hash = hashOf(contentOf(invoice));
    const last = await lastVersion(req, invoice.get('remoteId'));
    if (last?.get('hash') === hash) return res.status(409).json({ error: 'Nothing has changed' });
    const version = await keepVersion(req, invoice, hash);
    const { id: versionId, createdAt } = version;
    await noteInHistory(req, invoice, 'version_saved_manual', {
      versionId,
      createdAt: asDate(createdAt),
    });
    return res.json({ msgDocVersion: { versionId, createdAt: createdAt.toISOString() } });
  });

  router.post('/restore', async (req, res) => {
    const { invoiceRemoteId, versionId } = req.body ?? {};
    const invoice = await ownInvoice(req, invoiceRemoteId);
    const version = await ownVersions(req, invoiceRemoteId)
      .equalTo('objectId', String(versionId))
      .first(asServer);
    if (!invoice || !version) return res.status(404).json({ error: 'No such version' });
    const current = hashOf(contentOf(invoice));
    if (current === version.get('hash')) {
      return res.status(409).json({ error: 'The document is as that version' });
    }
    const backup = await keepVersion(req, invoice, current);
    const stored = version.get('document');
    for (const name of contentFields) {
      if (stored[name] === undefined || stored[name] === null) invoice.unset(name);
      else invoice.set(name, stored[name]);
    }
    const balanceDue = openBalance(invoice.get('total'), invoice.get('payments') ?? []);
    await invoice.save({ balanceDue, updated: Date.now() }, asServer);
    await noteInHistory(req, invoice, 'version_restored', {
      versionId: backup.id,
      createdAt: asDate(backup.createdAt),
      restoredCreatedAt: asDate(version.createdAt),
    });
    return res.json({
      msgDocVersion: {
        versionId: backup.id,
        createdAt: backup.createdAt.toISOString(),
        restoredCreatedAt: version.createdAt.toISOString(),
      },
    });
  });

  router.get('/:versionId/:invoiceRemoteId', async (req, res) => {
    const { versionId, invoiceRemoteId } = req.params;
    const version = await ownVersions(req, invoiceRemoteId)
      .equalTo('objectId', versionId)
      .first(asServer);
    if (!version) return res.status(404).json({ error: 'No such version' });
    return res.json({
      document: await universalInvoiceOf(context, version.get('document'), req.user.get('account')),
    });
  });
}

/** Records with their keys in order: the database keeps none. */
function sorted(value) {
  if (value === null || typeof value !== 'object' || Array.isArray(value)) return value;
  return Object.fromEntries(Object.entries(value).sort(([a], [b]) => (a < b ? -1 : 1)));
}

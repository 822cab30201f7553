import { toCsv } from '../lib/csv.mjs';
import { accountSettings } from '../lib/documentPages.mjs';
import { createDocuments } from '../lib/documents.mjs';
import { page, sendPage } from '../lib/html.mjs';

const titleOf = ({ docType }) => (docType === 1 ? 'Estimate' : 'Invoice');
const TAX_DEDUCTED = 3;
/** A deducted tax makes the total lower. */
function taxOf(document) {
  const tax = document.get('taxAmount');
  return tax && document.get('setting')?.taxType === TAX_DEDUCTED ? -tax : tax;
}
const day = /^\d{4}-\d{2}-\d{2}$/;

/** How documents leave: by e-mail, as a PDF, as a public page and as spreadsheets. */
export default function deliveryRoutes({ app, api, context }) {
  const { requireSession, origin } = context;
  const documents = createDocuments(context);
  context.documents = documents;
  const notFound = res => res.status(404).json({ error: 'No such document' });
  const publicAddress = (req, document) => `${origin(req)}/v/${document.id}`;

  /** What was mailed, or is being mailed, by message and version of the document. */
  const mailed = new Map();
  context.onReset(() => mailed.clear());

  /** A device that didn't get the answer asks again, and the client shall have one e-mail all the same. */
  async function mailOnce(key, mail) {
    const earlier = mailed.get(key);
    if (earlier && (await earlier)) return;
    const mailing = mail();
    mailed.set(
      key,
      mailing.then(
        () => true,
        () => false,
      ),
    );
    await mailing;
  }

  api.post('/email', requireSession, async (req, res) => {
    const { invoiceRemoteId, msgRemoteId, versionRemoteId, overrideToEmail, message, emailType } =
      req.body ?? {};
    const [document, msg] = await Promise.all([
      documents.own(req, 'Invoice', invoiceRemoteId),
      documents.own(req, 'Msg', msgRemoteId),
    ]);
    if (!document) return notFound(res);
    if (!msg) return res.status(404).json({ error: 'No such message' });
    const to = String(overrideToEmail ?? '');
    if (!/^[^\s@,;<>]+@[^\s@,;<>]+$/.test(to)) {
      return res.status(400).json({ error: 'Not an e-mail address' });
    }
    await mailOnce(`${msg.id} ${document.get('updated')}`, async () => {
      const sent = await documents.snapshot(req, document);
      // Named with the first recipient only: one version is enough for all of them.
      if (versionRemoteId) await context.keepSentVersion(req, document, msg);
      const { invoice } = sent;
      const subject = [titleOf(invoice), invoice.invoiceNo].filter(Boolean).join(' ');
      context.deliver({
        to,
        subject: emailType === 'reminder' ? `Reminder: ${subject}` : subject,
        // The app sends it ready for an HTML page; it is kept as it was written.
        text: String(message ?? '').replaceAll('&lt;', '<'),
        link: `${publicAddress(req, document)}?message=${encodeURIComponent(msgRemoteId)}`,
        msgRemoteId,
        account: msg.get('account'),
        sent,
      });
      await context.markSent(msg.get('account'), msgRemoteId);
    });
    return res.json({});
  });

  api.post('/share', requireSession, async (req, res) => {
    const document = await documents.own(req, 'Invoice', req.body?.invoiceRemoteId);
    return document ? res.json({ url: publicAddress(req, document) }) : notFound(res);
  });

  api.get('/invoice/id/:remoteId', requireSession, async (req, res) => {
    const document = await documents.own(req, 'Invoice', req.params.remoteId);
    return document ? res.json(document.id) : notFound(res);
  });

  api.get('/invoice/:remoteId.pdf', requireSession, async (req, res) => {
    const document = await documents.own(req, 'Invoice', req.params.remoteId);
    if (!document) return notFound(res);
    const { timeZone } = req.query;
    return documents.sendPdf(res, await documents.snapshot(req, document), { timeZone });
  });

  api.get('/invoice/:remoteId.html', requireSession, async (req, res) => {
    const document = await documents.own(req, 'Invoice', req.params.remoteId);
    if (!document) return notFound(res);
    return sendPage(res, await documents.draw(await documents.snapshot(req, document)));
  });

  app.get('/v/:id', async (req, res) => {
    const document = await documents.published(req.params.id);
    if (!document) return sendPage(res, page('This document is not available', ''), 404);
    // The link in an e-mail names its message; a link that was shared tells nobody who follows it.
    if (req.query.message) {
      await context.markOpened(document.get('account'), String(req.query.message));
    }
    const shown = await documents.snapshot(req, document);
    const html = await documents.draw(shown, { viewType: 'public' });
    const { payUrl } = shown.paymentsQRCode;
    const link = payUrl
      ? `<p style="text-align:center"><a href="${payUrl}">Pay online</a></p>`
      : '';
    return sendPage(
      res,
      html.replace('<body>', () => `<body>${link}`),
    );
  });

  const all = (req, className) =>
    new context.Parse.Query(className)
      .equalTo('account', req.user.get('account'))
      .notEqualTo('deleted', true)
      .limit(100_000);
  async function sendCsv(req, res, rows) {
    const settings = await accountSettings(context, req.user.get('account'));
    const { 'locale.language': language, 'locale.currency-code': currency } = settings;
    res.type('text/csv').send(toCsv(rows, { language, currency }));
  }

  api.get('/invoice-export.csv', requireSession, async (req, res) => {
    const found = await all(req, 'Invoice')
      .ascending('docType', 'invoiceDate', 'invoiceNo')
      .find(context.asServer);
    const rows = found.map(document => [
      titleOf({ docType: document.get('docType') }),
      document.get('invoiceNo'),
      document.get('invoiceDate'),
      document.get('dueDate'),
      document.get('client')?.name,
      document.get('client')?.email,
      document.get('subTotal'),
      taxOf(document),
      document.get('total'),
      document.get('balanceDue'),
    ]);
    const head = 'Type,Number,Date,Due date,Client,E-mail,Subtotal,Tax,Total,Balance due';
    return sendCsv(req, res, [head.split(','), ...rows]);
  });

  api.get('/expense-export.csv', requireSession, async (req, res) => {
    const { startDate, endDate, includeImages } = req.query;
    if (!day.test(startDate) || !day.test(endDate)) {
      return res.status(400).json({ error: 'Two dates are needed' });
    }
    const found = await all(req, 'Expense')
      .greaterThanOrEqualTo('purchaseDate', startDate)
      .lessThanOrEqualTo('purchaseDate', `${endDate}~`)
      .ascending('purchaseDate')
      .find(context.asServer);
    const photos = includeImages
      ? await all(req, 'Photo')
          .containedIn(
            'remoteId',
            found.map(expense => expense.get('photoRemoteId')).filter(Boolean),
          )
          .find(context.asServer)
      : [];
    const urlOf = id => photos.find(photo => photo.get('remoteId') === id)?.get('url');
    const rows = found.map(expense => [
      expense.get('purchaseDate'),
      expense.get('merchantName'),
      expense.get('category'),
      expense.get('description'),
      expense.get('taxAmount'),
      expense.get('totalAmount'),
      ...(includeImages ? [urlOf(expense.get('photoRemoteId'))] : []),
    ]);
    const head = ['Date', 'Merchant', 'Category', 'Description', 'Tax', 'Total'];
    return sendCsv(req, res, [includeImages ? [...head, 'Image'] : head, ...rows]);
  });
}

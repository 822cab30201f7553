import { accountSettings, documentPages } from '../lib/documentPages.mjs';
import { htmlToPdf } from '../lib/pdf.mjs';

const day = /^\d{4}-\d{2}-\d{2}$/;

/** The app's own rule for its "Paid" list. */
const isPaid = invoice =>
  (invoice.payments?.length > 0 || invoice.subTotal > 0) && (invoice.balanceDue ?? 0) < 0.005;

const wanted = {
  'all-invoices': () => true,
  'outstanding-invoices': invoice => !isPaid(invoice),
  'paid-invoices': isPaid,
};

/** What a client was asked for, paid and still owes: for the app's statement screen, and as a PDF. */
export default function statementRoutes({ app, context }) {
  async function draw(req, isPdf) {
    const { sessionToken, startDate, endDate, type, clientRemoteId } = req.query;
    const user = await context.userOfSession(sessionToken);
    if (!user) return { status: 403 };
    if (!day.test(startDate) || !day.test(endDate) || !Object.hasOwn(wanted, type)) {
      return { status: 400 };
    }
    const account = user.get('account');
    const found = await new context.Parse.Query('Invoice')
      .equalTo('account', account)
      .notEqualTo('deleted', true)
      .equalTo('client.clientRemoteId', String(clientRemoteId))
      .greaterThanOrEqualTo('invoiceDate', startDate)
      .lessThanOrEqualTo('invoiceDate', `${endDate}~`)
      .ascending('invoiceDate', 'invoiceNo')
      .limit(10_000)
      .find(context.asServer);
    const invoices = found
      .map(invoice => invoice.toJSON())
      .filter(invoice => !invoice.docType && wanted[type](invoice));
    if (invoices.length === 0) return { status: 404 };

    const { drawStatement, publicToUniversalInvoice } = await documentPages();
    const settings = await accountSettings(context, account);
    const logo = settings['company.logo']
      ? await new context.Parse.Query('Photo')
          .equalTo('account', account)
          .equalTo('remoteId', settings['company.logo'])
          .notEqualTo('deleted', true)
          .first(context.asServer)
      : undefined;
    const html = await drawStatement({
      viewType: isPdf ? 'print' : 'mobile',
      invoices: invoices.map(invoice =>
        publicToUniversalInvoice({
          invoice,
          accountSettings: settings,
          photos: [],
          photoUrl: logo?.get('url'),
        }),
      ),
      options: {
        invoiceFilter: type,
        dateRange: { startDate, endDate },
        isPdf,
        site: context.origin(req),
      },
    });
    return { status: 200, html, locale: settings['locale.language'] };
  }

  // The address holds the session: nothing may keep it or pass it on.
  const keepSecret = res =>
    res.set({ 'referrer-policy': 'no-referrer', 'cache-control': 'no-store' });

  app.get('/clients/statement', async (req, res) => {
    const { status, html = '' } = await draw(req, false);
    keepSecret(res).status(status).type('html').send(html);
  });

  app.get('/clients/statement.pdf', async (req, res) => {
    const { status, html, locale } = await draw(req, true);
    if (!html) return keepSecret(res).status(status).end();
    const pdf = await htmlToPdf(`<!doctype html><html><meta charset="utf-8">${html}</html>`, {
      locale,
      readFile: context.files.read,
    });
    return pdf ? keepSecret(res).type('application/pdf').send(pdf) : res.status(501).end();
  });
}

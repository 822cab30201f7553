import { documentPages, universalInvoiceOf } from './documentPages.mjs';
import { escaped } from './html.mjs';
import { htmlToPdf } from './pdf.mjs';
import { knownTimeZone } from './timeZone.mjs';

/** The file name under which a PDF is offered: numbers made elsewhere may hold anything. */
const pdfName = number => `${String(number ?? '').replace(/[^\w.-]/g, '-') || 'document'}.pdf`;

/** Documents as pages, drawn by the app's own renderer. */
export function createDocuments(context) {
  const one = (className, field, value) =>
    new context.Parse.Query(className).equalTo(field, String(value)).notEqualTo('deleted', true);

  const universalInvoice = document =>
    universalInvoiceOf(context, document.toJSON(), document.get('account'));

  const draw = async ({ invoice, ...page }, { timeZone, viewType } = {}) => {
    const { drawDocumentPage } = await documentPages();
    return drawDocumentPage({
      invoice,
      ...page,
      locale: invoice.meta.localeCode,
      timeZone: knownTimeZone(timeZone) ?? page.timeZone,
      viewType,
    });
  };

  return {
    /** The caller's own record, by the id that devices know it by. */
    own: (req, className, remoteId) => one(className, 'remoteId', remoteId).first(req.asUser),
    /** Any account's document: who knows the backend's id was given the link. */
    published: id => one('Invoice', 'objectId', id).first(context.asServer),
    universalInvoice,
    /** All that the page shows, as it is now: the document, its payments and where it can be paid. */
    async snapshot(req, document) {
      const [invoice, payments, payUrl, owner] = await Promise.all([
        universalInvoice(document),
        context.paymentRecords(document),
        context.checkoutAddress(req, document),
        document.get('account').fetch(context.asServer),
      ]);
      // Clients elsewhere see the owner's days.
      const timeZone = owner.get('timeZone');
      return { invoice, payments, timeZone, paymentsQRCode: { payUrl } };
    },
    draw,
    /** Sends the PDF of a snapshot, or says why there is none. */
    async sendPdf(res, page, options) {
      const { invoice } = page;
      const html = await draw(page, options);
      // In a file, links of the page need the whole address.
      const base = `<base href="${escaped(context.origin(res.req))}">`;
      const pdf = await htmlToPdf(
        html.replace('<head>', () => `<head>${base}`),
        {
          locale: invoice.meta.localeCode,
          readFile: context.files.read,
        },
      );
      if (!pdf) {
        const error = 'PDFs need Chromium: install it, or set CHROMIUM to the path of its program';
        return res.status(501).json({ error });
      }
      return res
        .type('application/pdf')
        .set('content-disposition', `inline; filename="${pdfName(invoice.invoiceNo)}"`)
        .send(pdf);
    },
  };
}

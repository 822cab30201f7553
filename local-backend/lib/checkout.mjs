import { documentPages } from './documentPages.mjs';
import { escaped, page } from './html.mjs';
import { isSuppressed, takesPayments } from './providerStates.mjs';

const SURCHARGE = 1;

/** What a client who opens the page of an invoice can do there. */
export function createCheckout(context, methodsOf) {
  /** Invoices that are being paid: a double click pays once. */
  const paying = new Set();

  async function of(document, account, origin) {
    const { getInvoiceBalance, getInvoiceSurcharge, getNearestUpcomingPayment } =
      await documentPages();
    const invoice = await context.documents.universalInvoice(document);
    const records = await context.paymentRecords(document);
    const due = getInvoiceBalance(invoice, records).toNumber();
    const isPayable = document.get('docType') === 0 && !document.get('deleted') && due > 0;
    const setting = document.get('setting') ?? {};
    const methods = methodsOf(account, account.documents[document.id] ?? account.blocked, origin)
      .filter(({ status }) => status === 'allowed')
      .filter(({ provider }) => takesPayments[provider](account[provider]))
      .filter(({ provider }) => !isSuppressed[provider](setting))
      .map(method => {
        const fees = account[method.provider][method.provider][`${method.provider}Fees`];
        const surcharge =
          setting.feesType === SURCHARGE
            ? getInvoiceSurcharge({ items: [{ rate: due, quantity: 1 }] }, fees).toNumber()
            : 0;
        return { ...method, surcharge, amount: Math.round((due + surcharge) * 100) / 100 };
      });
    return {
      invoice,
      due,
      methods: isPayable ? methods : [],
      scheduled: getNearestUpcomingPayment(records)?.objectId,
    };
  }

  async function pay(document, account, methodId, origin) {
    if (paying.has(document.id)) return;
    paying.add(document.id);
    try {
      const { invoice, methods, scheduled } = await of(document, account, origin);
      const method = methods.find(({ id }) => id === methodId);
      if (!method) return;
      const { provider, amount, surcharge } = method;
      const transactionId = context.newId();
      await context.payOnline(document, scheduled, {
        amount,
        surcharge,
        provider,
        transactionId,
        method: provider,
        date: new Date(),
        payerObj: { email: invoice.client?.email || 'client@example.com' },
      });
      account.orders.push({
        provider,
        orderId: transactionId,
        amountCents: Math.round(amount * 100),
        currencyCode: invoice.meta.currencyCode,
        invoiceNo: invoice.invoiceNo ?? '',
        clientName: invoice.client?.name ?? '',
        createdAt: new Date().toISOString(),
      });
    } finally {
      paying.delete(document.id);
    }
  }
  return { of, pay };
}

/** Owners see what their client sees, and can't pay themselves. */
export function checkoutPage({ invoice, due, methods }, { isOwner, isPaid }) {
  const money = amount =>
    new Intl.NumberFormat('en-US', {
      style: 'currency',
      currency: invoice.meta.currencyCode || 'USD',
    }).format(amount);
  const button = ({ id, description, amount, surcharge }) =>
    `<p><button name="method" value="${escaped(id)}" ${isOwner ? 'disabled' : ''}
      style="font:inherit;min-height:44px;width:100%">${escaped(description)}: pay ${money(amount)}</button>
      ${surcharge > 0 ? `<small>with a surcharge of ${money(surcharge)}</small>` : ''}</p>`;
  const state = isPaid
    ? '<p role="status">Thank you, your payment has arrived.</p>'
    : methods.length === 0
      ? '<p role="status">There is nothing to pay online here.</p>'
      : '';
  return page(
    `Invoice ${invoice.invoiceNo ?? ''}`,
    `${state}${isOwner ? '<p>Your client can pay here.</p>' : ''}
    ${methods.length > 0 ? `<p>Due now: ${money(due)}</p><form method="post">${methods.map(button).join('')}</form>` : ''}`,
  );
}

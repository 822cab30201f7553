import { documentPages } from './documentPages.mjs';
import { escaped, page } from './html.mjs';
import { moneyFormat } from './money.mjs';
import { isSuppressed, takesPayments } from './providerStates.mjs';

const SURCHARGE = 1;

/** What the page says after a button was pressed. */
const outcomes = new Map([
  ['paid', 'Thank you, your payment has arrived.'],
  ['outdated', 'Nothing was charged: the invoice has changed since you opened this page.'],
]);

/** Cards and bank transfers go through Stripe where an invoice takes both providers; the app lists them so. */
const leftToStripe = ['paypal-credit-or-debit-card', 'paypal-ach'];

/** An account without a currency yet takes any. */
const takesCurrency = (primary, currency) =>
  !primary || primary.toUpperCase() === currency.toUpperCase();

/** What a client who opens the page of an invoice can do there. */
export function createCheckout(context, methodsOf) {
  async function of(document, account, origin) {
    const { getInvoiceBalance, getInvoiceSurcharge, getNearestUpcomingPayment } =
      await documentPages();
    const invoice = await context.documents.universalInvoice(document);
    const records = await context.paymentRecords(document);
    const due = getInvoiceBalance(invoice, records).toNumber();
    const isPayable = document.get('docType') === 0 && !document.get('deleted') && due > 0;
    const setting = document.get('setting') ?? {};
    const isOpen = provider =>
      takesPayments[provider](account[provider]) &&
      !isSuppressed[provider](setting) &&
      takesCurrency(
        account[provider][provider][`${provider}PrimaryCurrency`],
        invoice.meta.currencyCode,
      );
    const methods = methodsOf(account, account.documents[document.id] ?? account.blocked, origin)
      .filter(({ status, provider }) => status === 'allowed' && isOpen(provider))
      .filter(({ name }) => !(leftToStripe.includes(name) && isOpen('stripe')))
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
      /** Of the payment that can be made from the page once. */
      payment: context.newId(),
      /** Another one after each payment, also where the next part is as high as the last. */
      shown: [due, document.get('balanceDue'), ...methods.map(({ amount }) => amount)].join(' '),
      methods: isPayable ? methods : [],
      scheduled: getNearestUpcomingPayment(records)?.objectId,
    };
  }

  /** Charges what the pressed button shows or nothing, and answers the outcome. */
  async function charge(document, account, form, origin) {
    // The answer may have got lost, and the client's browser sends the form again.
    if (account.orders.some(({ orderId }) => orderId === form.payment)) return 'paid';
    // Read anew: another tab may have paid in this very moment.
    await document.fetch(context.asServer);
    const { invoice, methods, scheduled, shown } = await of(document, account, origin);
    const method = methods.find(({ id }) => id === form.method);
    if (!method || !form.payment || form.shown !== shown) return 'outdated';
    const { provider, amount, surcharge } = method;
    await context.payOnline(document, scheduled, {
      amount,
      surcharge,
      provider,
      transactionId: form.payment,
      method: provider,
      date: new Date(),
      payerObj: { email: invoice.client?.email || 'client@example.com' },
    });
    account.orders.push({
      provider,
      orderId: form.payment,
      amountCents: Math.round(amount * 100),
      currencyCode: invoice.meta.currencyCode,
      invoiceNo: invoice.invoiceNo ?? '',
      clientName: invoice.client?.name ?? '',
      createdAt: new Date().toISOString(),
    });
    return 'paid';
  }

  /** A double click pays once. */
  const pay = (document, ...order) =>
    context.inTurn(document.get('account').id, () => charge(document, ...order));
  return { of, pay };
}

/** Owners see what their client sees, and can't pay themselves. */
export function checkoutPage({ invoice, due, methods, shown, payment }, { isOwner, outcome }) {
  const money = moneyFormat('en-US', invoice.meta.currencyCode).format;
  const button = ({ id, description, amount, surcharge }) =>
    `<p><button name="method" value="${escaped(id)}" ${isOwner ? 'disabled' : ''}
      style="font:inherit;min-height:44px;width:100%">${escaped(description)}: pay ${money(amount)}</button>
      ${surcharge > 0 ? `<small>with a surcharge of ${money(surcharge)}</small>` : ''}</p>`;
  const hasNothingToPay = methods.length === 0 && outcome !== 'paid';
  const state = [outcomes.get(outcome), hasNothingToPay && 'There is nothing to pay online here.']
    .filter(Boolean)
    .join(' ');
  return page(
    `Invoice ${invoice.invoiceNo ?? ''}`,
    `${state && `<p role="status">${state}</p>`}${isOwner ? '<p>Your client can pay here.</p>' : ''}
    ${
      methods.length > 0
        ? `<p>Due now: ${money(due)}</p><form method="post"><input type="hidden" name="shown" value="${shown}">
          <input type="hidden" name="payment" value="${payment}">
          ${methods.map(button).join('')}</form>`
        : ''
    }`,
  );
}

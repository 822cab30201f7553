import { randomUUID } from 'node:crypto';
import { openBalance } from '../lib/balance.mjs';

const fieldsOfPayment = [
  'amount',
  'date',
  'notes',
  'method',
  'paymentType',
  'paymentMode',
  'paymentValue',
  'dueDate',
  'label',
  'deleted',
];

/** What an online payment brings along; devices can't set it. */
const onlineFields = ['surcharge', 'transactionId', 'provider', 'payerObj'];

const isOpenOrPaidDeposit = record => record.get('paymentType') === 1 && !record.get('deleted');

/** Payment records: each completed or scheduled payment of a document on its own. */
export default function paymentFunctions(Parse, context) {
  const { asServer } = context;

  /** The session decides whose records these are, not what the request says. */
  function accountOf({ user }) {
    if (!user) throw new Parse.Error(Parse.Error.INVALID_SESSION_TOKEN, 'Session required');
    return user.get('account');
  }

  async function ownDocument(request, field, value) {
    const document = await new Parse.Query('Invoice')
      .equalTo(field, String(value))
      .equalTo('account', accountOf(request))
      .first(asServer);
    if (!document) throw new Parse.Error(Parse.Error.OBJECT_NOT_FOUND, 'No such document');
    return document;
  }

  const recordsOf = document =>
    new Parse.Query('Payment')
      .equalTo('invoiceRemoteId', document.get('remoteId'))
      .equalTo('account', document.get('account'))
      .ascending('createdAt', 'objectId')
      .limit(1000)
      .find(asServer);

  const newRecord = (document, fields, names = fieldsOfPayment) => {
    const { paymentMethod, ...payment } = fields;
    const known = names.filter(name => payment[name] !== undefined);
    return new Parse.Object('Payment').save(
      {
        ...Object.fromEntries(known.map(name => [name, payment[name]])),
        ...(paymentMethod ? { method: paymentMethod } : {}),
        remoteId: randomUUID(),
        invoiceRemoteId: document.get('remoteId'),
        account: document.get('account'),
        deleted: false,
        updated: Date.now(),
      },
      asServer,
    );
  };

  /** All records; payments that the document itself still holds become records first. */
  async function paymentsOf(document) {
    const records = await recordsOf(document);
    if (records.length > 0) return records;
    for (const payment of document.get('payments') ?? []) {
      const { date } = payment;
      await newRecord(document, { ...payment, date: date?.iso ? new Date(date.iso) : date }, [
        ...fieldsOfPayment,
        ...onlineFields,
      ]);
    }
    const { depositType, depositRate, depositAmount } = document.get('setting') ?? {};
    const paymentValue = depositType === 1 ? depositRate : depositAmount;
    if (depositType && paymentValue && !document.get('payments')?.length) {
      await newRecord(document, { paymentType: 1, paymentMode: depositType, paymentValue });
    }
    return recordsOf(document);
  }

  const entryOf = ({ amount, date, method, notes, surcharge, transactionId }) => ({
    amount: amount ?? 0,
    date: { __type: 'Date', iso: date.toISOString() },
    paymentMethod: method ?? 'other',
    notes: notes ?? '',
    ...(surcharge ? { surcharge } : {}),
    ...(transactionId ? { transactionId } : {}),
  });

  /** Devices without payment records read the payments and the balance in the document. */
  async function updateDocument(document) {
    const records = await recordsOf(document);
    // Its owner may have saved it since it was read.
    await document.fetch(asServer);
    const completed = records.filter(record => !record.get('deleted') && record.get('date'));
    const lastPaid = completed.map(record => record.get('date').toISOString().slice(0, 10)).sort();
    document.set({
      payments: completed.map(({ attributes }) => entryOf(attributes)),
      balanceDue: openBalance(
        document.get('total'),
        completed.map(({ attributes }) => attributes),
      ),
      updated: Date.now(),
    });
    const setting = document.get('setting');
    if (setting) {
      const deposit = records.findLast(isOpenOrPaidDeposit);
      const mode = deposit?.get('paymentMode') ?? null;
      const value = deposit?.get('paymentValue') ?? null;
      document.set('setting', {
        ...setting,
        depositType: mode,
        depositRate: mode === 1 ? value : null,
        depositAmount: mode === 2 ? value : null,
      });
    }
    if (lastPaid.length > 0) document.set('paidDate', lastPaid.at(-1));
    else document.unset('paidDate');
    await document.save(null, asServer);
  }

  /** Whether the account's devices change payments by these functions, or enter them in the document. */
  async function keepsRecords(document) {
    const users = await new Parse.Query(Parse.User)
      .equalTo('account', document.get('account'))
      .find(asServer);
    return users.some(({ id }) => context.hasFeature('partial_payments_mobile', id));
  }

  /** What a document's amounts are made of; none where its payments are entries inside it, as in the app. */
  context.paymentRecords = async document => {
    if (!(await keepsRecords(document))) return [];
    const records = await recordsOf(document);
    return records
      .filter(record => !record.get('deleted'))
      .map(record => ({ ...record.attributes, objectId: record.id }));
  };

  /** Joins the document's own list, which a device may be changing at this very moment. */
  async function enterPayment(document, payment) {
    const known = document.get('payments') ?? [];
    // The database makes one of entries that say the same when it adds another one.
    const areDistinct = new Set(known.map(entry => JSON.stringify(entry))).size === known.length;
    if (areDistinct) document.add('payments', entryOf(payment));
    else document.set('payments', [...known, entryOf(payment)]);
    await document.save({ paidDate: payment.date.toISOString().slice(0, 10) }, asServer);
    await document.fetch(asServer);
    const balanceDue = openBalance(document.get('total'), document.get('payments'));
    await document.save({ balanceDue, updated: Date.now() }, asServer);
  }

  /** A client's payment on the page of the document; covers what was scheduled, if that is given. */
  context.payOnline = async (document, scheduledId, payment) => {
    if (!(await keepsRecords(document))) {
      // From a time with records; they don't know what devices have entered since.
      await Parse.Object.destroyAll(await recordsOf(document), asServer);
      await enterPayment(document, payment);
      return;
    }
    await paymentsOf(document);
    if (scheduledId) {
      const record = Parse.Object.fromJSON({ className: 'Payment', objectId: scheduledId });
      await record.save({ ...payment, updated: Date.now() }, asServer);
    } else {
      const names = [...fieldsOfPayment, ...onlineFields];
      await newRecord(document, { paymentType: 0, ...payment }, names);
    }
    await updateDocument(document);
  };

  const define = (name, work) =>
    Parse.Cloud.define(name, async request =>
      context.inTurn(accountOf(request).id, () => work(request)),
    );

  const add = async request => {
    const document = await ownDocument(request, 'objectId', request.params.invoiceId);
    await paymentsOf(document);
    await newRecord(document, request.params.payment ?? {});
    await updateDocument(document);
  };
  define('invoiceAddPayment', add);
  define('addHistoricalPayments', add);

  define('invoiceGetPayments', async request =>
    paymentsOf(await ownDocument(request, 'remoteId', request.params.remoteInvoiceId)),
  );

  define('invoiceUpdatePayment', async request => {
    const { objectId, ...changes } = request.params.payment ?? {};
    const record = await new Parse.Query('Payment')
      .equalTo('objectId', String(objectId))
      // Devices name their documents: another account may have one of the same name.
      .equalTo('account', accountOf(request))
      .first(asServer);
    if (!record) throw new Parse.Error(Parse.Error.OBJECT_NOT_FOUND, 'No such payment');
    const document = await ownDocument(request, 'remoteId', record.get('invoiceRemoteId'));
    for (const name of fieldsOfPayment) {
      if (changes[name] !== undefined) record.set(name, changes[name]);
    }
    await record.save({ updated: Date.now() }, asServer);
    await updateDocument(document);
  });

  define('markPaymentsPaidOrUnpaid', async request => {
    const { invoiceRemoteId, paid, paymentMethodValue } = request.params;
    const document = await ownDocument(request, 'remoteId', invoiceRemoteId);
    const records = await paymentsOf(document);
    const standing = records.filter(record => !record.get('deleted'));
    const received = standing.filter(record => record.get('date'));
    if (paid) {
      const balance = openBalance(
        document.get('total'),
        received.map(({ attributes }) => attributes),
      );
      const open = standing.filter(record => !record.get('date'));
      // What was scheduled is covered by the payment of the whole balance.
      await Parse.Object.saveAll(
        open.map(record => record.set({ deleted: true, updated: Date.now() })),
        asServer,
      );
      // Too much paid is no reason to invent a refund.
      if (balance > 0) {
        await newRecord(document, {
          amount: balance,
          date: new Date(),
          method: paymentMethodValue ?? 'other',
          paymentType: 0,
        });
      }
    } else {
      // The app says that the payment recorded last goes. What came in online goes only when there is nothing else.
      const byHand = received.filter(record => !record.get('transactionId'));
      const last = (byHand.length > 0 ? byHand : received).at(-1);
      await last?.save({ deleted: true, updated: Date.now() }, asServer);
    }
    await updateDocument(document);
  });
}

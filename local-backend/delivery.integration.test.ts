import Parse from 'parse/node';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { needChromium } from '../scripts/lib/chromium.mjs';
import { startTestBackend, type TestBackend, type TestMail } from './testing.mjs';

let backend: TestBackend;
let session: string;

beforeAll(async () => {
  backend = await startTestBackend();
  Parse.initialize('fennimar-local');
  Parse.serverURL = `${backend.url}/parse`;
  session = await backend.newGuest();
});
afterAll(() => backend.stop());

const save = (className: string, fields: Record<string, unknown>, sessionToken = session) =>
  new Parse.Object(className).save(
    { remoteId: crypto.randomUUID(), deleted: false, ...fields },
    { sessionToken },
  );
const anInvoice = (fields: Record<string, unknown> = {}, owner = session) =>
  save(
    'Invoice',
    {
      docType: 0,
      invoiceNo: 'INV0042',
      invoiceDate: '2026-03-01',
      client: { name: 'Tom & "Jerry", Ltd' },
      items: [{ code: 'Door', quantity: 2, rate: 19.99 }],
      total: 39.98,
      balanceDue: 39.98,
      ...fields,
    },
    owner,
  );
const aMessage = (eventType: string) =>
  save('Msg', { status: { eventType, eventTime: Date.now() } });
const statusOf = async (message: Parse.Object) =>
  (await message.fetch({ sessionToken: session })).get('status').eventType;

const fetchAs = (address: string, token = session) =>
  fetch(backend.url + address, { headers: { 'x-fm-session': token } });

async function mail(invoice: Parse.Object, message: Parse.Object, text = ''): Promise<TestMail> {
  const to = `${crypto.randomUUID()}@example.com`;
  const request = {
    invoiceRemoteId: invoice.get('remoteId'),
    msgRemoteId: message.get('remoteId'),
    versionRemoteId: crypto.randomUUID(),
    overrideToEmail: to,
    message: text,
    emailType: 'invoice',
  };
  await backend.call('POST', '/api/v3/app/email', request, session);
  return (await backend.mailbox()).find(one => one.to === to)!;
}

describe('an e-mailed document', () => {
  it('lies in the mail box as it was when it was sent, and opening it is noted', async () => {
    const invoice = await anInvoice();
    const message = await aMessage('sent');
    const { id, subject, text } = await mail(invoice, message, 'a &lt;script> & b');
    expect({ subject, text }).toEqual({ subject: 'Invoice INV0042', text: 'a <script> & b' });
    await invoice.save({ invoiceNo: 'INV0043' }, { sessionToken: session });

    const read = await (await fetch(`${backend.url}/mailbox/${id}`)).text();
    expect(read).toContain('a &lt;script&gt; &amp; b');
    expect(read).toContain('INV0042');
    expect(await statusOf(message)).toBe('opened');

    const { versionId } = message.get('docVersion');
    const version = `document-version/${versionId}/${invoice.get('remoteId')}`;
    const kept = await fetchAs(`/versions/api/v3/app/${version}`);
    expect(await kept.json()).toMatchObject({ document: { invoiceNo: 'INV0042' } });
  });

  it('counts as opened through its own link, even before the device has said "sent"', async () => {
    const invoice = await anInvoice();
    const message = await aMessage('sending');
    const { link } = await mail(invoice, message);
    const shown = await fetch(link!);
    expect(await shown.text()).toContain('Tom &amp; &quot;Jerry&quot;, Ltd');
    expect(await statusOf(message)).toBe('opened');
  });

  it("can't be another account's, or go out without its message", async () => {
    const invoice = await anInvoice();
    const message = await aMessage('sending');
    const send = (invoiceRemoteId: string, msgRemoteId: string, token: string) =>
      backend.call(
        'POST',
        '/api/v3/app/email',
        { invoiceRemoteId, msgRemoteId, overrideToEmail: 'a@example.com' },
        token,
      );
    const stranger = await backend.newGuest();
    const [document, known] = [invoice.get('remoteId'), message.get('remoteId')];
    await expect(send(document, known, stranger)).rejects.toThrow('404');
    await expect(send(document, 'unknown', session)).rejects.toThrow('404');
    const { status } = await fetchAs(`/api/v3/app/invoice/${document}.pdf`, stranger);
    expect(status).toBe(404);
  });
});

it("shows a payment's day to clients as its owner has it", async () => {
  const ask = async (name: string, body: object, token?: string) =>
    (await backend.call('POST', `/api/v3/app/${name}`, body, token)) as Record<string, string>;
  const { sessionToken } = await ask('createGuestAccount', { timeZone: 'Pacific/Kiritimati' });
  const { userId } = await ask('get-user-id', {}, sessionToken);
  await backend.setFlags({ partial_payments_mobile: true }, `user_${userId}`);
  const { id } = await anInvoice({}, sessionToken);
  const payment = { amount: 10, date: new Date('2025-12-31T11:00:00Z'), paymentType: 0 };
  await Parse.Cloud.run('invoiceAddPayment', { invoiceId: id, payment }, { sessionToken });
  const dayShown = async () => {
    const page = await (await fetch(`${backend.url}/v/${id}`)).text();
    return /(Dec 31, 2025|Jan 1, 2026)/.exec(page)?.[0];
  };
  expect(await dayShown()).toBe('Jan 1, 2026');

  // The owner has moved.
  const start = (timeZone: string) => ask('startup', { installation: { timeZone } }, sessionToken);
  await start('Pacific/Pago_Pago');
  await start('Mars/Olympus');
  expect(await dayShown()).toBe('Dec 31, 2025');
});

it('writes the dollars of an Ecuadorian as their device does, on pages and in spreadsheets', async () => {
  const owner = await backend.newGuest();
  const settings = { 'locale.language': 'es-419', 'locale.currency-code': 'USD' };
  for (const [remoteId, valStr] of Object.entries(settings))
    await save('Setting', { remoteId, type: 'str', valStr }, owner);
  const { id } = await anInvoice({ items: [{ code: 'Puerta', rate: 15_000 }], total: 1.5 }, owner);
  const shown = async (locale: string) => {
    await backend.call('POST', '/api/v3/app/startup', { installation: { locale } }, owner);
    const page = await (await fetch(`${backend.url}/v/${id}`)).text();
    const sheet = await (await fetchAs('/api/v3/app/invoice-export.csv', owner)).text();
    return [/\$15\S+00\b/.exec(page)?.[0], /1.5\b/.exec(sheet)?.[0], page.includes('Factura')];
  };
  expect(await shown('es-MX')).toEqual(['$15,000.00', '1.5', true]);
  expect(await shown('es-EC')).toEqual(['$15.000,00', '1,5', true]);
});

it('takes the amount that a payment button shows, or nothing', async () => {
  await backend.setProvider('paypal', 'accepting', session);
  const invoice = await anInvoice({ setting: { depositType: 2, depositAmount: 10 } });
  const address = `${backend.url}/payments/web/pay/${invoice.id}`;
  const openTab = async () => {
    const fields = (await (await fetch(address)).text()).matchAll(/name="(\w+)" value="([^"]*)"/g);
    const body = new URLSearchParams(
      Object.fromEntries([...fields].map(([, name, value]) => [name, value])),
    );
    return async () => (await fetch(address, { method: 'POST', body })).text();
  };
  const paid = async () => {
    await invoice.fetch({ sessionToken: session });
    return (invoice.get('payments') as { amount: number }[]).map(({ amount }) => amount);
  };
  const outdated = [await openTab(), await openTab()];
  await invoice.save({ setting: { depositType: 2, depositAmount: 12 } }, { sessionToken: session });
  const [payInFirstTab, payInSecondTab] = [await openTab(), await openTab()];
  // At once, as with a double click: nobody hears of a payment that wasn't made.
  for (const page of await Promise.all(outdated.map(pay => pay()))) {
    expect(page).toContain('Nothing was charged');
  }
  for (const page of await Promise.all([payInFirstTab(), payInFirstTab()])) {
    expect(page).toContain('Thank you');
  }
  // It still offers to pay the deposit.
  expect(await payInSecondTab()).toContain('Nothing was charged');
  expect(await paid()).toEqual([12]);

  // Payments that were entered in between stay, also two that say the same.
  const date = { __type: 'Date', iso: '2026-03-02T12:00:00.000Z' };
  const cash = { amount: 7.98, date, paymentMethod: 'cash' };
  const payments = [...invoice.get('payments'), cash, cash];
  await invoice.save({ payments, balanceDue: 12.02 }, { sessionToken: session });
  await (await openTab())();
  expect((await paid()).sort((one, other) => one - other)).toEqual([7.98, 7.98, 12, 12.02]);
  expect(invoice.get('balanceDue')).toBe(0);
});

const overdue = { disableExpiresAfter: '2026-01-01T00:00:00Z', userEnabled: false };
it.each([
  ['accepting', 'accepting', /paypal\$paypal" .*stripe\$card"/s, /credit-or-debit|paypal-ach/],
  ['accepting', 'initial', /paypal\$paypal-credit-or-debit-card"/, /stripe\$/],
  ['other-currency', 'accepting', /stripe\$card"/, /paypal\$/],
  ['accepting', 'other-currency', /paypal\$paypal"/, /stripe\$/],
  [{ paypal: { paypalStatus: 2, ...overdue } }, 'initial', /paypal\$paypal"/, /stripe\$/],
])(
  'offers clients what both accounts can take: PayPal %o, Stripe %s',
  async (paypal, stripe, offered, not) => {
    const owner = await backend.newGuest();
    await backend.setProvider('paypal', paypal, owner);
    await backend.setProvider('stripe', stripe, owner);
    const { id } = await anInvoice({}, owner);
    const page = await (await fetch(`${backend.url}/payments/web/pay/${id}`)).text();
    expect(page).toMatch(offered);
    expect(page).not.toMatch(not);
  },
);

it('prints a document to PDF, with links that lead somewhere', async () => {
  needChromium();
  const owner = await backend.newGuest();
  const invoice = await anInvoice({}, owner);
  const set = (remoteId: string, value: object) => save('Setting', { remoteId, ...value }, owner);
  await set('request.review.enabled', { type: 'bool', valBool: true });
  await set('request.review.link1', { type: 'str', valStr: 'https://example.com/review' });
  const address = `/api/v3/app/invoice/${invoice.get('remoteId')}.pdf?updated=1`;
  const reply = await fetchAs(address, owner);
  const pdf = Buffer.from(await reply.arrayBuffer());
  expect(pdf.subarray(0, 5).toString()).toBe('%PDF-');
  expect(pdf.toString('latin1')).toContain(`/URI (${backend.url}/request-review/redirect?`);
});

it('writes spreadsheets that keep every text as it is', async () => {
  await anInvoice({ invoiceNo: 'INV0099' });
  await anInvoice({ invoiceNo: '=1+1', total: -5 });
  const documents = await (await fetchAs('/api/v3/app/invoice-export.csv')).text();
  // Nothing that somebody typed becomes a formula.
  expect(documents).toMatch(/,'=1\+1,.*,-5,/);
  expect(documents).toContain('INV0099,2026-03-01,,"Tom & ""Jerry"", Ltd",,,,39.98,39.98\r\n');

  for (const purchaseDate of ['2026-03-31', '2026-04-01'])
    await save('Expense', { purchaseDate, merchantName: `Shop ${purchaseDate}`, totalAmount: 5 });
  const range = 'startDate=2026-03-01&endDate=2026-03-31';
  const expenses = await (await fetchAs(`/api/v3/app/expense-export.csv?${range}`)).text();
  expect(expenses).toContain('Shop 2026-03-31');
  expect(expenses).not.toContain('Shop 2026-04-01');
});

it.each([
  ['en-GB', 'GBP', 'INV0099,2026-03-01,,Doe; Sons,,1200.5,-240.1,960.4,0.4'],
  ['de-DE', 'EUR', 'INV0099;2026-03-01;;"Doe; Sons";;"1200,5";"-240,1";"960,4";"0,4"'],
  ['de-DE', 'CHF', 'INV0099;2026-03-01;;"Doe; Sons";;1200.5;-240.1;960.4;0.4'],
  ['es-419', 'CLP', 'INV0099;2026-03-01;;"Doe; Sons";;"1200,5";"-240,1";"960,4";"0,4"'],
  ['fr_CA', 'CAD', 'INV0099;2026-03-01;;"Doe; Sons";;"1200,5";"-240,1";"960,4";"0,4"'],
])('writes spreadsheets whose sums add up in %s with %s', async (language, currency, row) => {
  const owner = await backend.newGuest();
  const settings = { 'locale.language': language, 'locale.currency-code': currency };
  for (const [remoteId, valStr] of Object.entries(settings))
    await save('Setting', { remoteId, type: 'str', valStr }, owner);
  const figures = { subTotal: 1200.5, taxAmount: 240.1, total: 960.4, balanceDue: 0.4 };
  const others = { client: { name: 'Doe; Sons' }, setting: { taxType: 3, taxRate: 20 } };
  await anInvoice({ invoiceNo: 'INV0099', ...others, ...figures }, owner);
  expect(await (await fetchAs('/api/v3/app/invoice-export.csv', owner)).text()).toContain(row);
});

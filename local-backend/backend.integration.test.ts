import Parse from 'parse/node';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { startTestBackend, type TestBackend } from './testing.mjs';

let backend: TestBackend;

beforeAll(async () => {
  backend = await startTestBackend();
  Parse.initialize('fennimar-local');
  Parse.serverURL = `${backend.url}/parse`;
});
afterAll(() => backend.stop());

const api = (path: string, body?: unknown, session?: string) =>
  backend.call('POST', `/api/v3/app/${path}`, body ?? {}, session);

const saveInvoice = (sessionToken: string, fields: Record<string, unknown>) =>
  new Parse.Object('Invoice').save({ remoteId: crypto.randomUUID(), ...fields }, { sessionToken });

describe('accounts', () => {
  it('turns a guest into a registered user who keeps every document', async () => {
    const guest = await backend.newGuest();
    const invoice = await saveInvoice(guest, { invoiceNo: 'INV0001', total: 12.5 });
    const email = `Owner-${crypto.randomUUID()}@Example.com`;

    const signup = await api('signup', { email, password: 'secret', countryCode: 'GB' }, guest);
    expect(signup).toMatchObject({
      succeeded: true,
      session: { sessionToken: expect.any(String) },
    });

    const login = (await api('login', { username: email.toLowerCase(), password: 'secret' })) as {
      session: { sessionToken: string; abTests: object };
    };
    expect(login.session.abTests).toEqual(expect.any(Object));
    const { sessionToken } = login.session;
    const found = await new Parse.Query('Invoice').get(invoice.id as string, { sessionToken });
    expect(found.get('invoiceNo')).toBe('INV0001');
    const user = await Parse.User.me(sessionToken);
    expect(user.getUsername()?.slice(4)).toBe(email.toLowerCase());
    expect(user.get('account').id).toEqual(expect.any(String));

    expect(await api('login', { username: email, password: 'wrong' })).toEqual({
      succeeded: false,
      usernameExists: true,
    });
    expect(await api('login', { username: 'nobody@example.com', password: 'x' })).toEqual({
      succeeded: false,
      usernameExists: false,
    });
    expect(
      await api('signup', { email, password: 'other' }, await backend.newGuest()),
    ).toMatchObject({ succeeded: false, usernameExists: true });
  });

  it('refuses a missing and an ended session with the texts that the app knows', async () => {
    await expect(api('sync-status')).rejects.toThrow(/401.*Session required/);
    await expect(api('sync-status', {}, 'r:gone')).rejects.toThrow(/401.*Login required, your/);
  });
});

describe('ownership', () => {
  it('keeps one account out of the records of another, whatever it sends', async () => {
    const [owner, stranger] = await Promise.all([backend.newGuest(), backend.newGuest()]);
    const invoice = await saveInvoice(owner, { invoiceNo: 'INV0001' });
    const asStranger = { sessionToken: stranger };
    const id = invoice.id as string;

    expect(await new Parse.Query('Invoice').find(asStranger)).toEqual([]);
    await expect(new Parse.Query('Invoice').get(id, asStranger)).rejects.toThrow();
    const copy = new Parse.Object('Invoice');
    copy.id = id;
    await expect(copy.save({ invoiceNo: 'X' }, asStranger)).rejects.toThrow();
    await expect(new Parse.Query('Invoice').find()).rejects.toThrow();
    await expect(
      backend.call('GET', `/api/v3/app/invoice/id/${invoice.get('remoteId')}`, undefined, stranger),
    ).rejects.toThrow('404');

    // Nor can the owner open a record to the world, or join another account.
    const open = new Parse.ACL();
    open.setPublicReadAccess(true);
    open.setPublicWriteAccess(true);
    await invoice.save({ invoiceNo: 'INV0002', ACL: open }, { sessionToken: owner });
    expect(await new Parse.Query('Invoice').find(asStranger)).toEqual([]);
    const [me, other] = await Promise.all([Parse.User.me(owner), Parse.User.me(stranger)]);
    await expect(
      me.save({ account: other.get('account') }, { sessionToken: owner }),
    ).rejects.toThrow();
  });
});

it('keeps a signature and all else that arrives in a document’s setting at once', async () => {
  const owner = await backend.newGuest();
  const invoice = await saveInvoice(owner, { setting: { remoteId: 's', comment: 'Ring twice' } });
  const write = (fields: object) =>
    fetch(`${backend.url}/parse/classes/Invoice/${invoice.id}`, {
      method: 'PUT',
      headers: {
        'x-parse-application-id': 'fennimar-local',
        'x-parse-session-token': owner,
        'content-type': 'application/json',
      },
      body: JSON.stringify(fields),
    }).then(reply => reply.status);
  expect(await write({ setting: { remoteId: 's', comment: 'Ring twice', taxLabel: null } })).toBe(
    200,
  );
  const all = [
    { 'setting.estimateSignedText': 'Anna' },
    { 'setting.taxRate': 19 },
    { 'setting.comment': { __op: 'Delete' }, 'setting.discountRate': 5 },
  ];
  expect(await Promise.all(all.map(write))).toEqual([200, 200, 200]);
  await invoice.fetch({ sessionToken: owner });
  expect(invoice.get('setting')).toEqual({
    remoteId: 's',
    estimateSignedText: 'Anna',
    taxRate: 19,
    discountRate: 5,
    taxLabel: null,
  });
});

describe('payments', () => {
  it('keeps records and the balance of the document together', async () => {
    const [owner, stranger] = await Promise.all([backend.newGuest(), backend.newGuest()]);
    const as = { sessionToken: owner };
    const invoice = await saveInvoice(owner, { total: 100.1, balanceDue: 100.1, payments: [] });
    const remoteId = invoice.get('remoteId');
    const deposit = { paymentType: 1, paymentMode: 2, paymentValue: 30 };
    await Parse.Cloud.run('invoiceAddPayment', { invoiceId: invoice.id, payment: deposit }, as);

    const read = () => Parse.Cloud.run('invoiceGetPayments', { remoteInvoiceId: remoteId }, as);
    const [record] = await read();
    expect(record.get('date')).toBeUndefined();
    const payment = { objectId: record.id, amount: 30, date: new Date(), method: 'cash' };
    await Parse.Cloud.run('invoiceUpdatePayment', { payment, markPaid: true }, as);
    await invoice.fetch(as);
    expect(invoice.get('balanceDue')).toBe(70.1);

    const paid = { invoiceRemoteId: remoteId, paid: true, paymentMethodValue: 'cheque' };
    await Parse.Cloud.run('markPaymentsPaidOrUnpaid', paid, as);
    await invoice.fetch(as);
    expect(invoice.get('balanceDue')).toBe(0);
    expect(invoice.get('payments')).toMatchObject([{ amount: 30 }, { amount: 70.1 }]);

    const change = { payment: { objectId: record.id, deleted: true } };
    // Whoever has a document of the same name is a stranger all the same.
    await saveInvoice(stranger, { remoteId, total: 5 });
    await expect(
      Parse.Cloud.run('invoiceUpdatePayment', change, { sessionToken: stranger }),
    ).rejects.toThrow('No such payment');
  });

  it('records a balance once, whoever asks at the same moment', async () => {
    const sessionToken = await backend.newGuest();
    const payments = [{ amount: 20, date: new Date(0) }];
    const invoice = await saveInvoice(sessionToken, { docType: 0, total: 50, payments });
    const remoteId = invoice.get('remoteId');
    const ask = (name: string, params: object) => Parse.Cloud.run(name, params, { sessionToken });
    const look = () => ask('invoiceGetPayments', { remoteInvoiceId: remoteId });
    const markPaid = () =>
      ask('markPaymentsPaidOrUnpaid', { invoiceRemoteId: remoteId, paid: true });
    await Promise.all([look(), markPaid(), look(), markPaid()]);
    const records = (await look()) as Parse.Object[];
    expect(records.map(record => record.get('amount'))).toEqual([20, 30]);
  });

  it('lets a provider take payments once a test or its page says so', async () => {
    const sessionToken = await backend.newGuest();
    const exchange = async (base: string) => {
      const reply = await backend.call('POST', `${base}/auth/exchange-token`, { sessionToken });
      const { token } = reply as { token: string };
      return (path: string, method = 'GET', body?: object) =>
        fetch(`${backend.url}${base}${path}`, {
          method,
          headers: { authorization: `Bearer ${token}`, 'content-type': 'application/json' },
          body: body && JSON.stringify(body),
        }).then(answer => answer.json());
    };
    await backend.setProvider('paypal', 'accepting', sessionToken);
    const paypal = await exchange('/paypal');
    expect(await paypal('/api/v1/accounts/me')).toMatchObject({ paypal: { paypalStatus: 2 } });
    const service = await exchange('/payments/service');
    const methods = '/api/v1/accounts/me/payment-methods';
    const blocked = await service(methods, 'PUT', { blocked: ['paypal$paypal-ach'] });
    const ofPaypal = (list: { paymentMethods: { provider: string; status: string }[] }) =>
      list.paymentMethods.filter(({ provider }) => provider === 'paypal');
    expect(ofPaypal(blocked).map(({ status }) => status)).toEqual([
      'allowed',
      'allowed',
      'blocked',
    ]);
    await backend.setProvider('paypal', 'not-eligible', sessionToken);
    expect(ofPaypal(await service(methods))).toEqual([]);
  });

  it('shows a provider page for a token as it was issued only', async () => {
    const sessionToken = await backend.newGuest();
    const reply = await backend.call('POST', '/paypal/auth/exchange-token', { sessionToken });
    const { token } = reply as { token: string };
    const open = (shown: string) =>
      fetch(`${backend.url}/paypal/connect?token=${encodeURIComponent(shown)}`);
    expect((await open(token)).ok).toBe(true);
    const tampered = await open(`${token}."><b>`);
    expect(tampered.ok).toBe(false);
    expect(await tampered.text()).not.toContain('<b>');
  });
});

describe('versions of a document', () => {
  it('can be saved, read and brought back', async () => {
    const session = await backend.newGuest();
    const as = { sessionToken: session };
    const invoice = await saveInvoice(session, { docType: 0, title: 'First', items: [], total: 5 });
    const invoiceRemoteId = invoice.get('remoteId');
    const version = (method: string, path: string, body?: object) =>
      backend.call(method, `/versions/api/v3/app/document-version/${path}`, body, session);

    const saved = (await version('POST', 'new', { invoiceRemoteId })) as {
      msgDocVersion: { versionId: string };
    };
    const { versionId } = saved.msgDocVersion;
    await expect(version('POST', 'new', { invoiceRemoteId })).rejects.toThrow('409');
    const paid = { amount: 20, date: new Date(0), surcharge: 2 };
    const later = { title: 'Second', poNumber: '7', total: 18, payments: [paid], balanceDue: 0 };
    await invoice.save(later, as);

    const read = await version('GET', `${versionId}/${invoiceRemoteId}`);
    expect(read).toMatchObject({ document: { title: 'First', docType: 0, total: 5 } });

    await version('POST', 'restore', { invoiceRemoteId, versionId });
    await invoice.fetch(as);
    expect([invoice.get('title'), invoice.has('poNumber')]).toEqual(['First', false]);
    // What a client has paid since is no matter of the version.
    expect(invoice.get('payments')).toMatchObject([{ amount: 20 }]);
    expect([invoice.get('total'), invoice.get('balanceDue')]).toEqual([5, -13]);
    const messages = await new Parse.Query('Msg').ascending('createdAt').find(as);
    expect(messages.map(message => message.get('status').eventType)).toEqual([
      'version_saved_manual',
      'version_restored',
    ]);
  });
});

describe('files', () => {
  it('takes a photo at its signed address only and gives it back', async () => {
    const session = await backend.newGuest();
    const { signedRequest, url } = (await api(
      'request-upload-photo-key',
      { photoType: 0 },
      session,
    )) as { signedRequest: string; url: string };
    const png = Uint8Array.from([0x89, 0x50, 0x4e, 0x47, 1, 2, 3]);
    const put = (address: string) => fetch(address, { method: 'PUT', body: png });

    expect((await put(signedRequest.replace(/signature=.{4}/, 'signature=0000'))).status).toBe(403);
    expect((await put(signedRequest)).status).toBe(200);
    const reply = await fetch(url);
    expect(reply.headers.get('content-type')).toBe('image/png');
    expect(new Uint8Array(await reply.arrayBuffer())).toEqual(png);
  });
});

describe('test switches', () => {
  it('fail the next call of one session and leave the others alone', async () => {
    const [first, second] = await Promise.all([backend.newGuest(), backend.newGuest()]);
    await backend.addRule({ path: 'sync-status', session: first, status: 503 });
    expect(await api('sync-status', {}, second)).toEqual({ errors: [] });
    await expect(api('sync-status', {}, first)).rejects.toThrow('503');
    expect(await api('sync-status', {}, first)).toEqual({ errors: [] });

    await backend.addRule({ path: '/parse/', session: first, status: 503 });
    const asBrowser = (session: string) =>
      fetch(`${backend.url}/parse/classes/Item`, {
        method: 'POST',
        headers: { 'content-type': 'text/plain' },
        body: JSON.stringify({
          _method: 'GET',
          _ApplicationId: 'fennimar-local',
          _SessionToken: session,
        }),
      }).then(reply => reply.status);
    expect(await asBrowser(second)).toBe(200);
    expect(await asBrowser(first)).toBe(503);
    expect(await asBrowser(first)).toBe(200);
  });
});

import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import type { TestBackend } from '../../../local-backend/testing.mjs';
import { RInvoice, RMsg, RPullPosition } from '../../models/database';
import { clientOf, type Device, devicesSharing, documentsTable, startSyncBackend } from './testing';
import { syncedTables } from './tables';

let backend: TestBackend;
let phone: Device;
let tablet: Device;
const HOUR = 60 * 60 * 1000;
const anna = crypto.randomUUID();

beforeAll(async () => {
  backend = await startSyncBackend();
});
afterAll(() => backend.stop());
beforeEach(async () => {
  [phone, tablet] = (await devicesSharing(backend, 2)) as [Device, Device];
});

async function syncBoth(times = 2) {
  for (let round = 0; round < times; round++) {
    await phone.sync();
    await tablet.sync();
  }
}

/** Syncs a device; something else happens when it has looked what the server has, and is about to save. */
async function syncWith({ network: { server }, sync }: Device, change: () => unknown) {
  const { save } = server;
  server.save = async objects => {
    server.save = save;
    await change();
    return save(objects);
  };
  await sync();
}

const names = () => [phone, tablet].map(device => device.client(anna)?.billingName);

describe('two devices', () => {
  it('show each other new, changed and deleted records', async () => {
    phone.saveClient(anna, 'Anna');
    phone.saveDocument(anna, 'Garden wall');
    await syncBoth();
    expect(names()).toEqual(['Anna', 'Anna']);
    expect(tablet.documentTitle(anna)).toBe('Garden wall');

    tablet.saveClient(anna, 'Anna Berg');
    await syncBoth();
    expect(names()).toEqual(['Anna Berg', 'Anna Berg']);

    phone.deleteClient(anna);
    await syncBoth();
    expect(tablet.client(anna)?.deleted).toBe(true);
    expect(await phone.sync()).toMatchObject([{ didPush: 0 }, { didPush: 0 }, { didPush: 0 }]);
  });

  it('take a discount and a note from a document again', async () => {
    phone.saveDocument(anna, 'Garden wall');
    const change = (fields: object) => {
      const document = phone.document(anna)!;
      phone.save(RInvoice, { ...document, setting: { ...document.setting!, ...fields } });
      return syncBoth();
    };
    await change({ discountType: 2, discountRate: 10, comment: 'Ring twice' });
    expect(tablet.document(anna)?.setting).toMatchObject({ discountRate: 10 });
    const changed = { discountType: 3, discountRate: null, discountAmount: 5, comment: null };
    await change(changed);
    expect(tablet.document(anna)?.setting).toMatchObject(changed);
  });

  it('keep the later of two edits that knew nothing of each other', async () => {
    phone.setPast(10_000);
    phone.saveClient(anna, 'Anna');
    await syncBoth();
    phone.setPast(5000);
    phone.saveClient(anna, 'phone');
    tablet.saveClient(anna, 'tablet');
    await syncBoth();
    expect(names()).toEqual(['tablet', 'tablet']);
  });

  it('keep the later of two edits though the earlier one is stored after it', async () => {
    phone.setPast(3 * HOUR);
    phone.saveClient(anna, 'Anna');
    phone.saveSetting('company.name', 'Berg');
    await syncBoth();
    tablet.setPast(2 * HOUR);
    phone.setPast(HOUR);
    for (const device of [tablet, phone]) {
      const isLater = device === phone;
      device.saveClient(anna, isLater ? 'later' : 'earlier');
      device.saveSetting('company.name', isLater ? 'later' : 'earlier');
    }
    await syncWith(tablet, () => phone.sync());
    await syncBoth();
    expect(names()).toEqual(['later', 'later']);
    expect([phone, tablet].map(device => device.setting('company.name'))).toEqual([
      'later',
      'later',
    ]);
  });

  it('keep an edit though the other one, started anew, has saved the same record without a change', async () => {
    tablet.setPast(2 * HOUR);
    tablet.saveClient(anna, 'Anna');
    await syncBoth();
    tablet.setPast(HOUR);
    tablet.saveClient(anna, 'Anna Berg');
    await tablet.sync();
    phone.saveClient(anna, 'Anna');
    phone.restart();
    await syncBoth();
    expect(names()).toEqual(['Anna Berg', 'Anna Berg']);
  });

  it('agree on a setting that both made for the first time', async () => {
    phone.saveSetting('company.name', 'Berg');
    tablet.saveSetting('company.name', 'Berg Ltd');
    await Promise.all([phone.sync(), tablet.sync()]);
    await syncBoth();
    const settings = [phone, tablet].map(device => device.setting('company.name'));
    expect(new Set(settings).size).toBe(1);
    phone.saveSetting('company.name', 'Berg & Sons');
    await syncBoth();
    expect(tablet.setting('company.name')).toBe('Berg & Sons');
  });

  it('keep what one of them has saved while the other slept, just about to save', async () => {
    phone.saveDocument(anna, 'Wall');
    await syncBoth();
    const line = (remoteId: string) => ({ remoteId, rate: 1, quantity: 1 });
    phone.save(RInvoice, { remoteId: anna, items: [line('phone')] });
    const { server } = phone.network;
    const { copiesOf } = server;
    server.copiesOf = async (...asked) => {
      const copies = await copiesOf(...asked);
      server.copiesOf = copiesOf;
      tablet.save(RInvoice, { remoteId: anna, items: [line('tablet')] });
      await tablet.sync();
      phone.setClock(HOUR);
      return copies;
    };
    await phone.sync();
    const lines = phone.document(anna)?.items.map(({ remoteId }) => remoteId);
    expect(lines?.sort()).toEqual(['phone', 'tablet']);
  });
});

it('fetches nothing again that it has looked at twice', async () => {
  phone.saveDocument(anna, 'Garden wall');
  await phone.sync();
  await new Promise(resolve => setTimeout(resolve, 300));
  await phone.sync();
  const answers = vi.spyOn(phone.network.server, 'changedAfter');
  await phone.sync({ only: documentsTable });
  expect(await answers.mock.results[0]!.value).toMatchObject({ records: [] });
});

it('takes any name that a record may come with', async () => {
  const ids = ['constructor', 'toString', '__proto__'];
  for (const id of ids) phone.saveClient(id, id);
  await syncBoth();
  for (const id of ids) tablet.saveClient(id, `${id} 2`);
  await syncBoth();
  expect(ids.map(id => phone.client(id)?.billingName)).toEqual(ids.map(id => `${id} 2`));
});

it.each([
  ['stored', { remoteId: 'line', code: 12 }],
  ['read', null],
])('brings everything else when one record of the server can’t be %s', async (_, line) => {
  phone.saveDocument('broken', 'Shed');
  phone.saveDocument(anna, 'Garden wall');
  await phone.sync();
  const { server } = phone.network;
  const { parseObject } = (await server.copiesOf('Invoice', ['broken'])).get('broken')!;
  // Inside of lists the server checks nothing.
  await server.save([parseObject.set('items', [line])!]);
  await tablet.sync();
  expect([tablet.documentTitle('broken'), tablet.documentTitle(anna)]).toEqual([
    undefined,
    'Garden wall',
  ]);
});

it('sends everything else when the server refuses one record, and that one again later', async () => {
  phone.saveDocument('refused', 'Shed');
  await phone.sync();
  phone.saveDocument('refused', 'Shed with a door');
  phone.saveDocument(anna, 'Garden wall');
  phone.saveClient(anna, 'Anna');
  const { server } = phone.network;
  const { save } = server;
  server.save = async objects => {
    server.save = save;
    // Support removes it just before the phone's edit arrives.
    const { parseObject } = (await server.copiesOf('Invoice', ['refused'])).get('refused')!;
    await parseObject.destroy({ sessionToken: phone.sessionToken });
    return save(objects);
  };
  await phone.sync();
  expect(phone.database.unpushed('RInvoice')).toEqual(['refused']);
  await tablet.sync();
  expect([tablet.documentTitle(anna), tablet.client(anna)?.billingName]).toEqual([
    'Garden wall',
    'Anna',
  ]);
  await syncBoth();
  expect(tablet.documentTitle('refused')).toBe('Shed with a door');
});

describe('a server that fails', () => {
  const failAt = (isMeant: (body: string) => boolean) => {
    const ask = globalThis.fetch;
    const failure = { code: 1, error: 'Internal server error' };
    return vi
      .spyOn(globalThis, 'fetch')
      .mockImplementation(async (url, request) =>
        isMeant(String(request?.body))
          ? new Response(JSON.stringify(failure), { status: 500 })
          : ask(url, request),
      );
  };

  it('at one record gets all others, and doesn’t keep a login from its end', async () => {
    phone.saveDocument('broken', 'Broken');
    phone.saveDocument(anna, 'Garden wall');
    phone.saveClient(anna, 'Anna');
    const fetched = failAt(body => body.includes('"Broken"'));
    await phone.sync({ isFull: true });
    fetched.mockRestore();
    expect(phone.database.unpushed('RInvoice')).toEqual(['broken']);
    await tablet.sync();
    expect([tablet.documentTitle(anna), tablet.client(anna)?.billingName]).toEqual([
      'Garden wall',
      'Anna',
    ]);
    await syncBoth();
    expect(tablet.documentTitle('broken')).toBe('Broken');
  });

  it('at all of them ends the run', async () => {
    for (const name of ['Ann', 'Ben', 'Cleo', 'Dan', 'Eve']) phone.saveClient(name, name);
    const fetched = failAt(body => body.includes('billingName'));
    await expect(phone.sync()).rejects.toThrow('Internal server error');
    fetched.mockRestore();
    expect(phone.database.unpushed('RClient')).toHaveLength(5);
  });
});

it.each([
  ['never came', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['was a gateway’s', async () => new Response('<html>Bad gateway</html>', { status: 502 })],
])('makes no second document when the answer to the first save %s', async (_, answer) => {
  phone.saveDocument(anna, 'Garden wall');
  const ask = globalThis.fetch;
  const fetched = vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, request) => {
    const reply = await ask(url, request);
    if (!String(url).endsWith('/batch')) return reply;
    fetched.mockRestore();
    return answer();
  });
  await phone.sync().catch(() => undefined);
  await phone.sync();
  const found = await phone.network.server.changedAfter('Invoice');
  expect(found.records).toHaveLength(1);
  expect(phone.database.hasUnpushed()).toBe(false);
});

it('sends what a full disk refuses to keep, and fetches again what it forgot', async () => {
  tablet.saveClient(anna, 'Anna');
  await tablet.sync();
  const { database } = phone;
  database.flushed = () => Promise.reject(new Error('The browser refuses to store changes'));
  phone.saveDocument(anna, 'Garden wall');
  await phone.sync();
  await tablet.sync();
  expect(tablet.documentTitle(anna)).toBe('Garden wall');
  expect(database.all(RPullPosition)).toHaveLength(0);
});

it('looks after a save only as long as another device’s may still run over it', async () => {
  phone.saveDocument(anna, 'Wall');
  await phone.sync();
  phone.saveDocument(anna, 'Garden wall');
  await syncBoth();
  expect(phone.database.watched('RInvoice')).toEqual([anna]);
  const now = Date.now();
  const later = vi.spyOn(Date, 'now').mockReturnValue(now + 3 * 60_000);
  await phone.sync();
  later.mockRestore();
  expect(phone.database.watched('RInvoice')).toEqual([]);
});

describe('a wrong clock', () => {
  it.each([
    ['ahead', 24 * HOUR],
    ['behind', -24 * HOUR],
  ])('that is %s on one device costs no edit on the other', async (_, offset) => {
    tablet.setClock(offset);
    tablet.saveClient(anna, 'first');
    await tablet.sync();
    await syncBoth();
    phone.saveClient(anna, 'second');
    await syncBoth();
    expect(names()).toEqual(['second', 'second']);
    tablet.saveClient(anna, 'third');
    await syncBoth();
    expect(names()).toEqual(['third', 'third']);
  });

  it('that is set back costs no edit on the same device', async () => {
    phone.saveClient(anna, 'first');
    await phone.sync();
    phone.setClock(-HOUR);
    phone.saveClient(anna, 'second');
    await syncBoth();
    expect(names()).toEqual(['second', 'second']);
  });
});

describe('a failure half-way', () => {
  it('loses neither the edit that was sent nor the one typed after it', async () => {
    phone.saveClient(anna, 'sent');
    phone.network.fail({ kind: 'after', call: 'save' });
    await expect(phone.sync()).rejects.toThrow('Network request failed');
    await tablet.sync();
    expect(tablet.client(anna)?.billingName).toBe('sent');
    phone.setClock(-HOUR);
    phone.saveClient(anna, 'typed later');
    phone.network.fail({ kind: 'before', call: 'save' });
    await expect(phone.sync()).rejects.toThrow('Network request failed');
    await syncBoth();
    expect(names()).toEqual(['typed later', 'typed later']);
  });
});

describe('a client who pays and signs online', () => {
  const items = [{ remoteId: 'wall', rate: 100, quantity: 1 }];
  const invoice = { remoteId: anna, items, total: 100, balanceDue: 100 };
  let client: ReturnType<typeof clientOf>;
  beforeEach(async () => {
    phone.saveDocument(anna, 'Wall');
    phone.save(RInvoice, invoice);
    await syncBoth();
    client = clientOf(phone.sessionToken);
  });

  const isKept = async () => {
    await syncBoth();
    for (const device of [phone, tablet]) {
      expect(device.document(anna)).toMatchObject({
        title: 'Garden wall',
        balanceDue: 60,
        payments: [{ amount: 40, transactionId: 'online' }],
        signature: 'Anna',
        setting: { estimateSignedText: 'Anna' },
      });
    }
  };
  const payAndSign = async () => {
    await client.pay(anna, 40, 'online');
    await client.sign(anna, 'Anna');
  };

  it('keeps a document that is deleted by somebody who doesn’t know of the payment', async () => {
    await client.pay(anna, 40, 'online');
    phone.save(RInvoice, { ...phone.document(anna)!, deleted: true });
    await syncBoth();
    for (const device of [phone, tablet]) {
      expect(device.document(anna)).toMatchObject({ deleted: false, balanceDue: 60 });
    }

    phone.save(RInvoice, { ...phone.document(anna)!, deleted: true });
    await syncBoth();
    expect(tablet.document(anna)?.deleted).toBe(true);
  });

  it('lets a document go whose payment was taken back first', async () => {
    await client.pay(anna, 40, 'online');
    await syncBoth();
    phone.save(RInvoice, { ...phone.document(anna)!, payments: [], balanceDue: 100 });
    phone.save(RInvoice, { ...phone.document(anna)!, deleted: true });
    await syncBoth();
    for (const device of [phone, tablet]) expect(device.document(anna)?.deleted).toBe(true);
  });

  it('keeps both through the owner’s first edit and the second', async () => {
    await payAndSign();
    phone.saveDocument(anna, 'Garden');
    await phone.sync();
    expect(phone.document(anna)?.balanceDue).toBe(60);
    phone.saveDocument(anna, 'Garden wall');
    await isKept();
  });

  it('keeps both when the owner types while they come in', async () => {
    await payAndSign();
    const { changedAfter } = phone.network.server;
    phone.network.server.changedAfter = async (className, position) => {
      const page = await changedAfter(className, position);
      if (className === 'Invoice') setTimeout(() => phone.saveDocument(anna, 'Garden wall'), 0);
      return page;
    };
    await phone.sync();
    phone.network.server.changedAfter = changedAfter;
    await isKept();
  });

  it('keeps both when that happens just while an edit is being saved', async () => {
    const { setting } = phone.saveDocument(anna, 'Garden wall');
    phone.save(RInvoice, { remoteId: anna, setting: { ...setting!, comment: 'Ring twice' } });
    const { save } = phone.network.server;
    phone.network.server.save = async objects => {
      await payAndSign();
      return save(objects);
    };
    await phone.sync();
    phone.network.server.save = save;
    // The server's stamp is here by now, but not what the client did.
    phone.saveDocument(anna, 'Garden wall');
    await isKept();
    expect(tablet.document(anna)?.setting?.comment).toBe('Ring twice');
  });

  it('keeps the payment when the owner is just removing another one', async () => {
    const cash = { amount: 10, date: new Date(), paymentMethod: 'cash' };
    phone.save(RInvoice, { remoteId: anna, payments: [cash], balanceDue: 90 });
    await syncBoth();
    phone.save(RInvoice, { remoteId: anna, payments: [], balanceDue: 100 });
    await syncWith(phone, () => client.pay(anna, 40, 'online'));
    await syncBoth();
    for (const device of [phone, tablet]) {
      expect(device.document(anna)).toMatchObject({
        balanceDue: 60,
        payments: [{ amount: 40, transactionId: 'online' }],
      });
    }
  });

  describe('when the owner corrects another payment', () => {
    const cash = { amount: 10, date: new Date(), paymentMethod: 'cash' };
    const corrected = { ...cash, amount: 20 };
    beforeEach(async () => {
      phone.save(RInvoice, { remoteId: anna, payments: [cash], balanceDue: 90 });
      await syncBoth();
      phone.save(RInvoice, { remoteId: anna, payments: [corrected], balanceDue: 80 });
    });
    const amounts = (device: Device) =>
      device
        .document(anna)
        ?.payments.map(({ amount }) => amount)
        .sort();

    it('keeps what the client pays just before the correction arrives', async () => {
      const { server } = phone.network;
      const { save } = server;
      server.save = async objects => {
        await client.pay(anna, 1, 'online');
        return save(objects);
      };
      await phone.sync();
      server.save = save;
      await syncBoth();
      for (const device of [phone, tablet]) {
        expect(amounts(device)).toEqual([1, 20]);
        expect(device.document(anna)?.balanceDue).toBe(79);
      }
    });

    it('has the correction once, though its answer was lost', async () => {
      phone.network.fail({ kind: 'after', call: 'save' });
      await expect(phone.sync()).rejects.toThrow('Network request failed');
      phone.restart();
      await client.pay(anna, 40, 'online');
      await tablet.sync();
      expect(amounts(tablet)).toEqual([20, 40]);
      await syncBoth();
      expect([phone, tablet].map(amounts)).toEqual([
        [20, 40],
        [20, 40],
      ]);
    });
  });

  it('keeps both from an editor that was open all the time', async () => {
    const editor = phone.open(anna);
    await payAndSign();
    tablet.save(RInvoice, { remoteId: anna, poNumber: '7' });
    await syncBoth();
    editor.type({ title: 'Garden wall' });
    editor.save();
    await isKept();
    expect(tablet.document(anna)?.poNumber).toBe('7');
  });
});

describe('the money of an invoice', () => {
  const line = (remoteId: string, rate: number) => ({ remoteId, rate, quantity: 1 });
  const save = (device: Device, items: ReturnType<typeof line>[], paid: number[] = []) => {
    const total = items.reduce((sum, { rate }) => sum + rate, 0);
    device.save(RInvoice, {
      remoteId: anna,
      items,
      payments: paid.map(amount => ({ amount, date: new Date(0), paymentMethod: 'cash' })),
      subtotal: total,
      taxAmount: 0,
      total,
      balanceDue: paid.reduce((rest, amount) => rest - amount, total),
    });
  };
  const prices = (device: Device) => device.document(anna)!.items.map(({ rate }) => rate);
  beforeEach(async () => {
    phone.setPast(4 * HOUR);
    phone.saveDocument(anna, 'Wall');
    save(phone, [line('a', 100)]);
    phone.setPast(0);
    await syncBoth();
  });

  it.each<[string, number[], number[], () => unknown]>([
    ['a client pays', [110], [10, 40], () => clientOf(phone.sessionToken).pay(anna, 40, 'online')],
    [
      'the tablet adds a line',
      [110, 25],
      [10],
      async () => {
        save(tablet, [line('a', 100), line('b', 25)]);
        await tablet.sync();
      },
    ],
  ])('is whole and adds up when %s while the phone is saving', async (_, rates, paid, change) => {
    phone.setClock(-HOUR);
    phone.saveClient(anna, 'Anna');
    await phone.sync();
    save(phone, [line('a', 110)], [10]);
    await syncWith(phone, change);
    await syncBoth(3);
    for (const device of [phone, tablet]) {
      const { items, payments, total, balanceDue, updated } = device.document(anna)!;
      // Later than now, it would win over what is typed next elsewhere.
      expect(updated.getTime()).toBeLessThan(Date.now() + 10_000);
      expect(prices(device)).toEqual(rates);
      expect(payments.map(({ amount }) => amount).sort()).toEqual(paid);
      const sum = items.reduce((all, { rate }) => all + rate!, 0);
      expect(total).toBe(sum);
      expect(balanceDue).toBe(payments.reduce((rest, { amount }) => rest - amount, sum));
    }
  });

  it('gets quiet though the server has no room to note when each line was written', async () => {
    const write = (device: Device, name: string) => {
      for (let count = 1; count <= 80; count++) {
        const { items } = device.document(anna)!;
        save(device, [...(items as ReturnType<typeof line>[]), line(`${name}${count}`, count)]);
      }
    };
    write(phone, 'phone');
    write(tablet, 'tablet');
    await syncBoth(3);
    expect([phone, tablet].map(device => prices(device).length)).toEqual([161, 161]);
    expect(await phone.sync()).toMatchObject([{ didPush: 0 }, { didPush: 0 }, { didPush: 0 }]);
    expect(await tablet.sync()).toMatchObject([{ didPush: 0 }, { didPush: 0 }, { didPush: 0 }]);
  });

  describe('taken back to an older version by the backend', () => {
    const stored = async () =>
      (await phone.network.server.copiesOf('Invoice', [anna])).get(anna)!.parseObject;
    beforeEach(async () => {
      save(phone, [line('a', 110)]);
      await phone.sync();
      const { setting, items, total, balanceDue } = (await stored()).attributes;
      save(phone, [line('a', 120)]);
      await phone.sync();
      await tablet.sync();
      const restored = { setting, items, total, balanceDue, updated: Date.now() };
      await phone.network.server.save([(await stored()).set(restored)!]);
    });

    it('is so on all devices', async () => {
      await syncBoth();
      save(tablet, [line('a', 110), line('b', 1)]);
      await syncBoth();
      expect([phone, tablet].map(prices)).toEqual([
        [110, 1],
        [110, 1],
      ]);
    });

    it('stays so when the device with the newer one comes back late', async () => {
      // What the app does there after it has asked for the older version.
      tablet.database.write(writer => writer.giveWay(RInvoice, anna));
      await tablet.sync();
      tablet.database.write(writer => writer.claim(RInvoice, anna));
      tablet.save(RInvoice, { remoteId: anna, poNumber: '7' });
      await tablet.sync();
      await syncBoth();
      expect([phone, tablet].map(prices)).toEqual([[110], [110]]);
      expect(phone.document(anna)?.poNumber).toBe('7');
    });
  });

  it('follows a program that leaves no notes, and yet keeps what was written after that', async () => {
    const edit = async (title: string) => {
      const { server } = phone.network;
      const { parseObject } = (await server.copiesOf('Invoice', [anna])).get(anna)!;
      // Clocks are a little apart.
      await server.save([parseObject.set({ title, updated: Date.now() + 5000 })!]);
    };
    phone.saveDocument(anna, 'Garden wall');
    await phone.sync();
    tablet.setPast(HOUR);
    tablet.saveDocument(anna, 'written before');
    // What stood there before the phone's edit.
    await edit('Wall');
    await syncBoth();
    expect([phone, tablet].map(device => device.documentTitle(anna))).toEqual(['Wall', 'Wall']);
    phone.saveDocument(anna, 'written after');
    await syncBoth();
    expect(tablet.documentTitle(anna)).toBe('written after');
  });

  it.each([
    ['to another one', 1000],
    ['back to the one before', 100],
  ])('keeps a price that was corrected %s after a lost answer', async (_, corrected) => {
    save(phone, [line('a', 10)]);
    phone.network.fail({ kind: 'after', call: 'save' });
    await expect(phone.sync()).rejects.toThrow('Network request failed');
    save(phone, [line('a', corrected)]);
    await clientOf(phone.sessionToken, true).pay(anna, 5, 'online');
    await syncBoth();
    expect([phone, tablet].map(prices)).toEqual([[corrected], [corrected]]);
  });

  it.each([
    ['phone', () => [phone, tablet]],
    ['tablet', () => [tablet, phone]],
  ])('keeps the price that was given last, when the %s syncs first', async (_, order) => {
    phone.setPast(3 * HOUR);
    save(phone, [line('a', 110)]);
    tablet.setPast(2 * HOUR);
    save(tablet, [line('a', 120)]);
    phone.setPast(HOUR);
    phone.save(RInvoice, { remoteId: anna, poNumber: '7' });
    for (const device of order()) {
      await device.sync();
      await clientOf(phone.sessionToken, true).pay(anna, 5, device === phone ? 'one' : 'two');
    }
    await syncBoth();
    expect([phone, tablet].map(prices)).toEqual([[120], [120]]);
    expect(tablet.document(anna)?.poNumber).toBe('7');
  });
});

it.each([
  ['opened', 'failed_to_send'],
  ['email_limit_reached', 'sent'],
])('never takes an e-mail’s state back from %s to %s', async (known, late) => {
  const only = syncedTables.filter(({ ParseClassName }) => ParseClassName === 'Msg');
  const note = (device: Device, eventType: string) =>
    device.save(RMsg, {
      remoteId: anna,
      sendTime: 1,
      status: { eventType, eventTime: new Date() },
    });
  note(phone, 'sending');
  await phone.sync({ only });
  await tablet.sync({ only });
  note(tablet, known);
  await tablet.sync({ only });
  note(phone, late);
  await phone.sync({ only });
  await tablet.sync({ only });
  for (const { database } of [phone, tablet]) {
    expect(database.get(RMsg, anna)?.status?.eventType).toBe(known);
  }
});

describe('an edit whose sending failed', () => {
  it('still counts as the later one', async () => {
    phone.setPast(2 * HOUR);
    phone.saveClient(anna, 'Anna');
    await syncBoth();
    tablet.setPast(HOUR);
    tablet.saveClient(anna, 'earlier');
    phone.setPast(0);
    phone.saveClient(anna, 'later');
    phone.network.fail({ kind: 'before', call: 'save' });
    await expect(phone.sync()).rejects.toThrow('Network request failed');
    await tablet.sync();
    await syncBoth();
    expect(names()).toEqual(['later', 'later']);
  });

  it('is not taken for the one that another device has sent meanwhile', async () => {
    phone.saveDocument(anna, 'Wall');
    await syncBoth();
    phone.saveDocument(anna, 'Garden wall');
    tablet.save(RInvoice, { remoteId: anna, poNumber: '7' });
    // Both bring their edits together with this one.
    await clientOf(phone.sessionToken, true).pay(anna, 5, 'online');
    phone.network.fail({ kind: 'before', call: 'save' });
    await expect(phone.sync()).rejects.toThrow('Network request failed');
    await tablet.sync();
    await syncBoth();
    for (const device of [phone, tablet]) {
      expect(device.document(anna)).toMatchObject({ title: 'Garden wall', poNumber: '7' });
    }
  });
});

describe('a lost answer', () => {
  it('does not bring back an edit that another device has built upon', async () => {
    phone.setClock(HOUR);
    phone.saveClient(anna, 'sent');
    phone.network.fail({ kind: 'after', call: 'save' });
    await expect(phone.sync()).rejects.toThrow('Network request failed');
    await tablet.sync();
    tablet.saveClient(anna, 'sent, and built upon');
    await tablet.sync();
    await syncBoth();
    expect(names()).toEqual(['sent, and built upon', 'sent, and built upon']);
  });
});

describe('an edit during a run', () => {
  it('stays when it is typed between the decision to pull and the storing', async () => {
    phone.saveClient(anna, 'first');
    await syncBoth();
    tablet.saveClient(anna, 'from the tablet');
    await tablet.sync();
    const { changedAfter } = phone.network.server;
    phone.network.server.changedAfter = async (className, position) => {
      const page = await changedAfter(className, position);
      if (className === 'Client') setTimeout(() => phone.saveClient(anna, 'typed meanwhile'), 0);
      return page;
    };
    await phone.sync();
    phone.network.server.changedAfter = changedAfter;
    await syncBoth();
    expect(names()).toEqual(['typed meanwhile', 'typed meanwhile']);
  });

  it('stays, and goes out with the next one', async () => {
    phone.saveClient(anna, 'first');
    await syncBoth();
    tablet.saveClient(anna, 'from the tablet');
    await tablet.sync();
    let typing: Promise<void> | undefined;
    const type = () => void phone.saveClient(anna, 'typed meanwhile');
    const onStatus = (status: string) => {
      // Just when the records from the server are about to be stored.
      if (status === '→ Client') {
        typing = new Promise(resolve => setTimeout(resolve, 1)).then(type);
      }
    };
    await phone.sync({ onStatus });
    await typing;
    expect(phone.client(anna)?.billingName).toBe('typed meanwhile');
    await syncBoth();
    expect(names()).toEqual(['typed meanwhile', 'typed meanwhile']);
  });

  it('keeps another device from missing what was saved between its fetch and its push', async () => {
    await syncBoth();
    phone.saveClient(crypto.randomUUID(), 'Somebody else');
    const pulling = phone.sync({
      onStatus: status => {
        if (status.startsWith('↑')) pending ??= tabletSaves();
      },
    });
    let pending: Promise<unknown> | undefined;
    const tabletSaves = async () => {
      tablet.saveClient(anna, 'Anna');
      await tablet.sync();
    };
    await pulling;
    await pending;
    await phone.sync();
    expect(phone.client(anna)?.billingName).toBe('Anna');
  });

  it('never writes into data that was reset meanwhile', async () => {
    tablet.saveClient(anna, 'Anna');
    await tablet.sync();
    const running = phone.sync({
      onStatus: status => status === '→ Client' && phone.database.reset(),
    });
    await expect(running).rejects.toThrow('Sync stopped');
    expect(phone.database.isEmpty()).toBe(true);
  });
});

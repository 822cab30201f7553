import { afterAll, beforeAll, expect, it } from 'vitest';
import type { TestBackend } from '../../../local-backend/testing.mjs';
import { getInvoiceTotal, getRemainingBalance } from '../../domain/calculation';
import type { CalculationDocument } from '../../domain/universalInvoice';
import { RClient, RInvoice, RSetting } from '../../models/database';
import { isNetworkError } from '../errors';
import { clientOf, createDevice, type Device, endSession, startSyncBackend } from './testing';

// Three devices and a paying client live through a random story each. `npm run test:sync -- --runs 500`
// tells more of them, `-- --seed 17 --runs 1` one that went wrong.
const firstSeed = Number(process.env.SYNC_SEED ?? 1);
const runs = Number(process.env.SYNC_RUNS ?? 60);
const AT_ONCE = 6;
const STEPS = 32;
const MINUTE = 60_000;

let backend: TestBackend;
beforeAll(async () => {
  backend = await startSyncBackend();
});
afterAll(() => backend.stop());

function randomFrom(seed: number) {
  let state = seed;
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
  const below = (limit: number) => Math.floor(next() * limit);
  return {
    below,
    chance: (share: number) => next() < share,
    pick: <T>(of: readonly T[]) => of[below(of.length)]!,
  };
}

const withFigures = (document: RInvoice): RInvoice => {
  const calculated = document as CalculationDocument;
  const total = getInvoiceTotal(calculated).toNumber();
  return { ...document, total, balanceDue: getRemainingBalance(calculated).toNumber() };
};

type Editor = ReturnType<Device['open']>;

async function tellStory(seed: number): Promise<void> {
  const random = randomFrom(seed);
  const owner = await backend.newUser();
  const signIn = async (): Promise<string> => {
    const { email: username, password } = owner;
    const login = backend.call('POST', '/api/v3/app/login', { username, password });
    const { session } = (await login) as { session: { sessionToken: string } };
    return session.sessionToken;
  };
  const actors = await Promise.all(
    ['A', 'B', 'C'].map(async name => {
      const token = await signIn();
      return { name, token, device: createDevice(token), editor: undefined as Editor | undefined };
    }),
  );
  type Actor = (typeof actors)[number];
  const client = clientOf(owner.sessionToken, seed % 2 === 0);

  const newIds = (): string[] => [crypto.randomUUID(), crypto.randomUUID()];
  const [clients, documents] = [newIds(), newIds()];
  const keys = [...clients, 'company.name', ...documents];
  const story: string[] = [];
  let written = 0;
  /** Every name, title, value and price that was given, and the one that its author saw. */
  const madeFrom = new Map<string, string | null | undefined>();
  const last = new Map<string, string>();
  const lines = new Map(documents.map(id => [id, [] as string[]]));
  const payments = new Map(documents.map(id => [id, [] as string[]]));
  const signatures = new Map<string, string>();
  /** Clocks were set anew, so that nobody can tell any more which of two edits was the later one. */
  let isTimeKnown = true;

  const priceOf = (document: RInvoice | null | undefined, line: string) =>
    document?.items.find(({ remoteId }) => remoteId === line)?.rate?.toString();
  const read = ({ device }: Actor, key: string) =>
    device.document(key)?.title ?? device.client(key)?.billingName ?? device.setting(key);

  function write(actor: Actor, key: string, text: string, seen = read(actor, key)) {
    madeFrom.set(text, seen);
    last.set(key, text);
  }

  /** The document with a price that no line ever had. */
  function withPrice(actor: Actor, document: RInvoice, line: string): RInvoice {
    const rate = ++written;
    write(actor, line, `${rate}`, priceOf(document, line));
    const items = document.items.map(item => (item.remoteId === line ? { ...item, rate } : item));
    return withFigures({ ...document, items });
  }

  function edit(actor: Actor) {
    const { device, name } = actor;
    // Mostly the one that all of them know from the start.
    const key = random.chance(0.5) ? documents[0]! : random.pick(keys);
    const text = `${name}.${++written}`;
    let verb = 'edits';
    if (documents.includes(key)) {
      const document = device.document(key);
      // Nobody else can know of it before its first sync.
      if (!document && name !== 'AB'[documents.indexOf(key)]) return;
      if (!document || random.chance(0.4)) {
        write(actor, key, text);
        device.saveDocument(key, text);
      } else if (document.items.length > 0 && random.chance(0.45)) {
        const { remoteId } = random.pick(document.items);
        verb = `corrects the price of ${remoteId} in`;
        device.save(RInvoice, withPrice(actor, document, remoteId));
      } else if (random.chance(0.6)) {
        verb = 'adds a line to';
        lines.get(key)!.push(text);
        const items = [...document.items, { remoteId: text, rate: 0, quantity: 1 }];
        device.save(RInvoice, withPrice(actor, { ...document, items }, text));
      } else {
        const amount = ++written;
        const own = document.payments.find(({ notes }) => notes?.startsWith(name));
        const isCorrection = own && random.chance(0.5);
        verb = isCorrection ? `corrects the payment ${own.notes} in` : 'notes a payment in';
        if (!isCorrection) payments.get(key)!.push(text);
        const payment = isCorrection
          ? { ...own, amount }
          : { amount, notes: text, date: new Date(), paymentMethod: 'cash' };
        write(actor, payment.notes!, `${amount}`, isCorrection ? `${own.amount}` : undefined);
        const paid = [...document.payments.filter(each => each !== own || !isCorrection), payment];
        device.save(RInvoice, withFigures({ ...document, payments: paid }));
      }
    } else {
      write(actor, key, text);
      if (!clients.includes(key)) device.saveSetting(key, text);
      else if (random.chance(0.15)) {
        verb = 'deletes';
        device.save(RClient, { remoteId: key, billingName: text, deleted: true });
      } else device.saveClient(key, text);
    }
    story.push(`${name} ${verb} ${keys.indexOf(key)}: ${text}`);
  }

  /** Opens a document, types into the one that is open, or saves it. */
  function useEditor(actor: Actor) {
    const { device, name, editor } = actor;
    if (!editor) {
      const id = documents.find(key => device.document(key));
      if (id) actor.editor = device.open(id);
      story.push(`${name} opens ${id ? keys.indexOf(id) : 'nothing'}`);
      return;
    }
    const { document } = editor;
    const { remoteId } = document;
    const text = `${name}.${++written}`;
    if (random.chance(0.5)) {
      write(actor, remoteId, text, document.title);
      editor.type({ title: text });
    } else if (document.items.length > 0 && random.chance(0.6)) {
      editor.type(withPrice(actor, document, random.pick(document.items).remoteId));
    } else {
      lines.get(remoteId)!.push(text);
      const items = [...document.items, { remoteId: text, rate: 0, quantity: 1 }];
      editor.type(withPrice(actor, { ...document, items }, text));
    }
    editor.save();
    if (random.chance(0.5)) actor.editor = undefined;
    story.push(`${name} types into the open ${keys.indexOf(remoteId)}: ${text}`);
  }

  async function sync(actor: Actor) {
    const { device, name } = actor;
    const fails = random.chance(0.35);
    const failure = random.chance(0.5)
      ? ({ kind: 'after', call: 'save' } as const)
      : { kind: random.pick(['before', 'after'] as const), after: random.below(8) };
    device.network.fail(fails ? failure : undefined);
    const isFull = random.chance(0.1);
    const outcome = await device.sync({ isFull }).then(
      () => 'syncs',
      async error => {
        if (isNetworkError(error)) return 'fails to sync';
        if (error.code !== 209) throw error;
        actor.token = await signIn();
        device.signIn(actor.token);
        return 'has to sign in again';
      },
    );
    story.push(`${name} ${outcome}${isFull ? ' fully' : ''}`);
  }

  async function actAsClient() {
    const id = random.pick(documents);
    const text = `client.${story.length}`;
    if (random.chance(0.7)) {
      if (!(await client.pay(id, 5, text))) return;
      payments.get(id)!.push(text);
    } else {
      if (!(await client.sign(id, text))) return;
      signatures.set(id, text);
    }
    story.push(`the client pays or signs ${keys.indexOf(id)}: ${text}`);
  }

  function setClock({ device, name }: Actor) {
    const hours = random.below(49) - 24;
    device.setClock(hours * 60 * MINUTE);
    story.push(`${name} has its clock ${hours} h off`);
  }

  for (const actor of actors) setClock(actor);
  const [{ device: maker }] = actors as [Actor, Actor, Actor];
  maker.setPast((STEPS + 1) * MINUTE);
  const shared = maker.saveDocument(documents[0]!, 'shared');
  last.set(documents[0]!, 'shared');
  lines.get(documents[0]!)!.push('first');
  const items = [{ remoteId: 'first', rate: 0, quantity: 1 }];
  maker.save(RInvoice, withPrice(actors[0]!, { ...shared, items }, 'first'));
  for (const { device } of actors) await device.sync();

  for (let step = 0; step < STEPS; step++) {
    // A minute between two steps, however quickly the story is told.
    for (const { device } of actors) device.setPast((STEPS - step) * MINUTE);
    const actor = random.pick(actors);
    const what = random.below(20);
    if (what < 7) edit(actor);
    else if (what < 10) useEditor(actor);
    else if (what < 14) await sync(actor);
    else if (what < 16) await actAsClient();
    else if (what < 17) {
      await endSession(actor.token);
      story.push(`${actor.name}'s session ends`);
    } else if (what < 19) {
      const areAllAtOnce = seed % 4 === 1;
      const syncing = Promise.all([
        ...(areAllAtOnce ? actors : [random.pick(actors)]).map(sync),
        actAsClient(),
      ]);
      // Somebody types on.
      edit(actor);
      await syncing;
    } else if (seed % 4 === 0) {
      setClock(actor);
      isTimeKnown = false;
    }
  }

  const syncAtLast = async ({ device }: Actor) => {
    device.network.fail();
    await device.sync().catch(async error => {
      if (error.code !== 209) throw error;
      device.signIn(await signIn());
      await device.sync();
    });
  };
  for (let round = 0; round < 3; round++) for (const actor of actors) await syncAtLast(actor);

  const told = `seed ${seed}\n${story.join('\n')}`;
  for (const key of keys) {
    const which = `${keys.indexOf(key)}, ${told}`;
    const type = (
      documents.includes(key) ? RInvoice : clients.includes(key) ? RClient : RSetting
    ) as typeof RInvoice;
    const [first, ...others] = actors.map(({ device }) => device.database.get(type, key));
    for (const other of others) expect(other, `all agree on ${which}`).toEqual(first);
    const end = read(actors[0]!, key);
    const isLast = (what: string, end: string | null | undefined) => {
      if (isTimeKnown) {
        expect(end, `the last edit stays in ${what} of ${which}`).toBe(last.get(what));
      }
      // Whatever the clocks say, an edit made in the knowledge of another never gives way to it.
      const later = end && [...madeFrom].find(([, from]) => from === end);
      expect(later, `nothing newer than ${end} is gone from ${what} of ${which}`).toBeFalsy();
    };
    isLast(key, end);
    if (!first || type !== RInvoice) continue;
    for (const { remoteId } of first.items) isLast(remoteId, priceOf(first, remoteId));
    const codes = first.items.map(item => item.remoteId).sort();
    expect(codes, `every line is in ${which}`).toEqual(lines.get(key)!.sort());
    const paid = first.payments.map(({ transactionId, notes }) => transactionId || notes);
    expect(paid.sort(), `every payment is in ${which}`).toEqual(payments.get(key)!.sort());
    for (const { notes, amount } of first.payments) if (notes) isLast(notes, `${amount}`);
    if (signatures.has(key)) expect(first.signature, which).toBe(signatures.get(key));
    expect(first, `adds up in ${which}`).toMatchObject(withFigures(first));
  }
  expect(
    actors.map(({ device }) => device.database.hasUnpushed()),
    told,
  ).toEqual([false, false, false]);
}

it(`ends in agreement, whatever happens (${runs} stories)`, {
  timeout: 60_000 + runs * 20_000,
}, async () => {
  const seeds = Array.from({ length: runs }, (_, index) => firstSeed + index);
  const failures: string[] = [];
  const teller = async () => {
    for (let seed = seeds.shift(); seed !== undefined; seed = seeds.shift()) {
      await tellStory(seed).catch(error => failures.push(error.message));
    }
  };
  await Promise.all(Array.from({ length: AT_ONCE }, teller));
  expect(failures).toEqual([]);
});

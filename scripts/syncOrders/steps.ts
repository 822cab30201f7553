import type { RInvoice } from '../../src/models/database/records';
import * as app from './devices';
import { addUp } from '../../src/models/documents/layDocumentChanges';
import { type Change, saved } from './server';
import {
  counted,
  isOrdered,
  later,
  LONG_AGO,
  type Made,
  names,
  NONE,
  type Options,
  type World,
} from './world';

const MINUTES = 180_000;

type Take = (world: World) => World | Promise<World>;

export interface Step {
  tell: string;
  /** What stories with the same steps in another order have in common. */
  kind: string;
  take: Take;
}

const withLines = (document: RInvoice, items: RInvoice['items']): RInvoice => {
  const next = { ...document, items };
  return { ...next, ...addUp(next) };
};

const withPayments = (document: RInvoice, payments: readonly object[]): RInvoice =>
  withLines({ ...document, payments } as RInvoice, document.items);

/** What the owner can write on a device. */
function editsOn(world: World, index: number, options: Options): Step[] {
  const name = names[index]!;
  const device = world.devices[index]!;
  const document = app.documentOf(device);
  const numberOf = (kind: string) => (world.counts[`${name} ${kind}`] ?? 0) + 1;
  const edit = (
    kind: string,
    tell: string,
    place: string,
    made: Made,
    change: (document: RInvoice) => Partial<RInvoice>,
  ): Step => ({
    kind,
    tell,
    take: before => app.write(before, index, place, made, change),
  });

  const title = `${name[0]}${numberOf('title')}`;
  const steps = [
    edit('title', `types the title ${title}`, 'title', [title, document.title!], () => ({ title })),
  ];
  // Typed and taken back before anybody heard of it, it is no edit.
  if (document.title !== 'Wall' && isOrdered(options) && !app.isUnpushed(device)) {
    const made: Made = ['Wall', document.title!];
    steps.push(
      edit('undo', 'types the first title again', 'title', made, () => ({ title: 'Wall' })),
    );
  }

  for (const { remoteId, rate } of document.items) {
    const price = (index + 1) * 100 + numberOf('price');
    steps.push(
      edit(
        'price',
        `sets the price of line ${remoteId} to ${price}`,
        remoteId,
        [`${price}`, `${rate}`],
        now =>
          withLines(
            now,
            now.items.map(line => (line.remoteId === remoteId ? { ...line, rate: price } : line)),
          ),
      ),
      edit('remove', `removes line ${remoteId}`, remoteId, [NONE, `${rate}`], now =>
        withLines(
          now,
          now.items.filter(line => line.remoteId !== remoteId),
        ),
      ),
    );
  }
  const remoteId = `${name[0]!.toLowerCase()}${numberOf('add')}`;
  const rate = (index + 1) * 10 + numberOf('add');
  const line = { remoteId, rate, quantity: 1, taxable: false } as RInvoice['items'][number];
  steps.push(
    edit('add', `adds line ${remoteId} for ${rate}`, remoteId, [`${rate}`, NONE], now =>
      withLines(now, [...now.items, line]),
    ),
  );

  const notes = `${name} ${numberOf('cash')}`;
  const cash = { amount: 3, notes, paymentMethod: 'cash', date: new Date(LONG_AGO) };
  steps.push(
    edit('cash', 'notes a payment of 3 in cash', notes, [notes, NONE], now =>
      withPayments(now, [...now.payments, cash]),
    ),
  );
  const noted = document.payments.find(payment => payment.notes)?.notes;
  if (noted) {
    steps.push(
      edit('uncash', `removes the payment of ${noted}`, noted, [NONE, noted], now =>
        withPayments(
          now,
          now.payments.filter(payment => payment.notes !== noted),
        ),
      ),
    );
  }
  return steps;
}

/** What a device can do to come into step with the server. */
function syncsOf(world: World, index: number): Step[] {
  const device = world.devices[index]!;
  const step = (
    kind: string,
    tell: string,
    act: (world: World, index: number) => ReturnType<Take>,
  ) => ({
    kind,
    tell,
    take: (before: World) => act(before, index),
  });
  const steps = [
    step('sync', 'syncs', app.sync),
    step('pull', 'pulls, and then its network goes', app.pull),
  ];
  if (device.flight) {
    steps.push(
      step('save', 'saves what it has looked up', app.save),
      step('lose', 'saves what it has looked up, but the answer gets lost', app.saveUnheard),
    );
  } else if (app.isUnpushed(device)) {
    steps.push(step('look', "looks up the server's copy, to save", app.look));
  }
  if (device.flight || device.isTrying) {
    steps.push(step('restart', 'is started anew', app.startAnew));
  }
  return steps;
}

function pay(world: World, isEdit: boolean): World {
  const { server, time, counts } = world;
  const payment = {
    amount: 5,
    transactionId: `payment ${counts.pay}`,
    paymentMethod: 'card',
    date: new Date(LONG_AGO),
  };
  const changes: Change[] = [
    ['add', 'payments', [payment]],
    ['set', 'balanceDue', (server.fields.balanceDue as number) - 5],
  ];
  if (isEdit) changes.push(['set', 'updated', time]);
  return { ...world, server: saved(server, changes, time) };
}

const wait = (world: World): World => ({
  ...later(world, MINUTES),
  // No answer comes after so long.
  devices: world.devices.map(device => ({ ...device, flight: undefined })),
});

/** Every way in which a story can go on. */
export function stepsOf(world: World, options: Options): Step[] {
  const { tick, most, only, clocks } = options;
  const isLeft = (what: string) => (world.counts[what] ?? 0) < (most[what] ?? Infinity);

  const steps = world.devices.flatMap((_, index) => {
    // Devices are alike: stories begin with the first.
    if (clocks.length === 0 && index > 0 && !world.counts[names[index - 1]!]) return [];
    const name = names[index]!;
    const by = ({ kind, tell, take }: Step, ...counts: string[]): Step => ({
      kind,
      tell: `${name} ${tell}`,
      take: before =>
        take(counts.reduce(counted, { ...before, counts: { ...before.counts, [name]: 1 } })),
    });
    const edits = isLeft('edit') ? editsOn(world, index, options) : [];
    return [
      ...edits.map(step => by(step, 'edit', `${name} ${step.kind}`)),
      ...syncsOf(world, index).map(step => by(step)),
    ];
  });
  steps.push({
    kind: 'pay',
    tell: 'the client pays 5',
    take: before => pay(before, options.payEdits),
  });
  if (options.waits) steps.push({ kind: 'wait', tell: 'minutes pass', take: wait });

  return steps
    .filter(({ kind }) => isLeft(kind) && (!only || only.includes(kind)))
    .map(step => ({ ...step, take: before => step.take(counted(later(before, tick), step.kind)) }));
}

import { createInvoiceFromParseInvoice } from '../../src/backend/records/documents';
import { mergeRecord } from '../../src/models/database/codec';
import { RInvoice } from '../../src/models/database/records';
import { isSame } from '../../src/models/merging/values';
import { documentOf, isUnpushed } from './devices';
import { addUp } from '../../src/models/documents/layDocumentChanges';
import { copyOf, type Stored } from './server';
import { isOrdered, type Made, NONE, type Options, type World } from './world';

const documentAt = (server: Stored) =>
  mergeRecord(
    RInvoice.fields,
    null,
    createInvoiceFromParseInvoice(copyOf(server) as never, {}) as never,
    '',
  );

/** Payments noted by hand have names of two words, and no other place has. */
const isCash = (place: string) => place.includes(' ');

function paymentFault({ payments }: RInvoice, { made, counts }: World): string | undefined {
  const paid = payments.map(({ transactionId, notes }) => transactionId ?? notes!);
  const online = Array.from({ length: counts.pay ?? 0 }, (_, index) => `payment ${index + 1}`);
  const cash = Object.keys(made).filter(place => isCash(place) && made[place]!.at(-1)![0] !== NONE);
  const expected = [...online, ...cash];
  if (isSame(paid.sort(), expected.sort())) return undefined;
  return paid.length > expected.length ? 'a payment is there twice' : 'a payment is gone';
}

/** Somebody who saw this value wrote another in its place. */
function isOvertaken(all: readonly Made[], end: string) {
  const at = all.findLastIndex(([value]) => value === end);
  return all.slice(at + 1).some(([, seen]) => seen === end);
}

function editFault(document: RInvoice, { made }: World, options: Options): string | undefined {
  for (const [place, all] of Object.entries(made)) {
    if (isCash(place)) continue;
    const line = document.items.find(({ remoteId }) => remoteId === place);
    const end = place === 'title' ? document.title! : line ? `${line.rate}` : NONE;
    const last = all.at(-1)![0];
    if (isOrdered(options) ? last === end : !isOvertaken(all, end)) continue;
    if (place === 'title') return 'an older title has won';
    if (end === NONE) return 'a line is gone';
    return last === NONE ? 'a removed line is back' : 'an older price has won';
  }
  return undefined;
}

/** What is wrong once nothing moves any more. */
export function faultOf(world: World, options: Options): string | undefined {
  const [first, ...others] = world.devices.map(documentOf) as [RInvoice, ...RInvoice[]];
  if (!others.every(document => isSame(document, first))) return 'the devices differ';
  if (!isSame(documentAt(world.server), first)) return 'the server has something else';
  if (world.devices.some(isUnpushed)) return 'an edit is never sent';
  const fault = paymentFault(first, world) ?? editFault(first, world, options);
  if (fault) return fault;
  const { subtotal, taxAmount, total, balanceDue } = first;
  return isSame(addUp(first), { subtotal, taxAmount, total, balanceDue })
    ? undefined
    : 'the figures are wrong';
}

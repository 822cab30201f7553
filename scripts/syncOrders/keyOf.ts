import { createHash } from 'node:crypto';
import { toStoredRecord } from '../../src/models/database/codec';
import { RInvoice } from '../../src/models/database/records';
import type { Stored } from './server';
import { type Device, isOrdered, names, type Options, type World } from './world';

/** Longer ones count as such. */
const SHORT = 60_000;

function textOf({ file, flight, isTrying }: Device, server: Stored): string {
  const { json, unpushed } = file.RInvoice!;
  const position = JSON.parse(file.RPullPosition!.json).updatedAt as number;
  const updatedAt = Number(/"updatedAt":(\d+)/.exec(json)?.[1]);
  const isBehind = [
    position < server.updatedAt,
    position < updatedAt,
    position === server.updatedAt,
  ];
  const sent = flight && [toStoredRecord(RInvoice.fields, flight.version as never), flight.changes];
  return `${json}${unpushed}${isTrying}${isBehind}${sent ? JSON.stringify(sent) : ''}`;
}

/** The text with the order of its times in their place, and the long pauses between them. */
function withoutTimes(text: string): string {
  const times = /\b17\d{11}\b/g;
  const found = [...new Set(text.match(times))].map(Number).sort((one, other) => one - other);
  const ranks = new Map<string, string>();
  let rank = 0;
  found.forEach((time, index) => {
    const pause = index > 0 ? time - found[index - 1]! : 0;
    rank += pause > SHORT ? 1000 : 1;
    ranks.set(`${time}`, `t${rank}`);
  });
  return text.replace(times, time => ranks.get(time)!);
}

/** The same for all worlds that go on alike. */
export function keyOf({ server, devices, made, counts }: World, options: Options): number {
  const written = isOrdered(options)
    ? Object.entries(made).map(([place, all]) => [place, all.at(-1)![0]])
    : Object.entries(made);
  const counted = Object.entries(counts).filter(
    ([name]) => name.includes(' ') || name in options.most || names.includes(name),
  );
  const text = [
    ...devices.map(device => textOf(device, server)),
    JSON.stringify([server, written.sort(), counted.sort()]),
  ].join('\n');
  return createHash('md5').update(withoutTimes(text)).digest().readUIntBE(0, 6);
}

import { expect, it } from 'vitest';
import { ALL, NEW, type Note, noteOf, printOf, withEdit, type Write } from './writes';

const line = { remoteId: 'a', rate: 1 };
const noted = (place: string, value: unknown, at = 1): Note => ({
  place,
  at,
  print: printOf(value),
});
const ofAll = (place: string): Note => ({ place, at: 1, print: place });

it.each<[string, string, unknown, Note[], number]>([
  ['itself', 'title', 'Wall', [noted('title', 'Wall'), noted('comment', 'Wall', 2)], 0],
  ['itself, and not of another value', 'title', 'Wall', [noted('title', 'Shed')], -1],
  ['its line', 'items/a/rate', 1, [noted('items/b', line), noted('items/a', line)], 1],
  ['its line, and not of its removal', 'items/a/rate', 1, [noted('items/a', null)], -1],
  ['something in it', 'items/a', line, [noted('items/b/rate', 1), noted('items/a/rate', 1)], 1],
  ['it, whatever it says by now', 'items/a', { ...line, rate: 2 }, [noted('items/a', line)], 0],
  ['the whole document', 'title', 'Wall', [ofAll(ALL)], 0],
  ['the making of the document', 'title', 'Wall', [ofAll(NEW)], 0],
  [
    'its removal',
    'items/a',
    null,
    [noted('items/a', null), noted('items/a/rate', 1), ofAll(ALL)],
    0,
  ],
  ['the order itself', 'items/#', ['b', 'a'], [noted('items/#', ['a']), ofAll(ALL)], 0],
  [
    'it last',
    'title',
    'Wall',
    [noted('title', 'Wall', 2), ofAll(ALL), noted('title', 'Wall', 3)],
    2,
  ],
  ['it last, wherever that stands', 'title', 'Wall', [noted('title', 'Wall', 2), ofAll(ALL)], 0],
])('finds the note that speaks of %s', (_, place, value, notes, index) => {
  expect(notes.indexOf(noteOf(notes, place, value)!)).toBe(index);
});

const before = {
  title: 'Wall',
  total: 1,
  client: { remoteId: 'x', name: 'Anna' },
  items: [line, { remoteId: 'b', rate: 2 }],
};
type Fields = Partial<typeof before>;

/** The writes after each of these edits. What was written before `sentAt` has been sent. */
function writesOf(edits: readonly Fields[], sentAt = 0) {
  let [writes, record]: [Write[], typeof before] = [[], before];
  edits.forEach((fields, index) => {
    if (index === sentAt) writes = writes.map(write => ({ ...write, isTimed: true }));
    const next = { ...record, ...fields };
    writes = withEdit(writes, record, next, 10 * (index + 1), { derived: ['total'] });
    record = next;
  });
  return writes;
}

it.each<[string, Write[], object[]]>([
  [
    'what the server may still have in its place, and not what was typed over before',
    writesOf([{ title: 'Garden' }, { title: 'Shed' }, { title: 'Hut' }], 2),
    [{ place: 'title', replaced: ['Wall', 'Shed'].map(printOf), after: 20 }],
  ],
  [
    'no time of a write in another place',
    writesOf([{ title: 'Garden' }, { client: { remoteId: 'x', name: 'Ann' } }], 1),
    [{ place: 'title' }, { place: 'client/name', after: 0 }],
  ],
  [
    'no time of a write that was never sent',
    writesOf([{ title: 'Garden' }, { title: 'Shed' }]),
    [{ place: 'title', replaced: ['Wall'].map(printOf), after: 0 }],
  ],
  [
    'nothing of a line that was removed, but that it is later than its price',
    writesOf(
      [{ items: [{ ...line, rate: 5 }, before.items[1]!] }, { items: [before.items[1]!] }],
      1,
    ),
    [{ place: 'items/a#0', print: printOf(null), after: 10 }],
  ],
  [
    'a price in a line that was added here as later than the line',
    writesOf(
      [
        { items: [...before.items, { remoteId: 'c', rate: 3 }] },
        { items: [...before.items, { remoteId: 'c', rate: 4 }] },
      ],
      1,
    ),
    [{ place: 'items/c#0' }, { place: 'items/c#0/rate', after: 10 }],
  ],
  [
    'another client as one thing, and a corrected one by its name',
    [
      ...writesOf([{ client: { remoteId: 'y', name: 'Anna' } }]),
      ...writesOf([{ client: { remoteId: 'x', name: 'Ann' } }]),
    ],
    [{ place: 'client' }, { place: 'client/name' }],
  ],
  [
    'no figure that follows from the lines',
    writesOf([{ total: 5, title: 'Garden' }]),
    [{ place: 'title' }],
  ],
])('remembers of an edit %s', (_, writes, expected) => {
  expect(writes).toMatchObject(expected);
});

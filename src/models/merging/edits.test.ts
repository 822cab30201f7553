import { expect, it } from 'vitest';
import { afterEdit, afterLook, afterSave, beforeSave, type Edit } from './edits';
import { merge } from './merge';
import { ALL, type Note, printOf, VERSION } from './writes';

// What a device makes of its own copy and the server's. All times are minutes.

const at = (minute: number) => new Date(Date.UTC(2026, 0, 1, 0, minute));
const timeOf = (updated: Date) => updated;

const wall = {
  title: 'Wall',
  comment: '',
  items: [
    { remoteId: 'a', rate: 1 },
    { remoteId: 'b', rate: 2 },
  ],
  deleted: false,
};
type Fields = Partial<typeof wall>;

/** The document as this device has seen it at first. */
const seen: Edit = {
  record: { ...wall, updated: at(0), updatedAt: at(0) },
  isUnpushed: false,
  versions: [at(0).getTime()],
};

function edit(before: Edit, minute: number, changes: Fields): Edit {
  const record = { ...before.record, ...changes, updated: at(minute) };
  return { record, ...afterEdit(before, record) };
}

function save(before: Edit, savedAt: number): Edit {
  const sent = beforeSave(before, timeOf);
  return afterSave(sent, sent.record, at(savedAt));
}

const noted = (place: string, value: unknown, minute: number): Note => ({
  place,
  at: at(minute).getTime(),
  print: printOf(value),
});

interface Copy extends Fields {
  edited: number;
  saved?: number;
  /** The version that a device saved last. Where that isn't the last edit, others have written since. */
  version?: number;
  /** Clients and the like have no room for them. */
  notes?: Note[] | null;
}

/** What the device has once it has looked at the server's copy. */
function look(before: Edit, copy: Copy): Edit {
  const { edited, saved = edited, version = edited, notes = [], ...fields } = copy;
  const there = { ...wall, ...fields, updated: at(edited), updatedAt: at(saved) };
  const known = notes ? before : { ...before, versions: undefined };
  return afterLook(known, there, notes ? [...notes, noted(VERSION, '', version)] : undefined, {
    merge: (mine, stored, isMine) => merge(mine, stored, isMine) as typeof stored,
    timeOf,
  });
}

const made: Edit = { record: seen.record, ...afterEdit(null, seen.record) };
/** "Garden" was typed here, and "Shed" elsewhere. */
const garden = edit(seen, 5, { title: 'Garden' });
const gardenThere = { edited: 5, title: 'Garden', notes: [noted('title', 'Garden', 5)] };
const shed = (minute: number) => ({ title: 'Shed', notes: [noted('title', 'Shed', minute)] });
const [lineA, lineB] = wall.items;
const lineC = { remoteId: 'c', rate: 3 };

const SENDS = true;
const RESTS = false;

it.each<[string, Edit, Copy, Fields, boolean]>([
  [
    'the title that was written last, here',
    garden,
    { edited: 4, ...shed(4) },
    { title: 'Garden' },
    SENDS,
  ],
  [
    'the title that was written last, there',
    garden,
    { edited: 6, ...shed(6) },
    { title: 'Shed' },
    RESTS,
  ],
  [
    'a title over an older one whose note went when two others saved at once',
    garden,
    { edited: 6, title: 'Shed' },
    { title: 'Garden' },
    SENDS,
  ],
  [
    'a title over an older one whose note went with the save from here, though a client has paid since',
    edit(save(edit(seen, 3, { comment: 'Ring twice' }), 4), 5, { title: 'Garden' }),
    { edited: 6, version: 3, title: 'Shed', comment: 'Ring twice' },
    { title: 'Garden' },
    SENDS,
  ],
  [
    'a title and an order of lines, though a client has paid since',
    edit(seen, 5, { title: 'Garden', items: [lineB!, lineA!] }),
    { edited: 6, version: 0, items: [lineA!, lineB!, lineC] },
    { title: 'Garden', items: [lineB!, lineC, lineA!] },
    SENDS,
  ],
  [
    'a title that another save ran over, which knew nothing of it',
    save(garden, 5),
    { edited: 6 },
    { title: 'Garden' },
    SENDS,
  ],
  [
    'what a program wrote, which leaves no notes',
    garden,
    { edited: 6, version: 0, title: 'Shed' },
    { title: 'Shed' },
    RESTS,
  ],
  [
    'the first title when a program wrote it again',
    look(save(garden, 5), gardenThere),
    { edited: 6, version: 5, notes: gardenThere.notes },
    { title: 'Wall' },
    RESTS,
  ],
  [
    'the first title when somebody wrote it again',
    garden,
    { edited: 6, notes: [noted('title', 'Wall', 6)] },
    { title: 'Wall' },
    RESTS,
  ],
  [
    'the first title when somebody wrote it again whose clock was ahead',
    save(garden, 5),
    { edited: 60, saved: 8, notes: [noted('title', 'Wall', 60)] },
    { title: 'Wall' },
    RESTS,
  ],
  [
    'a title that two wrote, and tells when that was last',
    garden,
    { ...gardenThere, notes: [noted('title', 'Garden', 4)] },
    { title: 'Garden' },
    SENDS,
  ],
  [
    'no line that was removed there after its price was written here',
    edit(seen, 5, { items: [{ ...lineA!, rate: 9 }, lineB!] }),
    { edited: 6, items: [lineB!], notes: [noted('items/a#0', null, 6)] },
    { items: [lineB!] },
    RESTS,
  ],
  [
    'what somebody wrote into a document that was made here, though its note is gone',
    save(made, 1),
    { edited: 6, title: 'Shed' },
    { title: 'Shed' },
    RESTS,
  ],
  [
    'a title over one from a clock that was ahead',
    edit(seen, 9, { title: 'Garden' }),
    { edited: 60, saved: 8, ...shed(60) },
    { title: 'Garden' },
    SENDS,
  ],
  [
    'a later title from a clock that was ahead',
    garden,
    { edited: 60, saved: 8, ...shed(60) },
    { title: 'Shed' },
    RESTS,
  ],
  [
    'a later title, though the clock here was ahead and nobody knew',
    save(edit(seen, 60, { title: 'Garden' }), 5),
    { edited: 8, ...shed(8) },
    { title: 'Shed' },
    RESTS,
  ],
  [
    'a later title whose answer got lost',
    look(beforeSave(garden, timeOf), gardenThere),
    { edited: 8, ...shed(4) },
    { title: 'Garden' },
    SENDS,
  ],
  [
    'a later title, though the clock here was ahead and no answer told of it',
    look(beforeSave(edit(seen, 60, { title: 'Garden' }), timeOf), {
      edited: 60,
      // A client has paid since it came there.
      saved: 7,
      title: 'Garden',
      notes: [noted('title', 'Garden', 60)],
    }),
    { edited: 8, ...shed(6) },
    { title: 'Shed' },
    RESTS,
  ],
  [
    'a document that was written into after its deletion here',
    edit(seen, 5, { deleted: true }),
    { edited: 6, ...shed(6) },
    { title: 'Shed', deleted: false },
    RESTS,
  ],
  [
    'a document that was written into after its deletion there',
    edit(seen, 6, { title: 'Garden' }),
    { edited: 5, deleted: true, notes: [noted('deleted', true, 5)] },
    { title: 'Garden', deleted: false },
    SENDS,
  ],
  [
    'a client’s name that was written here, whatever else was written there later',
    garden,
    { edited: 6, comment: 'Ring twice', notes: null },
    { title: 'Garden', comment: 'Ring twice' },
    SENDS,
  ],
  [
    'a client’s first name when somebody wrote it again',
    save(garden, 5),
    { edited: 6, notes: null },
    { title: 'Wall' },
    RESTS,
  ],
  [
    'the older version that the backend took a document back to, and tells the others',
    look(save(garden, 5), gardenThere),
    { edited: 8, version: 0, notes: [noted('title', 'Wall', 0)] },
    { title: 'Wall' },
    SENDS,
  ],
  [
    'an empty title that another device took back, over an older edit',
    garden,
    {
      edited: 6,
      title: '',
      notes: [noted('title', '', 1), { place: ALL, at: at(6).getTime(), print: ALL }],
    },
    { title: '' },
    RESTS,
  ],
])('keeps %s', (_, here, there, expected, isToSend) => {
  const { record, isUnpushed } = look(here, there);
  expect(record).toMatchObject(expected);
  expect(isUnpushed).toBe(isToSend);
});

it.each([
  ['', 2],
  [', also when a client has paid since', 8],
])(
  'makes an edit later than what its author saw, though that came from a clock ahead%s',
  (_, edited) => {
    const there = { version: 2, ...shed(60) };
    const before = look(seen, { ...there, edited: 2 });
    const { record, writes } = look(edit(before, 5, { title: 'Garden' }), { ...there, edited });
    expect(record).toMatchObject({ title: 'Garden' });
    // So that everybody else comes to the same.
    expect(writes![0]!.at).toBeGreaterThan(at(edited).getTime());
  },
);

it('sends a new document once, though the answer gets lost', () => {
  expect(look(beforeSave(made, timeOf), { edited: 0 }).isUnpushed).toBe(false);
});

it('notices when the backend took a document back, and only then', () => {
  const versions = [2, 4, 6].map(minute => at(minute).getTime());
  const isNoticed = (edited: number, version: number) =>
    look({ ...seen, versions }, { edited, version }).isUnpushed;
  expect([1, 4, 6, 7].map(version => isNoticed(8, version))).toEqual([true, true, false, false]);
  expect(isNoticed(4, 4)).toBe(false);
});

it('takes what is typed during a save for unsent', () => {
  const sent = beforeSave(edit(seen, 3, { comment: 'Ring twice' }), timeOf);
  const typed = afterSave(edit(sent, 5, { title: 'Garden' }), sent.record, at(4));
  expect(typed.isUnpushed).toBe(true);
  // Somebody has written into the same client since, but not its name.
  const there = { edited: 6, comment: 'Ring once', notes: null };
  expect(look(typed, there).record).toMatchObject({ title: 'Garden', comment: 'Ring once' });
});

import { expect, it } from 'vitest';
import {
  afterEdit,
  afterLook,
  afterSave,
  beforeSave,
  type Edit,
  type EditState,
  isSettled,
} from './edits';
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

/** Says that all of the document is of that time. */
const takenBack = (minute: number): Note => ({ place: ALL, at: at(minute).getTime(), print: ALL });

interface Copy extends Fields {
  edited: number;
  saved?: number;
  /** The version that a device saved last, if one has. Where that isn't the last edit, others have written since. */
  version?: number | null;
  /** Clients and the like have no room for them. */
  notes?: Note[] | null;
}

/** What the device has once it has looked at the server's copy. It knows the error of its clock. */
function look(before: Edit, copy: Copy, error = 0): Edit {
  const { edited, saved = edited, version = edited, notes = [], ...fields } = copy;
  const there = { ...wall, ...fields, updated: at(edited), updatedAt: at(saved) };
  const known = notes ? before : { ...before, versions: undefined };
  const ofVersion = version === null ? [] : [noted(VERSION, '', version)];
  return afterLook(known, there, notes ? [...notes, ...ofVersion] : undefined, {
    merge: (mine, stored, isMine) => merge(mine, stored, isMine) as typeof stored,
    timeOf: updated => new Date(updated.getTime() - error),
  });
}

const first = { ...seen.record, updatedAt: null };
const made: Edit = { record: first, ...afterEdit(null, first) };
/** Somebody else has written later than the clock here shows. */
const seenLater = look(seen, { edited: 8 });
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
    'a title that has arrived, though the answer got lost',
    beforeSave(garden, timeOf),
    gardenThere,
    { title: 'Garden' },
    RESTS,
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
    { ...gardenThere, notes: [noted('title', 'Garden', 4), noted('comment', '', 6)] },
    { title: 'Garden' },
    SENDS,
  ],
  [
    'a title that two wrote, and tells when that was, where the other clock was ahead',
    garden,
    { ...gardenThere, notes: [noted('title', 'Garden', 60)] },
    { title: 'Garden' },
    SENDS,
  ],
  [
    'a title that is also in the version that another device took back',
    garden,
    { ...gardenThere, edited: 6, notes: [takenBack(6)] },
    { title: 'Garden' },
    RESTS,
  ],
  [
    'a client’s name over an older one that was saved later',
    garden,
    { edited: 4, saved: 6, title: 'Shed', notes: null },
    { title: 'Garden' },
    SENDS,
  ],
  [
    'what was made last where two devices made the same setting at once',
    save(
      { record: { ...first, updated: at(6) }, ...afterEdit(null, { ...first, updated: at(6) }) },
      6,
    ),
    { edited: 5, saved: 7, title: 'Shed', notes: null },
    { title: 'Wall' },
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
    'a title over the one that its author saw, though the clock here is behind',
    edit(look(seen, { edited: 8, ...shed(8) }), 5, { title: 'Garden' }),
    { edited: 8, ...shed(8) },
    { title: 'Garden' },
    SENDS,
  ],
  [
    'a deletion, though the clock here is behind',
    edit(edit(seenLater, 5, { title: 'Garden' }), 6, { deleted: true }),
    { edited: 8 },
    { deleted: true },
    SENDS,
  ],
  [
    'a deletion elsewhere, though the clock here was ahead',
    save(edit(seen, 60, { title: 'Garden' }), 5),
    { edited: 9, title: 'Garden', deleted: true, notes: null },
    { deleted: true },
    RESTS,
  ],
  [
    'a document that was taken out of the bin elsewhere, though the clock there is behind',
    look(seen, { edited: 8, deleted: true }),
    { edited: 7, saved: 9 },
    { deleted: false },
    RESTS,
  ],
  [
    'a comment that a program wrote, though it says what stood in the title here',
    edit(seen, 5, { title: 'Garden', comment: 'Ring twice' }),
    { edited: 6, version: 0, comment: 'Wall' },
    { title: 'Garden', comment: 'Wall' },
    SENDS,
  ],
  [
    'the first title when somebody wrote it again, though the answer to the first save got lost',
    edit(beforeSave(made, timeOf), 5, { title: 'Garden' }),
    { edited: 6, notes: [noted('title', 'Wall', 6)] },
    { title: 'Wall' },
    RESTS,
  ],
  [
    'the older version that the backend took a document back to, and tells the others',
    save(garden, 5),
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
      notes: [noted('title', '', 1), takenBack(6)],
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
    const typed = edit(before, 5, { title: 'Garden', comment: 'Ring twice' });
    const { record, writes } = look(typed, { ...there, edited });
    expect(record).toMatchObject({ title: 'Garden' });
    // So that everybody else comes to the same.
    expect(writes![0]!.at).toBeGreaterThan(at(edited).getTime());
    expect(writes![1]).toMatchObject({ place: 'comment', at: at(5).getTime() });
  },
);

it('sends a new document once, though the answer gets lost', () => {
  expect(look(beforeSave(made, timeOf), { edited: 0 }).isUnpushed).toBe(false);
});

it('notices when the backend took a document back, and only then', () => {
  const versions = [2, 4, 6].map(minute => at(minute).getTime());
  // Looks at one version again and again push none out that is known.
  const known: Edit = { ...seen, versions };
  const often = [1, 2, 3, 4].reduce(before => look(before, { edited: 6 }), known);
  const isNoticed = (edited: number, version: number | null) =>
    look(often, { edited, version }).isUnpushed;
  const all = [null, 1, 4, 5, 6, 7].map(version => isNoticed(8, version));
  expect(all).toEqual([true, true, true, false, false, false]);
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

it('puts the time of an edit right once, however often it is sent', () => {
  const anHourAhead = (updated: Date) => new Date(updated.getTime() - 3_600_000);
  const sent = beforeSave(edit(seen, 65, { title: 'Garden' }), anHourAhead);
  expect(sent).toMatchObject({ record: { updated: at(5) }, writes: [{ at: at(5).getTime() }] });
  expect(beforeSave(sent, anHourAhead)).toEqual(sent);
});

it('watches over a write until no save can be on its way that knows nothing of it', () => {
  const sent = save(garden, 6);
  const settled = (before: EditState, minute: number) => isSettled(before, at(minute).getTime());
  expect([settled(sent, 7), settled(sent, 9), settled(garden, 9)]).toEqual([false, true, false]);
  // Saved once more, though nothing was changed.
  expect(settled(edit(sent, 7, {}), 20)).toBe(false);
});

it('asks for no note of an old write that a document has no room for', () => {
  const notes = (others: number) => [
    noted('comment', '', 2),
    ...Array.from({ length: others }, (_, line) => noted(`items/${line}`, 1, 10)),
  ];
  const isSent = (others: number) =>
    look(garden, { ...gardenThere, edited: 10, notes: notes(others).slice(-100) }).isUnpushed;
  expect([isSent(98), isSent(99), isSent(100)]).toEqual([true, true, false]);
});

it('believes the time of a version that came from elsewhere, however wrong the clock is here', () => {
  const before = look(save(garden, 5), gardenThere);
  // Another save has run over the title, which goes there again.
  const { record } = look(before, { edited: 6 }, -3_600_000);
  expect(record).toMatchObject({ title: 'Garden', updated: new Date(at(6).getTime() + 1) });
});

import { expect, it } from 'vitest';
import { afterLook, type Rules } from './edits';
import { merge } from './merge';
import { fromOlder } from './olderEdits';

const at = (minute: number) => new Date(Date.UTC(2026, 0, 1, 0, minute));
const base = { title: 'Wall', comment: 'first', items: [], updated: at(0), updatedAt: at(1) };
const here = { ...base, title: 'Garden wall', comment: 'mine', updated: at(5) };

const rules: Rules<typeof here> = {
  merge: (mine, stored, isMine) => merge(mine, stored, isMine) as typeof stored,
  timeOf: updated => updated,
};

it.each([
  ['with its times', { base, written: [{ place: 'title', at: at(3).getTime(), print: '' }] }],
  ['without', { base }],
  ['whose answer got lost', { base, sent: [{ ...here, title: 'Garden' }] }],
])('sends an edit that an older version of the app left behind %s', (_, older) => {
  const title = 'sent' in older ? 'Garden' : 'Wall';
  // Somebody else has written since.
  const there = {
    ...base,
    title,
    comment: 'theirs',
    poNumber: '7',
    updated: at(8),
    updatedAt: at(9),
  };
  const edit = { record: here, ...fromOlder(here, older) };
  const { record, isUnpushed } = afterLook(edit, there, undefined, rules);
  expect(record).toMatchObject({ title: 'Garden wall', comment: 'theirs', poNumber: '7' });
  expect(isUnpushed).toBe(true);
});

it('sends a whole document that a version of the app left behind which knew no more of it', () => {
  const edit = { record: here, ...fromOlder(here, {}) };
  const { record, isUnpushed } = afterLook(edit, { ...base, updated: at(4) }, [], rules);
  expect(record).toMatchObject({ title: 'Garden wall', comment: 'mine' });
  expect(isUnpushed).toBe(true);
});

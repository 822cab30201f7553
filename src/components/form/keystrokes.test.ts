import { expect, it } from 'vitest';
import {
  addKeystroke,
  clearKeystrokeInvoice,
  getKeystrokeMeta,
  setKeystrokeInvoice,
  shouldLogKeystrokeEvent,
} from './keystrokes';

it('counts typing per field while a document is open', () => {
  addKeystroke('Notes', 3);
  expect(shouldLogKeystrokeEvent()).toBe(false);

  setKeystrokeInvoice('first');
  addKeystroke('Notes', 20);
  addKeystroke('Rate', 1);
  addKeystroke('Notes', 0);
  addKeystroke(undefined, 9);
  expect(getKeystrokeMeta()).toEqual({
    remoteId: 'first',
    fields: [
      { name: 'Notes', keystrokes: 2, charlength: 0 },
      { name: 'Rate', keystrokes: 1, charlength: 1 },
    ],
  });

  clearKeystrokeInvoice();
  expect(shouldLogKeystrokeEvent()).toBe(false);
  setKeystrokeInvoice('second');
  expect(getKeystrokeMeta().fields).toEqual([]);
});

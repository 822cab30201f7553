/*
 * Checks that a form that was cut short opens again with what was typed, when it is identified by
 * the name of its change handler and not by its screen.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { DocTypes } from '../../domain/docTypes';
import { openTestDatabase } from '../../models/database/testing';
import { reopenForm } from './openForm';
import { line, openEditor } from './testing';

// Put in place of the real module, so that no actual navigation is loaded.
vi.mock('../../navigation/navigationService', () => ({}));
// `void` drops the result, since vitest would take a returned function for a clean-up step.
beforeEach(() => void openTestDatabase());

const door = line('Door', 100);

// The last column is the expected call to `navigate`; undefined means that it must not be called.
it.each([
  ['a line', 'onChangeItem', door.remoteId, ['InvoiceItemScreen', { item: door }]],
  [
    'a new line, which keeps its key',
    'onChangeItem',
    'new',
    ['InvoiceItemScreen', { item: { remoteId: 'new', code: null } }],
  ],
  ['the tax', 'onChangeTax', undefined, ['InvoiceTaxesScreen', { taxes: { taxRate: 0 } }]],
  ['no photo that is gone', 'onChangePhoto', 'gone', undefined],
  ['no client that is gone', 'onChangeClient', undefined, undefined],
  ['no payment record that is gone', 'planPayment', undefined, undefined],
  ['nothing that only another version knows', 'onChangeMood', undefined, undefined],
])('opens %s again with what was typed', (_, change, remoteId, opened) => {
  const { editor, changes, goBack } = openEditor();
  editor.update({ items: [door] });
  const navigate = vi.fn<(name: string, params: object) => void>();
  const typed = { remoteId, note: 'half' };
  const { remoteId: documentId } = editor.invoice;
  // Each case carries this `paymentId`, but it matters only to the payment record, which has to be
  // found gone.
  const form = { documentId, docType: DocTypes.DOCTYPE_INVOICE, change, typed, paymentId: 'gone' };
  reopenForm({ editor, changes, goBack, navigate: navigate as never }, form);
  const expected = opened && [opened[0], { ...(opened[1] as object), origin: { change, typed } }];
  if (expected) expect(navigate.mock.lastCall).toMatchObject(expected);
  else expect(navigate).not.toHaveBeenCalled();
});

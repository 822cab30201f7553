/*
 * Checks opening and reopening of forms on a real editor over a test database, with only the
 * navigation mocked. The first test has two editors work on one stored document and checks that
 * submitting a form overwrites nothing but its own change. The second goes through forms that were
 * cut short, some of which must open again and some must not.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { DocTypes } from '../../domain/docTypes';
import { staticIntl } from '../../i18n/staticIntl';
import type { RInvoicePayment } from '../../models/database';
import { openTestDatabase } from '../../models/database/testing';
import type { RouteName, RouteParams } from '../../navigation/routes';
import { openForm, reopenForm } from './openForm';
import { line, openEditor } from './testing';

beforeEach(() => void openTestDatabase());

/**
 * Adds to the test editor what a form needs of its screen. `navigate` is also returned by itself,
 * so that tests can read its calls.
 */
function openDocument() {
  const opened = openEditor();
  const navigate = vi.fn<(name: RouteName, params: object) => void>();
  const document = { ...opened, navigate: navigate as never, getIntl: () => staticIntl };
  return { ...opened, document, navigate };
}

it('writes only what was changed in a form over what other devices and tabs have stored meanwhile', async () => {
  const { editor, changes, stored, document, navigate } = openDocument();
  await changes.onChangeItem(line('Door', 100));
  await changes.onChangeItem(line('Lock', 15));
  await editor.settled();
  // Started before the second editor writes, as the first one is expected to show those changes
  // further down.
  const stop = editor.watch();
  // The form takes its item now, at a rate of 100, before the other editor adds anything.
  openForm(document, 'InvoiceItemScreen', editor.invoice.items[0]!.remoteId);
  const { item, onSubmit } = navigate.mock.lastCall![1] as RouteParams['InvoiceItemScreen'];

  // A second editor on the same remote id plays the other device or tab.
  const elsewhere = openEditor(DocTypes.DOCTYPE_INVOICE, editor.invoice.remoteId);
  elsewhere.editor.update({ poNumber: '7' });
  await elsewhere.changes.onChangeItem(line('Wall', 500));
  const cash = { date: new Date(1000), paymentMethod: 'cash', amount: 40 } as RInvoicePayment;
  await elsewhere.changes.onChangePayments([cash]);
  await elsewhere.editor.settled();
  // 100 + 15 + 500 makes 615, and the payment of 40 leaves 575.
  expect(editor.invoice).toMatchObject({ poNumber: '7', total: 615, balanceDue: 575 });

  // Only the rate differs from what the form was opened with. The door falls from 100 to 20, so
  // the total is 20 + 15 + 500 = 535 and the balance 495; the wall, the payment and the PO number,
  // which the form never saw, must survive.
  await onSubmit({ ...item, rate: 20 }, false);
  await editor.settled();
  expect(stored()).toMatchObject({
    poNumber: '7',
    items: [{ code: 'Door', rate: 20 }, { code: 'Lock' }, { code: 'Wall' }],
    payments: [{ amount: 40 }],
    total: 535,
    balanceDue: 495,
  });
  stop();
});

it('opens a form that was cut short with what it held, unless the part that it is about is gone', async () => {
  const { editor, changes, document, navigate } = openDocument();
  await changes.onChangeItem(line('Door', 100, { remoteId: 'door' }));
  // Clears the earlier calls first, so each result holds just the navigation of its own form.
  const reopen = (screen: RouteName, typed: object, more: object = {}) => {
    navigate.mockReset();
    const { remoteId: documentId } = editor.invoice;
    reopenForm(document, { documentId, docType: editor.docType, screen, typed, ...more });
    return navigate.mock.calls;
  };
  const typed = { remoteId: 'door', rateString: '5' };
  const item = { remoteId: 'door', code: 'Door' };
  expect(reopen('InvoiceItemScreen', typed)).toMatchObject([
    ['InvoiceItemScreen', { item, origin: { typed } }],
  ]);
  // A new line keeps its key: should the app end again, it is still the same line.
  expect(reopen('InvoiceItemScreen', { remoteId: 'new' })).toMatchObject([
    ['InvoiceItemScreen', { item: { remoteId: 'new', code: null } }],
  ]);
  expect(reopen('InvoiceEmailScreen', {}, { emailType: 'reminder' })).toMatchObject([
    ['InvoiceEmailScreen', { emailType: 'reminder' }],
  ]);
  // Two calls in this order: the payment list opens first, so that the record lies on top of it.
  expect(reopen('ManagePaymentScreen', {}, { isDeposit: true })).toMatchObject([
    ['PaymentSchedulingScreen', {}],
    ['ManagePaymentScreen', { isDeposit: true }],
  ]);

  // The invoice was never given a client, so there is nothing for the typed name to belong to.
  expect(reopen('InvoiceClientScreen', { name: 'Ann' })).toEqual([]);
  expect(reopen('InvoicePhotoScreen', { remoteId: 'photo' })).toEqual([]);
  // The list isn't opened either when the payment can't be found.
  expect(reopen('ManagePaymentScreen', {}, { paymentId: 'gone' })).toEqual([]);
  // Kept by another version of the app.
  expect(reopen('InvoiceMoodScreen' as RouteName, {})).toEqual([]);
});

import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Keyboard } from 'react-native';
import { actionSheetQueue } from '../../../components/actionSheet/actionSheet';
import { alertQueue } from '../../../components/dialogs/alertQueue';
import { DocTypes } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import { staticIntl } from '../../../i18n/staticIntl';
import { type RInvoice, realm } from '../../../models/database';
import { openTestDatabase } from '../../../models/database/testing';
import { defaultInvoice } from '../../../models/documents/newDocument';
import {
  getAllInvoices,
  getClosedEstimates,
  getOpenEstimates,
} from '../../../models/documents/queries';
import { getInvoiceByRemoteId, saveInvoice } from '../../../models/documents/record';
import { updateTotals } from '../../../models/documents/totals';
import { getSetting } from '../../../models/settings';
import { navigateToInvoice } from '../../../navigation/navigationService';
import { supportsOpenIn } from '../../../platform/platformHelpers';
import { answerAlert, line } from '../../editor/testing';
import { onLongPress } from './longPressActions';

vi.mock('../../../navigation/navigationService', () => ({
  navigateToInvoice: vi.fn<() => void>(),
}));

beforeEach(() => {
  openTestDatabase();
  vi.spyOn(Keyboard, 'dismiss').mockReturnValue(undefined);
});
afterEach(() => void vi.restoreAllMocks());

const save = (more: Partial<RInvoice> = {}, docType: DocTypes = DocTypes.DOCTYPE_INVOICE) =>
  saveInvoice(
    updateTotals({
      ...defaultInvoice(docType),
      items: [line('Hinge', 12.5, { quantity: 4 })],
      updated: new Date(0),
      ...more,
    }),
  );
const press = (document: Pick<RInvoice, 'remoteId'>) =>
  onLongPress(document, { intl: staticIntl, navigation: { navigate: vi.fn<() => void>() } });

async function sheet() {
  await vi.waitFor(() => {
    if (!actionSheetQueue.current()) throw new Error('No sheet is showing');
  });
  const { request, answer } = actionSheetQueue.current()!;
  return { ...request, choose: (text: string) => answer(request.options.indexOf(text)) };
}

it.each([
  ['an unpaid invoice', {}, DocTypes.DOCTYPE_INVOICE, ['Mark paid', 'Duplicate']],
  [
    'a paid invoice',
    { payments: [{ amount: 50 }] },
    DocTypes.DOCTYPE_INVOICE,
    ['Mark unpaid', 'Duplicate'],
  ],
  ['an invoice without a total', { items: [] }, DocTypes.DOCTYPE_INVOICE, ['Duplicate']],
  ['an estimate', {}, DocTypes.DOCTYPE_ESTIMATE, ['Duplicate', 'Make Invoice']],
])('offers for %s what can be done with it', async (_, more, docType, between) => {
  const done = press(await save({ ...more, invoiceNo: '' }, docType));
  const { options, title, destructiveButtonIndex, cancelButtonIndex, choose } = await sheet();
  const handingOn = ['Open In…', 'Share', 'Email', 'Print', 'Get link'];
  expect(options.filter(option => !handingOn.includes(option))).toEqual([
    'Delete',
    ...between,
    'Cancel',
  ]);
  expect([title, destructiveButtonIndex, cancelButtonIndex]).toEqual([
    undefined,
    0,
    options.length - 1,
  ]);
  choose('Cancel');
  await done;
});

it('offers every way in which this device can hand a document on', async () => {
  const navigate = vi.fn<() => void>();
  const { remoteId } = await save({ invoiceNo: 'INV0012' });
  const done = onLongPress({ remoteId }, { intl: staticIntl, navigation: { navigate } });
  const { options, title, choose } = await sheet();
  expect(title).toBe('INV0012');
  expect(options.filter(option => option !== 'Open In…')).toEqual([
    'Delete',
    'Share',
    'Email',
    'Print',
    'Get link',
    'Mark paid',
    'Duplicate',
    'Cancel',
  ]);
  expect(options.indexOf('Open In…')).toBe(supportsOpenIn() ? 1 : -1);
  choose('Email');
  await done;
  expect(navigate).toHaveBeenCalledWith('InvoiceEmailScreen', {
    invoiceRemoteId: remoteId,
    docType: 0,
    emailType: 'invoice',
  });
});

it('marks paid by the chosen method, keeping what changed while the sheet was open, and unpaid again', async () => {
  // From the list, nothing but a shipping amount is enough.
  const invoice = await save({ items: [], client: { remoteId: 'client', shipAmount: 50 } });
  const paying = press(invoice);
  (await sheet()).choose('Mark paid');
  const methods = await vi.waitFor(async () => {
    const shown = await sheet();
    expect(shown.title).toBe('Select payment method');
    return shown;
  });
  await saveInvoice({ ...getInvoiceByRemoteId(invoice.remoteId)!, title: 'From another device' });
  methods.choose('Cash');
  await paying;
  expect(getInvoiceByRemoteId(invoice.remoteId)).toMatchObject({
    title: 'From another device',
    balanceDue: 0,
    payments: [{ amount: 50, paymentMethod: 'cash' }],
  });

  const undoing = press(invoice);
  (await sheet()).choose('Mark unpaid');
  await undoing;
  expect(getInvoiceByRemoteId(invoice.remoteId)).toMatchObject({ balanceDue: 50, payments: [] });
});

it('deletes only after a confirmation, and offers nothing for what is gone', async () => {
  const invoice = await save();
  for (const [answer, deleted] of [
    ['Cancel', false],
    ['Delete', true],
  ] as const) {
    const done = press(invoice);
    (await sheet()).choose('Delete');
    expect(await answerAlert(answer)).toBe('Are you sure you want to delete this Invoice?');
    await done;
    expect(getInvoiceByRemoteId(invoice.remoteId)?.deleted).toBe(deleted);
  }
  await press(invoice);
  expect(actionSheetQueue.current()).toBeUndefined();
});

it('makes an invoice and closes the estimate together, or says that it did neither', async () => {
  const estimate = await save({ invoiceNo: 'EST0007' }, DocTypes.DOCTYPE_ESTIMATE);
  const write = vi.spyOn(realm(), 'write').mockImplementationOnce(() => {
    throw new Error('The disk is full');
  });
  const failing = press(estimate);
  (await sheet()).choose('Make Invoice');
  expect(await answerAlert('OK')).toBe('An error has occurred, please try again.');
  await failing;
  expect(write).toHaveBeenCalledOnce();
  expect([getOpenEstimates().length, getClosedEstimates().length]).toEqual([1, 0]);

  const making = press(estimate);
  (await sheet()).choose('Make Invoice');
  await making;
  expect(alertQueue.current()).toBeUndefined();
  expect([getOpenEstimates().length, getClosedEstimates().length]).toEqual([0, 1]);
  expect(getSetting(SettingKeys.InvoiceLastNo)).toBe('INV0001');
  const invoice = getAllInvoices().at(0)!;
  expect(navigateToInvoice).toHaveBeenCalledWith(0, invoice.remoteId, true, 'EST0007');
});

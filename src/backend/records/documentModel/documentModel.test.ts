import { expect, it } from 'vitest';
import { PInvoice } from '../registry';
import { documentToParseJson, parseInvoiceToDocument } from './conversions';
import {
  createDefaultEstimate,
  createDefaultInvoice,
  createDefaultInvoiceSettings,
} from './defaults';
import { Address, Contact, DocumentItem, ValidEmail, ValidInvoiceNumber } from './rules';

it.each([
  [ValidEmail, ['a@b.c', ' a@b.c '], ['@b.c', 'a@bc', 'a@b\n.c', 5]],
  [ValidInvoiceNumber, ['7', 'INV001', ' 12 '], ['INV-1', '12a', '']],
  [Contact, [{}, { name: 'Ada', address1: 'Hof 1' }], [{ email: 'ada' }, { address1: 5 }]],
])('%# accepts what other clients accept', (rule, good, bad) => {
  expect(good.filter(value => !rule.is(value))).toEqual([]);
  expect(bad.filter(value => rule.is(value))).toEqual([]);
});

it('names the parts that fail', () => {
  expect(Address.validate({ address1: 'x', address2: 5 })).toMatchObject([{ path: 'address2' }]);
});

const setting = {
  ...createDefaultInvoiceSettings({ taxLabelPlaceHolder: 'Tax' }),
  taxType: 2,
  taxRate: 10,
  dueDate: '2026-02-01',
};
const paidAt = new Date('2026-01-05T23:30:00Z');

it('goes to the backend form and back', () => {
  const invoice = {
    ...createDefaultInvoice('INV1', setting),
    notes: 'Thanks',
    photos: [{ resourceRemoteId: 'photo', name: 'Gate' }],
    payments: [{ amount: 20, date: paidAt }],
  };
  const [item] = invoice.items!;
  expect(DocumentItem.is(item)).toBe(true);
  item!.rate = 100;
  const json = documentToParseJson(invoice)!;
  expect(json).toMatchObject({
    subTotal: 100,
    taxAmount: 10,
    total: 110,
    balanceDue: 90,
    dueDate: '2026-02-01',
    paidDate: '2026-01-05',
    payments: [{ date: { __type: 'Date', iso: paidAt.toISOString() } }],
  });
  const { createDate: _, payments: __, ...stored } = json;
  const back = parseInvoiceToDocument(new PInvoice(stored));
  expect(back).toMatchObject({
    notes: 'Thanks',
    items: [item],
    photos: invoice.photos,
    setting: { taxRate: 10, dueDate: '2026-02-01' },
  });
});

it('leaves payments and due days out of estimates, and refuses other dates and kinds', () => {
  const estimate = { ...createDefaultEstimate('EST1', setting), payments: [{ amount: 1 }] };
  expect(documentToParseJson(estimate)).toMatchObject({ payments: [], dueDate: undefined });
  expect(() => documentToParseJson({ ...estimate, docType: 0 })).toThrow('Unexpected date format');
  expect(documentToParseJson({ ...estimate, docType: 9 })).toBeUndefined();
  expect(parseInvoiceToDocument(new PInvoice({ docType: 2 }))).toBeUndefined();
});

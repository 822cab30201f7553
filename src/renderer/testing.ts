import type { CalculationItem, UniversalInvoice } from '../i18n/constants/universalInvoice';

type Changes = { [Field in keyof UniversalInvoice]?: Partial<UniversalInvoice[Field]> | null };

const merged = (base: unknown, change: unknown) =>
  typeof change === 'object' && change !== null && !Array.isArray(change) ? { ...(base as object), ...change } : change;

/** An ordinary invoice for tests; records in `changes` change single fields. */
export function aDocument(changes: Changes = {}): UniversalInvoice {
  const document: Record<string, unknown> = {
    remoteId: 'document-1',
    objectId: 'o1',
    docType: 0,
    invoiceNo: 'INV0042',
    items: [anItem({ code: 'Sand the floor', description: 'Two rooms', quantity: 2, rate: 120, unit: 'days' })],
    company: { name: 'Jane Miller', company: 'Miller Floors', phone: '555 0101', email: 'jane@miller.example' },
    client: { name: 'Sam Porter', email: 'sam@porter.example', address1: '4 Elm Street' },
    setting: { invoiceDate: '2026-03-09', termsDay: 0, taxType: 0 },
    meta: { docType: 0, currencyCode: 'USD', localeCode: 'en-US', dateFormat: 'MM/dd/yyyy', renames: {} },
    photos: [],
    payments: [],
  };
  for (const [field, change] of Object.entries(changes)) document[field] = merged(document[field], change);
  return document as unknown as UniversalInvoice;
}

export const anItem = (item: CalculationItem = {}): CalculationItem => ({
  code: 'Work',
  quantity: 1,
  rate: 100,
  taxable: true,
  ...item,
});

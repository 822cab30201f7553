import { dateToString } from '../../domain/dateTexts';
import { removeNilProperties } from '../../domain/nilProperties';
import { RInvoice } from '../database/records';
import { getPaidDate } from './paidDate';

/** What a document's push does to one field: `undefined` removes it from the server's copy. */
export type DocumentFields = Record<string, unknown>;

/** The server's stamp, and what a push only ever adds. */
const otherFields = ['updatedAt', 'platform'];

/** The document's own texts and figures that may be empty, each with its name at the backend. */
export const plainFields = Object.entries(RInvoice.fields)
  .filter(([name, { optional, of }]) => optional && !of && !otherFields.includes(name))
  .map(([name]) => [name as keyof RInvoice, name === 'subtotal' ? 'subTotal' : name] as const);

const stripped = (record: object | null | undefined) =>
  record ? removeNilProperties(record) : undefined;

/** The document as the backend keeps it; fields that the push doesn't touch are left out. */
export function documentFields(document: Partial<RInvoice>): DocumentFields {
  const { setting, updated, createDate, deleted, docType, platform } = document;
  return {
    ...removeNilProperties({
      remoteId: document.remoteId,
      updated: updated?.getTime(),
      deleted,
      createDate,
      docType,
      platform,
    }),
    ...Object.fromEntries(plainFields.map(([name, there]) => [there, document[name] ?? undefined])),
    setting: setting
      ? { ...removeNilProperties(setting), discountAmount: setting.discountAmount ?? 0 }
      : undefined,
    client: stripped(document.client),
    sentStatus: stripped(document.sentStatus),
    company: stripped(document.company),
    items: (document.items ?? []).map(item => ({
      taxable: false,
      rate: 0,
      ...removeNilProperties(item),
    })),
    photos: (document.photos ?? []).map(removeNilProperties),
    payments: (document.payments ?? []).map(payment => ({
      paymentMethod: 'other',
      date: new Date(),
      ...removeNilProperties(payment),
    })),
    // From the payments as recorded: a payment without a date must not look paid today.
    paidDate: paidDay(document),
  };
}

function paidDay({ payments }: Partial<RInvoice>): string | undefined {
  const date = getPaidDate(payments);
  return date && dateToString(date);
}

import { dateToString } from '../../domain/dateTexts';
import type { BackendDate } from '../../domain/universalInvoice';
import type { RInvoice } from '../../models/database/records';
import { getPaidDate } from '../../models/documents/paidDate';
import { PInvoiceFields as Field } from './fields';
import { removeNilProperties } from './nilProperties';

/** What a document's push does to one field: `undefined` removes it from the server's copy. */
export type DocumentFields = Record<string, unknown>;

const valueOrNone = (value: unknown) => value ?? undefined;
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
      [Field.CreateDate]: createDate,
      [Field.DocType]: docType,
      [Field.Platform]: platform,
    }),
    [Field.DueDate]: valueOrNone(document.dueDate),
    [Field.TaxAmount]: valueOrNone(document.taxAmount),
    [Field.Subtotal]: valueOrNone(document.subtotal),
    [Field.Total]: valueOrNone(document.total),
    [Field.PoNumber]: valueOrNone(document.poNumber),
    [Field.SignDate]: valueOrNone(document.signDate),
    [Field.InvoiceNo]: valueOrNone(document.invoiceNo),
    [Field.Signature]: valueOrNone(document.signature),
    [Field.BalanceDue]: valueOrNone(document.balanceDue),
    [Field.Title]: valueOrNone(document.title),
    [Field.InvoiceDate]: valueOrNone(document.invoiceDate),
    [Field.Setting]: setting
      ? { ...removeNilProperties(setting), discountAmount: setting.discountAmount ?? 0 }
      : undefined,
    [Field.Client]: stripped(document.client),
    [Field.SentStatus]: stripped(document.sentStatus),
    [Field.Company]: stripped(document.company),
    [Field.Items]: (document.items ?? []).map(item => ({
      taxable: false,
      rate: 0,
      ...removeNilProperties(item),
    })),
    [Field.Photos]: (document.photos ?? []).map(removeNilProperties),
    [Field.Payments]: (document.payments ?? []).map(payment => ({
      paymentMethod: 'other',
      date: new Date(),
      ...removeNilProperties(payment),
    })),
    // From the payments as recorded: a payment without a date must not look paid today.
    [Field.PaidDate]: paidDay(document),
  };
}

function paidDay({ payments }: Partial<RInvoice>): string | undefined {
  const date = getPaidDate(payments);
  return date && dateToString(date);
}

/** Dates as the backend's JSON writes them, at any depth. */
function asJson(value: unknown): unknown {
  if (value instanceof Date)
    return { __type: 'Date', iso: value.toISOString() } satisfies BackendDate;
  if (Array.isArray(value)) return value.map(asJson);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, asJson(inner)]));
}

/** The JSON that a stored document would have as a new object of the backend. */
export function createParseInvoiceJsonFromRealmInvoice(
  document: Partial<RInvoice>,
): Record<string, unknown> {
  return asJson(removeNilProperties(documentFields(document))) as Record<string, unknown>;
}

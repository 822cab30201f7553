import { DocTypes } from '../../domain/docTypes';
import type { RInvoice } from '../../models/database/records';
import { uuid } from '../../platform/uuid';
import type { StoredObject } from './classes';
import { documentFields } from '../../models/documents/documentFields';
import { PInvoiceFields as Field } from './fields';
import { PInvoice } from './registry';
import { setOrUnset, withCommonFields } from './writing';
import { withNotes } from './writtenFields';

type Plain = Record<string, unknown>;

export function createParseInvoiceFromInvoice(
  document: Partial<RInvoice>,
  existing?: StoredObject | null,
): StoredObject {
  const object = existing ?? new PInvoice();
  const fields = documentFields(document);
  fields[Field.Setting] = withNotes(object, fields[Field.Setting] as Plain | undefined);
  for (const [field, value] of Object.entries(fields)) setOrUnset(object, field, value);
  return object;
}

/** Other clients may leave out the key that the database insists on. */
const withKey = (record: Plain): Plain => ({ ...record, remoteId: record.remoteId || uuid() });

/**
 * A nested record as the server has it. The named keys are null when the
 * server lacks them. So is every key that only the local record holds: the
 * database merges records of the same key, and nothing local may survive.
 */
function nested(server: Plain, nullable: readonly string[], local?: Plain | null): Plain {
  const record: Plain = { ...server };
  for (const key of nullable) record[key] ??= null;
  if (local && local.remoteId === record.remoteId) {
    for (const key of Object.keys(local)) {
      if (local[key] !== null && local[key] !== undefined) record[key] ??= null;
    }
  }
  return record;
}

const nullableInSetting = [
  'logoUrl',
  'taxRate',
  'taxLabel',
  'taxType',
  'color',
  'template',
  'discountRate',
  'discountType',
  'termsDay',
  'optionShipping',
  'optionItemCode',
  'pdfTheme',
  'taxInclusive',
  'comment',
  'fullyPaid',
  'paymentSuppressed',
  'stripePaymentSuppressed',
  'estimateId',
  'estimateSignatureRequired',
  'estimateSignedText',
  'estimateSignedAt',
];
const nullableInClient = [
  'clientRemoteId',
  'name',
  'email',
  'secondaryEmail',
  'phone',
  'mobile',
  'fax',
  'contact',
  'address1',
  'address2',
  'address3',
  'shipAmount',
];
const nullableInCompany = [
  'phone',
  'businessNumber',
  'name',
  'company',
  'email',
  'address1',
  'address2',
  'address3',
  'mobile',
  'website',
  'fax',
];
const nullableInItem = [
  'taxRate',
  'unit',
  'code',
  'description',
  'quantity',
  'discountRate',
  'discountType',
];

export function createInvoiceFromParseInvoice(
  object: StoredObject,
  base: Partial<RInvoice>,
): RInvoice {
  // Each reading of the object's own fields copies them all.
  const stored = object.attributes as Plain;
  const orNull = (field: string) => stored[field] ?? null;
  const record = (field: string, nullable: readonly string[], local: object | null | undefined) => {
    const server = stored[field] as Plain | undefined;
    return server ? nested(withKey(server), nullable, local as Plain) : null;
  };
  const list = (field: string, nullable: readonly string[], local: readonly object[] = []) => {
    const before = new Map((local as readonly Plain[]).map(entry => [entry.remoteId, entry]));
    return ((stored[field] ?? []) as Plain[]).map(entry =>
      nested(entry, nullable, entry.remoteId ? before.get(entry.remoteId) : null),
    );
  };
  return {
    ...withCommonFields(object, base),
    // The database insists on these; an object without one must not stop the whole sync.
    createDate: stored[Field.CreateDate] ?? object.createdAt,
    docType: stored[Field.DocType] ?? DocTypes.DOCTYPE_INVOICE,
    platform: orNull(Field.Platform),
    invoiceNo: orNull(Field.InvoiceNo),
    invoiceDate: orNull(Field.InvoiceDate),
    dueDate: orNull(Field.DueDate),
    poNumber: orNull(Field.PoNumber),
    title: orNull(Field.Title),
    signature: orNull(Field.Signature),
    signDate: orNull(Field.SignDate),
    taxAmount: orNull(Field.TaxAmount),
    subtotal: orNull(Field.Subtotal),
    total: orNull(Field.Total),
    balanceDue: orNull(Field.BalanceDue),
    setting: record(Field.Setting, nullableInSetting, base.setting),
    client: record(Field.Client, nullableInClient, base.client),
    company: record(Field.Company, nullableInCompany, base.company),
    sentStatus: orNull(Field.SentStatus),
    items: list(Field.Items, nullableInItem, base.items).map(withKey),
    // A link without a photo shows nothing, and the database refuses it.
    photos: list(Field.Photos, ['name', 'description'], base.photos)
      .filter(link => link.photoRemoteId)
      .map(withKey),
    payments: list(Field.Payments, ['paymentMethod', 'notes']).map(payment => ({
      ...payment,
      amount: payment.amount ?? 0,
    })),
  } as unknown as RInvoice;
}

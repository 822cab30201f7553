import { DocTypes } from '../../domain/docTypes';
import {
  invoiceClientFields,
  invoiceCompanyFields,
  invoiceItemFields,
  invoicePaymentFields,
  invoicePhotoFields,
  invoiceSettingFields,
  type RInvoice,
} from '../../models/database/records';
import { isSame } from '../../models/merging/values';
import { emptyFields } from '../../models/database/schema';
import { uuid } from '../../platform/uuid';
import { alsoRemove } from './alsoRemoved';
import type { StoredObject } from './classes';
import { documentFields, plainFields } from '../../models/documents/documentFields';
import { PInvoiceFields as Field } from './fields';
import { PInvoice } from './registry';
import { setOrUnset, withCommonFields } from './writing';
import { withNotes } from './writtenFields';

type Plain = Record<string, unknown>;

/** Whether two payments are one, as far as this app knows them: other programs may say more of one on the server. */
const isPayment = (one: Plain, other: Plain) =>
  Object.keys(invoicePaymentFields).every(name => isSame(one[name], other[name]));

/**
 * New payments join the list that the server has by then, and removed ones leave it: a client may be paying at this very
 * moment.
 */
function writePayments(
  object: StoredObject,
  fields: readonly Plain[],
  own: readonly object[] = [],
): void {
  const known: Plain[] = object.get(Field.Payments) ?? [];
  const payments = fields.map(
    (one, index) => known.find(there => isPayment(there, own[index] as Plain)) ?? one,
  );
  const countIn = (list: readonly Plain[], one: Plain) =>
    list.filter(other => isSame(one, other)).length;
  const added = payments.filter(one => countIn(known, one) === 0);
  const removed = known.filter(one => countIn(payments, one) === 0);
  // The server adds each only once, also when a slow request arrives after its repetition.
  const areClear =
    added.every(one => countIn(added, one) === 1) &&
    payments.every(one => added.includes(one) || countIn(known, one) === countIn(payments, one));
  if (!object.id || !areClear) setOrUnset(object, Field.Payments, payments);
  else if (added.length === 0 && removed.length > 0) object.removeAll(Field.Payments, removed);
  // Another order is no reason to write the list.
  else if (added.length > 0) {
    object.addAllUnique(Field.Payments, added);
    if (removed.length > 0) alsoRemove(object, Field.Payments, removed);
  }
}

/** Only what was changed in it travels: the client may be signing at this very moment, which is noted there too. */
function writeSetting(object: StoredObject, setting?: Plain): void {
  const known = object.get(Field.Setting) as Plain | undefined;
  if (!object.id || !known || !setting) return setOrUnset(object, Field.Setting, setting);
  for (const name of Object.keys({ ...known, ...setting })) {
    const value = setting[name];
    if (isSame(known[name], value)) continue;
    // The server fails at a null that comes by itself.
    if (value == null) object.unset(`${Field.Setting}.${name}`);
    else object.set(`${Field.Setting}.${name}`, value);
  }
}

export function createParseInvoiceFromInvoice(
  document: Partial<RInvoice>,
  existing?: StoredObject | null,
): StoredObject {
  const object = existing ?? new PInvoice();
  const fields = documentFields(document);
  fields[Field.Setting] = withNotes(object, fields[Field.Setting] as Plain | undefined);
  for (const [field, value] of Object.entries(fields)) {
    if (field === Field.Payments) writePayments(object, value as Plain[], document.payments);
    else if (field === Field.Setting) writeSetting(object, value as Plain | undefined);
    else setOrUnset(object, field, value);
  }
  return object;
}

/** Other clients may leave out the key that the database insists on. */
const withKey = (record: Plain): Plain => ({ ...record, remoteId: record.remoteId || uuid() });

// The database keeps of a nested record what a new copy leaves out. So what the server lacks is null here.
const emptySetting = emptyFields(invoiceSettingFields);
const emptyClient = emptyFields(invoiceClientFields);
const emptyCompany = emptyFields(invoiceCompanyFields);
const emptyItem = emptyFields(invoiceItemFields);
const emptyPhoto = emptyFields(invoicePhotoFields);
const emptyPayment = emptyFields(invoicePaymentFields);

export function createInvoiceFromParseInvoice(
  object: StoredObject,
  base: Partial<RInvoice>,
): RInvoice {
  // Each reading of the object's own fields copies them all.
  const stored = object.attributes as Plain;
  const orNull = (field: string) => stored[field] ?? null;
  const record = (field: string, empty: Plain) => {
    const server = stored[field] as Plain | undefined;
    return server ? withKey({ ...empty, ...server }) : null;
  };
  const list = (field: string, empty: Plain) =>
    ((stored[field] ?? []) as (Plain | null)[]).map((entry): Plain => {
      // The document is left as it is here, rather than shown with an empty line or payment.
      if (!entry) throw new Error(`The document's ${field} can't be read`);
      return { ...empty, ...entry };
    });
  return {
    ...withCommonFields(object, base),
    // The database insists on these; an object without one must not stop the whole sync.
    createDate: stored[Field.CreateDate] ?? object.createdAt,
    docType: stored[Field.DocType] ?? DocTypes.DOCTYPE_INVOICE,
    platform: orNull(Field.Platform),
    ...Object.fromEntries(plainFields.map(([name, there]) => [name, orNull(there)])),
    setting: record(Field.Setting, emptySetting),
    client: record(Field.Client, emptyClient),
    company: record(Field.Company, emptyCompany),
    sentStatus: orNull(Field.SentStatus),
    items: list(Field.Items, emptyItem).map(withKey),
    // A link without a photo shows nothing, and the database refuses it.
    photos: list(Field.Photos, emptyPhoto)
      .filter(link => link.photoRemoteId)
      .map(withKey),
    payments: list(Field.Payments, emptyPayment).map(payment => ({
      ...payment,
      amount: payment.amount ?? 0,
    })),
  } as unknown as RInvoice;
}

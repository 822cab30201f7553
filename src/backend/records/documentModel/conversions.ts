import type {
  BackendDate,
  Maybe,
  UniversalClient,
  UniversalCompany,
} from '../../../domain/universalInvoice';
import {
  getInvoiceTax,
  getInvoiceTotal,
  getLastPaymentDate,
  getRemainingBalance,
  getSubtotal,
} from '../../../domain/calculation';
import type { StoredObject } from '../classes';
import {
  getCalculatorInvoice,
  isEstimate,
  isInvoice,
  isReceipt,
  type PackageDocument,
  type PackagePayment,
  type PackageSetting,
} from './packageDocument';
import { OptionalEmail } from './rules';

type Json = Record<string, unknown>;

export function dateToParseRestDate(date: unknown): BackendDate {
  if (date instanceof Date) return { __type: 'Date', iso: date.toISOString() };
  const { __type, iso } = (date ?? {}) as Partial<BackendDate>;
  if (__type && iso) return date as BackendDate;
  throw new Error('Unexpected date format');
}

/** The document as the backend's JSON keeps it; nothing for an unknown kind of document. */
export function documentToParseJson(document: PackageDocument): Json | undefined {
  const { notes, setting, ...fields } = document;
  if (!isInvoice(document) && !isEstimate(document) && !isReceipt(document)) return undefined;
  const calculator = getCalculatorInvoice(document);
  const { signature, sentStatus } = document;
  const json: Json = {
    ...fields,
    taxAmount: getInvoiceTax(calculator).toNumber(),
    subTotal: getSubtotal(calculator).toNumber(),
    balanceDue: getRemainingBalance(calculator).toNumber(),
    total: getInvoiceTotal(calculator).toNumber(),
    signature: signature?.resourceRemoteId,
    signDate: signature?.signDate,
    photos: (document.photos ?? []).map(photo => ({
      ...photo,
      photoRemoteId: photo.resourceRemoteId,
    })),
    createDate: dateToParseRestDate(document.createDate),
    sentStatus: sentStatus
      ? {
          ...sentStatus,
          updatedAt: sentStatus.updatedAt ? dateToParseRestDate(sentStatus.updatedAt) : undefined,
        }
      : undefined,
    setting: { ...setting, comment: notes },
  };
  if (isEstimate(document)) {
    return { ...json, dueDate: undefined, paidDate: undefined, payments: [] };
  }
  return {
    ...json,
    dueDate: setting?.dueDate,
    // Receipts have payments too, which the totals leave out.
    paidDate: getLastPaymentDate(getCalculatorInvoice({ ...document, docType: 0 }))
      ?.toISOString()
      .slice(0, 10),
    payments: (document.payments ?? []).map(payment => ({
      ...payment,
      date: dateToParseRestDate(payment.date),
    })),
  };
}

/** A client or company without the e-mail or address that can't be used. */
function withUsableContact<T extends UniversalClient | UniversalCompany>(contact: T): T {
  return {
    ...contact,
    email: OptionalEmail.is(contact.email) ? contact.email : undefined,
    address1: contact.address1 || undefined,
  };
}

const commonSetting = (setting: Json): Json => ({
  remoteId: setting.remoteId,
  taxRate: setting.taxRate ?? 0,
  taxLabel: setting.taxLabel,
  taxType: setting.taxType ?? 0,
  color: setting.color,
  template: setting.template,
  discountRate: setting.discountRate,
  discountType: setting.discountType,
  discountAmount: setting.discountAmount ?? 0,
  taxInclusive: setting.taxInclusive ?? false,
  fullyPaid: setting.fullyPaid,
  optionQtyRate: setting.optionQtyRate,
});

const pick = (record: Json, keys: readonly string[]): Json =>
  Object.fromEntries(keys.map(key => [key, record[key]]));

const invoiceSettingKeys = [
  'termsDay',
  'paymentSuppressed',
  'stripePaymentSuppressed',
  'estimateId',
  'depositType',
  'depositRate',
  'depositAmount',
  'feesType',
];
const estimateSettingKeys = ['estimateSignatureRequired', 'estimateSignedText', 'estimateSignedAt'];

/** The document of a backend object; nothing unless it is an invoice or an estimate. */
export function parseInvoiceToDocument(object: StoredObject): PackageDocument | undefined {
  const docType = object.get('docType') as number;
  if (!isInvoice({ docType }) && !isEstimate({ docType })) return undefined;

  const setting = (object.get('setting') ?? {}) as Json;
  const client = object.get('client') as Maybe<UniversalClient>;
  const signature = object.get('signature') as Maybe<string>;
  const signDate = object.get('signDate') as Maybe<string>;
  const list = (field: string) => (object.get(field) ?? []) as Json[];
  const document = {
    ...pick(object.attributes, [
      'remoteId',
      'deleted',
      'updated',
      'poNumber',
      'createDate',
      'invoiceDate',
      'invoiceNo',
      'sentStatus',
      'title',
    ]),
    docType,
    objectId: object.id,
    client: client
      ? withUsableContact({ ...client, clientRemoteId: client.clientRemoteId ?? '' })
      : undefined,
    company: withUsableContact((object.get('company') ?? {}) as UniversalCompany),
    notes: setting.comment,
    signature: signature && signDate ? { resourceRemoteId: signature, signDate } : undefined,
    items: list('items').map(item => ({
      ...pick(item, ['remoteId', 'description', 'rate', 'taxable', 'taxRate']),
      ...pick(item, ['discountRate', 'discountType']),
      code: item.code ?? '',
      quantity: item.quantity ?? 0,
    })),
    photos: list('photos').map(photo => ({
      ...photo,
      resourceRemoteId: photo.photoRemoteId,
      name: photo.name ?? '',
    })),
  } as unknown as PackageDocument;

  if (isEstimate(document)) {
    const own = { ...commonSetting(setting), ...pick(setting, estimateSettingKeys) };
    return { ...document, setting: own as unknown as PackageSetting };
  }
  const own = {
    ...commonSetting(setting),
    ...pick(setting, invoiceSettingKeys),
    paidDate: object.get('paidDate'),
    dueDate: object.get('dueDate'),
  };
  return {
    ...document,
    setting: own as unknown as PackageSetting,
    payments: list('payments').map(
      payment => ({ ...payment, notes: payment.notes }) as PackagePayment,
    ),
  };
}

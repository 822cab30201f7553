import { getDeviceLocale } from '../../platform/deviceInfo';
import { alphabetOf, alphabetTag } from './alphabets';
import { foldText } from './foldText';
import {
  bool,
  date,
  double,
  int,
  link,
  list,
  optional,
  type RecordOf,
  recordType,
  text,
} from './schema';

const maybe = {
  text: optional(text()),
  int: optional(int()),
  double: optional(double()),
  bool: optional(bool()),
  date: optional(date()),
};

/** Fields that every synced record carries. */
const syncedFields = {
  remoteId: text(),
  updated: date(),
  updatedAt: maybe.date,
  deleted: bool(),
};

const folded = (value: string | null | undefined) => (value == null ? null : foldText(value));

/** Lists follow the alphabet of the device, like its own contacts: the records open before the account's language is known. */
const deviceLocale = getDeviceLocale();
const orderKey = alphabetOf(deviceLocale);
const ordered = (value: string | null | undefined) => (value == null ? null : orderKey(value));
const inAlphabet = alphabetTag(deviceLocale);
const joined = (values: (string | null | undefined)[]) =>
  foldText(values.filter(Boolean).join('\n'));

// Documents: nested records

export const invoiceSettingFields = {
  remoteId: text(),
  logoUrl: maybe.text,
  taxRate: maybe.double,
  taxLabel: maybe.text,
  taxType: maybe.int,
  color: maybe.text,
  template: maybe.int,
  discountRate: maybe.double,
  discountType: maybe.int,
  discountAmount: maybe.double,
  termsDay: maybe.int,
  optionShipping: maybe.bool,
  optionItemCode: maybe.bool,
  pdfTheme: maybe.text,
  taxInclusive: maybe.bool,
  comment: maybe.text,
  fullyPaid: maybe.bool,
  paymentSuppressed: maybe.bool,
  stripePaymentSuppressed: maybe.bool,
  estimateId: maybe.text,
  depositType: maybe.int,
  depositRate: maybe.int,
  depositAmount: maybe.double,
  feesType: maybe.int,
  estimateSignatureRequired: maybe.bool,
  estimateSignedText: maybe.text,
  estimateSignedAt: maybe.date,
  acornFinancing: maybe.bool,
};
export interface RInvoiceSetting extends RecordOf<typeof invoiceSettingFields> {}

export const invoiceClientFields = {
  remoteId: text(),
  clientRemoteId: maybe.text,
  name: maybe.text,
  email: maybe.text,
  secondaryEmail: maybe.text,
  phone: maybe.text,
  mobile: maybe.text,
  fax: maybe.text,
  contact: maybe.text,
  address1: maybe.text,
  address2: maybe.text,
  address3: maybe.text,
  shipAmount: maybe.double,
  shipFob: maybe.text,
  shipVia: maybe.text,
  shipTracking: maybe.text,
  shipDate: maybe.text,
  shippingAddress1: maybe.text,
  shippingAddress2: maybe.text,
  shippingAddress3: maybe.text,
};
export interface RInvoiceClient extends RecordOf<typeof invoiceClientFields> {}

export const invoiceSentStatusFields = {
  name: maybe.text,
  updatedAt: maybe.date,
};
export interface RInvoiceSentStatus extends RecordOf<typeof invoiceSentStatusFields> {}

export const invoiceCompanyFields = {
  remoteId: text(),
  phone: maybe.text,
  businessNumber: maybe.text,
  name: maybe.text,
  company: maybe.text,
  email: maybe.text,
  address1: maybe.text,
  address2: maybe.text,
  address3: maybe.text,
  mobile: maybe.text,
  website: maybe.text,
  fax: maybe.text,
};
export interface RInvoiceCompany extends RecordOf<typeof invoiceCompanyFields> {}

export const invoiceItemFields = {
  remoteId: text(),
  taxable: maybe.bool,
  taxRate: maybe.double,
  code: maybe.text,
  description: maybe.text,
  quantity: maybe.double,
  rate: maybe.double,
  unit: maybe.text,
  discountRate: maybe.double,
  discountType: maybe.int,
};
export interface RInvoiceItem extends RecordOf<typeof invoiceItemFields> {}

export const invoicePhotoFields = {
  remoteId: text(),
  photoRemoteId: text(),
  name: maybe.text,
  description: maybe.text,
};
/** A document's link to a photo record. */
export interface RInvoicePhoto extends RecordOf<typeof invoicePhotoFields> {}
export type RInvoicePhotoOld = RInvoicePhoto;

export const invoicePaymentFields = {
  amount: double(),
  paymentMethod: maybe.text,
  date: maybe.date,
  notes: maybe.text,
  surcharge: maybe.double,
  feesType: maybe.int,
  transactionId: maybe.text,
};
/** A payment recorded inside a document. */
export interface RInvoicePayment extends RecordOf<typeof invoicePaymentFields> {}
export type RInvoicePaymentOld = RInvoicePayment;

// Documents

const invoiceFields = {
  ...syncedFields,
  createDate: date(),
  dueDate: maybe.text,
  taxAmount: maybe.double,
  subtotal: maybe.double,
  total: maybe.double,
  poNumber: maybe.text,
  signDate: maybe.text,
  invoiceNo: maybe.text,
  docType: int(),
  signature: maybe.text,
  balanceDue: maybe.double,
  title: maybe.text,
  invoiceDate: maybe.text,
  setting: link<RInvoiceSetting>(invoiceSettingFields),
  client: link<RInvoiceClient>(invoiceClientFields),
  sentStatus: link<RInvoiceSentStatus>(invoiceSentStatusFields),
  company: link<RInvoiceCompany>(invoiceCompanyFields),
  items: list<RInvoiceItem>(invoiceItemFields),
  photos: list<RInvoicePhoto>(invoicePhotoFields),
  payments: list<RInvoicePayment>(invoicePaymentFields),
  platform: maybe.text,
  localSentStatus: link<RInvoiceSentStatus>(invoiceSentStatusFields),
};
export interface RInvoice extends RecordOf<typeof invoiceFields> {}

// `rid` first: it is the last word in every order.
const listed = [
  'rid',
  'subtotal',
  'balanceDue',
  'paymentCount',
  'total',
  'surcharges',
  'remoteId',
] as const;

export const RInvoice = recordType<RInvoice>()({
  name: 'RInvoice',
  fields: invoiceFields,
  primaryKey: 'remoteId',
  synced: true,
  // Payments stand in the order in which the server got them.
  derived: ['subtotal', 'taxAmount', 'total', 'balanceDue', 'payments/#'],
  columns: {
    deleted: d => d.deleted,
    updated: d => d.updated,
    updatedAt: d => d.updatedAt,
    docType: d => d.docType,
    createDate: d => d.createDate,
    invoiceDate: d => d.invoiceDate,
    dueDate: d => d.dueDate || null,
    subtotal: d => d.subtotal,
    taxAmount: d => d.taxAmount,
    total: d => d.total,
    balanceDue: d => d.balanceDue,
    surcharges: d => d.payments.reduce((sum, payment) => sum + (payment.surcharge ?? 0), 0),
    paymentCount: d => d.payments.length,
    fullyPaid: d => d.setting?.fullyPaid,
    estimateId: d => d.setting?.estimateId,
    clientRemoteId: d => d.client?.clientRemoteId,
    clientName: d => folded(d.client?.name),
    /** As it is shown, for lists of the names themselves. */
    clientLabel: d => d.client?.name?.trim() || null,
    clientEmail: d => folded(d.client?.email),
    invoiceNo: d => folded(d.invoiceNo),
    poNumber: d => folded(d.poNumber),
    itemCodes: d => joined(d.items.map(item => item.code)),
  },
  indexes: [
    ['updated'],
    ['updatedAt'],
    // With all that the lists read: looking each document up for it takes several times as long.
    ['deleted', 'docType', 'invoiceDate', 'createDate', ...listed],
    ['deleted', 'docType', 'dueDate', 'invoiceDate', 'createDate', ...listed],
    ['deleted', 'docType', 'clientRemoteId', 'total'],
  ],
});

// Settings

const settingFields = {
  ...syncedFields,
  valDec: maybe.double,
  valNum: maybe.int,
  valBool: maybe.bool,
  valStr: maybe.text,
  type: text(),
};
/** One setting of the business; `remoteId` is the setting's dotted name. */
export interface RSetting extends RecordOf<typeof settingFields> {}

export const RSetting = recordType<RSetting>()({
  name: 'RSetting',
  fields: settingFields,
  primaryKey: 'remoteId',
  synced: true,
  columns: {
    deleted: s => s.deleted,
    updated: s => s.updated,
    updatedAt: s => s.updatedAt,
  },
  indexes: [['updated'], ['updatedAt']],
});

// Clients

const clientFields = {
  ...syncedFields,
  billingName: maybe.text,
  email: maybe.text,
  secondaryEmail: maybe.text,
  phone: maybe.text,
  mobile: maybe.text,
  fax: maybe.text,
  contact: maybe.text,
  billingAddress1: maybe.text,
  billingAddress2: maybe.text,
  billingAddress3: maybe.text,
};
export interface RClient extends RecordOf<typeof clientFields> {}

export const RClient = recordType<RClient>()({
  name: 'RClient',
  columnsVariant: inAlphabet,
  fields: clientFields,
  primaryKey: 'remoteId',
  synced: true,
  columns: {
    deleted: c => c.deleted,
    updated: c => c.updated,
    updatedAt: c => c.updatedAt,
    billingName: c => folded(c.billingName),
    nameOrder: c => ordered(c.billingName),
    email: c => folded(c.email),
  },
  indexes: [['updated'], ['updatedAt'], ['deleted', 'nameOrder']],
});

// Items

const itemFields = {
  ...syncedFields,
  rate: double(),
  unit: maybe.text,
  taxable: bool(),
  code: text(),
  description: maybe.text,
};
export interface RItem extends RecordOf<typeof itemFields> {}

export const RItem = recordType<RItem>()({
  name: 'RItem',
  columnsVariant: inAlphabet,
  fields: itemFields,
  primaryKey: 'remoteId',
  synced: true,
  columns: {
    deleted: i => i.deleted,
    updated: i => i.updated,
    updatedAt: i => i.updatedAt,
    code: i => folded(i.code),
    codeOrder: i => ordered(i.code),
  },
  indexes: [['updated'], ['updatedAt'], ['deleted', 'codeOrder']],
});

// Expenses

export const expenseOcrFields = {
  documentId: maybe.int,
  reviewedAt: maybe.date,
  status: text(),
  statusUpdatedAt: date(),
  errorMessage: maybe.text,
};
/** State of a receipt's recognition. */
export interface ExpenseOcr extends RecordOf<typeof expenseOcrFields> {}

const expenseFields = {
  ...syncedFields,
  createdAt: maybe.date,
  totalAmount: maybe.double,
  taxAmount: maybe.double,
  purchaseDate: text(),
  description: maybe.text,
  merchantName: maybe.text,
  photoRemoteId: maybe.text,
  category: maybe.text,
  ocr: link<ExpenseOcr>(expenseOcrFields),
};
export interface RExpense extends RecordOf<typeof expenseFields> {}

export const RExpense = recordType<RExpense>()({
  name: 'RExpense',
  columnsVariant: inAlphabet,
  fields: expenseFields,
  primaryKey: 'remoteId',
  synced: true,
  columns: {
    deleted: e => e.deleted,
    updated: e => e.updated,
    updatedAt: e => e.updatedAt,
    purchaseDate: e => e.purchaseDate,
    descriptionOrder: e => ordered(e.description),
    photoRemoteId: e => e.photoRemoteId,
    totalAmount: e => e.totalAmount,
    ocrStatus: e => e.ocr?.status,
  },
  indexes: [['updated'], ['updatedAt'], ['deleted', 'descriptionOrder']],
});

// Photos

const photoFields = {
  ...syncedFields,
  url: maybe.text,
  fileName: maybe.text,
  md5: maybe.text,
  type: maybe.int,
};
export interface RPhoto extends RecordOf<typeof photoFields> {}

export const RPhoto = recordType<RPhoto>()({
  name: 'RPhoto',
  fields: photoFields,
  primaryKey: 'remoteId',
  synced: true,
  columns: {
    deleted: p => p.deleted,
    updated: p => p.updated,
    updatedAt: p => p.updatedAt,
    url: p => p.url || null,
    fileName: p => p.fileName || null,
    type: p => p.type,
  },
  indexes: [['updated'], ['updatedAt']],
});

// Messages

export const msgStatusFields = {
  eventType: text(),
  eventTime: date(),
  desc: maybe.text,
};
/** Latest event of a message. */
export interface MsgStatus extends RecordOf<typeof msgStatusFields> {}

export const docVersionFields = {
  versionId: text(),
  createdAt: date(),
  restoredCreatedAt: maybe.date,
};
/** The stored document version that a version event is about. */
export interface DocVersion extends RecordOf<typeof docVersionFields> {}

const msgFields = {
  ...syncedFields,
  body: maybe.text,
  to: maybe.text,
  from: maybe.text,
  invoiceRemoteId: maybe.text,
  receiptId: maybe.text,
  sendTime: int(),
  status: link<MsgStatus>(msgStatusFields),
  docVersion: link<DocVersion>(docVersionFields),
};
export interface RMsg extends RecordOf<typeof msgFields> {}

export const RMsg = recordType<RMsg>()({
  name: 'RMsg',
  fields: msgFields,
  primaryKey: 'remoteId',
  synced: true,
  columns: {
    deleted: m => m.deleted,
    updated: m => m.updated,
    updatedAt: m => m.updatedAt,
    invoiceRemoteId: m => m.invoiceRemoteId,
    sendTime: m => m.sendTime,
    eventType: m => m.status?.eventType,
  },
  indexes: [['updated'], ['updatedAt'], ['invoiceRemoteId', 'sendTime'], ['eventType']],
});

// Payment records owned by the backend

export const payerObjFields = { email: maybe.text };
export interface PayerObj extends RecordOf<typeof payerObjFields> {}

const paymentFields = {
  ...syncedFields,
  objectId: text(),
  amount: maybe.double,
  date: maybe.date,
  notes: maybe.text,
  method: maybe.text,
  provider: maybe.text,
  transactionId: maybe.text,
  payerObj: link<PayerObj>(payerObjFields),
  surcharge: maybe.double,
  paymentType: maybe.int,
  paymentMode: maybe.int,
  paymentValue: maybe.double,
  dueDate: maybe.date,
  paymentTriggeredDate: maybe.date,
  label: maybe.text,
  invoiceRemoteId: maybe.text,
};
/** Local mirror of a payment record that the backend owns. */
export interface RPayment extends RecordOf<typeof paymentFields> {}

export const RPayment = recordType<RPayment>()({
  name: 'RPayment',
  fields: paymentFields,
  primaryKey: 'remoteId',
  synced: false,
  columns: {
    deleted: p => p.deleted,
    invoiceRemoteId: p => p.invoiceRemoteId,
    date: p => p.date,
    dueDate: p => p.dueDate,
    amount: p => p.amount,
  },
  indexes: [['invoiceRemoteId']],
});

// Where the sync stands

const pullPositionFields = {
  /** The table's name, or what else the sync has to come back to. */
  remoteId: text(),
  updatedAt: int(),
  objectId: maybe.text,
};
/**
 * Up to where the server's changes of a table are stored here. It lives among the records, so that it can
 * never outlast them.
 */
export interface RPullPosition extends RecordOf<typeof pullPositionFields> {}

export const RPullPosition = recordType<RPullPosition>()({
  name: 'RPullPosition',
  fields: pullPositionFields,
  primaryKey: 'remoteId',
  synced: false,
  columns: {},
  indexes: [],
});

// Debug log

const debugLogFields = { timestamp: int(), message: text(), meta: text() };
export interface RDebugLog extends RecordOf<typeof debugLogFields> {}

export const RDebugLog = recordType<RDebugLog>()({
  name: 'RDebugLog',
  fields: debugLogFields,
  primaryKey: null,
  synced: false,
  columns: { timestamp: l => l.timestamp },
  indexes: [['timestamp']],
});

// Tables

export const TableName = {
  CLIENT: 'RClient',
  INVOICE: 'RInvoice',
  SETTING: 'RSetting',
  PHOTO: 'RPhoto',
  ITEM: 'RItem',
  MSG: 'RMsg',
  EXPENSE: 'RExpense',
  PAYMENT: 'RPayment',
} as const;
export type TableName = (typeof TableName)[keyof typeof TableName];
export const RealmTableNames = TableName;

/** The record that each table holds. */
export interface TableRecords {
  RClient: RClient;
  RInvoice: RInvoice;
  RSetting: RSetting;
  RPhoto: RPhoto;
  RItem: RItem;
  RMsg: RMsg;
  RExpense: RExpense;
  RPayment: RPayment;
}

export const mainTables = {
  RInvoice,
  RSetting,
  RClient,
  RExpense,
  RPhoto,
  RItem,
  RMsg,
  RPayment,
} satisfies Record<TableName, object>;

/** All that the main file holds. */
export const storedTypes = [...Object.values(mainTables), RPullPosition];

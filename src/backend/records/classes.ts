import { SettingKeys, settingValueFields } from '../../domain/settingKeys';
import type { Parse } from '../parse';

/** The object store's client; handed in, so that the classes belong to the client that uses them. */
export type ObjectStore = typeof Parse;
export type StoredObject = Parse.Object;

type Accessors<Names extends string> = { readonly [Name in Names]: unknown };
export interface ObjectClass<Names extends string = never> {
  new (fields?: Record<string, unknown>): StoredObject & Accessors<Names>;
  fromJSON(json: Record<string, unknown>): StoredObject & Accessors<Names>;
}

/** Makes a class with a read accessor for each field; fields are written with `set`. */
function withAccessors<Names extends string>(
  Base: new (...args: never[]) => StoredObject,
  names: readonly Names[],
  special: Partial<Record<Names, (object: StoredObject) => unknown>> = {},
) {
  for (const name of names) {
    const read = special[name] ?? ((object: StoredObject) => object.get(name));
    Object.defineProperty(Base.prototype, name, {
      configurable: true,
      get(this: StoredObject) {
        return read(this);
      },
    });
  }
  return Base as unknown as ObjectClass<Names>;
}

const baseNames = ['deleted', 'remoteId', 'account', 'updated'] as const;
type BaseNames = (typeof baseNames)[number];

/** What all classes but "Account" share. */
export function getBaseClass(store: ObjectStore) {
  class Base extends store.Object {}
  withAccessors(Base, baseNames);
  return Base;
}

function classOf<Names extends string>(
  store: ObjectStore,
  className: string,
  names: readonly Names[],
  special?: Partial<Record<Names, (object: StoredObject) => unknown>>,
) {
  class Stored extends getBaseClass(store) {
    constructor(fields?: Record<string, unknown>) {
      super(className, fields);
    }
  }
  return withAccessors(Stored, names, special) as ObjectClass<Names | BaseNames>;
}

export function getAccountClass(store: ObjectStore) {
  class Account extends store.Object {
    constructor(fields?: Record<string, unknown>) {
      super('Account', fields);
    }
  }
  return withAccessors(Account, ['abtests']);
}

export const getClientClass = (store: ObjectStore) =>
  classOf(store, 'Client', [
    'contact',
    'notes',
    'zip',
    'mobile',
    'billingName',
    'city',
    'name',
    'email',
    'fax',
    'website',
    'billingAddress1',
    'billingAddress2',
    'billingAddress3',
  ]);

export const getExpenseClass = (store: ObjectStore) =>
  classOf(store, 'Expense', [
    'totalAmount',
    'taxAmount',
    'merchantName',
    'purchaseDate',
    'description',
    'photoRemoteId',
    'category',
    'ocr',
  ]);

const documentNames = [
  'client',
  'invoiceNo',
  'setting',
  'items',
  'photos',
  'company',
  'dueDate',
  'payments',
  'balanceDue',
  'docType',
  'total',
  'taxAmount',
  'subTotal',
  'partialPayment',
  'sentStatus',
  'invoiceDate',
  'createDate',
  'poNumber',
  'title',
  'paidDate',
  'signDate',
  'signature',
  'platform',
] as const;

const paymentsOf = (object: StoredObject) => object.get('payments') ?? [];

export const getInvoiceClass = (store: ObjectStore) =>
  classOf(store, 'Invoice', documentNames, {
    payments: paymentsOf,
    balanceDue: object => object.get('balanceDue') ?? 0,
  });

export const getItemClass = (store: ObjectStore) =>
  classOf(store, 'Item', ['code', 'rate', 'unit', 'taxable', 'description']);

export const getMsgClass = (store: ObjectStore) =>
  classOf(store, 'Msg', [
    'body',
    'to',
    'from',
    'invoiceRemoteId',
    'receiptId',
    'sendTime',
    'status',
    'docVersion',
  ]);

export const getPhotoClass = (store: ObjectStore) =>
  classOf(store, 'Photo', ['url', 'md5', 'type']);

function settingValue(object: StoredObject): unknown {
  const field = settingValueFields[object.get('type') as keyof typeof settingValueFields];
  return field && object.get(field);
}

export function getSettingClass(store: ObjectStore) {
  const Setting = classOf(
    store,
    'Setting',
    ['val', 'type', 'valNum', 'valDec', 'valBool', 'valStr'],
    {
      val: settingValue,
    },
  );
  return Object.assign(Setting, {
    REMOTE_IDS: {
      stripe_key_secret: SettingKeys.StripeAccessToken,
      stripe_keys_publishable: SettingKeys.StripePublishableKey,
      stripe_keys_email: SettingKeys.StripeEmail,
    },
  });
}

/** Whether this is a document of the object store. */
export const isParseInvoice = (object: unknown): boolean =>
  (object as { className?: unknown } | null | undefined)?.className === 'Invoice';
